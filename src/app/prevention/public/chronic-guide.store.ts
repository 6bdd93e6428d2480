import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestLoading,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import type { ChronicGuidePage } from './chronic-guide-page';
import { ChronicGuideActions } from './chronic-guide.actions';

export interface ChronicGuideState {
  /** All that came so far, by slug. */
  pages: Partial<Record<string, ChronicGuidePage>>;
  /** The slugs of the list, in their order. */
  overviewRequestState: RequestState<readonly string[] | undefined>;
  /** Which page `detailRequestState` is about. */
  selectedSlug: string | undefined;
  detailRequestState: RequestState<undefined>;
}

const initialState: ChronicGuideState = {
  pages: {},
  overviewRequestState: initialRequestState(),
  selectedSlug: undefined,
  detailRequestState: initialRequestState(undefined),
};

const withPages = (state: ChronicGuideState, pages: readonly ChronicGuidePage[]): ChronicGuideState => ({
  ...state,
  pages: { ...state.pages, ...Object.fromEntries(pages.map((page) => [page.slug, page])) },
});

const request = requestsOf(initialState);

export const chronicGuideFeature = createFeature({
  name: 'chronicGuide',
  reducer: createReducer(
    initialState,
    // The pages were written in the language before.
    on(ProfileActions.languageUpdated, (): ChronicGuideState => initialState),
    on(ChronicGuideActions.overviewPageEntered, request.loading('overviewRequestState')),
    on(ChronicGuideActions.loadPagesSucceeded, (state, { chronicGuidePages }): ChronicGuideState => ({
      ...withPages(state, chronicGuidePages),
      overviewRequestState: requestSucceeded(
        state.overviewRequestState,
        chronicGuidePages.map(({ slug }) => slug),
      ),
    })),
    on(ChronicGuideActions.loadPagesFailed, request.failed('overviewRequestState')),

    on(ChronicGuideActions.detailPageEntered, (state, { slug }): ChronicGuideState => ({
      ...state,
      selectedSlug: slug,
      detailRequestState: requestLoading(state.detailRequestState),
    })),
    on(ChronicGuideActions.detailPageLoadNotNeeded, request.succeeded('detailRequestState')),
    on(ChronicGuideActions.detailPageLoadSucceeded, (state, { chronicGuidePage }): ChronicGuideState => ({
      ...withPages(state, [chronicGuidePage]),
      detailRequestState: requestSucceeded(state.detailRequestState),
    })),
    on(ChronicGuideActions.detailPageLoadFailed, request.failed('detailRequestState', 'error')),
  ),
});

const { selectPages, selectOverviewRequestState, selectSelectedSlug, selectDetailRequestState } =
  chronicGuideFeature;

export const selectChronicGuidePages = createSelector(
  selectOverviewRequestState,
  selectPages,
  (request, pages) => ({ ...request, data: request.data?.flatMap((slug) => pages[slug] ?? []) }),
);

/** Pages stay alive below others: each shows the one of its own address. */
export const selectDetailPageRequestState = (slug: string) =>
  createSelector(selectDetailRequestState, selectSelectedSlug, selectPages, (request, selected, pages) => ({
    ...(selected === slug ? request : requestLoading(request)),
    data: pages[slug],
  }));

export const selectLoadedPageSlugs = createSelector(selectPages, (pages) => Object.keys(pages));
