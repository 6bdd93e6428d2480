/** A span of time in which the insurer covers a treatment. Kuravo grants it. */
export interface AppointmentApproval {
  id: string;
  /** ISO 8601, a day or a moment. */
  startDate: string;
  /** The last day that counts. */
  endDate: string;
  /** Who reported it: the person after an emergency, or the family practice. Neither: Kuravo itself. */
  emergency: boolean;
  referral: boolean;
  /** Was extended, which is possible once. */
  extension: boolean;
  /** What was reported: the code of a speciality, or the number by which a doctor bills. */
  zsr: string;
  /** The same speciality in the words of the doctor search. */
  specialityId?: string;
  doctor?: { id?: string; name?: string };
}

export interface ApprovalListReply {
  appointmentApprovals?: AppointmentApproval[] | null;
  /** SYNC: Kuravo did not answer the backend, so the list may be old. */
  error?: 'SYNC' | (string & {});
}

export interface ApprovalCreateRequest {
  /** The first day, at 00:00 UTC. */
  startDateTime: string;
  zsr: string;
  emergency: boolean;
  extension: boolean;
  referral: boolean;
}
