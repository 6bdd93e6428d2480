import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { type SpotlightCard, designOf } from './spotlight-card';

/** What editors have written: a text, a voice or a picture, or several of them. */
@Component({
  selector: 'vylo-content-spotlight',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let shown = card();
    @if (imageUrl(); as url) {
      <img alt="" [src]="url" />
    }
    <div [class]="'band ' + design()">
      @if (shown.cardText) {
        <p>{{ shown.cardText }}</p>
      }
      @if (shown.testifierText) {
        <p class="testifier">{{ shown.testifierText }}</p>
      }
      @if (shown.linkText) {
        <span class="link">{{ shown.linkText }} <vylo-icon name="vylo-essential-forward" /></span>
      }
    </div>
  `,
  styleUrl: './content-spotlight.component.scss',
  host: { '[class]': 'kind()' },
})
export class ContentSpotlightComponent {
  readonly card = input.required<SpotlightCard>();

  protected readonly design = computed(() => designOf(this.card()));
  protected readonly kind = computed(() => `-${this.card().type.toLowerCase().replace('_', '-')}`);
  /** The server leaves out the scheme of its addresses. */
  protected readonly imageUrl = computed(() => this.card().imageUrl?.replace(/^\/\//, 'https://'));
}
