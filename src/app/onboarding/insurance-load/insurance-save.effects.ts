import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ExperimentDefinitions } from '@vylo/home/public/experiments';
import { selectExperiment } from '@vylo/home/public/layout.store';
import { BasicInsuranceService } from '@vylo/profile/public/basic-insurance.service';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { selectSave } from '@vylo/onboarding/public/insurance-model.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectDataSharingConsent, selectHideGenericsInfo } from '@vylo/profile/public/profile.selectors';
import { ProfileService } from '@vylo/profile/public/profile.service';
import { concatMap, filter, map, switchMap, tap } from 'rxjs/operators';

/** Keeping the details that the card registry gave, and what follows from having them. */
@Injectable()
export class InsuranceSaveEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly profile = inject(ProfileService);
  private readonly insurance = inject(BasicInsuranceService);
  private readonly notify = inject(NotifyService);
  private readonly storage = inject(StorageService);
  private readonly texts = injectTexts();

  readonly saveInsuranceModel$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.saveInsuranceModelClicked),
      concatLatestFrom(() => this.store.select(selectDataSharingConsent)),
      switchMap(([{ basicInsurance: loaded }, previousConsent]) =>
        this.insurance.save(loaded).pipe(
          tap(() => this.notify.notifySuccess(this.texts().auth.insuranceDetails.saveSuccessMessage)),
          map((basicInsurance) =>
            InsuranceModelActions.saveInsuranceModelSucceeded({
              basicInsurance,
              dataSharingConsentChanged: basicInsurance.dataSharingConsent !== previousConsent,
            }),
          ),
          mapErrorToFailure(InsuranceModelActions.saveInsuranceModelFailed),
        ),
      ),
    ),
  );

  /** Who takes part in the experiment was asked together with the save. */
  readonly checkDisplayDataSharingConsentAfterSave$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.saveInsuranceModelSucceeded),
      // Who left while it was being saved is not asked any more.
      filter(() => this.store.selectSignal(selectSave)().success),
      concatLatestFrom(() => this.store.select(selectExperiment(ExperimentDefinitions.DATA_SHARING_CONSENT))),
      map(([, wasAsked]) =>
        wasAsked
          ? InsuranceModelActions.insuranceLoadProcessFinished()
          : InsuranceModelActions.showDataSharingConsent(),
      ),
    ),
  );

  readonly notifyFailure$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(
          InsuranceModelActions.saveInsuranceModelFailed,
          InsuranceModelActions.dataSharingConsentUpdateFailed,
        ),
        tap(() => this.notify.notifyError(this.texts().common.error.actionFailed)),
      ),
    { dispatch: false },
  );

  readonly loadGatekeeper$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.saveInsuranceModelSucceeded),
      map(({ basicInsurance }) => basicInsurance.gkProviderId),
      filter(Boolean),
      map((doctorId) => InsuranceModelActions.gatekeeperAfterVavurSaved({ doctorId })),
    ),
  );

  /** With another insurance the box about generics has something new to say. */
  readonly genericsInfoBoxShowed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.saveInsuranceModelSucceeded),
      concatLatestFrom(() => this.store.select(selectHideGenericsInfo)),
      filter(([, isHidden]) => isHidden === true),
      switchMap(() => this.profile.updatePersonalisation({ hideGenericsInfo: false })),
      map(({ hideGenericsInfo = false }) => ProfileActions.hideGenericsInfoUpdated({ hideGenericsInfo })),
    ),
  );

  readonly dataSharingConsent$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.dataSharingConsentGiven),
      switchMap(() =>
        this.insurance.savePartial({ dataSharingConsent: true }).pipe(
          map((basicInsurance) =>
            InsuranceModelActions.dataSharingConsentUpdateSucceeded({
              basicInsurance,
              dataSharingConsentChanged: true,
            }),
          ),
          mapErrorToFailure(InsuranceModelActions.dataSharingConsentUpdateFailed),
        ),
      ),
    ),
  );

  /** Who needs no details is not asked again after the next start. */
  readonly rememberSkip$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(InsuranceModelActions.insuranceDetailsSkipped),
        concatMap(({ insurerId }) =>
          this.storage
            .setJSON(StorageKey.INSURANCE_DETAILS_SKIPPED, insurerId ?? '')
            .catch((error: unknown) => logger.error('The skipped details cannot be stored', error)),
        ),
      ),
    { dispatch: false },
  );

  readonly insuranceModelProcessFinished$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        InsuranceModelActions.insuranceLoadProcessFinished,
        InsuranceModelActions.dataSharingConsentDeclined,
        InsuranceModelActions.dataSharingConsentUpdateSucceeded,
        InsuranceModelActions.insuranceDetailsSkipped,
      ),
      map(() => InsuranceModelActions.finishInsuranceLoadAction()),
    ),
  );
}
