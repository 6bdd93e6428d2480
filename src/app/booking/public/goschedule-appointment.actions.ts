import { createActionGroup, emptyProps, props } from '@ngrx/store';
import type { Failure } from '@vylo/core/request/failure';
import type {
  GoscheduleAppointment,
  GoscheduleBookFormValues,
  GoscheduleBookingFailure,
  GoscheduleBookingRequest,
  GoscheduleTimeslot,
  GoscheduleTreatment,
} from './goschedule-appointment';

interface OneAppointment {
  appointment: GoscheduleAppointment;
}
interface ByDoctor {
  doctorId: string;
}
interface ByTreatment extends ByDoctor {
  treatmentId: string;
}
interface ByMonth extends ByTreatment {
  /** Such as "2025-04". */
  month: string;
}

export const GoscheduleAppointmentActions = {
  ...createActionGroup({
    source: 'Goschedule Appointment',
    events: {
      // Booking
      'Go To Booking Clicked': props<ByDoctor>(),
      'Treatments Page Entered': props<ByDoctor>(),
      'Load Treatments Retry Clicked': props<ByDoctor>(),
      /** The form was opened by its address. */
      'Load Treatments Retry Required': props<ByDoctor>(),
      'Treatment Selected': props<ByTreatment>(),
      'Timeslot Page View Date Changed': props<ByMonth>(),
      'Timeslot Selected': props<ByTreatment & { timeslot: GoscheduleTimeslot }>(),
      'Book Page Entered': props<ByTreatment & { timeslot: string }>(),
      'Book Form Values Updated': props<{ bookFormValues: GoscheduleBookFormValues }>(),
      'Book Appointment Clicked': props<{ params: GoscheduleBookingRequest }>(),
      'Book Appointment Aborted': emptyProps(),

      // Appointments that exist
      'Appointment Detail Page Entered': props<{ appointmentId: string }>(),
      /** The user has come back to the app meanwhile. */
      'Appointment Detail Page Resumed': props<{ appointmentId: string }>(),
      'Load Appointment Detail Retry Clicked': props<{ appointmentId: string }>(),
      'Cancel Doctor Appointment Clicked': props<OneAppointment>(),
      /** The user has confirmed it. */
      'Appointment Deleted': props<OneAppointment>(),
    },
  }),
  ...createActionGroup({
    source: 'Goschedule Appointment API',
    events: {
      'Load Treatments Succeeded': props<{ treatments: GoscheduleTreatment[] }>(),
      'Load Treatments Failed': emptyProps(),
      'Load Timeslots Succeeded': props<{ timeslots: GoscheduleTimeslot[] }>(),
      'Load Timeslots Failed': emptyProps(),
      'Book Appointment Succeeded': props<{ params: GoscheduleBookingRequest; id: string }>(),
      'Book Appointment Failed': props<{
        params: GoscheduleBookingRequest;
        reason: GoscheduleBookingFailure;
      }>(),
      'Load Appointment Detail Succeeded': props<OneAppointment>(),
      'Load Appointment Detail Failed': emptyProps(),
      /** Somebody has cancelled it. */
      'Appointment Found Gone': emptyProps(),
      'Delete Appointment Succeeded': props<OneAppointment>(),
      'Delete Appointment Failed': props<OneAppointment & { reason: Failure }>(),
    },
  }),
};
