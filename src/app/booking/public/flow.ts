import type { HealthServiceType } from './health-service-type';

/** What the backend leads through step by step. */
export const FlowType = {
  ONEDOC_DOCTOR_CREATE: 'ONEDOC_DOCTOR_CREATE',
  ONEDOC_DOCTOR_UPDATE: 'ONEDOC_DOCTOR_UPDATE',
  ONEDOC_PHARMACY_CREATE: 'ONEDOC_PHARMACY_CREATE',
  ONEDOC_PHARMACY_UPDATE: 'ONEDOC_PHARMACY_UPDATE',
  GOSCHEDULE_DOCTOR_CREATE: 'GOSCHEDULE_DOCTOR_CREATE',
} as const;
export type FlowType = (typeof FlowType)[keyof typeof FlowType];

export const StepType = {
  /** What the app begins with; the backend never answers with it. */
  START: 'START',
  RADIO_SELECT: 'RADIO_SELECT',
  LOCATION_SELECT: 'LOCATION_SELECT',
  DATETIME_SELECT: 'DATETIME_SELECT',
  CALENDAR_SELECT: 'CALENDAR_SELECT',
  BUTTON_SELECT: 'BUTTON_SELECT',
  SUMMARY: 'SUMMARY',
  SUCCESS: 'SUCCESS',
  FAILURE: 'FAILURE',
  INFO_PAGE: 'INFO_PAGE',
} as const;
export type StepType = (typeof StepType)[keyof typeof StepType];

export const Requirement = { OPTIONAL: 'optional', REQUIRED: 'required', HIDDEN: 'hidden' } as const;
export type Requirement = (typeof Requirement)[keyof typeof Requirement];

export interface FlowOption {
  id: string;
  label: string;
  description: string;
}

interface PostalAddress {
  street: string;
  zipCode: string;
  city: string;
}

interface AddressAndCard extends PostalAddress {
  cardNumber: string;
}

interface ThirdPerson extends AddressAndCard {
  firstName: string;
  lastName: string;
  birthDate: string;
  gender: string;
}

/** What is about to be booked, and what the provider wants to know. Texts are shown as they come. */
export interface FlowSummary {
  /** Who runs the booking service. */
  providerName?: string;
  /** Of the practice or pharmacy. */
  name: string;
  /** ISO 8601 */
  start: string;
  serviceType: string;
  address: PostalAddress;
  video?: boolean;
  /** By phone. */
  remote?: boolean;
  contactDetails?: { email: string; phone: string };
  thirdPersonBookingAllowed?: boolean;
  /** What the forms begin with. */
  thirdPerson?: Partial<ThirdPerson>;
  userNewData?: Partial<AddressAndCard>;
  comment?: string;
  /** Description and checkbox are markup. */
  preBookConditions?: { title: string; description: string; checkboxText: string };
  /** Two options. */
  extraQuestion?: { questionText: string; options: { label: string; value: string }[] };
  requirements: {
    commentRequirement?: Requirement;
    genderRequirement?: Requirement;
    addressRequirement?: Requirement;
    insuranceCardNumberRequirement?: Requirement;
    extraQuestionRequirement?: Requirement;
    showPersonalDetails?: boolean;
  };
}

/** What the page of each step shows. The texts come in the user's language. */
export interface StepContent {
  RADIO_SELECT: { title: string; subTitle?: string; options: FlowOption[]; nextButtonText?: string };
  BUTTON_SELECT: { title: string; options: string[] };
  LOCATION_SELECT: {
    title: string;
    subtitle?: string;
    /** The services that the pharmacy has to offer; the first one may name a prescription. */
    options: { id: HealthServiceType; secondaryId?: string | null }[];
    nextButtonText?: string;
  };
  DATETIME_SELECT: {
    title: string;
    /** Slots by day; the days are written as `DateFormat.STORE`. */
    options: Record<string, string[]>;
    nextButtonText?: string;
    noAvailabilitiesText: string;
  };
  /** The slots come month by month, when the page asks for them. */
  CALENDAR_SELECT: { title: string };
  SUMMARY: {
    title: string;
    nextButtonText?: string;
    commentLabel: string;
    vyloTermsAndCondition?: boolean;
    /** Markup. */
    externalTermsAndCondition?: string;
    summary: FlowSummary;
  };
  SUCCESS: {
    title: string;
    bodyTitle: string;
    /** Markup. */
    bodyText: string;
    closeButtonText?: string;
    showPushInfo?: boolean;
  };
  FAILURE: { title: string; bodyTitle: string; bodyText: string; buttonText?: string };
  INFO_PAGE: object;
}

/** One kind of step or several: `FlowStep<'SUMMARY'>`. */
export type FlowStep<Type extends keyof StepContent = keyof StepContent> = {
  [Each in Type]: { stepId: string; stepType: Each; data: StepContent[Each] };
}[Type];

/** The backend's answer: what comes next. */
export interface Flow {
  flowEntityId: string;
  flowType: FlowType;
  step: FlowStep;
}

/** To a summary. */
export interface FlowSummaryAnswer {
  comment: string;
  /** Only when it is for somebody else. */
  thirdPerson: ThirdPerson | null;
  /** Only when it is for the user. */
  userNewData: AddressAndCard | null;
  /** The value of the chosen option. */
  existingClient: string | null;
}

/** A slot, the text of a button, or the first of the month that is asked for. */
export interface PlainAnswer {
  answer: string;
}

/** The option as it came. A pharmacy: its `oneDocId`, name and address, and its own id. */
export type OptionAnswer = FlowOption & { secondaryId?: string };

/** A booking begins with one of them, depending on where the user comes from. */
export interface FlowStartData {
  practitionerId?: string;
  appointmentId?: string;
  /** Health checks; every other service comes in the list. */
  providedService?: HealthServiceType;
  providedServices?: HealthServiceType[];
  prescriptionId?: string | null;
  oneDocId?: string;
  pharmacyName?: string;
  pharmacyAddress?: string;
}

/** A step as the user has answered it. */
export interface AnsweredStep {
  stepId: string;
  stepType: StepType;
  data: FlowStartData | FlowSummaryAnswer | PlainAnswer | OptionAnswer;
}

export interface FlowRequest {
  /** null: a new one. */
  flowEntityId: string | null;
  flowType: FlowType | null;
  step: AnsweredStep;
}
