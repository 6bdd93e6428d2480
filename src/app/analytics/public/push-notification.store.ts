import { createActionGroup, createFeature, createReducer, createSelector, on, props } from '@ngrx/store';

/** As the push client reports it. */
export interface PushNotificationStatus {
  isUserNotificationsEnabled: boolean;
  areNotificationsAllowed: boolean;
  isOptedIn: boolean;
  isUserOptedIn: boolean;
  isPushPrivacyFeatureEnabled: boolean;
  isPushTokenRegistered: boolean;
  notificationPermissionStatus: 'granted' | 'denied' | 'not_determined';
}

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
