import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  selectIsEmailVerified,
  selectIsLoggedIn,
  selectIsPreviewUser,
} from '@vylo/identity/public/shared-auth.store';
import { AllowNotificationsActions } from './allow-notifications.actions';
import {
  selectHasInsurer,
  selectHasVavurLoaded,
  selectIsVyloPartner,
} from '@vylo/profile/public/profile.selectors';
import { EyeCatcherType } from './upgrade-flow';

declare module '@vylo/core/store/cached-start-state' {
  interface CachedStartState {
    isNotificationSettingsConfirmed: boolean;
  }
}

export interface RecoFlowState {
  /** The user has said yes or no to notifications. */
  notificationSettingsConfirmed: boolean;
}

const initialState: RecoFlowState = { notificationSettingsConfirmed: false };

export const recoFlowFeature = createFeature({
  name: 'recoFlow',
  reducer: createReducer(
    initialState,
    on(
      AllowNotificationsActions.notificationSettingsConfirmedLoadedFromCache,
      (_, { notificationSettingsConfirmed }): RecoFlowState => ({ notificationSettingsConfirmed }),
    ),
    on(AllowNotificationsActions.allowNotificationSettingsConfirmed, (): RecoFlowState => ({
      notificationSettingsConfirmed: true,
    })),
  ),
});

const selectUser = createSelector({
  isGuest: selectIsPreviewUser,
  isLoggedIn: selectIsLoggedIn,
  hasInsurer: selectHasInsurer,
  isEmailVerified: selectIsEmailVerified,
  isInsuredWithPartner: selectIsVyloPartner,
  hasLoadedDetails: selectHasVavurLoaded,
  hasConfirmedNotifications: recoFlowFeature.selectNotificationSettingsConfirmed,
});

/** What the user is invited to next, one thing at a time. */
export const selectRecoFlowEyeCatcher = createSelector(selectUser, (user): EyeCatcherType | undefined => {
  if (user.isGuest) return user.hasInsurer ? EyeCatcherType.REGISTER : undefined;
  if (!user.isLoggedIn) return undefined;
  if (!user.isEmailVerified) return EyeCatcherType.CONFIRM_EMAIL;
  if (user.isInsuredWithPartner && !user.hasLoadedDetails) return EyeCatcherType.LOAD_INSURANCE_DETAIL;
  return user.hasConfirmedNotifications ? undefined : EyeCatcherType.ALLOW_NOTIFICATIONS;
});
