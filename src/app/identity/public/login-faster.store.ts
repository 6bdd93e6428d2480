import {
  createActionGroup,
  createFeature,
  createReducer,
  createSelector,
  emptyProps,
  on,
  props,
} from '@ngrx/store';
import { resetApp } from '@vylo/core/store/core.actions';
import type { BiometricSettings } from './biometric-settings';

/** Unlocking with finger or face instead of the password: offered after a login, switched in the settings. */
export const LoginFasterActions = createActionGroup({
  source: 'Login Faster',
  events: {
    'Biometrics From Cache Loaded': props<{ biometrics: BiometricSettings | null }>(),
    'Setup Biometrics Clicked': emptyProps(),
    'Setup Biometrics Succeeded': emptyProps(),
    'Setup Biometrics Failed': emptyProps(),
    'Skip Clicked': props<{ doNotAskAgain: boolean }>(),
    'Enable Biometrics Clicked': emptyProps(),
    'Enable Biometrics Succeeded': emptyProps(),
    'Enable Biometrics Failed': emptyProps(),
    'Disable Biometrics Clicked': emptyProps(),
    'Disable Biometrics Succeeded': emptyProps(),
    'Disable Biometrics Failed': emptyProps(),
  },
});

declare module '@vylo/core/store/cached-start-state' {
  interface CachedStartState {
    biometrics: BiometricSettings | null;
  }
}

export interface LoginFasterState {
  /** null: never set up, never declined. */
  biometrics: BiometricSettings | null;
}

const initialState: LoginFasterState = { biometrics: { enabled: false, doNotAskAgain: false } };

const change = (state: LoginFasterState, changes: Partial<BiometricSettings>): LoginFasterState => ({
  biometrics: { enabled: false, doNotAskAgain: false, ...state.biometrics, ...changes },
});

export const loginFasterFeature = createFeature({
  name: 'loginFaster',
  reducer: createReducer(
    initialState,
    on(LoginFasterActions.biometricsFromCacheLoaded, (_, { biometrics }): LoginFasterState => ({
      biometrics,
    })),
    on(
      LoginFasterActions.setupBiometricsSucceeded,
      LoginFasterActions.enableBiometricsSucceeded,
      (state): LoginFasterState => change(state, { enabled: true }),
    ),
    on(LoginFasterActions.skipClicked, (state, { doNotAskAgain }): LoginFasterState =>
      change(state, { doNotAskAgain }),
    ),
    on(LoginFasterActions.disableBiometricsSucceeded, (state): LoginFasterState =>
      change(state, { enabled: false }),
    ),
    on(resetApp, (): LoginFasterState => initialState),
  ),
});

export const selectIsBiometricsEnabled = createSelector(
  loginFasterFeature.selectBiometrics,
  (biometrics) => biometrics?.enabled ?? false,
);
export const selectBiometricsDoNotAskAgain = createSelector(
  loginFasterFeature.selectBiometrics,
  (biometrics) => biometrics?.doNotAskAgain ?? false,
);
