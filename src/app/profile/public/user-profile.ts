import type { Language } from '@vylo/core/texts/language';

export interface BasicInsurance {
  insurerId: string | null;
  fophId?: string | null;
  /** The 20 digits of the insurance card. */
  cardId?: string | null;
  modelId?: string | null;
  productId?: string | null;
  /** Only set when the details came from the card registry. */
  customerId?: string | null;
  cardValidUntil?: string | null;
  confirmed?: string | null;
  /** null: never asked. */
  dataSharingConsent?: boolean | null;
  gkProviderId?: string | null;
  gkProviderInfo?: string | null;
}

export interface DataManagement {
  kuravo: boolean;
}

/** null: the user has not chosen yet. */
export interface Personalisation {
  familyCare?: boolean | null;
  chronicGuideShowCuratedContent?: boolean | null;
  hideGenericsInfo?: boolean;
  doNotAskForFeedback?: boolean;
  doNotAskForTelemedicineFeedback?: boolean;
  doNotAskForDoctorAppointmentBookingFeedback?: boolean;
  doNotAskForReferralAppointmentApprovalFeedback?: boolean;
  doNotAskForEmergencyAppointmentApprovalFeedback?: boolean;
  doNotAskForVavurFeedback?: boolean;
}

export const KycStatus = {
  UNVERIFIED: 'UNVERIFIED',
  VERIFIED: 'VERIFIED',
  ERROR: 'ERROR',
  PENDING: 'PENDING',
} as const;
export type KycStatus = (typeof KycStatus)[keyof typeof KycStatus];

export interface KycTransaction {
  status: KycStatus;
  modified?: string;
  transactionCode?: string;
  firstName?: string | null;
  lastName?: string | null;
  birthdate?: string | null;
}

/** null: the user has emptied it. */
export interface UserProfile {
  userId?: string;
  email?: string;
  /** "+" and digits. */
  phoneNumber?: string | null;
  language: Language;
  firstName?: string | null;
  lastName?: string | null;
  gender?: 'm' | 'f' | null;
  /** yyyy-MM-dd */
  birthdate?: string | null;
  street?: string | null;
  zipCode?: string | null;
  city?: string | null;
  /** 0 to 100, for experiments. */
  trackingGroupId?: number;
  acceptEmails?: boolean;
  termsAcceptVersion?: string;
  dataManagement?: DataManagement;
  pxlTransaction?: KycTransaction;
  basicInsurance: BasicInsurance | null;
  personalisation?: Personalisation;
  height?: number | null;
  weight?: number | null;
  /** Comma-separated. */
  conditions?: string | null;
  takeMedicaments?: boolean | null;
  allergicMedicaments?: boolean | null;
}
