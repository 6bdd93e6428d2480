import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { tryAgainLater } from '@vylo/core/device/resumed';
import { mapErrorToAction } from '@vylo/core/logger/map-error-to-failure';
import { ToastDuration } from '@vylo/core/modals/toast-duration';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { isGone } from '@vylo/core/request/gone';
import { type Failure, failureOf } from '@vylo/core/request/failure';
import { go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { injectNamedMessage } from '@vylo/dossier/widgets/entry-card';
import { defaultIfEmpty, exhaustMap, map, mergeMap, switchMap } from 'rxjs/operators';
import { DoctorAppointmentService } from '../public/doctor-appointment.service';
import { MedicosearchAppointmentActions } from '../public/medicosearch-appointment.actions';
import type {
  AppointmentDeleteMode,
  MedicosearchBooking,
  NewMedicosearchBooking,
} from '../public/medicosearch-booking';
import { CancellationService } from '../widgets/cancellation.service';

/** Appointments with doctors that are booked in the partner's widget. */
@Injectable()
export class DoctorAppointmentEffects {
  private readonly actions$ = inject(Actions);
  private readonly appointments = inject(DoctorAppointmentService);
  private readonly cancellation = inject(CancellationService);
  private readonly texts = injectTexts();
  private readonly router = inject(Router);
  private readonly isShown = injectIsShown();
  private readonly named = injectNamedMessage();

  readonly startBooking$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicosearchAppointmentActions.goToBookingClicked),
      map(({ doctorId }) => go({ path: ['/doctor/appointment/booking', doctorId] })),
    ),
  );

  readonly appointmentInMedicoSearchBooked$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicosearchAppointmentActions.medicoAppointmentsBooked),
      map(({ appointments }) => ({ sent: appointments, visit: this.router.lastSuccessfulNavigation() })),
      mergeMap(({ sent, visit }) =>
        this.appointments.saveAppointments(sent).pipe(
          mergeMap((appointments) => {
            const isAccepted = appointments.every(({ bookingStatus }) => bookingStatus === 'ACCEPTED');
            const bookingStatus = isAccepted ? 'ACCEPTED' : 'PENDING';
            // Others left before the widget had booked, or are booking the next appointment there.
            const hasWaited =
              this.isShown('/doctor/appointment/booking', ...sent.map(({ doctorId }) => doctorId)) &&
              visit === this.router.lastSuccessfulNavigation();
            return [
              MedicosearchAppointmentActions.appointmentsSaved({ appointments, bookingStatus }),
              this.tellBooked(sent, bookingStatus, hasWaited),
            ];
          }),
          mapErrorToAction(() => MedicosearchAppointmentActions.appointmentsSaveFailed({ sent })),
          // The session was lost on the way: nobody must read whose appointment it is.
          defaultIfEmpty(MedicosearchAppointmentActions.appointmentsSaveFailed({ sent: [] })),
        ),
      ),
    ),
  );

  /** The practice has the booking all the same. Nobody must book again because of it. */
  readonly tellMissingInDossier$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicosearchAppointmentActions.appointmentsSaveFailed),
      map(({ sent }) =>
        notifyError({
          message: this.nameFirst(sent, this.texts().doctor.appointment.bookedButNotSaved),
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
        this.cancellation.tell('succeeded', { id, mode }, this.resultPage({ result: 'success', mode })),
      ),
    ),
  );

  readonly deleteAppointmentFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicosearchAppointmentActions.deleteAppointmentFailed),
      map(({ appointmentId: id, mode, reason }) =>
        this.cancellation.tell(reason, { id, mode }, this.resultPage({ result: 'failed', mode, reason })),
      ),
    ),
  );

  private ask(appointment: MedicosearchBooking, mode: AppointmentDeleteMode) {
    return this.cancellation
      .ask(appointment.id, mode, { type: 'MEDICO_SEARCH_DOCTOR_APPOINTMENT', ...appointment })
      .pipe(map(() => MedicosearchAppointmentActions.appointmentDeleted({ appointment, mode })));
  }

  /** Who has left the widget meanwhile stays where they are, maybe in the next one. */
  private tellBooked(
    sent: NewMedicosearchBooking[],
    bookingStatus: 'ACCEPTED' | 'PENDING',
    hasWaited: boolean,
  ): Action {
    if (hasWaited)
      return go({
        path: ['/doctor/appointment/confirmation', bookingStatus.toLowerCase()],
        // No way leads back to the widget: the same appointment would be booked again.
        extras: { replaceUrl: true },
      });
    const message = this.texts().doctor.appointment.confirmation.title[bookingStatus];
    return notifySuccess({ message: this.nameFirst(sent, message), duration: ToastDuration.LONG });
  }

  private nameFirst([first]: NewMedicosearchBooking[], message: string): string {
    return this.named({ type: 'MEDICO_SEARCH_DOCTOR_APPOINTMENT', ...first }, message);
  }

  private resultPage(query: { result: 'success' | 'failed'; mode: AppointmentDeleteMode; reason?: Failure }) {
    return go({ path: ['/doctor/appointment/detail/result'], query });
  }
}
