import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import type { HealthServiceType } from '@vylo/booking/public/health-service-type';
import type { AppointmentDeleteMode } from '@vylo/booking/public/medicosearch-booking';
import type { CalendarEventRequest } from '@vylo/core/dates/calendar-event-request';
import type { Failure } from '@vylo/core/request/failure';
import type { PharmacyAppointment, PharmacyAvailabilities } from './pharmacy-appointment';

interface OneAppointment {
  appointmentId: string;
}

type Deletion = OneAppointment & { mode: AppointmentDeleteMode };

export const PharmacyAppointmentActions = {
  ...createActionGroup({
    source: 'PharmacyAppointment',
    events: {
      'Detail Page Loaded': props<OneAppointment>(),
      /** The user came back to the app. */
      'Detail Page Resumed': props<OneAppointment>(),
      /** undefined: it no longer exists. */
      'Load Detail Appointment Succeeded': props<{ appointment: PharmacyAppointment | undefined }>(),
      'Load Detail Appointment Failed': emptyProps(),

      'Modify Appointment Comment': props<{ comment: string }>(),
      /** Null: the time stays. */
      'Modify Appointment Clicked': props<
        OneAppointment & { startDateTime: string | null; comment: string | null }
      >(),
      'Back Button Without Saving Clicked': emptyProps(),
      /** The user wants the appointment as it was. */
      'Changes Withdrawn': emptyProps(),

      'Cancel Appointment Clicked': props<OneAppointment>(),
      /** One that is over. */
      'Delete Appointment Clicked': props<OneAppointment>(),
      /** The user has confirmed one or the other. */
      'Delete Confirmed Clicked': props<Deletion>(),

      'Appointment Booking Leave Confirmed': props<{ serviceType: HealthServiceType }>(),
      'Vaccination Leave Confirmed': emptyProps(),
      'Create Calendar Event': props<CalendarEventRequest>(),
    },
  }),
  ...createActionGroup({
    source: 'PharmacyAppointment API',
    events: {
      'Modify Appointment Succeeded': props<{ appointment: PharmacyAppointment }>(),
      'Modify Appointment Failed': props<OneAppointment & { reason: 'slotGone' | 'tooLate' | Failure }>(),
      'Delete Appointment Succeeded': props<Deletion>(),
      'Delete Appointment Failed': props<Deletion & { reason: Failure }>(),
    },
  }),
};

export const PharmacyAppointmentTimeslotActions = {
  dateTimeSelected: createAction(
    '[PharmacyAppointmentTimeslot] Timeslot selected',
    props<{ dateTime: string }>(),
  ),
  ...createActionGroup({
    source: 'PharmacyAppointmentTimeslot',
    events: {
      /** Days, yyyy-MM-dd. */
      'PharmacyAppointmentTimeslotPage Loaded': props<{ startDate: string; endDate: string }>(),
      'Load PharmacyAppointmentTimeslots Succeeded': props<{ availabilities: PharmacyAvailabilities }>(),
      'Load PharmacyAppointmentTimeslots Failed': emptyProps(),
      'Date selected': props<{ date: string }>(),
      /** The user goes back to the appointment with the slot that was tapped. */
      'Timeslot chosen': emptyProps(),
    },
  }),
};
