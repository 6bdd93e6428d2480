import {
  createActionGroup,
  createFeature,
  createReducer,
  createSelector,
  emptyProps,
  on,
  props,
} from '@ngrx/store';
import { appCacheLoaded } from '@vylo/core/store/core.actions';
import type { GuestSession, LoginMode } from './session.types';

/** Guests of earlier versions have an account that they know nothing of; they are led to one of their own. */
export const LegacyGuestActions = {
  ...createActionGroup({
    source: 'Legacy Guest',
    events: {
      'Create Guest User Clicked': emptyProps(),
      'Guest User Created': props<{ guestSession: GuestSession }>(),
      'Migrate Guest User Clicked': props<{ mode: LoginMode }>(),
      'Legacy Guest Cleared': emptyProps(),
    },
  }),
  ...createActionGroup({
    source: 'Legacy Guest API',
    events: {
      'Credential Verification Succeeded': emptyProps(),
      'Credential Verification Failed': emptyProps(),
    },
  }),
};

declare module '@vylo/core/store/cached-start-state' {
  interface CachedStartState {
    guestSession?: GuestSession;
  }
}

export interface LegacyGuestState {
  guestSession: GuestSession | undefined;
}

const initialState: LegacyGuestState = { guestSession: undefined };

export const legacyGuestFeature = createFeature({
  name: 'legacyGuest',
  reducer: createReducer(
    initialState,
    on(appCacheLoaded, LegacyGuestActions.guestUserCreated, (_, { guestSession }): LegacyGuestState => ({
      guestSession,
    })),
    on(LegacyGuestActions.legacyGuestCleared, (): LegacyGuestState => initialState),
  ),
  extraSelectors: ({ selectGuestSession }) => ({
    selectHasLegacyGuest: createSelector(selectGuestSession, Boolean),
  }),
});

export const { selectGuestSession, selectHasLegacyGuest } = legacyGuestFeature;
