import type { Translations } from '@vylo/core/texts/translations';

/** A service that people are asked about; each has its question. */
export type CsatServiceKey = keyof Translations['csatFeedback']['title'];

/** Names the sheet with the question. */
export const CSAT_FEEDBACK_MODAL = 'CSAT_FEEDBACK_MODAL';
