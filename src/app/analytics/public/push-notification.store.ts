import { createActionGroup, createFeature, createReducer, createSelector, on, props } from '@ngrx/store';
import type { PushClientStatus } from '@vylo/core/device/push-client.service';
import type { PushNotification } from './push-notification';

export type PushNotificationStatus = PushClientStatus;

export const defaultPushNotificationStatus: PushNotificationStatus = {
  isUserNotificationsEnabled: false,
  areNotificationsAllowed: false,
  isOptedIn: false,
  isUserOptedIn: false,
  isPushPrivacyFeatureEnabled: false,
  isPushTokenRegistered: false,
  notificationPermissionStatus: 'denied',
};

export const PushNotificationActions = createActionGroup({
  source: 'Push Notification',
  events: {
    'Push Notifications Toggled': props<{ enabled: boolean }>(),
    'Notification Received': props<{ notification: PushNotification }>(),
    'Action Performed': props<{ notification: PushNotification }>(),
    'Status Updated': props<{ status: PushNotificationStatus }>(),
  },
});

export interface PushNotificationState {
  permissionStatus: PushNotificationStatus;
}

const initialState: PushNotificationState = { permissionStatus: defaultPushNotificationStatus };

export const pushNotificationFeature = createFeature({
  name: 'pushNotification',
  reducer: createReducer(
    initialState,
    on(PushNotificationActions.statusUpdated, (state, { status }): PushNotificationState => ({
      ...state,
      permissionStatus: status,
    })),
  ),
});

export const { selectPermissionStatus } = pushNotificationFeature;
export const selectPermissionGranted = createSelector(
  selectPermissionStatus,
  ({ notificationPermissionStatus }) => notificationPermissionStatus === 'granted',
);
export const selectPushEnabled = createSelector(
  selectPermissionStatus,
  selectPermissionGranted,
  ({ isUserNotificationsEnabled }, isGranted) => isUserNotificationsEnabled && isGranted,
);
/** No browser ever tells a status, and none gets push notifications. */
export const selectIsPushPossible = createSelector(
  selectPermissionStatus,
  (status) => status !== defaultPushNotificationStatus,
);
/** Whether it makes sense to ask for push notifications. */
export const selectShowPushPermission = createSelector(
  selectIsPushPossible,
  selectPushEnabled,
  (isPossible, isEnabled) => isPossible && !isEnabled,
);
