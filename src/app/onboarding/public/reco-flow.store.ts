import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { selectShowPushPermission } from '@vylo/analytics/public/push-notification.store';
import {
  selectIsEmailVerified,
  selectIsLoggedIn,
  selectIsPreviewUser,
} from '@vylo/identity/public/shared-auth.store';
import { AllowNotificationsActions } from './allow-notifications.actions';
import {
  selectEmailsAccepted,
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

/** Only who was never asked for e-mails. */
export const selectShowEmailToggle = createSelector(
  selectIsPreviewUser,
  selectEmailsAccepted,
  (isPreviewUser, emailsAccepted) => !isPreviewUser && typeof emailsAccepted !== 'boolean',
);

const selectUser = createSelector({
  isGuest: selectIsPreviewUser,
  isLoggedIn: selectIsLoggedIn,
  hasInsurer: selectHasInsurer,
  isEmailVerified: selectIsEmailVerified,
  isInsuredWithPartner: selectIsVyloPartner,
  hasLoadedDetails: selectHasVavurLoaded,
  hasConfirmedNotifications: recoFlowFeature.selectNotificationSettingsConfirmed,
  canAskForPush: selectShowPushPermission,
  canAskForEmails: selectShowEmailToggle,
});

/** What the user is invited to next, one thing at a time. */
export const selectRecoFlowEyeCatcher = createSelector(selectUser, (user): EyeCatcherType | undefined => {
  if (user.isGuest) return user.hasInsurer ? EyeCatcherType.REGISTER : undefined;
  if (!user.isLoggedIn) return undefined;
  if (!user.isEmailVerified) return EyeCatcherType.CONFIRM_EMAIL;
  if (user.isInsuredWithPartner && !user.hasLoadedDetails) return EyeCatcherType.LOAD_INSURANCE_DETAIL;
  const isAnythingToAsk = user.canAskForPush || user.canAskForEmails;
  return isAnythingToAsk && !user.hasConfirmedNotifications ? EyeCatcherType.ALLOW_NOTIFICATIONS : undefined;
});
