import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { FlowType } from '@vylo/booking/public/flow';
import { FlowEngineActions } from '@vylo/booking/public/flow-engine.actions';
import { selectFlowType } from '@vylo/booking/public/flow-engine.store';
import { logger } from '@vylo/core/logger/logger';
import { ModalService } from '@vylo/core/modals/modal.service';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { ProfileService } from '@vylo/profile/public/profile.service';
import { EMPTY, type MonoTypeOperatorFunction, type Observable } from 'rxjs';
import { catchError, concatMap, exhaustMap, filter, map, switchMap } from 'rxjs/operators';
import { csatServiceKeyForAction } from './csat-conversions';
import { CSAT_FEEDBACK_MODAL, type CsatServiceKey } from './csat-feedback';
import {
  findPendingCsatServiceKey,
  markCsatFeedbackDisplayed,
  recordCsatConversion,
} from './csat-feedback-log';
import { FEEDBACK_QUESTIONS, FeedbackFlow, getUpdatePayload } from './feedback-flow';
import type { FeedbackModalResult } from './feedback-modal.component';
import { FeedbackActions, selectCsatFeedbackLog } from './feedback.store';
import { injectQuietMoment } from './quiet-moment';

/** Moving an appointment is no booking. */
const BOOKED: Partial<Record<FlowType, () => Action>> = {
  [FlowType.ONEDOC_PHARMACY_CREATE]: FeedbackActions.pharmacyAppointmentBookingCompleted,
  [FlowType.ONEDOC_DOCTOR_CREATE]: FeedbackActions.doctorAppointmentBookingCompleted,
  [FlowType.GOSCHEDULE_DOCTOR_CREATE]: FeedbackActions.doctorAppointmentBookingCompleted,
};

/** Asks people how a service was when they come back from it, and why when they gave something up. */
@Injectable()
export class FeedbackEffects {
  private readonly actions$ = inject(Actions);
  private readonly modals = inject(ModalService);
  private readonly profile = inject(ProfileService);
  private readonly storage = inject(StorageService);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();
  private readonly quietMoment = injectQuietMoment();
  private readonly flowType = this.store.selectSignal(selectFlowType);
  private readonly isLoggedIn = this.store.selectSignal(selectIsLoggedIn);
  private readonly log = this.store.selectSignal(selectCsatFeedbackLog);

