import { createActionGroup, props } from '@ngrx/store';

export const DoctorAppointmentGoscheduleActions = createActionGroup({
  source: 'Doctor Appointment Goschedule',
  events: {
    'Book Page Entered': props<{ doctorId: string; treatmentId: string; timeslot: string }>(),
  },
});
