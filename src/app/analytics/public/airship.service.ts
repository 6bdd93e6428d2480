import { Injectable, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { pluginEvents } from '@vylo/core/device/plugin-events';
import { type PushPayload, PushClientService } from '@vylo/core/device/push-client.service';
import { logger } from '@vylo/core/logger/logger';
import { environment } from '@vylo/core/settings/environment';
import { Language } from '@vylo/core/texts/language';
import { getInsuranceId, getInsurerName } from '@vylo/profile/public/insurer-lookup';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { type Observable, defer, firstValueFrom } from 'rxjs';
import { map, retry } from 'rxjs/operators';
import { isForeign, mapNotification } from './push-notification';
import {
  PushNotificationActions,
  type PushNotificationStatus,
  defaultPushNotificationStatus,
} from './push-notification.store';

/** A channel that has this list was subscribed to the others once; what the user left since stays left. */
const SUBSCRIBED_ONCE = 'subscription_check';

export const defaultSubscriptionLists = [
  'reminders',
  'new_documents',
  'stay_vylo',
  'new_vylo_services',
  SUBSCRIBED_ONCE,
  'status_updates',
];

/** What the push service knows about a user, to address messages. */
type PushAttributes = Record<string, string | number | Date | null | undefined>;

/** The one door to the push service. Where there is none, nothing happens. */
@Injectable({ providedIn: 'root' })
export class AirshipService {
  private readonly client = inject(PushClientService).client;

  private readonly store = inject(Store);

  /** Called once. */
  registerListeners(): void {
    const { client, store } = this;
    if (!client) return;
    const payloads = (event: 'notificationResponse' | 'pushReceived'): Observable<PushPayload> =>
      pluginEvents<{ pushPayload: PushPayload }>((listener) => client.addListener(event, listener)).pipe(
        map(({ pushPayload }) => pushPayload),
      );

    payloads('notificationResponse').subscribe({
      next: (payload) => {
        if (isForeign(payload)) return;
        store.dispatch(PushNotificationActions.actionPerformed({ notification: mapNotification(payload) }));
      },
      error: (error: unknown) => logger.error('airship notification response failed', error),
    });
    payloads('pushReceived').subscribe({
      next: (payload) => {
        if (isForeign(payload)) return;
        store.dispatch(
          PushNotificationActions.notificationReceived({ notification: mapNotification(payload) }),
        );
      },
      error: (error: unknown) => logger.error('airship push received failed', error),
    });
    pluginEvents<{ status: PushNotificationStatus }>((listener) =>
      client.addListener('notificationStatusChanged', listener),
    ).subscribe({
      next: ({ status }) => this.onNotificationStatusChanged(status),
      error: (error: unknown) => logger.error('airship notification status changed failed', error),
    });
    client.getNotificationStatus().then(
      (status) => this.onNotificationStatusChanged(status),
      (error: unknown) => logger.error('Failed to get initial notification status', error),
    );
  }

  private onNotificationStatusChanged(status: PushNotificationStatus): void {
    this.store.dispatch(PushNotificationActions.statusUpdated({ status }));
  }

  /** Binds this device to the user. True when it belonged to somebody else, or nobody, before. */
  async identify(userId: string): Promise<boolean> {
    if (!this.client || (await this.getNamedUser()) === userId) return false;
    try {
      await this.client.identify({ namedUser: userId });
    } catch (error) {
      logger.error('airship could not set named user', error);
      return false;
    }
    void this.subscribeToDefaultLists();
    return true;
  }

  async subscribeToDefaultLists(): Promise<void> {
    const { client } = this;
    if (!client || !(await this.getChannelId())) return;
    try {
      const { lists } = await firstValueFrom(
        defer(() => client.getSubscriptionLists()).pipe(retry({ count: 4, delay: 2000 })),
      );
      if (!lists.includes(SUBSCRIBED_ONCE)) await this.subscribeToLists(defaultSubscriptionLists);
    } catch (error) {
      logger.error('airship could not get channel subscription lists after 5 tries', error);
    }
  }

  async subscribeToLists(lists: string[]): Promise<void> {
    try {
      await this.client?.subscribeToLists({ lists });
    } catch (error) {
      logger.error(`airship could not edit subscription lists ${lists.join()}`, error);
    }
  }

  async getNamedUser(): Promise<string | null> {
    try {
      return (await this.client?.getNamedUser())?.namedUser ?? null;
    } catch (error) {
      logger.error('Failed to read airship named user', error);
      return null;
    }
  }

  async getChannelId(): Promise<string | null> {
    try {
      return (await this.client?.getChannelId())?.channelId ?? null;
    } catch (error) {
      logger.error('Failed to read airship channel id', error);
      return null;
    }
  }

  async getPushNotificationStatus(): Promise<PushNotificationStatus> {
    return (await this.client?.getNotificationStatus()) ?? defaultPushNotificationStatus;
  }

  async setUserNotificationsEnabled(enabled: boolean): Promise<void> {
    await this.client?.setUserNotificationsEnabled({ enabled });
  }

  async openPushPreferenceCenter(language: Language = Language.DE): Promise<void> {
    const id = `push_preference_center_${language}`;
    try {
      await this.client?.displayPreferenceCenter({ id });
    } catch (error) {
      logger.error(`airship could not open preference center: ${id}`, error);
    }
  }

  getEmailPreferenceCenterUrl(channelId: string, language: Language = Language.DE): string {
    const { airshipAppKey, emailPreferenceCenter, pagesUrl } = environment.airship;
    const page = `${pagesUrl}/pages/${airshipAppKey}/${emailPreferenceCenter[language]}`;
    return `${page}?channel_id=${encodeURIComponent(channelId)}`;
  }

  async reset(): Promise<void> {
    try {
      await this.client?.resetContact();
    } catch (error) {
      logger.error('failed to reset airship named user', error);
    }
  }

  getAttributesFromProfile(profile: UserProfile): PushAttributes {
    const { basicInsurance, birthdate } = profile;
    return {
      registered: profile.email ? 'yes' : 'no',
      hasInsuranceModel: basicInsurance?.modelId ? 'yes' : 'no',
      gender: profile.gender,
      language: profile.language,
      trackingGroupId: profile.trackingGroupId,
      first_name: profile.firstName,
      last_name: profile.lastName,
      birthdate: birthdate ? new Date(birthdate) : undefined,
      insuranceId: getInsuranceId(basicInsurance?.insurerId),
      insuranceName: getInsurerName(basicInsurance?.insurerId),
    };
  }

  /** Only for somebody whom the push service knows by name already. */
  async setProfileAttributes(attributes: PushAttributes): Promise<void> {
    const known = Object.entries(attributes).filter((entry): entry is [string, string | number | Date] =>
      Boolean(entry[1]),
    );
    if (!this.client || known.length === 0) return;
    try {
      const { namedUser } = await this.client.getNamedUser();
      if (namedUser) await this.client.setAttributes({ attributes: Object.fromEntries(known) });
    } catch (error) {
      logger.error(`airship could not set attributes ${known.map(([name]) => name).join()}`, error);
    }
  }

  async updateLocale(language: Language): Promise<void> {
    try {
      await this.client?.setLocale({ locale: language });
    } catch (error) {
      logger.error('failed to set locale override', error);
    }
  }
}
