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
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { BasicInsuranceService } from './public/basic-insurance.service';
import { ProfileActions } from './public/profile.actions';
import { selectBasicInsurance } from './public/profile.selectors';
import { ProfileService } from './public/profile.service';
import { withoutOldDetails } from './public/replaced-insurance';
import type { UserProfile } from './public/user-profile';
import { type Observable, of } from 'rxjs';
import { concatMap, filter, map, switchMap, tap } from 'rxjs/operators';
import { injectAsk } from './ask';

type Birthdate = UserProfile['birthdate'];

/** What the user enters about the basic insurance, and what was loaded about it. */
@Injectable()
export class InsuranceDataEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly profile = inject(ProfileService);
  private readonly insurance = inject(BasicInsuranceService);
  private readonly notify = inject(NotifyService);
  private readonly storage = inject(StorageService);
  private readonly ask = injectAsk();
  private readonly texts = injectTexts();

  readonly saveInsuranceAndOrCardNumber$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.saveInsuranceAndCardNumberClicked),
      concatLatestFrom(() => this.store.select(selectBasicInsurance)),
      switchMap(([{ basicInsurance: changes }, previousBasicInsurance]) =>
        this.insurance.savePartial(withoutOldDetails(changes, previousBasicInsurance)).pipe(
          tap(() => this.notify.notifySuccess(this.texts().common.messages.dataWasSaved)),
          map((basicInsurance) =>
            ProfileActions.saveInsuranceAndCardNumberSucceeded({ basicInsurance, previousBasicInsurance }),
          ),
          mapErrorToFailure(ProfileActions.saveInsuranceAndCardNumberFailed),
        ),
      ),
    ),
  );

  readonly $insuranceDetailsEntered = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.saveInsuranceDetailsAndBirthdateClicked),
      concatLatestFrom(() => this.store.select(selectBasicInsurance)),
      switchMap(([{ birthdate, basicInsurance: changes }, previousBasicInsurance]) =>
        this.saveBirthdate(birthdate).pipe(
          concatMap((savedBirthdate) =>
            this.insurance.savePartial(withoutOldDetails(changes, previousBasicInsurance)).pipe(
              tap(() => this.notify.notifySuccess(this.texts().common.messages.dataWasSaved)),
              map((basicInsurance) =>
                ProfileActions.saveInsuranceDetailsAndBirthdateSucceeded({
                  basicInsurance,
                  previousBasicInsurance,
                  birthdate: savedBirthdate,
                }),
              ),
            ),
          ),
          mapErrorToFailure(ProfileActions.saveInsuranceDetailsAndBirthdateFailed),
        ),
      ),
    ),
  );

  /** Who has begun once isn't reminded any more from the next start on. */
  readonly insuranceReminderFollowed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.insuranceReminderFollowed),
      tap(() => void this.rememberBeginning()),
      map(() => InsuranceModelActions.startInsuranceLoadClicked()),
    ),
  );

  readonly showDeleteConfirmModal = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.deleteInsuranceModelClicked),
      switchMap(() => {
        const { deleteInsuranceDetails, deleteInsuranceDetailsMessage } = this.texts().auth.insuranceDetails;
        const { cancel, delete: confirm } = this.texts().common.actions;
        return this.ask({
          title: deleteInsuranceDetails,
          lead: deleteInsuranceDetailsMessage,
          confirm,
          cancel,
          danger: true,
        });
      }),
      filter(Boolean),
      map(() => ProfileActions.insuranceModelDeleted()),
    ),
  );

  readonly insuranceModelDeleted$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.insuranceModelDeleted),
      concatLatestFrom(() => this.store.select(selectIsPreviewUser)),
      filter(([, isPreview]) => !isPreview),
      switchMap(() =>
        this.insurance.delete().pipe(
          tap(() => this.notify.notifySuccess(this.texts().auth.insuranceDetails.deleteSuccessMessage)),
          map((basicInsurance) => ProfileActions.deleteInsuranceModelSucceeded({ basicInsurance })),
          mapErrorToFailure(ProfileActions.deleteInsuranceModelFailed),
        ),
      ),
    ),
  );

  private async rememberBeginning(): Promise<void> {
    try {
      const others = (await this.storage.getJSON(StorageKey.EXPERIMENTS)) as Record<string, boolean> | null;
      const experiments = { ...others, hasStartedVavurUnreadIconExperiment: true };
      await this.storage.setJSON(StorageKey.EXPERIMENTS, experiments);
    } catch (error) {
      logger.error('Could not set experiments in storage', error);
    }
  }

  /** An empty date changes nothing. */
  private saveBirthdate(birthdate: Birthdate): Observable<Birthdate> {
    return birthdate
      ? this.profile.updateProfileData({ birthdate }).pipe(map((saved) => saved.birthdate))
      : of(birthdate);
  }
}
