import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import type { AppointmentDeleteMode } from '@vylo/booking/public/medicosearch-booking';
import type { CalendarEventRequest } from '@vylo/core/dates/calendar-event-request';
import type { Failure } from '@vylo/core/request/failure';
import type { AssistanceCase } from './assistance-case';
import type { CallbackDraft } from './callback-draft';
import type { TelemedicineDaySlots } from './callback-slot';

interface OneAppointment {
  appointmentId: string;
}

interface Deletion extends OneAppointment {
  mode: AppointmentDeleteMode;
}

/** As it was sent. */
interface Sent {
  appointmentData: AssistanceCase;
}

const events = createActionGroup({
  source: 'Telemedicine',
  events: {
    'Get Callback Appointments': emptyProps(),
    /** The user came back to where a time is chosen. */
    'Time Slots Resumed': emptyProps(),
    'Send Appointment': props<Sent>(),
    /** The user left before the call-back was booked or changed. */
    'Booking Aborted': emptyProps(),
    /** The session ended meanwhile. */
    'Booking Interrupted': props<{ draft: CallbackDraft }>(),
    'Create Calendar Event': props<CalendarEventRequest>(),

    'View Appointment Page Entered': props<OneAppointment>(),
    'Edit Appointment Page Entered': props<OneAppointment>(),
    /** The user came back to the app. */
    'Appointment Page Resumed': props<OneAppointment>(),
    /** Without one: it no longer exists. */
    'Get Appointment By Id Success': props<{ appointment: AssistanceCase | undefined }>(),
    'Get Appointment By Id Failed': emptyProps(),
    'Edit Appointment': props<Sent>(),

    'Delete Appointment Confirmed': props<Deletion>(),
    'Delete Appointment Success': props<Deletion>(),
    'Delete Appointment Failed': props<Deletion & { reason: Failure }>(),

    /** The user rings the telemedicine centre. */
    'Direct Call': emptyProps(),
  },
});

const answers = createActionGroup({
  source: 'Telemedicine API',
  events: {
    'Get Callback Appointments Success': props<{ data: TelemedicineDaySlots[] }>(),
    'Get Callback Appointments Failed': emptyProps(),
    /** With the documents that did not reach the centre. */
    'Send Appointment Success': props<Sent & { sendDocumentErrors: readonly unknown[] }>(),
    'Send Appointment Failed': props<Sent & { reason: Failure }>(),
    'Edit Appointment Success': props<Sent>(),
    'Edit Appointment Failed': props<Sent & { reason: Failure }>(),
    'Reset Send Appointment': emptyProps(),
    'Reset Edit Appointment': emptyProps(),
  },
});

export const TelemedicineActions = {
  ...events,
  ...answers,
  cancelAppointmentClicked: createAction('[Telemedicine] Cancel Appointment', props<OneAppointment>()),
  /** One that is over. */
  deleteAppointmentClicked: createAction('[Telemedicine] Delete Appointment', props<OneAppointment>()),
};
