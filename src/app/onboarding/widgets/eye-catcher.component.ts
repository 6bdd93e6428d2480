import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import type { EyeCatcherConfig } from './eye-catcher-config';

/** Invites the user to a step of the upgrade flow. What holds it is the button. */
@Component({
  selector: 'vylo-eye-catcher',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let config = eyeCatcherConfig();
    <vylo-icon [name]="config.icon" [size]="config.small ? 'l' : 'xl'" />
    <span>
      <strong>{{ title() }}</strong>
      @if (!config.small) {
        <span class="subtitle">
          {{ text().subtitle }}
          @if (config.arrow) {
            <vylo-icon name="vylo-essential-forward" size="s" />
          }
        </span>
      }
    </span>
  `,
  styleUrl: './eye-catcher.component.scss',
})
export class EyeCatcherComponent {
  private readonly texts = injectTexts();
  private readonly currentYear = new Date().getFullYear();

  readonly eyeCatcherConfig = input.required<EyeCatcherConfig>();

  protected readonly text = computed(() => this.texts().vyloPlus.eyeCatcher[this.eyeCatcherConfig().type]);
  protected readonly title = computed(() =>
    fillPlaceholders(this.text().title, { currentYear: this.currentYear }),
  );
}
