import { getRouterSelectors } from '@ngrx/router-store';
import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import type { FeatureToggle } from '@vylo/core/content/feature-toggle';
import type { Translations } from '@vylo/core/texts/translations';
import * as CoreActions from './core.actions';
import { type RedirectEntry, RedirectKey } from './redirects';

export interface CoreState {
  /** Set before the first screen exists, see the start-up. */
  translations: Translations | undefined;
  featureToggle: FeatureToggle | undefined;
  /** What the user has tried already, kept on the device. */
  experiments: Record<string, boolean> | null;
  /** Oldest first. */
  redirectList: RedirectEntry[];
  redirectNext: RedirectEntry | undefined;
  lockscreenActivated: boolean | undefined;
  appReady: boolean;
  /** Before the user's eyes: neither in the background nor behind the lock screen. */
  isAwake: boolean;
}

const initialState: CoreState = {
  translations: undefined,
  featureToggle: undefined,
  experiments: null,
  redirectList: [],
  redirectNext: undefined,
  lockscreenActivated: undefined,
  appReady: false,
  isAwake: false,
};

/** What still waits when a login was given up. The other stops belonged to that login. */
const FROM_OUTSIDE: readonly RedirectKey[] = [RedirectKey.DEEP_LINK, RedirectKey.PUSH_NOTIFICATION];

/** Of what was tapped outside the app only the newest opens. */
const placeOf = (key: RedirectKey): RedirectKey =>
  FROM_OUTSIDE.includes(key) ? RedirectKey.MISSED_PAGE : key;

const without = (list: RedirectEntry[], others: RedirectEntry[]): RedirectEntry[] =>
  list.filter((entry) => !others.some(({ key }) => placeOf(key) === placeOf(entry.key)));

export const coreFeature = createFeature({
  name: 'app',
  reducer: createReducer(
    initialState,
    on(
      CoreActions.appCacheLoaded,
      (state, { translations, cachedFeatureToggle, experiments }): CoreState => ({
        ...state,
        translations,
        featureToggle: cachedFeatureToggle,
        experiments,
      }),
    ),
    on(CoreActions.loadTranslationSuccess, (state, { translations }): CoreState => ({
      ...state,
      translations,
    })),
    on(CoreActions.loadFeatureToggleSuccess, (state, { featureToggle }): CoreState => ({
      ...state,
      featureToggle,
    })),
    on(CoreActions.addToRedirectList, (state, { routes, start }): CoreState => {
      const others = without(state.redirectList, routes);
      return { ...state, redirectList: start ? [...routes, ...others] : [...others, ...routes] };
    }),
    on(CoreActions.loginGivenUp, (state): CoreState => ({
      ...state,
      redirectList: state.redirectList.filter(({ key }) => FROM_OUTSIDE.includes(key)),
    })),
    on(CoreActions.sharedFileForgotten, (state): CoreState => ({
      ...state,
      redirectList: state.redirectList.filter(({ route }) => !route.query?.['shareFileUrl']),
    })),
    on(CoreActions.goHomeOrToPendingRedirects, (state): CoreState => {
      const [redirectNext, ...redirectList] = state.redirectList;
      return { ...state, redirectNext, redirectList };
    }),
    on(CoreActions.updateLockscreenStatus, (state, { status }): CoreState => ({
      ...state,
      lockscreenActivated: status,
    })),
    on(CoreActions.appReady, (state): CoreState => ({ ...state, appReady: true, isAwake: true })),
    on(CoreActions.appResumed, (state): CoreState => ({ ...state, isAwake: true })),
    on(CoreActions.appPaused, (state): CoreState => ({ ...state, isAwake: false })),
  ),
});

export const {
  selectAppState,
  selectFeatureToggle,
  selectExperiments,
  selectRedirectList,
  selectRedirectNext,
  selectLockscreenActivated,
  selectAppReady,
  selectIsAwake,
} = coreFeature;

/**
 * The texts of the user's language. Typed as present: no screen exists before they are;
 * only the start-up, which waits for them, has to reckon with none.
 */
export const selectTranslations = createSelector(
  coreFeature.selectTranslations,
  (translations) => translations as Translations,
);

export const { selectRouteParams, selectUrl, selectQueryParam } = getRouterSelectors();

/** The insurer that the link opening the first page carried. */
export const selectDeepLinkInsurerId = createSelector(selectQueryParam('insurerId'), (id) =>
  Array.isArray(id) ? id.at(-1) : id,
);
