/** A day on which the telemedicine centre calls, with the windows of time that are left. */
export interface TelemedicineDaySlots {
  /** ISO 8601: the calendar day at 00:00 UTC. */
  date: string;
  /** Swiss time, such as "08:00 - 10:00". */
  availableHours: string[];
}

/** The window that the user has chosen. */
export interface CallbackSlot {
  /** Of the day, or of the moment when the window begins. */
  date: string;
  slot: string;
}
