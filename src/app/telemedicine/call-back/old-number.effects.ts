import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { selectUrl } from '@vylo/core/store/core.store';
import { injectTexts } from '@vylo/core/texts/texts';
import { isOfType } from '@vylo/dossier/public/dossier-item';
import { selectItems } from '@vylo/dossier/public/dossier.selectors';
import { UpdatePhoneApiActions } from '@vylo/identity/public/update-phone.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectPhoneNumber } from '@vylo/profile/public/profile.selectors';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { filter, first, map, switchMap } from 'rxjs/operators';
import { canModifyCallback } from '../public/callback-slot';
import { hasOldNumber } from './old-number';

/** A booked call keeps the number that it was booked with. */
@Injectable()
export class OldNumberEffects {
  private readonly actions$ = inject(Actions);
  private readonly questions = inject(ModalHelperService);
  private readonly store = inject(Store);
  private readonly dossier = this.store.selectSignal(selectItems);
  private readonly phoneNumber = this.store.selectSignal(selectPhoneNumber);
  private readonly texts = injectTexts();

  readonly offerMove$ = createEffect(() =>
    this.actions$.pipe(
      ofType(UpdatePhoneApiActions.syncAuth0PhoneSuccess),
      switchMap(() => this.actions$.pipe(ofType(ProfileActions.loadUserProfileSucceeded), first())),
      // A change of the page would close the question.
      switchMap(() =>
        this.store.select(selectUrl).pipe(first((url) => !url.startsWith('/auth/update-phone'))),
      ),
      filter(() =>
        this.dossier()
          .filter(isOfType('TELEMEDICINE_APPOINTMENT'))
          .some((call) => canModifyCallback(call.dateTime) && hasOldNumber(call, this.phoneNumber())),
      ),
      switchMap(() => {
        const { common, telemedicine } = this.texts();
        const { title, info, move } = telemedicine.oldNumber;
        const { close: cancel, toDossier: confirm } = common.actions;
        return this.questions.ask({ title, lead: `${info} ${move}`, confirm, cancel });
      }),
      filter(Boolean),
      map(() => go({ path: ['/page/dossier'] })),
    ),
  );
}
