export const TimeFrameType = {
  /** Treated already, and told afterwards. */
  EMERGENCY: 'EMERGENCY',
  /** Told beforehand, with the family doctor who will treat. */
  REFERRAL: 'REFERRAL',
} as const;
export type TimeFrameType = (typeof TimeFrameType)[keyof typeof TimeFrameType];

/** What an insurer wants to know after a symptom check. */
export type TimeFrameRequest = { assessmentId: string } & (
  | {
      type: 'EMERGENCY';
      /** The day of the treatment, at 00:00 UTC. */
      startDateTime: string;
    }
  | { type: 'REFERRAL'; doctorId: string }
);

export interface TimeFrame {
  assessmentId: string;
  /** ISO 8601 */
  openUntil: string;
}
