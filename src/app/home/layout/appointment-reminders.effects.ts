import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import type { ActionCreator } from '@ngrx/store';
import { FlowEngineActions } from '@vylo/booking/public/flow-engine.actions';
import { GenericAppointmentActions } from '@vylo/booking/public/generic-appointment.actions';
import { GoscheduleAppointmentActions } from '@vylo/booking/public/goschedule-appointment.actions';
import { MedicosearchAppointmentActions } from '@vylo/booking/public/medicosearch-appointment.actions';
import { LayoutActions } from '@vylo/home/public/layout.store';
import type { SpotlightType } from '@vylo/home/public/spotlight-type';
import { PharmacyAppointmentActions } from '@vylo/pharmacy/public/pharmacy-appointment.actions';
import { TelemedicineActions } from '@vylo/telemedicine/public/telemedicine.actions';
import { map } from 'rxjs/operators';

type AppointmentReminder = Exclude<
  Extract<SpotlightType, `${string}_REMINDER`>,
  'APP_TOUR_REMINDER' | 'ASSESSMENT_REMINDER' | 'TIME_FRAME_REMINDER'
>;

/** What books, moves or cancels the appointments that home reminds of. What failed may be done all the same. */
const changes: Readonly<Record<AppointmentReminder, readonly ActionCreator[]>> = {
  DOCTOR_APPOINTMENT_REMINDER: [
    MedicosearchAppointmentActions.appointmentsSaved,
    MedicosearchAppointmentActions.appointmentsSaveFailed,
    MedicosearchAppointmentActions.deleteAppointmentSucceeded,
    MedicosearchAppointmentActions.deleteAppointmentFailed,
  ],
  DOCTOR_APPOINTMENT_GOSCHEDULE_REMINDER: [
    GoscheduleAppointmentActions.bookAppointmentSucceeded,
    GoscheduleAppointmentActions.bookAppointmentFailed,
    GoscheduleAppointmentActions.deleteAppointmentSucceeded,
    GoscheduleAppointmentActions.deleteAppointmentFailed,
  ],
  GENERIC_APPOINTMENT_REMINDER: [
    FlowEngineActions.successPageEntered,
    FlowEngineActions.bookingUnanswered,
    GenericAppointmentActions.cancelAppointmentSucceeded,
    GenericAppointmentActions.cancelAppointmentFailed,
  ],
  PHARMACY_APPOINTMENT_REMINDER: [
    PharmacyAppointmentActions.modifyAppointmentSucceeded,
    PharmacyAppointmentActions.modifyAppointmentFailed,
    PharmacyAppointmentActions.deleteAppointmentSucceeded,
    PharmacyAppointmentActions.deleteAppointmentFailed,
  ],
  TELMED_REMINDER: [
    TelemedicineActions.sendAppointmentSuccess,
    TelemedicineActions.sendAppointmentFailed,
    TelemedicineActions.editAppointmentSuccess,
    TelemedicineActions.editAppointmentFailed,
    TelemedicineActions.deleteAppointmentSuccess,
    TelemedicineActions.deleteAppointmentFailed,
  ],
};

/** Home and dossier would show the old time to whoever is quickly back. The dossier follows the layout. */
@Injectable()
export class AppointmentRemindersEffects {
  private readonly actions$ = inject(Actions);

  readonly refresh$ = createEffect(() =>
    this.actions$.pipe(
      ofType(...Object.values(changes).flat()),
      map(() => LayoutActions.contentMayHaveChanged()),
    ),
  );
}
