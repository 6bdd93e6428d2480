import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { notifySuccess } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { BasicInsuranceService } from './public/basic-insurance.service';
import { ProfileActions } from './public/profile.actions';
import { selectDataSharingConsent } from './public/profile.selectors';
import { ProfileService } from './public/profile.service';
import { of } from 'rxjs';
import { catchError, filter, ignoreElements, map, switchMap } from 'rxjs/operators';
import { injectAsk } from './ask';

/** What the user allows, and how the user wants the app to be. */
@Injectable()
export class ConsentEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly profile = inject(ProfileService);
  private readonly insurance = inject(BasicInsuranceService);
  private readonly notify = inject(NotifyService);
  private readonly ask = injectAsk();
  private readonly texts = injectTexts();

  readonly saveDataSharingConsent$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.updateProfileTermsVersionSucceeded, ProfileActions.dataSharingConsentToggled),
      map(({ dataSharingConsent }) => dataSharingConsent),
      filter((dataSharingConsent) => typeof dataSharingConsent === 'boolean'),
      concatLatestFrom(() => this.store.select(selectDataSharingConsent)),
      switchMap(([dataSharingConsent, previous]) =>
        this.insurance.savePartial({ dataSharingConsent }).pipe(
          map((basicInsurance) =>
            ProfileActions.dataSharingConsentUpdateSucceeded({
              basicInsurance,
              dataSharingConsentChanged: basicInsurance.dataSharingConsent !== previous,
            }),
          ),
          mapErrorToFailure(ProfileActions.dataSharingConsentUpdateFailed),
        ),
      ),
    ),
  );

  readonly updatePersonalisation$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.updatePersonalisation),
      switchMap(({ personalisation: changes, showToast }) =>
        this.profile.updatePersonalisation(changes).pipe(
          map((personalisation) =>
            ProfileActions.personalisationUpdatedSucceeded({ personalisation, showToast }),
          ),
          mapErrorToFailure(ProfileActions.updatePersonalisationFailed),
        ),
      ),
    ),
  );

  readonly notifyPersonalisationUpdated$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.personalisationUpdatedSucceeded),
      filter(({ showToast }) => showToast),
      map(() => notifySuccess({ message: this.texts().auth.profile.personalisation.toast })),
    ),
  );

  /** The switch shows the choice at once and goes back when the backend did not take it. */
  readonly updateDataManagement$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.updateDataManagement),
      map(({ kuravo }) => ProfileActions.dataManagementUpdated({ kuravo })),
    ),
  );

  readonly updateDataManagementInBackend$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.updateDataManagement),
      switchMap(({ kuravo }) =>
        this.profile.updateDataManagement({ kuravo }).pipe(
          ignoreElements(),
          catchError((error: unknown) => {
            logger.error('Could not save the choice about data exchange', error);
            void this.notify.notifyError(this.texts().common.error.actionFailed);
            return of(ProfileActions.dataManagementUpdated({ kuravo: !kuravo }));
          }),
        ),
      ),
    ),
  );

  /** Whoever thinks better of it sees the switch on again. */
  readonly openModalDeactivateDataExchange$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.deactivateDataExchangeClicked),
      switchMap(() => {
        const { title, lead, deactivate } = this.texts().auth.profile.deactivateDataExchange;
        const { cancel } = this.texts().common.actions;
        return this.ask({ title, lead, confirm: deactivate, cancel, danger: true });
      }),
      map((isConfirmed) =>
        isConfirmed
          ? ProfileActions.updateDataManagement({ kuravo: false })
          : ProfileActions.dataManagementUpdated({ kuravo: true }),
      ),
    ),
  );
}
