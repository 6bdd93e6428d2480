import { createActionGroup, emptyProps, props } from '@ngrx/store';
import type { Failure } from '@vylo/core/request/failure';
import type { GenericAppointment } from './generic-appointment';
import type { GenericBookingType } from './generic-booking-type';

interface OneAppointment {
  appointment: GenericAppointment;
}

export const GenericAppointmentActions = {
  ...createActionGroup({
    source: 'Generic Appointment',
    events: {
      /** On the page of a doctor, whose id it is. */
      'Generic Appointment Clicked': props<{ flowType: GenericBookingType; id: string }>(),
      'Appointment Detail Page Entered': props<{ appointmentId: string }>(),
      /** The user has come back to the app meanwhile. */
      'Appointment Detail Page Resumed': props<{ appointmentId: string }>(),
      'Load Appointment Detail Retry Clicked': props<{ appointmentId: string }>(),
      'Cancel Appointment Clicked': props<OneAppointment>(),
      /** The user has confirmed it. */
      'Appointment Cancelled': props<OneAppointment>(),
    },
  }),
  ...createActionGroup({
    source: 'Generic Appointment API',
    events: {
      'Load Appointment Detail Succeeded': props<OneAppointment>(),
      'Load Appointment Detail Failed': emptyProps(),
      /** Somebody has cancelled it. */
      'Appointment Found Gone': emptyProps(),
      'Cancel Appointment Succeeded': props<OneAppointment>(),
      'Cancel Appointment Failed': props<OneAppointment & { reason: Failure }>(),
    },
  }),
};
