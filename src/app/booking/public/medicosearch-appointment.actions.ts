import { createActionGroup, emptyProps, props } from '@ngrx/store';
import type { Failure } from '@vylo/core/request/failure';
import type { DoctorBookingStatus } from './common-appointment';
import type {
  AppointmentDeleteMode,
  MedicosearchBooking,
  NewMedicosearchBooking,
} from './medicosearch-booking';

interface OneAppointment {
  appointment: MedicosearchBooking;
}

export const MedicosearchAppointmentActions = {
  ...createActionGroup({
    source: 'Medicosearch Appointment',
    events: {
      // Booking
      'Go To Booking Clicked': props<{ doctorId: string }>(),
      /** In the partner's widget: the practice has them, our dossier does not yet. */
      'Medico Appointments Booked': props<{ appointments: NewMedicosearchBooking[] }>(),
      /** The user has left the widget without a booking. */
      'Booking Medico Appointment Aborted': emptyProps(),

      // Appointments that exist
      'Appointment Detail Page Entered': props<{ appointmentId: string }>(),
      /** The user has come back to the app meanwhile. */
      'Appointment Detail Page Resumed': props<{ appointmentId: string }>(),
      'Load Doctor Appointment Retried': props<{ appointmentId: string }>(),
      'Cancel Doctor Appointment Clicked': props<OneAppointment>(),
      /** One that the practice refused, or that is over. */
      'Remove Rejected Appointment Clicked': props<OneAppointment>(),
      /** The user has confirmed it. */
      'Appointment Deleted': props<OneAppointment & { mode: AppointmentDeleteMode }>(),
    },
  }),
  ...createActionGroup({
    source: 'Medicosearch Appointment API',
    events: {
      'Appointments Saved': props<{
        appointments: MedicosearchBooking[];
        bookingStatus: Exclude<DoctorBookingStatus, 'REJECTED'>;
      }>(),
      'Appointments Save Failed': props<{ sent: NewMedicosearchBooking[] }>(),
      'Load Doctor Appointment Succeeded': props<OneAppointment>(),
      'Load Doctor Appointment Failed': emptyProps(),
      /** Somebody has cancelled it. */
      'Appointment Found Gone': emptyProps(),
      'Delete Appointment Succeeded': props<{ appointmentId: string; mode: AppointmentDeleteMode }>(),
      'Delete Appointment Failed': props<{
        appointmentId: string;
        mode: AppointmentDeleteMode;
        reason: Failure;
      }>(),
    },
  }),
};
