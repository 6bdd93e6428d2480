import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { backAnimated } from '@vylo/core/store/core.actions';
import { EMPTY } from 'rxjs';
import { map, switchMap } from 'rxjs/operators';
import { PharmacyAppointmentTimeslotActions } from '../public/pharmacy-appointment.actions';
import { selectDetailAppointment } from '../public/pharmacy-appointment.store';
import { PharmacyAppointmentService } from './pharmacy-appointment.service';

/** Another time for the appointment that is looked at. */
@Injectable()
export class PharmacyAppointmentTimeslotEffects {
  private readonly actions$ = inject(Actions);
  private readonly appointments = inject(PharmacyAppointmentService);
  private readonly appointment$ = inject(Store).select(selectDetailAppointment);

  readonly loadPharmacyAppointmentTimeslots$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyAppointmentTimeslotActions.pharmacyAppointmentTimeslotPageLoaded),
      concatLatestFrom(() => this.appointment$),
      switchMap(([{ startDate, endDate }, appointment]) =>
        appointment
          ? this.appointments
              .getTimeslots(appointment.locationId, appointment.service, startDate, endDate)
              .pipe(
                map(({ data }) =>
                  PharmacyAppointmentTimeslotActions.loadPharmacyAppointmentTimeslotsSucceeded({
                    availabilities: data,
                  }),
                ),
                mapErrorToFailure(PharmacyAppointmentTimeslotActions.loadPharmacyAppointmentTimeslotsFailed),
              )
          : EMPTY,
      ),
    ),
  );

  readonly navigateAfterTimeslotChosen$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyAppointmentTimeslotActions.timeslotChosen),
      concatLatestFrom(() => this.appointment$),
      map(([, appointment]) =>
        backAnimated({
          path: appointment ? ['/pharmacy-appointment/appointment', appointment.id] : ['/page/dossier'],
        }),
      ),
    ),
  );
}
