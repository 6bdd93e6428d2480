import { createAction, createActionGroup, props } from '@ngrx/store';
import type { CalendarEventRequest } from '@vylo/core/dates/calendar-event-request';
import type { DossierItemOf } from '@vylo/dossier/public/dossier-item';

interface OneAppointment {
  appointmentId: string;
}

export const TelemedicineActions = {
  cancelAppointmentClicked: createAction('[Telemedicine] Cancel Appointment', props<OneAppointment>()),
  /** One that is over. */
  deleteAppointmentClicked: createAction('[Telemedicine] Delete Appointment', props<OneAppointment>()),
  ...createActionGroup({
    source: 'Telemedicine',
    events: {
      'Create Calendar Event': props<CalendarEventRequest>(),
      'Delete Appointment Success': props<OneAppointment>(),
    },
  }),
  ...createActionGroup({
    source: 'Telemedicine API',
    events: {
      'Send Appointment Success': props<{
        dossierItem: DossierItemOf<'TELEMEDICINE_APPOINTMENT'>;
        /** Documents that did not reach the centre. */
        sendDocumentErrors: unknown[];
      }>(),
    },
  }),
};
