import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { injectTexts } from '@vylo/core/texts/texts';

/** The way back in a page's toolbar; `defaultHref` serves a user who entered the app on this page. */
@Component({
  selector: 'vylo-back-button',
  imports: [IonBackButton],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <!-- The kit's button takes its name once: another language needs another button. -->
    @for (name of [texts().common.actions.back]; track name) {
      <ion-back-button
        icon="/assets/icons/essential-back.svg"
        [defaultHref]="defaultHref()"
        [attr.aria-label]="name"
      />
    }
  `,
})
export class BackButtonComponent {
  protected readonly texts = injectTexts();

  readonly defaultHref = input.required<string>();
}
