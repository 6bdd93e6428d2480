import type { IconName } from '../../../generated/icon-name';

/** The words of the upgrade flow, which walks the user through what a service still needs. */

/** The steps of the flow. */
export const VyloPlusActionType = {
  CONFIRM_EMAIL: 'CONFIRM_EMAIL',
  /** Once a year. */
  NEW_YEAR_CONFIRM_INSURER: 'NEW_YEAR_CONFIRM_INSURER',
  INSURER_SELECT: 'INSURER_SELECT',
  ALLOW_NOTIFICATIONS: 'ALLOW_NOTIFICATIONS',
  PERSONAL_DETAILS: 'PERSONAL_DETAILS',
  LOAD_INSURANCE_DETAIL: 'LOAD_INSURANCE_DETAIL',
  /** The same, but the user may skip it. */
  OPTIONAL_LOAD_INSURANCE_DETAIL: 'OPTIONAL_LOAD_INSURANCE_DETAIL',
  KYC: 'KYC',
  REGISTER: 'REGISTER',
  /** For guests of the former guest scheme. */
  LEGACY_GUEST_REGISTRATION: 'LEGACY_GUEST_REGISTRATION',
  /** Introduces the steps to come, and is not counted as one. */
  START_SCREEN: 'START_SCREEN',
  CHANGE_EMAIL: 'CHANGE_EMAIL',
} as const;
export type VyloPlusActionType = (typeof VyloPlusActionType)[keyof typeof VyloPlusActionType];

/** What a step, or the whole flow, ends with. */
export interface VyloPlusStepResult {
  /** The flow ends here, whatever steps were to come. */
  dismiss?: boolean;
}

/** The cards that invite the user to a step. */
export const EyeCatcherType = {
  CONFIRM_EMAIL: 'CONFIRM_EMAIL',
  CHANGE_EMAIL: 'CHANGE_EMAIL',
  NEW_YEAR_CONFIRM_INSURER: 'NEW_YEAR_CONFIRM_INSURER',
  ALLOW_NOTIFICATIONS: 'ALLOW_NOTIFICATIONS',
  PERSONAL_DETAILS: 'PERSONAL_DETAILS',
  LOAD_INSURANCE_DETAIL: 'LOAD_INSURANCE_DETAIL',
  KYC: 'KYC',
  ENABLE_THIS_FEATURE: 'ENABLE_THIS_FEATURE',
  REGISTER: 'REGISTER',
  INSURER_SELECT: 'INSURER_SELECT',
  COMPLETE_PROFILE: 'COMPLETE_PROFILE',
} as const;
export type EyeCatcherType = (typeof EyeCatcherType)[keyof typeof EyeCatcherType];

/** What a new user wants the app for. */
export const UserIntent = {
  SELF_HELP_ACUTE_SYMPTOMS: 'SELF_HELP_ACUTE_SYMPTOMS',
  PROFESSIONAL_HELP_FOR_ILLNESS: 'PROFESSIONAL_HELP_FOR_ILLNESS',
  SUPPORT_TREATMENT_CHRONIC_ILLNESS: 'SUPPORT_TREATMENT_CHRONIC_ILLNESS',
  PREVENTION_DISEASES_COMPLAINTS: 'PREVENTION_DISEASES_COMPLAINTS',
  LEARN_HEALTH_TOPICS: 'LEARN_HEALTH_TOPICS',
  BOOK_DOCTOR_OR_PHARMACY_APPOINTMENT: 'BOOK_DOCTOR_OR_PHARMACY_APPOINTMENT',
  MANAGE_HEALTH_RELATED_DOCUMENTS: 'MANAGE_HEALTH_RELATED_DOCUMENTS',
  RECOMMENDED_SERVICE_BY_INSURANCE: 'RECOMMENDED_SERVICE_BY_INSURANCE',
} as const;
export type UserIntent = (typeof UserIntent)[keyof typeof UserIntent];

/** In the order in which they are offered. */
export const userIntentOptions: readonly { value: UserIntent; icon: IconName }[] = [
  { value: UserIntent.SELF_HELP_ACUTE_SYMPTOMS, icon: 'vylo-feature-symptom-checker-s' },
  { value: UserIntent.PROFESSIONAL_HELP_FOR_ILLNESS, icon: 'vylo-dossier-medical-sp-s' },
  { value: UserIntent.SUPPORT_TREATMENT_CHRONIC_ILLNESS, icon: 'vylo-feature-chronic-guide-s' },
  { value: UserIntent.PREVENTION_DISEASES_COMPLAINTS, icon: 'vylo-feature-preventive-care-s' },
  { value: UserIntent.LEARN_HEALTH_TOPICS, icon: 'vylo-feature-medical-conditions-s' },
  { value: UserIntent.BOOK_DOCTOR_OR_PHARMACY_APPOINTMENT, icon: 'vylo-dossier-appointment-s' },
  { value: UserIntent.MANAGE_HEALTH_RELATED_DOCUMENTS, icon: 'vylo-essential-dossier' },
  { value: UserIntent.RECOMMENDED_SERVICE_BY_INSURANCE, icon: 'vylo-plus-insurance-generic' },
];

/** Which kind of services an intent asks for. */
export const UserIntentServiceType = {
  SELF_SERVICE: 'SELF_SERVICE',
  PROFESSIONAL_SERVICE: 'PROFESSIONAL_SERVICE',
} as const;
export type UserIntentServiceType = (typeof UserIntentServiceType)[keyof typeof UserIntentServiceType];
