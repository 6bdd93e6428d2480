import { createActionGroup, createFeature, createReducer, createSelector, on, props } from '@ngrx/store';
import { resetApp } from '@vylo/core/store/core.actions';
import type { BiometricSettings } from './biometric-settings';

export const LoginFasterActions = createActionGroup({
  source: 'Login Faster',
  events: {
    'Biometrics From Cache Loaded': props<{ biometrics: BiometricSettings | null }>(),
  },
});

export interface LoginFasterState {
  /** null: never set up, never declined. */
  biometrics: BiometricSettings | null;
}

const initialState: LoginFasterState = { biometrics: { enabled: false, doNotAskAgain: false } };

export const loginFasterFeature = createFeature({
  name: 'loginFaster',
  reducer: createReducer(
    initialState,
    on(LoginFasterActions.biometricsFromCacheLoaded, (state, { biometrics }): LoginFasterState => ({
      ...state,
      biometrics,
    })),
    on(resetApp, (): LoginFasterState => initialState),
  ),
});

export const selectIsBiometricsEnabled = createSelector(
  loginFasterFeature.selectBiometrics,
  (biometrics) => biometrics?.enabled ?? false,
);
