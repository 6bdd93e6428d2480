import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import type { VaccinationConsultationState } from './vaccination-consultation';

type Answers<Field extends keyof VaccinationConsultationState> = Pick<VaccinationConsultationState, Field>;

export const VaccinationConsultationActions = {
  ...createActionGroup({
    source: 'Vaccination Consultation',
    events: {
      'Reset State': emptyProps(),
      'Set Intent': props<Answers<'appointmentHolder' | 'intent'>>(),
      'Set Concern': props<Answers<'concern'>>(),
      'Set Trip': props<Answers<'trip'>>(),
      'Set Life Situation': props<Answers<'lifeSituation'>>(),
      'Set Tolerance': props<Answers<'tolerance'>>(),
      'Set Migration': props<Answers<'migration'>>(),
      'Set Documents': props<Answers<'documents'>>(),
      'Start Telmed Booking': emptyProps(),
    },
  }),
  /** The user wants to read what the telemedicine centre will. */
  generatePdf: createAction('[Vaccination Consultation API] Generate PDF'),
  pdfGenerated: createAction(
    '[Vaccination Consultation API] PDF Generated',
    props<{ file: ArrayBuffer; name: string }>(),
  ),
};
