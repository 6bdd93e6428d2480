import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { CancellationOutcomeService } from '@vylo/booking/public/cancellation-outcome.service';
import { AppointmentQuestionService } from '@vylo/booking/widgets/appointment-question.service';
import { tryAgainLater } from '@vylo/core/device/resumed';
import { mapErrorToAction, mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { type Failure, failureOf } from '@vylo/core/request/failure';
import { go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { phoneInText } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { concatMap, exhaustMap, filter, map, mergeMap, switchMap } from 'rxjs/operators';
import type { AssistanceCase } from '../public/assistance-case';
import { TelemedicineAppointmentService } from '../public/telemedicine-appointment.service';
import { telemedicineNumber } from '../public/telemedicine-number';
import { TelemedicineActions } from '../public/telemedicine.actions';
import { selectEditAppointmentResponse, selectSendAppointmentResponse } from '../public/telemedicine.store';

/** Calls from the telemedicine centre: offered, booked, moved, cancelled. */
@Injectable()
export class TelemedicineEffects {
  private readonly actions$ = inject(Actions);
  private readonly appointmentService = inject(TelemedicineAppointmentService);
  private readonly cancellation = inject(CancellationOutcomeService);
  private readonly questions = inject(AppointmentQuestionService);
  private readonly texts = injectTexts();
  private readonly store = inject(Store);
  private readonly isShown = injectIsShown();
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);
  private readonly booking = this.store.selectSignal(selectSendAppointmentResponse);
  private readonly change = this.store.selectSignal(selectEditAppointmentResponse);

  readonly getAppointmentSlots$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        TelemedicineActions.getCallbackAppointments,
        TelemedicineActions.editAppointmentPageEntered,
        TelemedicineActions.timeSlotsResumed,
      ),
      switchMap(({ type }) =>
        this.appointmentService.getTelemedicineAppointmentSlots().pipe(
          tryAgainLater(type === TelemedicineActions.timeSlotsResumed.type),
          map((data) => TelemedicineActions.getCallbackAppointmentsSuccess({ data })),
          mapErrorToFailure(TelemedicineActions.getCallbackAppointmentsFailed),
        ),
      ),
    ),
  );

  readonly getAppointmentById$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        TelemedicineActions.viewAppointmentPageEntered,
        TelemedicineActions.editAppointmentPageEntered,
        TelemedicineActions.appointmentPageResumed,
      ),
      switchMap(({ type, appointmentId }) =>
        this.appointmentService.getAppointmentById(appointmentId).pipe(
          tryAgainLater(type === TelemedicineActions.appointmentPageResumed.type),
          map((appointment) => TelemedicineActions.getAppointmentByIdSuccess({ appointment })),
          mapErrorToFailure(TelemedicineActions.getAppointmentByIdFailed),
        ),
      ),
    ),
  );

  /** Each on its own: an earlier one may still be on its way, and its page sends none twice. */
  readonly sendAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.sendAppointment),
      mergeMap(({ appointmentData }) =>
        this.appointmentService.sendTelemedicineAppointment(appointmentData).pipe(
          map((answer) =>
            TelemedicineActions.sendAppointmentSuccess({
              appointmentData,
              sendDocumentErrors: answer?.sendDocumentErrors ?? [],
            }),
          ),
          mapErrorToAction((error) =>
            TelemedicineActions.sendAppointmentFailed({ appointmentData, reason: failureOf(error) }),
          ),
        ),
      ),
    ),
  );

  readonly editAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.editAppointment),
      concatMap(({ appointmentData }) =>
        this.appointmentService.editAppointment(appointmentData).pipe(
          map(() => TelemedicineActions.editAppointmentSuccess({ appointmentData })),
          mapErrorToAction((error) =>
            TelemedicineActions.editAppointmentFailed({ appointmentData, reason: failureOf(error) }),
          ),
        ),
      ),
    ),
  );

  /** Whoever has left the page would wait for a call that does not come, or at the wrong time. */
  readonly tellOutcome$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        TelemedicineActions.sendAppointmentSuccess,
        TelemedicineActions.sendAppointmentFailed,
        TelemedicineActions.editAppointmentSuccess,
        TelemedicineActions.editAppointmentFailed,
      ),
      filter(({ appointmentData }) => !this.isWaitedFor(appointmentData)),
      map((answer) => {
        const texts = this.texts().telemedicine.appointments;
        switch (answer.type) {
          case TelemedicineActions.sendAppointmentSuccess.type:
            return notifySuccess({ message: texts.created });
          case TelemedicineActions.editAppointmentSuccess.type:
            return notifySuccess({ message: texts.modified });
          case TelemedicineActions.sendAppointmentFailed.type:
            return notifyError({
              message: answer.reason === 'refused' ? texts.creationFailedLead : texts.creationUnclear,
            });
          case TelemedicineActions.editAppointmentFailed.type:
            return notifyError({
              message: answer.reason === 'refused' ? texts.modifyFailedLead : texts.modifyUnclear,
            });
        }
      }),
    ),
  );

  readonly showCancelConfirmDialog$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.cancelAppointmentClicked),
      exhaustMap(({ appointmentId }) =>
        this.questions
          .ask(appointmentId, 'CANCEL')
          .pipe(map(() => TelemedicineActions.deleteAppointmentConfirmed({ appointmentId, mode: 'CANCEL' }))),
      ),
    ),
  );

  readonly showDeleteConfirmDialog$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.deleteAppointmentClicked),
      exhaustMap(({ appointmentId }) =>
        this.questions
          .ask(appointmentId, 'REMOVE')
          .pipe(map(() => TelemedicineActions.deleteAppointmentConfirmed({ appointmentId, mode: 'REMOVE' }))),
      ),
    ),
  );

  /** Each on its own: a second cancellation must not stop the first. */
  readonly deleteAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.deleteAppointmentConfirmed),
      mergeMap(({ appointmentId, mode }) =>
        this.appointmentService.deleteAppointment(appointmentId).pipe(
          map(() => TelemedicineActions.deleteAppointmentSuccess({ appointmentId, mode })),
          mapErrorToAction((error) =>
            TelemedicineActions.deleteAppointmentFailed({ appointmentId, mode, reason: failureOf(error) }),
          ),
        ),
      ),
    ),
  );

  readonly deleteAppointmentSuccess$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.deleteAppointmentSuccess),
      map(({ appointmentId: id, mode }) =>
        this.cancellation.tell('succeeded', { id, mode }, resultPage({ status: 'success' })),
      ),
    ),
  );

  readonly deleteAppointmentFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.deleteAppointmentFailed),
      map(({ appointmentId: id, mode, reason }) => {
        const { cancelRefused } = this.texts().telemedicine.appointments;
        const number = phoneInText(telemedicineNumber(this.insurance()));
        // What is said of other appointments leads to practices and pharmacies.
        const message = reason === 'refused' && mode === 'CANCEL' ? `${cancelRefused} ${number}` : undefined;
        return this.cancellation.tell(
          reason,
          { id, mode, message },
          resultPage({ status: 'failure', reason }),
        );
      }),
    ),
  );

  private isWaitedFor(call: AssistanceCase): boolean {
    const page = { '/telemedicine/main': this.booking(), '/telemedicine/edit': this.change() };
    return Object.entries(page).some(([path, { data }]) => data === call && this.isShown(path));
  }
}

const resultPage = (query: { status: 'success' | 'failure'; reason?: Failure }) =>
  go({ path: ['/telemedicine/delete'], query });
