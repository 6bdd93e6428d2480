import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { BasicInsuranceService } from '@vylo/profile/public/basic-insurance.service';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import {
  selectPreviousError,
  selectVavurLoadResultState,
} from '@vylo/onboarding/public/insurance-model.store';
import { RecoFlowActions } from '@vylo/onboarding/public/reco-flow.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import {
  selectBasicInsurance,
  selectBirthdate,
  selectIsVyloPartner,
} from '@vylo/profile/public/profile.selectors';
import { ProfileService } from '@vylo/profile/public/profile.service';
import { withoutOldDetails } from '@vylo/profile/public/replaced-insurance';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import type { BasicInsurance, UserProfile } from '@vylo/profile/public/user-profile';
import { VavurErrorCode, type VavurLoadResult } from '@vylo/profile/public/vavur';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { type Observable, of } from 'rxjs';
import { concatMap, filter, map, switchMap, takeUntil, tap } from 'rxjs/operators';
import { isDifferentError, isFixableError } from './vavur-errors';

type Birthdate = UserProfile['birthdate'];
type InsuranceDetails = Pick<BasicInsurance, 'insurerId' | 'cardId'>;

interface SavedDetails {
  basicInsurance: BasicInsurance;
  previousBasicInsurance: BasicInsurance | null | undefined;
  birthdate: Birthdate;
}

const NO_ANSWER: VavurLoadResult = {
  data: null,
  error: { code: VavurErrorCode.UNKNOWN, description: 'An unexpected error occurred', returnMessage: null },
};

