import { Injectable, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { RecoFlowActions } from '@vylo/onboarding/public/reco-flow.actions';
import { getInsurer } from '@vylo/profile/public/insurer-lookup';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { withoutOldDetails } from '@vylo/profile/public/replaced-insurance';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { exhaustMap, filter, first, map } from 'rxjs/operators';

/**
 * The card registry looks up what the profile holds. Details by which it finds nobody, or somebody whom the user doesn't
 * keep, may be somebody else's: then the profile gets back what it held before.
 */
@Injectable()
export class TakeBackDetailsEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly lastNews = toSignal(
    this.actions$.pipe(
      ofType(
        InsuranceModelActions.insuranceDetailsEntered,
        InsuranceModelActions.loadInsuranceModelSucceeded,
        InsuranceModelActions.goToReload,
        InsuranceModelActions.goToFailed,
      ),
    ),
  );

  readonly takeBackDetails$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.insuranceDetailsEntered),
      concatLatestFrom(() => this.store.select(selectProfile)),
      exhaustMap(([, before]) =>
        this.actions$.pipe(
          ofType(
            InsuranceModelActions.saveInsuranceModelClicked,
            InsuranceModelActions.finishInsuranceLoadAction,
            InsuranceModelActions.insuranceLoadProcessCanceled,
            RecoFlowActions.recoFlowStarted,
          ),
          first(),
          filter(
            ({ type }) =>
              // What the profile held is not known before it has come from the server.
              Boolean(before?.userId) &&
              type !== InsuranceModelActions.saveInsuranceModelClicked.type &&
              // Where the registry can't tell, the user's word counts.
              this.lastNews()?.type !== InsuranceModelActions.goToFailed.type,
          ),
          map(() => takeBack(before)),
        ),
      ),
    ),
  );
}

function takeBack(before: UserProfile | undefined): Action {
  const { insurerId = null, cardId = null, ...others } = before?.basicInsurance ?? {};
  const fophId = getInsurer(insurerId)?.fophId ?? null;
  const basicInsurance = { ...withoutOldDetails({ insurerId, cardId, ...others }, null), insurerId, fophId };
  return InsuranceModelActions.insuranceDetailsTakenBack({
    userProfile: { birthdate: before?.birthdate ?? null, basicInsurance },
  });
}
