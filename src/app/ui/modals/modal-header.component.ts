import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';

/** The head of a popup or a sheet, with the way out. */
@Component({
  selector: 'vylo-modal-header',
  imports: [ButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>{{ title() }}</h2>
    <vylo-button
      iconOnly
      type="transparent"
      icon="vylo-essential-close"
      [buttonText]="texts().common.actions.close"
      (buttonClick)="closeClick.emit()"
    />
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--vylo-space-s);
    }

    /* The drawing, not the target around it, ends where the text does. */
    vylo-button {
      --vylo-color-primary: var(--vylo-color-neutral-100);

      margin: calc(-1 * var(--vylo-space-m));
    }
  `,
})
export class ModalHeaderComponent {
  protected readonly texts = injectTexts();

  readonly title = input.required<string>();

  readonly closeClick = output();
}