/** Entering the insurance details and loading the rest from the card registry. */
@Injectable()
export class InsuranceModelEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly profile = inject(ProfileService);
  private readonly insurance = inject(BasicInsuranceService);
  private readonly vyloPlusModalService = inject(VyloPlusModalService);
  private readonly notify = inject(NotifyService);
  private readonly texts = injectTexts();
  private readonly loadState = this.store.selectSignal(selectVavurLoadResultState);
  private readonly left$ = this.actions$.pipe(
    ofType(
      InsuranceModelActions.finishInsuranceLoadAction,
      InsuranceModelActions.insuranceLoadProcessCanceled,
      RecoFlowActions.recoFlowStarted,
    ),
  );

  readonly insuranceModelProcessStarted$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.startInsuranceLoadClicked),
      map(() => InsuranceModelActions.insuranceLoadProcessStarted()),
    ),
  );

  readonly openLoadInsuranceDetailsActionModal$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(InsuranceModelActions.insuranceLoadProcessStarted),
        switchMap(() =>
          this.vyloPlusModalService.openVyloPlusModal({
            vyloPlusActions: [VyloPlusActionType.LOAD_INSURANCE_DETAIL],
            canDismiss: true,
          }),
        ),
      ),
    { dispatch: false },
  );

  // Entering the details

  readonly $insuranceDetailsEntered = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.insuranceDetailsEntered),
      concatLatestFrom(() => this.store.select(selectBirthdate)),
      switchMap(([{ basicInsurance, birthdate }, storedBirthdate]) =>
        this.saveDetails(basicInsurance, birthdate, storedBirthdate).pipe(
          map((saved) => InsuranceModelActions.insuranceDetailsEnteredSucceeded(saved)),
          mapErrorToFailure(InsuranceModelActions.insuranceDetailsEnteredFailed),
          takeUntil(this.left$),
        ),
      ),
    ),
  );

  readonly vavurExperiment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.insuranceDetailsEnteredSucceeded),
      filter(() => this.isWaiting()),
      map(() => InsuranceModelActions.loadInsuranceModelClicked()),
    ),
  );

  readonly confirmInsuranceAndOrCardNumberAfterNewYear$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.insuranceCardNumberConfirmedAfterNewYear),
      concatLatestFrom(() => this.store.select(selectBirthdate)),
      switchMap(([{ basicInsurance, birthdate, hasChanged }, storedBirthdate]) =>
        this.saveDetails(basicInsurance, birthdate, storedBirthdate).pipe(
          tap(() => this.notify.notifySuccess(this.texts().common.messages.dataWasSaved)),
          map((saved) =>
            hasChanged
              ? InsuranceModelActions.insuranceAndCardNumberChangeSucceeded(saved)
              : InsuranceModelActions.insuranceAndCardNumberConfirmationSucceeded(saved),
          ),
          mapErrorToFailure(ProfileActions.saveInsuranceAndCardNumberFailed),
        ),
      ),
    ),
  );

  readonly startInsuranceModelProcessAfterConfirmation$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        InsuranceModelActions.insuranceAndCardNumberConfirmationSucceeded,
        InsuranceModelActions.insuranceAndCardNumberChangeSucceeded,
      ),
      filter(() => this.isWaiting()),
      concatLatestFrom(() => this.store.select(selectIsVyloPartner)),
      map(([{ basicInsurance }, isPartner]) =>
        isPartner && basicInsurance.cardId
          ? InsuranceModelActions.insuranceDetailsEnteredAfterNewYearConfirmation()
          : InsuranceModelActions.finishInsuranceLoadAction(),
      ),
    ),
  );

  // Loading

  readonly loadInsuranceModel$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        InsuranceModelActions.loadInsuranceModelClicked,
        InsuranceModelActions.reloadInsuranceModelClicked,
        InsuranceModelActions.loadInsuranceModelAfterProfileUpdate,
      ),
      switchMap(() =>
        this.insurance.loadFromExternal().pipe(
          map((result) =>
            result.error
              ? InsuranceModelActions.loadInsuranceModelFailed({ result })
              : InsuranceModelActions.loadInsuranceModelSucceeded({ result }),
          ),
          mapErrorToFailure(InsuranceModelActions.loadInsuranceModelHadAnError),
          takeUntil(this.left$),
        ),
      ),
    ),
  );

  readonly loadInsuranceModelHadAnError$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.loadInsuranceModelHadAnError),
      map(() => InsuranceModelActions.loadInsuranceModelFailed({ result: NO_ANSWER })),
    ),
  );

  readonly loadInsuranceModelFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.loadInsuranceModelFailed),
      concatLatestFrom(() => this.store.select(selectPreviousError)),
      map(([{ result }, previousError]) => {
        const code = result.error?.code;
        if (!isDifferentError(code, previousError)) {
          void this.notify.notifyError(this.texts().auth.insuranceDetails.reloadInsuranceFailedMessage);
        }
        return isFixableError(code) ? InsuranceModelActions.goToReload() : InsuranceModelActions.goToFailed();
      }),
    ),
  );

  // Trying again with other details

  /** The new card's details are loaded again, and kept once the user has agreed to it. */
  readonly loadNewInsuranceModel$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.loadNewInsuranceModelClicked),
      switchMap(({ newInsurance: { insurerId, cardId } }) =>
        this.saveDetails({ insurerId, cardId }).pipe(
          map((saved) => InsuranceModelActions.insuranceDetailsEnteredSucceeded(saved)),
          mapErrorToFailure(ProfileActions.saveInsuranceAndCardNumberFailed),
          takeUntil(this.left$),
        ),
      ),
    ),
  );

  readonly loadEditedInsuranceModel$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.loadEditedInsuranceModelClicked),
      switchMap(({ newInsurance, birthdate }) =>
        this.saveDetails(newInsurance, birthdate).pipe(
          map((saved) =>
            InsuranceModelActions.saveInsuranceDetailsAndBirthdateAfterVavurErrorSucceeded(saved),
          ),
          mapErrorToFailure(InsuranceModelActions.saveInsuranceDetailsAndBirthdateAfterVavurErrorFailed),
          takeUntil(this.left$),
        ),
      ),
    ),
  );

  readonly loadInsuranceModelAfterProfileUpdate$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.saveInsuranceDetailsAndBirthdateAfterVavurErrorSucceeded),
      filter(() => this.isWaiting()),
      map(() => InsuranceModelActions.loadInsuranceModelAfterProfileUpdate()),
    ),
  );

  readonly notifyFailure$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(
          InsuranceModelActions.insuranceDetailsEnteredFailed,
          InsuranceModelActions.saveInsuranceDetailsAndBirthdateAfterVavurErrorFailed,
        ),
        tap(() => this.notify.notifyError(this.texts().common.error.actionFailed)),
      ),
    { dispatch: false },
  );

  /** Details that were still being saved when the user left stay saved, but lead nowhere. */
  private isWaiting(): boolean {
    return this.loadState().loading;
  }

  /** A birth date is saved unless it is missing or known to be stored already. */
  private saveDetails(
    details: InsuranceDetails,
    birthdate?: Birthdate,
    storedBirthdate?: Birthdate,
  ): Observable<SavedDetails> {
    const birthdate$ =
      birthdate && birthdate !== storedBirthdate
        ? this.profile.updateProfileData({ birthdate }).pipe(map((saved) => saved.birthdate))
        : of(storedBirthdate);
    return birthdate$.pipe(
      concatLatestFrom(() => this.store.select(selectBasicInsurance)),
      concatMap(([savedBirthdate, previousBasicInsurance]) =>
        this.insurance
          .savePartial(withoutOldDetails(details, previousBasicInsurance))
          .pipe(
            map((basicInsurance) => ({ basicInsurance, previousBasicInsurance, birthdate: savedBirthdate })),
          ),
      ),
    );
  }
}
