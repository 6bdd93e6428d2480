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
  firstName?: string;
  lastName?: string;
  birthdate?: string;
}

export interface UserProfile {
  userId?: string;
  email?: string;
  /** "+" and digits. */
  phoneNumber?: string;
  language: Language;
  firstName?: string;
  lastName?: string;
  gender?: 'm' | 'f';
  /** yyyy-MM-dd */
  birthdate?: string;
  street?: string;
  zipCode?: string;
  city?: string;
  /** 0 to 100, for experiments. */
  trackingGroupId?: number;
  acceptEmails?: boolean;
  termsAcceptVersion?: string;
  dataManagement?: DataManagement;
  pxlTransaction?: KycTransaction;
  basicInsurance: BasicInsurance | null;
  personalisation?: Personalisation;
  height?: number;
  weight?: number;
  /** Comma-separated. */
  conditions?: string;
  takeMedicaments?: boolean | null;
  allergicMedicaments?: boolean | null;
}
