import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { isInsurerConfirmationCurrent } from '@vylo/core/dates/relative-date-utils';
import { injectReturns } from '@vylo/core/device/resumed';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { topOverlay } from '@vylo/core/modals/modal.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { injectTexts } from '@vylo/core/texts/texts';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { SESSION_LOST, selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { BasicInsuranceService } from '@vylo/profile/public/basic-insurance.service';
import { NewYearConfirmationActions } from '@vylo/onboarding/public/insurer-select.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { withoutOldDetails } from '@vylo/profile/public/replaced-insurance';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { VYLO_PLUS_MODAL, VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { merge } from 'rxjs';
import { debounceTime, filter, map, switchMap, tap } from 'rxjs/operators';

/** Milliseconds in which a lost session shows. */
const QUIET_PERIOD = 1000;
const HOME = '/page/home';

/** No selector: it would remember last year's answer. */
const mustConfirm = (insurance: BasicInsurance | null | undefined): boolean =>
  Boolean(insurance?.insurerId) &&
  !(insurance?.confirmed && isInsurerConfirmationCurrent(insurance.confirmed));

/** Many change their insurer at the turn of the year. */
@Injectable()
export class NewYearConfirmationEffects {
  private readonly actions$ = inject(Actions);
  private readonly insurance = inject(BasicInsuranceService);
  private readonly modals = inject(VyloPlusModalService);
  private readonly notify = inject(NotifyService);
  private readonly store = inject(Store);
  private readonly isShown = injectIsShown();
  private readonly texts = injectTexts();

  readonly checkIfInsuranceAndCardNumberConfirmationNeeded$ = createEffect(
    () =>
      merge(
        this.actions$.pipe(
          ofType(LayoutActions.homePageEntered, LayoutActions.homePageRefreshed),
          map(() => true),
        ),
        // The app may stay open over New Year's Eve. The question must not lie over what is open.
        injectReturns().pipe(
          filter(() => !topOverlay()),
          map(() => true),
        ),
        this.actions$.pipe(
          ofType(...SESSION_LOST),
          map(() => false),
        ),
      ).pipe(
        debounceTime(QUIET_PERIOD),
        // After the pause, not before: meanwhile the session may be lost, or the user busy with a form.
        filter((isAsked) => isAsked && this.isShown(HOME)),
        // Home may be entered anew below the open question: one is enough.
        filter(() => topOverlay()?.id !== VYLO_PLUS_MODAL),
        switchMap(() =>
          this.modals.openWhile(this.store.select(selectBasicInsurance).pipe(map(mustConfirm)), {
            vyloPlusActions: [
              VyloPlusActionType.NEW_YEAR_CONFIRM_INSURER,
              VyloPlusActionType.OPTIONAL_LOAD_INSURANCE_DETAIL,
            ],
          }),
        ),
      ),
    { dispatch: false },
  );

  readonly saveSelectedInsuranceForLoggedIn$ = createEffect(() =>
    this.actions$.pipe(
      ofType(NewYearConfirmationActions.insurerSelected),
      concatLatestFrom(() => [this.store.select(selectIsLoggedIn), this.store.select(selectBasicInsurance)]),
      filter(([, isLoggedIn]) => isLoggedIn),
      switchMap(([{ insurerId }, , stored]) => {
        // The card of another insurer is another card.
        const changes = insurerId === stored?.insurerId ? { insurerId } : { insurerId, cardId: null };
        return this.insurance.savePartial(withoutOldDetails(changes, stored)).pipe(
          map((basicInsurance) => NewYearConfirmationActions.insurerSelectedSucceeded({ basicInsurance })),
          mapErrorToFailure(NewYearConfirmationActions.insurerSelectedFailed),
        );
      }),
    ),
  );

  readonly notifyFailure$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(NewYearConfirmationActions.insurerSelectedFailed),
        tap(() => this.notify.notifyError(this.texts().common.error.actionFailed)),
      ),
    { dispatch: false },
  );

  readonly newYearInsurerSelectedByGuest = createEffect(() =>
    this.actions$.pipe(
      ofType(NewYearConfirmationActions.insurerSelectedByGuestAfterNewYear),
      concatLatestFrom(() => this.store.select(selectBasicInsurance)),
      map(([{ insurerId }, basicInsurance]) =>
        ProfileActions.updateLocalGuestUserProfile({
          userProfile: {
            basicInsurance: { ...basicInsurance, insurerId, confirmed: new Date().toISOString() },
          },
        }),
      ),
    ),
  );
}
