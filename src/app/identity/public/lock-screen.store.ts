import { createFeature, createReducer, on } from '@ngrx/store';
import { appPaused } from '@vylo/core/store/core.actions';

export interface LockScreenState {
  locked: boolean;
  /** When the app last went to the background, in milliseconds; 0 when it never did. */
  inactiveSince: number;
}

const initialState: LockScreenState = { locked: false, inactiveSince: 0 };

export const lockScreenFeature = createFeature({
  name: 'lockScreen',
  reducer: createReducer(
    initialState,
    on(appPaused, (state): LockScreenState => ({ ...state, inactiveSince: Date.now() })),
  ),
});

export const { selectLocked, selectInactiveSince } = lockScreenFeature;

export const LOCKSCREEN_MODAL_ID = 'lock_screen';
