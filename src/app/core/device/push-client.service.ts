import { Injectable } from '@angular/core';
import { Capacitor, type PluginListenerHandle, registerPlugin } from '@capacitor/core';

export interface PushClientStatus {
  isUserNotificationsEnabled: boolean;
  areNotificationsAllowed: boolean;
  isOptedIn: boolean;
  isUserOptedIn: boolean;
  isPushPrivacyFeatureEnabled: boolean;
  isPushTokenRegistered: boolean;
  notificationPermissionStatus: 'granted' | 'denied' | 'not_determined';
}

export interface PushPayload {
  extras: Record<string, string>;
}

/** What the native project has to offer of the push service. */
export interface PushClient {
  addListener(
    event: 'notificationResponse' | 'pushReceived',
    listener: (event: { pushPayload: PushPayload }) => void,
  ): Promise<PluginListenerHandle>;
  addListener(
    event: 'notificationStatusChanged',
    listener: (event: { status: PushClientStatus }) => void,
  ): Promise<PluginListenerHandle>;
  getNotificationStatus(): Promise<PushClientStatus>;
  setUserNotificationsEnabled(options: { enabled: boolean }): Promise<void>;
  getChannelId(): Promise<{ channelId: string | null }>;
  getNamedUser(): Promise<{ namedUser: string | null }>;
  identify(options: { namedUser: string }): Promise<void>;
  resetContact(): Promise<void>;
  setAttributes(options: { attributes: Record<string, string | number | Date> }): Promise<void>;
  getSubscriptionLists(): Promise<{ lists: string[] }>;
  subscribeToLists(options: { lists: string[] }): Promise<void>;
  displayPreferenceCenter(options: { id: string }): Promise<void>;
  setLocale(options: { locale: string }): Promise<void>;
}

/** Null in a browser and in builds without the push service: nothing comes then, and nothing is sent. */
@Injectable({ providedIn: 'root' })
export class PushClientService {
  readonly client = Capacitor.isPluginAvailable('VyloPush') ? registerPlugin<PushClient>('VyloPush') : null;
}
