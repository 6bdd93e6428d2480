/** Patterns that several screens or the backend share. */
export const DateFormat = {
  /** A calendar day in forms, in the store and in requests. */
  STORE: 'yyyy-MM-dd',
  DISPLAY: 'dd.MM.yyyy',
  /** End of a time frame in the advice of the symptom checker: a matter of minutes. */
  DISPLAY_DATE: 'dd.MM.yyyy, HH:mm',
  MONTH: 'LLLL yyyy',
  TIME: 'HH:mm',
  DAY_OF_THE_WEEK_SHORT_3CHR: 'EEE',
} as const;
