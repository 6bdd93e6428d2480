import { ChangeDetectionStrategy, Component, booleanAttribute, input, output } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';

/** A card that explains something. Who shows it hides it after `dismissed`. */
@Component({
  selector: 'vylo-education',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <header>
      @if (icon(); as icon) {
        <vylo-icon [name]="icon" size="l" />
      }
      <h3>{{ title() }}</h3>
      @if (dismissable()) {
        <button type="button" [attr.aria-label]="texts().common.actions.close" (click)="dismissed.emit()">
          <vylo-icon name="vylo-essential-close-colored" size="l" />
        </button>
      }
    </header>
    <ng-content />
  `,
  styleUrl: './education.component.scss',
})
export class EducationComponent {
  protected readonly texts = injectTexts();

  readonly icon = input<IconName>();
  readonly title = input<string>();
  readonly dismissable = input(false, { transform: booleanAttribute });

  readonly dismissed = output();
}
