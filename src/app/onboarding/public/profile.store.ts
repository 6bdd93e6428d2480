import { createActionGroup, createFeature, createReducer, createSelector, on, props } from '@ngrx/store';
import { type RequestState, initialRequestState, requestSucceeded } from '@vylo/core/request/request-state';
import type { UserProfile } from './user-profile';

export const ProfileActions = createActionGroup({
  source: 'Profile',
  events: {
    'Profile From Cache Loaded': props<{ userProfile: UserProfile }>(),
  },
});

export interface ProfileState {
  profileRequestState: RequestState<UserProfile | undefined>;
}

const initialState: ProfileState = { profileRequestState: initialRequestState() };

export const profileFeature = createFeature({
  name: 'profile',
  reducer: createReducer(
    initialState,
    on(ProfileActions.profileFromCacheLoaded, (state, { userProfile }): ProfileState => ({
      ...state,
      profileRequestState: requestSucceeded(state.profileRequestState, userProfile),
    })),
  ),
});

export const selectProfile = createSelector(profileFeature.selectProfileRequestState, ({ data }) => data);
export const selectLanguage = createSelector(selectProfile, (profile) => profile?.language);
export const selectBasicInsurance = createSelector(selectProfile, (profile) => profile?.basicInsurance);
export const selectHasInsurer = createSelector(selectBasicInsurance, (insurance) =>
  Boolean(insurance?.insurerId),
);
