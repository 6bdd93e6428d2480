import { createAction, props } from '@ngrx/store';

/** Asking whether the app may send notifications and e-mails. */
export const AllowNotificationsActions = {
  allowNotificationsEyeCatcherClicked: createAction('[Allow Notifications] Eye Catcher Clicked'),
  allowNotificationSettingsConfirmed: createAction(
    '[Allow Notifications] Notification Settings Confirmed',
    props<{ pushPermissionAllowed: boolean; emailsAllowed: boolean }>(),
  ),
  notificationSettingsConfirmedLoadedFromCache: createAction(
    '[Allow Notifications] Notification Settings Confirmed Loaded From Cache',
    props<{ notificationSettingsConfirmed: boolean }>(),
  ),
};
