import { createActionGroup, props } from '@ngrx/store';
import type { GoscheduleAppointment } from './goschedule-appointment';

interface OneAppointment {
  appointment: GoscheduleAppointment;
}

export const DoctorAppointmentGoscheduleActions = {
  ...createActionGroup({
    source: 'Doctor Appointment Goschedule',
    events: {
      'Book Page Entered': props<{ doctorId: string; treatmentId: string; timeslot: string }>(),
      'Cancel Doctor Appointment Clicked': props<OneAppointment>(),
    },
  }),
  ...createActionGroup({
    source: 'Doctor Appointment Goschedule API',
    events: { 'Delete Appointment Succeeded': props<OneAppointment>() },
  }),
};
