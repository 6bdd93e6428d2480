import { TestBed } from '@angular/core/testing';
import {
  PushNotificationActions,
  defaultPushNotificationStatus,
} from '@vylo/analytics/public/push-notification.store';
import { ProfileActions } from '../public/profile.actions';
import { setUpApp } from '../../../testing/app';
import { PageResultContentComponent } from './page-result-content.component';

const pushOn = PushNotificationActions.statusUpdated({
  status: {
    ...defaultPushNotificationStatus,
    isUserNotificationsEnabled: true,
    notificationPermissionStatus: 'granted',
  },
});

async function setUp(hasPush: boolean, inputs: Record<string, unknown>) {
  const { store } = setUpApp();
  const userProfile = {
    language: 'de',
    email: 'a@vylo.example',
    acceptEmails: true,
    basicInsurance: null,
  } as const;
  store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
  if (hasPush) store.dispatch(pushOn);
  const fixture = TestBed.createComponent(PageResultContentComponent);
  Object.entries(inputs).forEach(([name, value]) => fixture.componentRef.setInput(name, value));
  const offers = async () => {
    await fixture.whenStable();
    return (fixture.nativeElement as HTMLElement).querySelector('vylo-notification-settings') !== null;
  };
  return { store, offers };
}

describe('result page', () => {
  it('offers notifications to who has none, and keeps the switch in place once it is on', async () => {
    const { store, offers } = await setUp(false, { pushRequestText: 'So that we can remind you' });
    expect(await offers()).toBe(true);
    store.dispatch(pushOn);
    expect(await offers()).toBe(true);
  });

  it('asks nobody who has all', async () => {
    const { offers } = await setUp(true, {
      showPushToggle: true,
      showEmailToggle: true,
      pushRequestText: 'x',
    });
    expect(await offers()).toBe(false);
  });
});
