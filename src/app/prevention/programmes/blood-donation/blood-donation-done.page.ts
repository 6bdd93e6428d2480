import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { Store } from '@ngrx/store';
import { backAnimated, go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { FeedbackComponent } from '@vylo/ui/cards/feedback.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** Waits below the search's results until the user comes back. */
@Component({
  selector: 'vylo-blood-donation-done',
  imports: [FeedbackComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle [title]="texts().services.BLOOD_DONATION.title" [isClosable]="false">
      @if (isAsking()) {
        <vylo-feedback ratingOnly [rateTitle]="texts().bloodDonation.done.lead" (rate)="goOn($event)" />
      }
    </vylo-page-frame>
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
