import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { injectTexts } from '@vylo/core/texts/texts';

/** A page of its own for the moments in which there is nothing to do. */
@Component({
  selector: 'vylo-waiting',
  imports: [IonContent, IonSpinner],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-content>
      <div>
        <ion-spinner role="status" [attr.aria-label]="texts().common.messages.loading" />
        <ng-content />
      </div>
    </ion-content>
  `,
  styles: `
    div {
      display: grid;
      gap: var(--vylo-space-xl);
      place-content: center;
      place-items: center;
      min-height: 100%;
      padding: var(--vylo-page-padding);
    }

    ion-spinner {
      width: 2.5rem;
      height: 2.5rem;
      color: var(--vylo-color-primary);
    }
  `,
  host: { class: 'page-holder' },
})
export class WaitingComponent {
  protected readonly texts = injectTexts();
}
