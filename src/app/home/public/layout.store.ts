import {
  createAction,
  createActionGroup,
  createFeature,
  createReducer,
  createSelector,
  emptyProps,
  on,
  props,
} from '@ngrx/store';
import { selectExperiments } from '@vylo/core/store/core.store';
import { isEqual } from '@vylo/core/store/is-equal';
import { selectIsLoggedIn, selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { getCobranding } from '@vylo/profile/public/insurer-lookup';
import {
  selectHasVavurLoaded,
  selectInsuranceId,
  selectIsVavurLoadable,
  selectTrackingGroupId,
} from '@vylo/profile/public/profile.selectors';
import type { ExperimentDefinition } from './experiments';
import {
  type FeatureCardConfig,
  type LayoutConfig,
  LayoutPage,
  type RecentlyUsedItem,
  type ShortcutItemConfig,
  type TeaserCardConfig,
} from './layout-config';
import { SpotlightType } from './spotlight-type';

/** A tap on a card of the carousel. */
interface SpotlightTap {
  routerLink?: string;
  externalLink?: string;
  /** Of the face that showed. */
  spotlightType: string;
  side: 'front' | 'back';
  /** The card's place in the carousel, from 0. */
  step: number;
}

export const LayoutActions = {
  ...createActionGroup({
    source: 'Layout',
    events: {
      'Home Page Entered': emptyProps(),
      'Guide Page Entered': emptyProps(),
      'Doctor Page Entered': emptyProps(),
      'Dossier Page Entered': emptyProps(),
      'Discover Page Entered': emptyProps(),
      'Select Booking Flow Page Entered': emptyProps(),
      'Doctor Confirmation Entered': emptyProps(),
      'Home Page Refreshed': emptyProps(),
      'Guide Page Refreshed': emptyProps(),
      'Doctor Page Refreshed': emptyProps(),
      'Dossier Page Refreshed': emptyProps(),
      'Initial Layout Load': emptyProps(),

      'Feature Card Clicked': props<{ config: FeatureCardConfig }>(),
      'Teaser Card Clicked': props<{ config: TeaserCardConfig }>(),
      'Shortcut Clicked': props<{ config: ShortcutItemConfig }>(),
      'Recently Used Clicked': props<{ item: RecentlyUsedItem }>(),

      'Family Care Card Toggled': props<{ show: boolean }>(),
      'Family Care Turned On': emptyProps(),
      'Family Care Card Closed': emptyProps(),

      'Set Debug Theme': props<{ theme: string | null }>(),
    },
  }),
  spotlightCardClicked: createAction('[Layout] Spotlight Clicked', props<SpotlightTap>()),
  spotlightCardHidden: createAction('[Layout] Spotlight Hidden', props<SpotlightTap & { id: string }>()),
  setRecentlyUsedItems: createAction(
    '[Layout] Set Recently Used',
    props<{ items: readonly RecentlyUsedItem[] }>(),
  ),
  /** The first page of a service, whose buttons only show once the layout says that it is there. */
  serviceStartEntered: createAction('[Layout] Service Start Entered'),
  /** What home and the dossier show may have changed: both are loaded anew. */
  contentMayHaveChanged: createAction('[Layout] Fetch Layout'),
  sosCalled: createAction('[Layout] SOS Called'),
  loadLayoutSucceeded: createAction(
    '[Layout API] Load Layout Succeeded',
    props<{ layoutConfig: LayoutConfig }>(),
  ),
};

export interface LayoutState {
  /** null: none has arrived yet. */
  data: LayoutConfig | null;
  /** None has arrived since the start, or since the user chose another insurer. */
  initialLoading: boolean;
  /** Somebody pulled a tab down and waits. */
  loading: boolean;
  /** Newest first. */
  recentlyUsedConfig: readonly RecentlyUsedItem[];
  showFamilyCareCard: boolean;
  /** Chosen in the debug menu, in place of the insurer's own. */
  debugTheme: string | null;
}

const initialState: LayoutState = {
  data: null,
  initialLoading: true,
  loading: false,
  recentlyUsedConfig: [],
  showFamilyCareCard: false,
  debugTheme: null,
};

/** For another user. The debug menu's choice is not the user's. */
export const emptiedLayout = ({ debugTheme }: LayoutState): LayoutState => ({ ...initialState, debugTheme });

/** Servers may send along which items were used last; that makes no other layout of it. */
export const isSameLayout = (one: LayoutConfig | null, other: LayoutConfig | null): boolean =>
  isEqual(one && { ...one, recentlyUsedConfig: [] }, other && { ...other, recentlyUsedConfig: [] });

export const layoutFeature = createFeature({
  name: 'layout',
  reducer: createReducer(
    initialState,
    on(
      LayoutActions.homePageRefreshed,
      LayoutActions.guidePageRefreshed,
      LayoutActions.doctorPageRefreshed,
      LayoutActions.dossierPageRefreshed,
      (state): LayoutState => ({ ...state, loading: true }),
    ),
    on(LayoutActions.loadLayoutSucceeded, (state, { layoutConfig }): LayoutState => ({
      ...state,
      // The same object means: nothing to draw anew.
      data: isSameLayout(state.data, layoutConfig) ? state.data : layoutConfig,
      initialLoading: false,
      loading: false,
    })),
    on(LayoutActions.setRecentlyUsedItems, (state, { items }): LayoutState => ({
      ...state,
      recentlyUsedConfig: items,
    })),
    on(LayoutActions.spotlightCardHidden, (state, { id }): LayoutState => ({
      ...state,
      data: state.data && {
        ...state.data,
        spotlights: state.data.spotlights.filter((spotlight) => spotlight.id !== id),
      },
    })),
    on(LayoutActions.initialLayoutLoad, (state): LayoutState => ({ ...state, initialLoading: true })),
    on(LayoutActions.familyCareCardToggled, (state, { show }): LayoutState => ({
      ...state,
      showFamilyCareCard: show,
    })),
    on(LayoutActions.setDebugTheme, (state, { theme }): LayoutState => ({ ...state, debugTheme: theme })),
  ),
});

export const {
  selectLayoutState,
  selectData,
  selectInitialLoading,
  selectLoading,
  selectRecentlyUsedConfig,
  selectShowFamilyCareCard: selectFamilyCareCardDisplayed,
  selectDebugTheme,
} = layoutFeature;

// What the tabs show

const selectList = <K extends 'spotlights' | 'teaserCards'>(list: K) =>
  createSelector(selectData, (data) => data?.[list]);

/** Undefined until there is a layout. */
export const selectSpotlightConfig = selectList('spotlights');
export const selectTeaserCardConfig = selectList('teaserCards');
export const selectShortcutItemsConfig = createSelector(selectData, (data) => data?.shortcutItems ?? []);

const selectFeatureCards = (page: LayoutPage) =>
  createSelector(selectData, (data) => data?.featureCards.filter((card) => card.page === page) ?? []);

export const selectGuideCommonFeatureCards = selectFeatureCards(LayoutPage.GUIDE);
export const selectDoctorCommonFeatureCards = selectFeatureCards(LayoutPage.DOCTOR);

const APPOINTMENTS: readonly string[] = [
  SpotlightType.DOCTOR_APPOINTMENT_REMINDER,
  SpotlightType.DOCTOR_APPOINTMENT_GOSCHEDULE_REMINDER,
  SpotlightType.GENERIC_APPOINTMENT_REMINDER,
  SpotlightType.PHARMACY_APPOINTMENT_REMINDER,
  SpotlightType.TELMED_REMINDER,
];

export const selectBookedAppointmentSpotlightsConfig = createSelector(selectSpotlightConfig, (spotlights) =>
  spotlights?.filter(({ frontside }) => APPOINTMENTS.includes(frontside.type)),
);

// Experiments

const selectExperimentContext = createSelector(
  selectTrackingGroupId,
  selectIsPreviewUser,
  selectHasVavurLoaded,
  selectIsVavurLoadable,
  (trackingGroupId, isPreview, hasVavurLoaded, isVavurLoadable) => ({
    trackingGroupId,
    isPreview,
    hasVavurLoaded,
    isVavurLoadable,
  }),
);

/** Whether the user takes part in an experiment. */
export const selectExperiment = (definition: ExperimentDefinition) =>
  createSelector(selectExperimentContext, definition);

/** The profile has something to offer that the user has not tried: loading the insurance details. */
export const selectVavurUnreadIcon = createSelector(
  selectIsLoggedIn,
  selectIsVavurLoadable,
  selectHasVavurLoaded,
  selectExperiments,
  (isLoggedIn, isLoadable, isLoaded, experiments) =>
    isLoggedIn && isLoadable && !isLoaded && !experiments?.['hasStartedVavurUnreadIconExperiment'],
);

// The look of the user's insurer

/** None for the app's own. */
export const selectCobranding = createSelector(selectInsuranceId, getCobranding);

/** The class of the app's container. */
export const selectCoBrandingTheme = createSelector(
  selectDebugTheme,
  selectCobranding,
  (debugTheme, cobranding) => debugTheme ?? `insurance-${cobranding?.id ?? 'default'}`,
);
