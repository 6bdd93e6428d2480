import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import {
  PushNotificationActions,
  defaultPushNotificationStatus,
} from '@vylo/analytics/public/push-notification.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { TEXTS, setUpApp } from '../../../../testing/app';
import { AllowNotificationsEffects } from '../../upgrade/allow-notifications.effects';
import { VyloPlusService } from '../../upgrade/vylo-plus.service';
import { AllowNotificationsComponent } from './allow-notifications.component';

const { enablePushNotifications: push, enableEmailNotifications: emails } = TEXTS.auth.settings;
const emailsGo = (on: boolean) => ProfileActions.emailSubscriptionToggled({ on });
const pushGoesOn = PushNotificationActions.pushNotificationsToggled({ enabled: true });

it.each`
  who                     | acceptEmails | switches          | switchedOff       | sent
  ${'a user on a phone'}  | ${undefined} | ${[push, emails]} | ${[]}             | ${[emailsGo(true), pushGoesOn]}
  ${'a user on a phone'}  | ${undefined} | ${[push, emails]} | ${[push, emails]} | ${[emailsGo(false)]}
  ${'a user on a phone'}  | ${false}     | ${[push]}         | ${[push]}         | ${[]}
  ${'a user on a phone'}  | ${true}      | ${[push]}         | ${[push]}         | ${[]}
  ${'a user elsewhere'}   | ${undefined} | ${[emails]}       | ${[emails]}       | ${[emailsGo(false)]}
  ${'a guest on a phone'} | ${undefined} | ${[push]}         | ${[]}             | ${[pushGoesOn]}
`(
  '$who whose answer about e-mails is $acceptEmails is asked for $switches, and without $switchedOff there is sent $sent',
  async ({ who, acceptEmails, switches, switchedOff, sent }) => {
    const relay = new VyloPlusService({ vyloPlusActions: [VyloPlusActionType.ALLOW_NOTIFICATIONS] });
    const finished = vi.fn();
    relay.actionFinished$.subscribe(finished);
    const isPreviewMode = who.startsWith('a guest');
    const { store } = setUpApp(
      [
        importProvidersFrom(EffectsModule.forFeature([AllowNotificationsEffects])),
        { provide: VyloPlusService, useValue: relay },
      ],
      { isPreviewMode, cachedUserData: { language: 'de', basicInsurance: null, acceptEmails } },
    );
    const auth0ClientState = { idTokenClaims: isPreviewMode ? null : {}, user: null };
    store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
    if (who.endsWith('phone')) {
      store.dispatch(PushNotificationActions.statusUpdated({ status: { ...defaultPushNotificationStatus } }));
    }
    const seen: Action[] = [];
    TestBed.inject(Actions).subscribe((action) => seen.push(action));

    const fixture = TestBed.createComponent(AllowNotificationsComponent);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    const shown = [...page.querySelectorAll('vylo-toggle')];
    expect(shown.map(({ textContent }) => textContent.trim())).toEqual(switches);
    for (const toggle of shown) {
      if (switchedOff.includes(toggle.textContent.trim())) toggle.querySelector('button')?.click();
    }
    page.querySelector<HTMLButtonElement>(`[aria-label="${TEXTS.common.actions.confirm}"]`)?.click();
    expect(seen.slice(1)).toEqual(sent);
    expect(finished).toHaveBeenCalledExactlyOnceWith({});
  },
);
