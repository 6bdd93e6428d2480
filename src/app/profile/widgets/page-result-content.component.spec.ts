import { TestBed } from '@angular/core/testing';
import type { Action } from '@ngrx/store';
import {
  PushNotificationActions,
  defaultPushNotificationStatus,
} from '@vylo/analytics/public/push-notification.store';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { ProfileActions } from '../public/profile.actions';
import { setUpApp } from '../../../testing/app';
import { PageResultContentComponent } from './page-result-content.component';

const pushOff = PushNotificationActions.statusUpdated({ status: { ...defaultPushNotificationStatus } });
const pushOn = PushNotificationActions.statusUpdated({
  status: {
    ...defaultPushNotificationStatus,
    isUserNotificationsEnabled: true,
    notificationPermissionStatus: 'granted',
  },
});

async function setUp(push: Action | undefined, inputs: Record<string, unknown>) {
  const { store } = setUpApp();
  const userProfile = {
    language: 'de',
    email: 'a@vylo.example',
    acceptEmails: true,
    basicInsurance: null,
  } as const;
  store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
  if (push) store.dispatch(push);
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
    const { store, offers } = await setUp(pushOff, { pushRequestText: 'So that we can remind you' });
    expect(await offers()).toBe(true);
    store.dispatch(pushOn);
    expect(await offers()).toBe(true);
  });

  it('offers no notifications in a browser, which gets none', async () => {
    const { offers } = await setUp(undefined, { pushRequestText: 'So that we can remind you' });
    expect(await offers()).toBe(false);
  });

  it('asks nobody who has all', async () => {
    const { offers } = await setUp(pushOn, {
      showPushToggle: true,
      showEmailToggle: true,
      pushRequestText: 'x',
    });
    expect(await offers()).toBe(false);
  });

  it.each([
    ['vylo-admin-confirmation', 1],
    ['vylo-admin-fail', 0],
  ])('with %s ends %i time the errors of earlier tries', async (icon, times) => {
    const ended = vi.spyOn(NotifyService.prototype, 'endReadErrors').mockReturnValue();
    const { offers } = await setUp(undefined, { icon });
    await offers();
    expect(ended).toHaveBeenCalledTimes(times);
    ended.mockRestore();
  });
});
