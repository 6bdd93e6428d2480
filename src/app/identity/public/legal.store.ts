import { createAction, createFeature, createReducer, createSelector, on, props } from '@ngrx/store';
import type { TermsOfUseContent } from '@vylo/core/content/content.types';
import { type RequestState, initialRequestState, requestsOf } from '@vylo/core/request/request-state';
import { ProfileActions, createUpdateProfileAction } from '@vylo/profile/public/profile.actions';

/** Which document a legal view shows. */
export const LegalModalShowMode = {
  TERMS_AND_CONDITIONS: 'terms',
  PRIVACY_POLICY: 'privacy',
  TERMS_AND_CONDITIONS_AND_PRIVACY_POLICY: 'terms_privacy',
  GOSCHEDULE_BOOKING_TERMS: 'goschedule_booking_terms',
} as const;
export type LegalModalShowMode = (typeof LegalModalShowMode)[keyof typeof LegalModalShowMode];

interface Acceptance {
  /** The accepted version, exactly as the content service writes it. */
  termsDate: string;
  /** null: the user was not asked. */
  dataSharingConsent?: boolean | null;
}

const acceptance = {
  mapToProfile: ({ termsDate }: Acceptance) => ({ termsAcceptVersion: termsDate }),
  updateSuccessAction: ProfileActions.updateProfileTermsVersionSucceeded,
};

export const LegalActions = {
  /** The version alone. */
  loadTermsOfUse: createAction('[Legal] Load Terms Of Use'),
  loadTermsOfUseSuccess: createAction(
    '[Legal API] Load Terms Of Use Success',
    props<{ terms: TermsOfUseContent }>(),
  ),
  loadTermsOfUseFailed: createAction('[Legal API] Load Terms Of Use Failed'),
  loadTermsOfUseWithContent: createAction('[Legal] Load Terms Of Use From Terms Update With Content'),
  loadTermsOfUseWithContentSuccess: createAction(
    '[Legal API] Load Terms Of Use With Content Success',
    props<{ terms: TermsOfUseContent }>(),
  ),
  loadTermsOfUseWithContentFailed: createAction('[Legal] Load Terms Of Use With Content Failed'),
  openTermsOfUseModal: createAction(
    '[Legal] Open Terms Of Use Modal',
    props<{ showMode?: LegalModalShowMode }>(),
  ),
  openProfileHelpAndLegalInfo: createAction('[Legal] Open Profile Help And Legal Info'),
  termsOfUsePageAccepted: createUpdateProfileAction('[Legal] Terms Of Use Page Accepted', acceptance),
  acceptTermsOfUseFromModal: createUpdateProfileAction(
    '[Legal] Accept Terms Of Use Modal From Modal',
    acceptance,
  ),
};

/** Loaded for the version alone, the documents are missing. */
export const hasDocuments = (terms: TermsOfUseContent | undefined): boolean =>
  Boolean(terms?.content.content && terms.privacyPolicyContent.content);

export interface LegalState {
  termsOfUse: RequestState<TermsOfUseContent | undefined>;
}

const initialState: LegalState = { termsOfUse: initialRequestState() };

const request = requestsOf(initialState);

export const legalFeature = createFeature({
  name: 'legal',
  reducer: createReducer(
    initialState,
    on(LegalActions.loadTermsOfUse, LegalActions.loadTermsOfUseWithContent, request.loading('termsOfUse')),
    on(
      LegalActions.loadTermsOfUseSuccess,
      LegalActions.loadTermsOfUseWithContentSuccess,
      request.succeeded('termsOfUse', 'terms'),
    ),
    on(
      LegalActions.loadTermsOfUseFailed,
      LegalActions.loadTermsOfUseWithContentFailed,
      request.failed('termsOfUse'),
    ),
  ),
});

export const { selectTermsOfUse } = legalFeature;

export const selectTermsOfUseData = createSelector(selectTermsOfUse, ({ data }) => data);

export const selectTermsOfUseVersion = createSelector(selectTermsOfUseData, (terms) => terms?.version);
