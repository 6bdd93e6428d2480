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
  /** Answered before a vaccination consultation. */
  questions?: { id: string; answers: string[] }[];
  /** Ids of the documents that go along. */
  dossierDocuments?: string[];
}
