import { createActionGroup, props } from '@ngrx/store';
import type { MedicosearchBooking } from './medicosearch-booking';

interface OneAppointment {
  appointment: MedicosearchBooking;
}

export const MedicosearchAppointmentActions = {
  ...createActionGroup({
    source: 'Medicosearch Appointment',
    events: {
      'Cancel Doctor Appointment Clicked': props<OneAppointment>(),
      /** One that the practice refused, or that is over. */
      'Remove Rejected Appointment Clicked': props<OneAppointment>(),
    },
  }),
  ...createActionGroup({
    source: 'Medicosearch Appointment API',
    events: {
      'Delete Appointment Succeeded': props<{ appointmentId: string; mode: 'CANCEL' | 'REMOVE' }>(),
    },
  }),
};
