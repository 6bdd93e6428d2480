import { words } from './words';

export interface BusinessObjectDefinition {
  type: string;
  /** The route parameter that holds the id. */
  param: string;
  /** The id would tell something about the user's health. */
  obfuscate?: boolean;
}

const DEFINITIONS: readonly (BusinessObjectDefinition & { pages: string })[] = [
  { type: 'medication', param: 'id', pages: 'medifinder-detail medifinder-packageinsert' },
  {
    type: 'e_prescription',
    param: 'prescriptionId',
    pages: `
      prescription-detail prescription-delivery-select-pharmacy prescription-delivery-address
      prescription-delivery-questionnaire prescription-delivery-confirm prescription-delivery-success
      prescription-pickup-pharmacy-search prescription-pickup-pharmacy-results prescription-pickup-confirm
    `,
  },
  { type: 'pharmacy', param: 'pharmacyId', pages: 'prescription-pickup-pharmacy-detail' },
  { type: 'pharmacy', param: 'id', pages: 'pharmacy-detail' },
  {
    type: 'doctor',
    param: 'id',
    pages: `
      doctor-detail doctor-connection doctor-connection-questions doctor-connection-questions-result
      doctor-connection-sent doctor-connection-disconnect
    `,
  },
  {
    type: 'doctor',
    param: 'doctorId',
    pages: `
      doctor-appointment-info doctor-appointment-booking doctor-appointment-goschedule-info
      doctor-appointment-goschedule-treatment doctor-appointment-goschedule-timeslot
      doctor-appointment-goschedule-book doctor-appointment-goschedule-confirmation generic-appointment-info
    `,
  },
  {
    type: 'telemedicine_appointment',
    param: 'appointmentId',
    pages: 'callback-appointment-detail callback-appointment-edit',
  },
  {
    type: 'doctor_appointment',
    param: 'appointmentId',
    pages: 'doctor-appointment-detail doctor-appointment-goschedule-detail',
  },
  {
    type: 'appointment',
    param: 'appointmentId',
    pages: 'generic-appointment-detail generic-appointment-cancel',
  },
  {
    type: 'flow',
    param: 'flowId',
    pages: `
      flow-engine-list-select flow-engine-timeslot-select flow-engine-calendar-select
      flow-engine-location-select flow-engine-summary flow-engine-success flow-engine-failure
    `,
  },
  { type: 'symptom_checker', param: 'id', pages: 'myguide-result' },
  { type: 'home_remedies', param: 'id', pages: 'hausmittel-detail' },
  { type: 'medical_conditions', param: 'medicalConditionId', pages: 'krankheitsbilder-detail' },
  { type: 'preventive_care', param: 'id', pages: 'prevention-assessment' },
  { type: 'education', param: 'service', pages: 'pre-inappbrowser' },
  {
    type: 'timeframe_appointment',
    param: 'assessmentId',
    pages: `
      doctor-tessan-time-frame-emergency-select-date doctor-tessan-time-frame-referral-select-referral
    `,
  },
  {
    type: 'pharmacy_appointment',
    param: 'appointmentId',
    pages: 'pharmacy-appointment-edit-appointment pharmacy-appointment-book-appointment-success',
  },
  { type: 'chronic_guide', param: 'slug', obfuscate: true, pages: 'chronic-guide-detail' },
  { type: 'medical_message', param: 'messageId', pages: 'medical-message-detail' },
  { type: 'medical_message', param: 'providerId', pages: 'medical-message-activation' },
];

/** What a page is about, by its name in analytics. */
export const pageBusinessObjects: ReadonlyMap<string, BusinessObjectDefinition> = new Map(
  DEFINITIONS.flatMap(({ pages, ...definition }) =>
    words(pages).map((page): [string, BusinessObjectDefinition] => [page, definition]),
  ),
);
