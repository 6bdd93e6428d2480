import type { AppointmentHolderValue } from '@vylo/core/forms/appointment-holder-value';

/** What somebody was writing for a call when the session ended. */
export interface CallbackDraft {
  /** The symptom check that led to the call. */
  assessmentId: string | null;
  appointmentHolder: AppointmentHolderValue;
  additionalComment: string;
  /** The request was on its way: the call may come all the same. */
  isUnclear: boolean;
}
