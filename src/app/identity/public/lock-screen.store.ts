import {
  type Action,
  createActionGroup,
  createFeature,
  createReducer,
  emptyProps,
  on,
  props,
} from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestLoading,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import { appPaused, resetApp } from '@vylo/core/store/core.actions';

export const LOCKSCREEN_MODAL_ID = 'lock_screen';

export const LockScreenActions = {
  ...createActionGroup({
    source: 'Lock Screen',
    events: {
      'Lock Screen Entered': emptyProps(),
      'Retry Biometrics Login Clicked': emptyProps(),
      /** The user would rather log in again. */
      'Session Verification Cancelled': emptyProps(),
      'App Locked': props<{ unlockAction: Action }>(),
      'App Unlocked': emptyProps(),
    },
  }),
  ...createActionGroup({
    source: 'Lock Screen API',
    events: {
      'Session Verification Succeeded': emptyProps(),
      'Unlock With Biometrics Succeeded': emptyProps(),
      'Unlock With Biometrics Failed': emptyProps(),
    },
  }),
};

export interface LockScreenState {
  /** When the app last went to the background, in milliseconds; 0 when it never did. */
  inactiveSince: number;
  /** The check of who holds the phone. */
  unlockRequestState: RequestState<undefined>;
  locked: boolean;
  /** The start or the return to the app that waits for the unlock. */
  unlockAction: Action | null;
}

const initialState: LockScreenState = {
  inactiveSince: 0,
  unlockRequestState: initialRequestState(),
  locked: false,
  unlockAction: null,
};

const request = requestsOf(initialState);

export const lockScreenFeature = createFeature({
  name: 'lockScreen',
  reducer: createReducer(
    initialState,
    // A reset may come while the app is locked: what waits has to go on, or nothing would show.
    on(resetApp, ({ unlockAction }): LockScreenState => ({ ...initialState, unlockAction })),
    on(LockScreenActions.appLocked, (state, { unlockAction }): LockScreenState => ({
      ...state,
      unlockRequestState: requestLoading(state.unlockRequestState),
      locked: true,
      unlockAction,
    })),
    on(LockScreenActions.retryBiometricsLoginClicked, request.loading('unlockRequestState')),
    on(LockScreenActions.unlockWithBiometricsFailed, request.failed('unlockRequestState')),
    on(LockScreenActions.appUnlocked, (state): LockScreenState => ({
      ...state,
      unlockRequestState: requestSucceeded(state.unlockRequestState),
      locked: false,
    })),
    on(appPaused, (state): LockScreenState => ({ ...state, inactiveSince: Date.now() })),
  ),
});

export const { selectInactiveSince, selectUnlockRequestState, selectLocked, selectUnlockAction } =
  lockScreenFeature;
