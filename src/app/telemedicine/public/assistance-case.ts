/** A question that was answered before a vaccination consultation. */
export interface ConsultationQuestion {
  id: string;
  answers: string[];
}

/** A call from the telemedicine centre within a window of time, as the backend keeps it. */
export interface AssistanceCase {
  /** Absent until it is booked. */
  id?: string;
  /** ISO 8601, UTC */
  estimatedTimeFrameStart: string;
  estimatedTimeFrameEnd: string;
  /** The centre may see the assessment. */
  transmitDataKuravo: boolean;
  /** The `token` of the assessment. */
  assessmentTokenId: string | null;
  /** In capitals, such as "DE". */
  language: string;
  userCallType: 'Telefon' | 'Video call';
  phoneNumber: string;
  commentary: string;
  consentThirdParty: boolean;
  /** When the call is about somebody else. */
  assistanceCaseThirdPerson?: {
    firstName: string;
    lastName: string;
    /** yyyy-MM-dd */
    dateOfBirth: string;
  };
  assistanceCaseType?: 'VACCINATION_CONSULTATION';
  /** Only for a vaccination consultation. */
  questions?: ConsultationQuestion[];
  /** Ids of the documents that go along. */
  dossierDocuments?: string[];
}
