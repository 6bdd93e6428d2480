import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { goWithoutAnimation, inAppBrowserOpen } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { mergeMap } from 'rxjs/operators';
import { donationSearchClicked } from '../../public/blood-donation.actions';

@Injectable()
export class BloodDonationEffects {
  private readonly actions$ = inject(Actions);
  private readonly texts = injectTexts();

  /** The results open first, still within the tap: later, a browser would block their window. */
  readonly showResults$ = createEffect(() =>
    this.actions$.pipe(
      ofType(donationSearchClicked),
      mergeMap(({ cityOrZipCode }) => {
        const { searchAppointmentUrl } = this.texts().bloodDonation.search;
        const url = `${searchAppointmentUrl}?search%5Bterm%5D=${encodeURIComponent(cityOrZipCode)}`;
        return [inAppBrowserOpen({ url }), goWithoutAnimation({ path: ['/blood-donation/done'] })];
      }),
    ),
  );
}