  readonly triageFlowEngine$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FlowEngineActions.successPageEntered),
      map(() => this.flowType()),
      map((flowType) => flowType && BOOKED[flowType]?.()),
      filter(Boolean),
    ),
  );

  readonly csatFeedbackRelevantConversion$ = createEffect(() =>
    this.actions$.pipe(
      map(csatServiceKeyForAction),
      filter((serviceKey) => serviceKey !== undefined),
      filter(() => this.isLoggedIn()),
      map((serviceKey) => recordCsatConversion(this.log(), serviceKey, Date.now())),
      map((csatFeedbackLog) => FeedbackActions.csatFeedbackLogUpdated({ csatFeedbackLog })),
    ),
  );

  readonly displayFeedbackModal$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        LayoutActions.homePageEntered,
        LayoutActions.guidePageEntered,
        LayoutActions.doctorPageEntered,
        LayoutActions.dossierPageEntered,
      ),
      exhaustMap(() => {
        const serviceKey = findPendingCsatServiceKey(this.log(), Date.now());
        return serviceKey ? this.askHowItWas(serviceKey) : EMPTY;
      }),
    ),
  );

  readonly updateCsatFeedbackLogInStorage$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(FeedbackActions.csatFeedbackLogUpdated),
        concatMap(({ csatFeedbackLog }) =>
          this.storage
            .setJSON(StorageKey.CSAT_FEEDBACK_LOG, csatFeedbackLog)
            .catch((error: unknown) => logger.error('Failed to update feedback log', error)),
        ),
      ),
    { dispatch: false },
  );

  readonly showFeedbackModalForTelemedicine$ = createEffect(() => this.askAfter(FeedbackFlow.TELEMEDICINE));
  readonly showFeedbackModalForDoctorAppointment$ = createEffect(() =>
    this.askAfter(FeedbackFlow.DOCTOR_APPOINTMENT),
  );
  readonly trackLeavingOfAppointmentFlow$ = createEffect(() =>
    this.askAfter(FeedbackFlow.PHARMACY_APPOINTMENT),
  );
  readonly showFeedbackModalForReferralAppointmentApproval$ = createEffect(() =>
    this.askAfter(FeedbackFlow.REFERRAL_APPOINTMENT_APPROVAL),
  );
  readonly showFeedbackModalForEmergencyAppointmentApproval$ = createEffect(() =>
    this.askAfter(FeedbackFlow.EMERGENCY_APPOINTMENT_APPROVAL),
  );

  /** One after another: each wish counts. */
  readonly handleFeedbackDismissed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FeedbackActions.noFeedbackGiven),
      filter(({ doNotAskForFeedbackAgain }) => doNotAskForFeedbackAgain === true),
      concatMap(({ modalId }) =>
        this.profile.updatePersonalisation(getUpdatePayload(modalId)).pipe(
          map((personalisation) =>
            ProfileActions.personalisationUpdatedSucceeded({ personalisation, showToast: false }),
          ),
          endWithLog('Personalisation update failed'),
        ),
      ),
    ),
  );

  private askHowItWas(serviceKey: CsatServiceKey): Observable<Action> {
    return this.quietMoment(import('./csat-feedback-modal.component')).pipe(
      switchMap(({ CsatFeedbackModalComponent }) =>
        this.modals.openForResult({
          id: CSAT_FEEDBACK_MODAL,
          component: CsatFeedbackModalComponent,
          componentProps: { serviceKey },
          cssClass: 'bottom-sheet allow-full-screen',
        }),
      ),
      // The log as it is by now: it may be somebody else's.
      map(() => markCsatFeedbackDisplayed(this.log(), serviceKey)),
      map((csatFeedbackLog) => FeedbackActions.csatFeedbackLogUpdated({ csatFeedbackLog })),
      endWithLog('Failed to open feedback modal'),
    );
  }

  private askAfter(flow: FeedbackFlow): Observable<Action> {
    const { asksAfter, flowTypes, canAsk } = FEEDBACK_QUESTIONS[flow];
    const mayAsk = this.store.selectSignal(canAsk);
    return this.actions$.pipe(
      ofType(...asksAfter),
      filter(() => mayAsk() && (!flowTypes || flowTypes.includes(this.flowType()))),
      exhaustMap(() => this.openAndProcessFeedbackModal(flow)),
    );
  }

  private openAndProcessFeedbackModal(flow: FeedbackFlow): Observable<Action> {
    return this.quietMoment(import('./feedback-modal.component')).pipe(
      switchMap(({ FeedbackModalComponent }) => {
        const { title, doNotAskAgain, [flow]: question } = this.texts().common.modal.feedback;
        return this.modals.openForResult<FeedbackModalResult>({
          id: flow,
          component: FeedbackModalComponent,
          componentProps: {
            title,
            text: question.text,
            reasons: Object.values(question.reason),
            doNotAskAgainText: doNotAskAgain,
          },
          cssClass: 'bottom-sheet',
        });
      }),
      map(({ data }) =>
        data && 'reason' in data
          ? FeedbackActions.feedbackGiven(data)
          : FeedbackActions.noFeedbackGiven({
              modalId: flow,
              doNotAskForFeedbackAgain: data?.doNotShowAgain,
            }),
      ),
      endWithLog('Error while asking for feedback'),
    );
  }
}

/** Nobody waits for an answer: it just stays away. */
const endWithLog = <T>(message: string): MonoTypeOperatorFunction<T> =>
  catchError((error: unknown) => {
    logger.error(message, error);
    return EMPTY;
  });
