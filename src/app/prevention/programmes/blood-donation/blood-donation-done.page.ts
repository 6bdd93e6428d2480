import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { backAnimated, go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { FeedbackComponent } from '@vylo/ui/cards/feedback.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** Waits below the search's results until the user comes back. */
@Component({
  selector: 'vylo-blood-donation-done',
  imports: [FeedbackComponent, IonContent, PageToolbarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar
      [title]="texts().services.BLOOD_DONATION.title"
      [ionContent]="content"
      [isClosable]="false"
    />
    <ion-content #content>
      <div class="flex-layout">
        @if (isAsking()) {
          <vylo-feedback ratingOnly [rateTitle]="texts().bloodDonation.done.lead" (rate)="goOn($event)" />
        }
      </div>
    </ion-content>
  `,
})
export class BloodDonationDonePage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly isAsking = signal(true);

  /** Who comes back is asked anew: the answer is the only way on. */
  ionViewWillEnter(): void {
    this.isAsking.set(true);
  }

  ionViewDidLeave(): void {
    this.isAsking.set(false);
  }

  protected goOn(hasAppointment: boolean): void {
    this.store.dispatch(
      hasAppointment
        ? go({ path: ['/blood-donation/thanks'] })
        : backAnimated({ path: ['/blood-donation/search'] }),
    );
  }
}
