import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule, ofType } from '@ngrx/effects';
import { AirshipService } from '@vylo/analytics/public/airship.service';
import { mapNotification } from '@vylo/analytics/public/push-notification';
import { PushNotificationActions, selectPushEnabled } from '@vylo/analytics/public/push-notification.store';
import {
  type PushClientStatus,
  type PushPayload,
  PushClientService,
} from '@vylo/core/device/push-client.service';
import { ModalService } from '@vylo/core/modals/modal.service';
import { forwardAfterOnboardingOrLogin } from '@vylo/core/store/core.actions';
import { of } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { PushNotificationEffects } from './push-notification.effects';

type Listener = (event: { pushPayload: PushPayload; status: PushClientStatus }) => void;

/** A phone whose push service the test plays. */
function setUpPhone(permission: PushClientStatus['notificationPermissionStatus'], lists: string[] = []) {
  const listeners = new Map<string, Listener>();
  const status = {
    isUserNotificationsEnabled: false,
    notificationPermissionStatus: permission,
  } as PushClientStatus;
  const client = {
    addListener: (event: string, listener: Listener) => {
      listeners.set(event, listener);
      return Promise.resolve({ remove: () => Promise.resolve() });
    },
    getNotificationStatus: () => Promise.resolve(status),
    setUserNotificationsEnabled: vi.fn(() => Promise.resolve()),
    getNamedUser: () => Promise.resolve({ namedUser: 'user-1' }),
    getChannelId: () => Promise.resolve({ channelId: 'channel' }),
    getSubscriptionLists: () => Promise.resolve({ lists }),
    subscribeToLists: vi.fn(() => Promise.resolve()),
    identify: vi.fn(() => Promise.resolve()),
  };
  const openForResult = vi.fn(() => of({ role: 'cancel' }));
  const { store } = setUpApp([
    { provide: PushClientService, useValue: { client } },
    { provide: ModalService, useValue: { openForResult } },
    importProvidersFrom(EffectsModule.forFeature([PushNotificationEffects])),
  ]);
  const airship = TestBed.inject(AirshipService);
  airship.registerListeners();
  const tell = (event: string, payload: object) => listeners.get(event)?.(payload as never);
  return { airship, client, openForResult, status, store, tell };
}

describe('push messages', () => {
  it.each([
    ['a path', { '^d': 'page/home' }, 'page/home'],
    ['the own web address', { '^d': 'https://dev-app.vylo.example/dossier?id=1' }, '/dossier?id=1'],
    ['an action', { 'com.urbanairship.actions': '{"^d":"/sos"}' }, '/sos'],
    ['unreadable actions', { 'com.urbanairship.actions': '{' }, ''],
  ])('name their page by %s', (_name, extras: Record<string, string>, url) => {
    expect(mapNotification({ extras }).url).toBe(url);
  });

  it('keep what is theirs, and who sent them', () => {
    const metadata = btoa('{"push_id":"p","group_id":"g"}');
    const extras = { '^d': '/sos', 'com.urbanairship.metadata': metadata, topic: 'reminder' };
    expect(mapNotification({ extras }).params).toEqual({
      topic: 'reminder',
      'Push ID': 'p',
      'Group ID': 'g',
    });
  });

  it('lead to their page when tapped, unless they belong to somebody else', () => {
    const { tell } = setUpPhone('granted');
    const followed = vi.fn();
    TestBed.inject(Actions).pipe(ofType(forwardAfterOnboardingOrLogin)).subscribe(followed);
    tell('notificationResponse', { pushPayload: { extras: { '^d': 'page/home?from=push' } } });
    tell('notificationResponse', { pushPayload: { extras: { '^d': '/sos', appUrl: 'x' } } });
    expect(followed).toHaveBeenCalledTimes(1);
    expect(followed.mock.calls[0]?.[0].route).toEqual({ path: ['/page/home'], query: { from: 'push' } });
  });
});

describe('the switch for push messages', () => {
  it.each([
    ['denied', true, 1],
    ['denied', false, 0],
    ['not_determined', true, 0],
  ] as const)(
    'with the permission %s, switched to %s, opens %i notices',
    async (permission, enabled, notices) => {
      const { client, openForResult, store } = setUpPhone(permission);
      store.dispatch(PushNotificationActions.pushNotificationsToggled({ enabled }));
      await vi.waitFor(() => expect(client.setUserNotificationsEnabled).toHaveBeenCalledWith({ enabled }));
      expect(openForResult).toHaveBeenCalledTimes(notices);
    },
  );

  it('follows what the phone reports', () => {
    const { status, store, tell } = setUpPhone('granted');
    const isEnabled = store.selectSignal(selectPushEnabled);
    expect(isEnabled()).toBe(false);
    tell('notificationStatusChanged', { status: { ...status, isUserNotificationsEnabled: true } });
    expect(isEnabled()).toBe(true);
  });
});

describe('a device that gets another user', () => {
  it.each([
    [[], 1],
    [['subscription_check'], 0],
  ])('with the lists %j is subscribed %i times', async (lists, times) => {
    const { airship, client } = setUpPhone('granted', lists);
    expect(await airship.identify('user-1')).toBe(false);
    expect(await airship.identify('user-2')).toBe(true);
    await new Promise((resolve) => setTimeout(resolve));
    expect(client.subscribeToLists).toHaveBeenCalledTimes(times);
  });
});
