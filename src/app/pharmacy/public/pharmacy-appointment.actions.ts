import { createActionGroup, props } from '@ngrx/store';
import type { CalendarEventRequest } from '@vylo/core/dates/calendar-event-request';

interface OneAppointment {
  appointmentId: string;
}

export const PharmacyAppointmentActions = {
  ...createActionGroup({
    source: 'PharmacyAppointment',
    events: {
      'Create Calendar Event': props<CalendarEventRequest>(),
      'Cancel Appointment Clicked': props<OneAppointment>(),
      /** One that is over. */
      'Delete Appointment Clicked': props<OneAppointment>(),
    },
  }),
  ...createActionGroup({
    source: 'PharmacyAppointment API',
    events: { 'Delete Appointment Succeeded': props<OneAppointment>() },
  }),
};
