import { HttpStatusCode } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import type { NavigationExtras } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { routerNavigatedAction } from '@ngrx/router-store';
import { Store } from '@ngrx/store';
import { tryAgainLater } from '@vylo/core/device/resumed';
import { mapErrorToAction, mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { isGone } from '@vylo/core/request/gone';
import { failureOf, isRefused } from '@vylo/core/request/failure';
import { go } from '@vylo/core/store/core.actions';
import { Language } from '@vylo/core/texts/language';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { delayWhen, exhaustMap, filter, first, map, mergeMap, startWith, switchMap } from 'rxjs/operators';
import type { GoscheduleBookingFailure } from '../public/goschedule-appointment';
import { GoscheduleAppointmentActions } from '../public/goschedule-appointment.actions';
import { selectTreatmentById } from '../public/goschedule-appointment.store';
import { GoscheduleService } from '../public/goschedule.service';
import { CancellationService } from '../widgets/cancellation.service';

const START = '/doctor/appointment-goschedule';

/** Appointments with doctors whose practices take part in goSchedule. */
@Injectable()
export class GoscheduleAppointmentEffects {
  private readonly actions$ = inject(Actions);
  private readonly goschedule = inject(GoscheduleService);
  private readonly cancellation = inject(CancellationService);
  private readonly isShown = injectIsShown();
  private readonly store = inject(Store);

  /** Who needs the emergency numbers keeps them, and finds what became of the booking afterwards. */
  private readonly canBeShown$ = this.actions$.pipe(
    ofType(routerNavigatedAction),
    startWith(null),
    first(() => !this.isShown('/sos')),
  );

  // Booking

  readonly startBooking$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GoscheduleAppointmentActions.goToBookingClicked),
      map(({ doctorId }) => go({ path: [START, 'treatment', doctorId] })),
    ),
  );

  readonly treatmentsRequested$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        GoscheduleAppointmentActions.treatmentsPageEntered,
        GoscheduleAppointmentActions.loadTreatmentsRetryClicked,
        GoscheduleAppointmentActions.loadTreatmentsRetryRequired,
      ),
      concatLatestFrom(() => this.store.select(selectLanguage)),
      switchMap(([{ doctorId }, language = Language.EN]) =>
        this.goschedule.getTreatments(doctorId, language).pipe(
          map((treatments) => GoscheduleAppointmentActions.loadTreatmentsSucceeded({ treatments })),
          mapErrorToFailure(GoscheduleAppointmentActions.loadTreatmentsFailed),
        ),
      ),
    ),
  );

  readonly proceedTimeslot$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GoscheduleAppointmentActions.treatmentSelected),
      map(({ doctorId, treatmentId }) => go({ path: [START, 'timeslot', doctorId, treatmentId] })),
    ),
  );

  readonly loadTimeslots$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GoscheduleAppointmentActions.timeslotPageViewDateChanged),
      switchMap(({ doctorId, treatmentId, month }) =>
        this.goschedule.getTimeslots(doctorId, treatmentId, month).pipe(
          map((timeslots) => GoscheduleAppointmentActions.loadTimeslotsSucceeded({ timeslots })),
          mapErrorToFailure(GoscheduleAppointmentActions.loadTimeslotsFailed),
        ),
      ),
    ),
  );

  readonly proceedBook$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GoscheduleAppointmentActions.timeslotSelected),
      map(({ doctorId, treatmentId, timeslot }) =>
        go({ path: [START, 'book', doctorId, treatmentId, timeslot.slotDateTime] }),
      ),
    ),
  );

  readonly loadTreatmentsIfRequired$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GoscheduleAppointmentActions.bookPageEntered),
      concatLatestFrom(({ treatmentId }) => this.store.select(selectTreatmentById(treatmentId))),
      filter(([, treatment]) => treatment === undefined),
      map(([{ doctorId }]) => GoscheduleAppointmentActions.loadTreatmentsRetryRequired({ doctorId })),
    ),
  );

  readonly bookAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GoscheduleAppointmentActions.bookAppointmentClicked),
      exhaustMap(({ params }) =>
        this.goschedule.bookAppointment(params).pipe(
          map(({ id }) => GoscheduleAppointmentActions.bookAppointmentSucceeded({ params, id })),
          mapErrorToAction((error) =>
            GoscheduleAppointmentActions.bookAppointmentFailed({ params, reason: bookingFailureOf(error) }),
          ),
        ),
      ),
    ),
  );

  readonly goToConfirmationPageSuccess$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GoscheduleAppointmentActions.bookAppointmentSucceeded),
      delayWhen(() => this.canBeShown$),
      // In place of the form: nobody finds it there to book again.
      map(({ params, id }) =>
        resultPage(params, { status: 'success', id, start: params.startDateTime }, { replaceUrl: true }),
      ),
    ),
  );

  readonly goToConfirmationPageFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GoscheduleAppointmentActions.bookAppointmentFailed),
      delayWhen(() => this.canBeShown$),
      map(({ params, reason }) =>
        resultPage(
          params,
          { status: 'failure', reason },
          // The appointment may be booked all the same.
          reason === 'noAnswer' ? { replaceUrl: true } : undefined,
        ),
      ),
    ),
  );

  // Appointments that exist

  readonly loadAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        GoscheduleAppointmentActions.appointmentDetailPageEntered,
        GoscheduleAppointmentActions.appointmentDetailPageResumed,
        GoscheduleAppointmentActions.loadAppointmentDetailRetryClicked,
      ),
      switchMap(({ type, appointmentId }) =>
        this.goschedule.getAppointment(appointmentId).pipe(
          tryAgainLater(type === GoscheduleAppointmentActions.appointmentDetailPageResumed.type),
          map((appointment) => GoscheduleAppointmentActions.loadAppointmentDetailSucceeded({ appointment })),
          mapErrorToAction((error) =>
            isGone(error)
              ? GoscheduleAppointmentActions.appointmentFoundGone()
              : GoscheduleAppointmentActions.loadAppointmentDetailFailed(),
          ),
        ),
      ),
    ),
  );

  readonly showCancelConfirmDialog$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GoscheduleAppointmentActions.cancelDoctorAppointmentClicked),
      exhaustMap(({ appointment }) =>
        this.cancellation
          .ask(appointment.id, 'CANCEL', { type: 'GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT', ...appointment })
          .pipe(map(() => GoscheduleAppointmentActions.appointmentDeleted({ appointment }))),
      ),
    ),
  );

  readonly appointmentDeleted$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GoscheduleAppointmentActions.appointmentDeleted),
      mergeMap(({ appointment }) =>
        this.goschedule.cancelAppointment(appointment.id).pipe(
          map(() => GoscheduleAppointmentActions.deleteAppointmentSucceeded({ appointment })),
          mapErrorToAction((error) =>
            GoscheduleAppointmentActions.deleteAppointmentFailed({
              appointment,
              reason: failureOf(error),
            }),
          ),
        ),
      ),
    ),
  );

  readonly deleteAppointmentSucceeded$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GoscheduleAppointmentActions.deleteAppointmentSucceeded),
      map(({ appointment }) =>
        this.cancellation.tell(
          'succeeded',
          appointment,
          resultPage(appointment, { mode: 'delete', status: 'success' }),
        ),
      ),
    ),
  );

  readonly deleteAppointmentFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GoscheduleAppointmentActions.deleteAppointmentFailed),
      map(({ appointment, reason }) =>
        this.cancellation.tell(
          reason,
          appointment,
          resultPage(appointment, { mode: 'delete', status: 'failure', reason }),
        ),
      ),
    ),
  );
}

const resultPage = (
  { doctorId, treatmentId }: { doctorId: string; treatmentId: string },
  query: {
    status: 'success' | 'failure';
    mode?: 'delete';
    id?: string;
    /** When the appointment is. */
    start?: string;
    reason?: GoscheduleBookingFailure;
  },
  extras?: NavigationExtras,
) => go({ path: [START, 'confirmation', doctorId, treatmentId], query, extras, anew: true });

function bookingFailureOf(error: unknown): GoscheduleBookingFailure {
  if (!isRefused(error)) return 'noAnswer';
  return error.status === HttpStatusCode.Conflict ? 'slotGone' : 'refused';
}
