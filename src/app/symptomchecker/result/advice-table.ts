import type { Translations } from '@vylo/core/texts/translations';
import type { TriageOutcome, TriageOutcomeKey } from './triage-outcome';

export type AdviceButton =
  | 'CALL_EMERGENCY'
  | 'CALL_TELMED'
  | 'CALL_OTHER_TELMED_PROVIDER'
  | 'BOOK_KURAVO_CALLBACK'
  | 'SEARCH_DOCTOR'
  | 'SEARCH_PHARMACY'
  | 'GATEKEEPER'
  | 'LOAD_GATEKEEPER'
  | 'DOCTOR_CHAT'
  | 'BOOK_EMERGENCY_TIME_FRAME'
  | 'BOOK_EMERGENCY_TIME_FRAME_DISABLED'
  | 'BOOK_TIME_FRAME'
  | 'BOOK_TIME_FRAME_DISABLED'
  | 'REPORT_EMERGENCY_TREATMENT'
  | 'SYMPTOM_CHECKER'
  | 'MY_TESSAN'
  | 'OSTREL_HOTLINE';

/** A text, or the two that differ by whether the family practice is known. */
type KeyIn<Texts> = {
  [Key in keyof Texts & string]: Texts[Key] extends string | { gkLoaded: string }
    ? Key
    : `${Key}.${KeyIn<Texts[Key]>}`;
}[keyof Texts & string];
type AdviceText = KeyIn<Translations['symptomchecker']['result']['recommendationTexts']['customerTexts']>;

/** What the insurance asks, and what helps with it. The first button stands out. 144 comes before any insurance. */
export type AdviceRow = readonly [text: AdviceText | '', ...buttons: AdviceButton[]];

/** The row of an outcome comes before the one of its group. */
export type AdviceTable = Readonly<Partial<Record<TriageOutcomeKey | TriageOutcome['group'], AdviceRow>>>;
