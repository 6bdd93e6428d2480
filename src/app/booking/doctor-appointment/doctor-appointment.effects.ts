import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { tryAgainLater } from '@vylo/core/device/resumed';
import { mapErrorToAction, mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { ToastDuration } from '@vylo/core/modals/toast-duration';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { isGone } from '@vylo/core/request/gone';
import { type Failure, failureOf } from '@vylo/core/request/failure';
import { go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { defaultIfEmpty, exhaustMap, map, mergeMap, switchMap } from 'rxjs/operators';
import { CancellationOutcomeService } from '../public/cancellation-outcome.service';
import { DoctorAppointmentService } from '../public/doctor-appointment.service';
import { MedicosearchAppointmentActions } from '../public/medicosearch-appointment.actions';
import type { AppointmentDeleteMode, MedicosearchBooking } from '../public/medicosearch-booking';
import { AppointmentQuestionService } from '../widgets/appointment-question.service';

/** Appointments with doctors that are booked in the partner's widget. */
@Injectable()
export class DoctorAppointmentEffects {
  private readonly actions$ = inject(Actions);
  private readonly appointments = inject(DoctorAppointmentService);
  private readonly outcome = inject(CancellationOutcomeService);
  private readonly questions = inject(AppointmentQuestionService);
  private readonly texts = injectTexts();
  private readonly isShown = injectIsShown();

  readonly startBooking$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicosearchAppointmentActions.goToBookingClicked),
      map(({ doctorId }) => go({ path: ['/doctor/appointment/booking', doctorId] })),
    ),
  );

  readonly appointmentInMedicoSearchBooked$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicosearchAppointmentActions.medicoAppointmentsBooked),
      mergeMap(({ appointments }) =>
        this.appointments.saveAppointments(appointments).pipe(
          map((saved) =>
            MedicosearchAppointmentActions.appointmentsSaved({
              appointments: saved,
              bookingStatus: saved.every(({ bookingStatus }) => bookingStatus === 'ACCEPTED')
                ? 'ACCEPTED'
                : 'PENDING',
            }),
          ),
          mapErrorToFailure(MedicosearchAppointmentActions.appointmentsSaveFailed),
          // The session was lost on the way.
          defaultIfEmpty(MedicosearchAppointmentActions.appointmentsSaveFailed()),
        ),
      ),
    ),
  );

  readonly goToConfirmationPage$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicosearchAppointmentActions.appointmentsSaved),
      map(({ bookingStatus }) => {
        // Who has left the widget meanwhile is told, and stays where they are.
        if (!this.isShown('/doctor/appointment/booking')) {
          const message = this.texts().doctor.appointment.confirmation.title[bookingStatus];
          return notifySuccess({ message, duration: ToastDuration.LONG });
        }
        return go({
          path: ['/doctor/appointment/confirmation', bookingStatus.toLowerCase()],
          // No way leads back to the widget: the same appointment would be booked again.
          extras: { replaceUrl: true },
        });
      }),
    ),
  );

  /** The practice has the booking all the same. Nobody must book again because of it. */
  readonly tellMissingInDossier$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicosearchAppointmentActions.appointmentsSaveFailed),
      map(() =>
        notifyError({
          message: this.texts().doctor.appointment.bookedButNotSaved,
          duration: ToastDuration.LONG,
        }),
      ),
    ),
  );

  readonly loadAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        MedicosearchAppointmentActions.appointmentDetailPageEntered,
        MedicosearchAppointmentActions.appointmentDetailPageResumed,
        MedicosearchAppointmentActions.loadDoctorAppointmentRetried,
      ),
      switchMap(({ type, appointmentId }) =>
        this.appointments.getAppointment(appointmentId).pipe(
          tryAgainLater(type === MedicosearchAppointmentActions.appointmentDetailPageResumed.type),
          map((appointment) =>
            MedicosearchAppointmentActions.loadDoctorAppointmentSucceeded({ appointment }),
          ),
          mapErrorToAction((error) =>
            isGone(error)
              ? MedicosearchAppointmentActions.appointmentFoundGone()
              : MedicosearchAppointmentActions.loadDoctorAppointmentFailed(),
          ),
        ),
      ),
    ),
  );

  readonly confirmCancellation$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicosearchAppointmentActions.cancelDoctorAppointmentClicked),
      exhaustMap(({ appointment }) => this.ask(appointment, 'CANCEL')),
    ),
  );

  readonly confirmRemoval$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicosearchAppointmentActions.removeRejectedAppointmentClicked),
      exhaustMap(({ appointment }) => this.ask(appointment, 'REMOVE')),
    ),
  );

  readonly appointmentDeleted$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicosearchAppointmentActions.appointmentDeleted),
      mergeMap(({ appointment: { id: appointmentId }, mode }) =>
        this.appointments.cancelAppointment(appointmentId).pipe(
          map(() => MedicosearchAppointmentActions.deleteAppointmentSucceeded({ appointmentId, mode })),
          mapErrorToAction((error) =>
            MedicosearchAppointmentActions.deleteAppointmentFailed({
              appointmentId,
              mode,
              reason: failureOf(error),
            }),
          ),
        ),
      ),
    ),
  );

  readonly deleteAppointmentSucceeded$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicosearchAppointmentActions.deleteAppointmentSucceeded),
      map(({ appointmentId: id, mode }) =>
        this.outcome.tell('succeeded', { id, mode }, this.resultPage({ result: 'success', mode })),
      ),
    ),
  );

  readonly deleteAppointmentFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicosearchAppointmentActions.deleteAppointmentFailed),
      map(({ appointmentId: id, mode, reason }) =>
        this.outcome.tell(reason, { id, mode }, this.resultPage({ result: 'failed', mode, reason })),
      ),
    ),
  );

  private ask(appointment: MedicosearchBooking, mode: AppointmentDeleteMode) {
    return this.questions
      .ask(appointment.id, mode)
      .pipe(map(() => MedicosearchAppointmentActions.appointmentDeleted({ appointment, mode })));
  }

  private resultPage(query: { result: 'success' | 'failed'; mode: AppointmentDeleteMode; reason?: Failure }) {
    return go({ path: ['/doctor/appointment/detail/result'], query });
  }
}
