import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { tryAgainLater } from '@vylo/core/device/resumed';
import { mapErrorToAction } from '@vylo/core/logger/map-error-to-failure';
import { isGone } from '@vylo/core/request/gone';
import { failureOf } from '@vylo/core/request/failure';
import { go } from '@vylo/core/store/core.actions';
import { exhaustMap, map, mergeMap, switchMap } from 'rxjs/operators';
import type { GenericAppointment } from '../public/generic-appointment';
import { GenericAppointmentActions } from '../public/generic-appointment.actions';
import { GenericAppointmentService } from '../public/generic-appointment.service';
import { GenericBookingRegistry } from '../public/generic-booking-registry';
import { HealthServiceType } from '../public/health-service-type';
import { CancellationService } from '../widgets/cancellation.service';

/** Appointments that were booked step by step. */
@Injectable()
export class GenericAppointmentEffects {
  private readonly actions$ = inject(Actions);
  private readonly appointments = inject(GenericAppointmentService);
  private readonly cancellation = inject(CancellationService);

  readonly showGenericAppointmentInfo$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GenericAppointmentActions.genericAppointmentClicked),
      map(({ flowType, id }) =>
        go({ path: ['/generic-appointment/info', GenericBookingRegistry[flowType].url, id] }),
      ),
    ),
  );

  readonly loadAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        GenericAppointmentActions.appointmentDetailPageEntered,
        GenericAppointmentActions.appointmentDetailPageResumed,
        GenericAppointmentActions.loadAppointmentDetailRetryClicked,
      ),
      switchMap(({ type, appointmentId }) =>
        this.appointments.getAppointment(appointmentId).pipe(
          tryAgainLater(type === GenericAppointmentActions.appointmentDetailPageResumed.type),
          map((appointment) => GenericAppointmentActions.loadAppointmentDetailSucceeded({ appointment })),
          mapErrorToAction((error) =>
            isGone(error)
              ? GenericAppointmentActions.appointmentFoundGone()
              : GenericAppointmentActions.loadAppointmentDetailFailed(),
          ),
        ),
      ),
    ),
  );

  readonly showCancelConfirmDialog$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GenericAppointmentActions.cancelAppointmentClicked),
      exhaustMap(({ appointment }) =>
        this.cancellation
          .ask(appointment.id, 'CANCEL', {
            type: 'GENERIC_APPOINTMENT',
            dateTime: appointment.start,
            ...appointment,
          })
          .pipe(map(() => GenericAppointmentActions.appointmentCancelled({ appointment }))),
      ),
    ),
  );

  readonly appointmentCancelled$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GenericAppointmentActions.appointmentCancelled),
      mergeMap(({ appointment }) =>
        this.appointments.cancelAppointment(appointment.id).pipe(
          map(() => GenericAppointmentActions.cancelAppointmentSucceeded({ appointment })),
          mapErrorToAction((error) =>
            GenericAppointmentActions.cancelAppointmentFailed({
              appointment,
              reason: failureOf(error),
            }),
          ),
        ),
      ),
    ),
  );

  readonly cancelAppointmentSucceeded$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GenericAppointmentActions.cancelAppointmentSucceeded),
      map(({ appointment }) =>
        this.cancellation.tell(
          'succeeded',
          appointment,
          go({
            path: ['/generic-appointment/cancel', appointment.id],
            query: {
              status: 'success',
              isVaccinationWithPrescription: isVaccinationWithPrescription(appointment),
              pharmacyId: appointment.pharmacyId?.hpdId,
            },
          }),
        ),
      ),
    ),
  );

  readonly cancelAppointmentFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(GenericAppointmentActions.cancelAppointmentFailed),
      map(({ appointment, reason }) =>
        this.cancellation.tell(
          reason,
          appointment,
          go({ path: ['/generic-appointment/cancel', appointment.id], query: { status: 'failure', reason } }),
        ),
      ),
    ),
  );
}

const PRESCRIBED: readonly HealthServiceType[] = [
  HealthServiceType.VACCINATION_FLU,
  HealthServiceType.VACCINATION_TBE,
  HealthServiceType.VACCINATION_TETANUS,
];

/** The pharmacy keeps the prescription. */
const isVaccinationWithPrescription = ({
  appointmentType,
  providedService,
  prescriptionId,
}: GenericAppointment): boolean =>
  appointmentType === 'ONEDOC_PHARMACY' &&
  providedService !== undefined &&
  PRESCRIBED.includes(providedService) &&
  Boolean(prescriptionId);
