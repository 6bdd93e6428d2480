import { createActionGroup, props } from '@ngrx/store';
import type { GenericAppointment } from './generic-appointment';

interface OneAppointment {
  appointment: GenericAppointment;
}

export const GenericAppointmentActions = {
  ...createActionGroup({
    source: 'Generic Appointment',
    events: { 'Cancel Appointment Clicked': props<OneAppointment>() },
  }),
  ...createActionGroup({
    source: 'Generic Appointment API',
    events: { 'Cancel Appointment Succeeded': props<OneAppointment>() },
  }),
};
