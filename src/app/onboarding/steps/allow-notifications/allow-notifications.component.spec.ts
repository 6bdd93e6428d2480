import { TestBed } from '@angular/core/testing';
import { AllowNotificationsActions } from '@vylo/onboarding/public/allow-notifications.actions';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { TEXTS, setUpApp } from '../../../../testing/app';
import { VyloPlusService } from '../../upgrade/vylo-plus.service';
import { AllowNotificationsComponent } from './allow-notifications.component';

it.each([
  { who: 'somebody who was never asked', acceptEmails: undefined, switches: 2, emailsAllowed: true },
  { who: 'somebody who wants no e-mails', acceptEmails: false, switches: 1, emailsAllowed: false },
  { who: 'somebody who has e-mails', acceptEmails: true, switches: 1, emailsAllowed: true },
  { who: 'a guest', isPreviewMode: true, switches: 1, emailsAllowed: false },
])('asks $who only what is open', ({ acceptEmails, isPreviewMode = false, switches, emailsAllowed }) => {
  const relay = new VyloPlusService({ vyloPlusActions: [VyloPlusActionType.ALLOW_NOTIFICATIONS] });
  const finished = vi.fn();
  relay.actionFinished$.subscribe(finished);
  const { store } = setUpApp([{ provide: VyloPlusService, useValue: relay }], {
    isPreviewMode,
    cachedUserData: { language: 'de', basicInsurance: null, acceptEmails },
  });
  const dispatched = vi.spyOn(store, 'dispatch');
  const fixture = TestBed.createComponent(AllowNotificationsComponent);
  fixture.detectChanges();
  const page = fixture.nativeElement as HTMLElement;
  const [push, ...others] = page.querySelectorAll<HTMLButtonElement>('[role=switch]');
  expect(1 + others.length).toBe(switches);
  push?.click();
  page.querySelector<HTMLButtonElement>(`[aria-label="${TEXTS.common.actions.confirm}"]`)?.click();
  expect(dispatched).toHaveBeenCalledExactlyOnceWith(
    AllowNotificationsActions.allowNotificationSettingsConfirmed({
      pushPermissionAllowed: false,
      emailsAllowed,
    }),
  );
  expect(finished).toHaveBeenCalledExactlyOnceWith({});
});
