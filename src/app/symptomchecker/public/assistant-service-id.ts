/** What the assistant can recommend; the backend's own words. */
export const AssistantServiceId = {
  DOCTOR_SEARCH: 'DOCTOR_SEARCH',
  DOCTOR_CHAT: 'DOCTOR_CHAT',
  SYMPTOM_CHECKER: 'SYMPTOM_CHECKER',
  TELMED_CALLBACK: 'TELMED_CALLBACK',
  CALL_TELMED: 'CALL_TELMED',
  DOSSIER: 'DOSSIER',
  APPOINTMENT_APPROVAL: 'APPOINTMENT_APPROVAL',
  MEDICATION: 'MEDICATION',
  OSTREL_HOTLINE: 'OSTREL_HOTLINE',
  CORISAL_HEALTH_COACH: 'CORISAL_HEALTH_COACH',
  TESSAN_TIME_FRAME: 'TESSAN_TIME_FRAME',
} as const;
export type AssistantServiceId = (typeof AssistantServiceId)[keyof typeof AssistantServiceId];
