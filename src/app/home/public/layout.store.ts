import { createAction, createFeature, createReducer, createSelector, on, props } from '@ngrx/store';
import { getCobranding } from '@vylo/onboarding/public/insurer-lookup';
import { selectInsuranceId } from '@vylo/onboarding/public/profile.selectors';

export const LayoutActions = {
  setDebugTheme: createAction('[Layout] Set Debug Theme', props<{ theme: string | null }>()),
};

export interface LayoutState {
  /** Chosen in the debug menu, in place of the insurer's own. */
  debugTheme: string | null;
}

const initialState: LayoutState = { debugTheme: null };

export const layoutFeature = createFeature({
  name: 'layout',
  reducer: createReducer(
    initialState,
    on(LayoutActions.setDebugTheme, (state, { theme }): LayoutState => ({ ...state, debugTheme: theme })),
  ),
});

export const { selectLayoutState, selectDebugTheme } = layoutFeature;

/** The look of the user's insurer; none for the app's own. */
export const selectCobranding = createSelector(selectInsuranceId, getCobranding);

/** The class of the app's container. */
export const selectCoBrandingTheme = createSelector(
  selectDebugTheme,
  selectCobranding,
  (debugTheme, cobranding) => debugTheme ?? `insurance-${cobranding?.id ?? 'default'}`,
);
