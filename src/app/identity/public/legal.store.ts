import { createAction, props } from '@ngrx/store';

/** Which document a legal view shows. */
export const LegalModalShowMode = {
  TERMS_AND_CONDITIONS: 'terms',
  PRIVACY_POLICY: 'privacy',
  TERMS_AND_CONDITIONS_AND_PRIVACY_POLICY: 'terms_privacy',
  GOSCHEDULE_BOOKING_TERMS: 'goschedule_booking_terms',
} as const;
export type LegalModalShowMode = (typeof LegalModalShowMode)[keyof typeof LegalModalShowMode];

export const LegalActions = {
  openTermsOfUseModal: createAction(
    '[Legal] Open Terms Of Use Modal',
    props<{ showMode?: LegalModalShowMode }>(),
  ),
  openProfileHelpAndLegalInfo: createAction('[Legal] Open Profile Help And Legal Info'),
};
