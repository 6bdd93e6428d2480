import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule } from '@ngrx/effects';
import { type Provider, importProvidersFrom } from '@angular/core';
import { InAppBrowserService } from '@vylo/core/device/in-app-browser.service';
import type { Action } from '@ngrx/store';
import { PLATFORM, type PlatformName } from '@vylo/core/device/platform';
import * as CoreActions from '@vylo/core/store/core.actions';
import { RedirectKey } from '@vylo/core/store/redirects';
import { LoginFasterActions } from '@vylo/identity/public/login-faster.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { setUpApp } from '../../testing/app';
import { AppEffects } from './app.effects';

const route = { path: ['/dossier'], query: { from: 'mail' } };
const link = CoreActions.forwardAfterOnboardingOrLogin({ key: RedirectKey.DEEP_LINK, route });
const queued = CoreActions.addToRedirectList({ routes: [{ key: RedirectKey.DEEP_LINK, route }] });
const followed = CoreActions.go(route);

const insured = ProfileActions.profileFromCacheLoaded({
  userProfile: { language: 'de', basicInsurance: { insurerId: '32' } },
});
const session = (idTokenClaims: { email: string } | null) =>
  SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState: { idTokenClaims, user: null } });
const loggedIn = session({ email: 'a@b.ch' });
const withBiometrics = LoginFasterActions.biometricsFromCacheLoaded({
  biometrics: { enabled: true, doNotAskAgain: false },
});
const { appReady, appPaused, appResumed } = CoreActions;

function setUp({ isPreviewMode = false, platform = 'ios' as PlatformName, others = [] as Provider[] } = {}) {
  const { store } = setUpApp(
    [
      { provide: PLATFORM, useValue: platform },
      importProvidersFrom(EffectsModule.forFeature([AppEffects])),
      ...others,
    ],
    { isPreviewMode },
  );
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  const send = (...actions: Action[]) => {
    seen.length = 0;
    actions.forEach((action) => store.dispatch(action));
    return seen.filter((action) => !actions.includes(action));
  };
  return { send };
}

describe('a link from outside', () => {
  afterEach(() => vi.useRealTimers());

  it.each([
    { who: 'a guest with an insurer', isPreviewMode: true, before: [insured, appReady()], then: followed },
    { who: 'a guest without one', isPreviewMode: true, before: [appReady()], then: queued },
    { who: 'nobody', before: [insured, session(null), appReady()], then: queued },
    { who: 'a user in the app', before: [insured, loggedIn, appReady()], then: followed },
    { who: 'a user whose session the start will end', before: [insured, loggedIn], then: queued },
  ])('of $who', ({ before, then, ...context }) => {
    const { send } = setUp(context);
    send(...before);
    expect(send(link)).toEqual([then]);
  });

  it('waits until the lock screen is gone', () => {
    const { send } = setUp();
    send(insured, loggedIn, withBiometrics);
    expect(send(link)).toEqual([]);
    expect(send(appReady())).toEqual([followed]);

    send(appPaused());
    expect(send(link)).toEqual([]);
    expect(send(appResumed())).toEqual([followed]);
  });

  it('is queued when the user leaves the lock screen for the login', () => {
    const { send } = setUp();
    send(insured, loggedIn, withBiometrics, link);
    expect(send(SharedAuthActions.userSessionExpired())).toEqual([queued]);
  });

  it('that starts the app is known before the first page, whatever the phone’s browser does', () => {
    const close = vi.fn(() => new Promise<void>(() => undefined));
    const { send } = setUp({ others: [{ provide: InAppBrowserService, useValue: { close } }] });
    const tapped = CoreActions.handleDeepLink({ url: '/dossier', parameters: { from: 'mail' } });
    expect(send(insured, loggedIn, tapped)).toEqual([link, queued]);
  });

  it('is queued when it brings back a user who was away too long, but in no browser', () => {
    vi.useFakeTimers({ toFake: ['Date'] });
    for (const [platform, expected] of [
      ['android', [queued]],
      ['web', []],
    ] as const) {
      const { send } = setUp({ platform });
      send(insured, loggedIn, appReady(), appPaused());
      vi.setSystemTime(Date.now() + 60 * 60_000);
      expect(send(link)).toEqual(expected);
      TestBed.resetTestingModule();
    }
  });
});

describe('waiting flows', () => {
  it('are followed one by one, and then lead home', () => {
    const { send } = setUp();
    send(queued);
    const next = () => send(CoreActions.goHomeOrToPendingRedirects());
    expect(next()).toEqual([
      CoreActions.goAsRoot({
        path: route.path,
        options: { queryParams: route.query, animated: true, info: { key: RedirectKey.DEEP_LINK, route } },
      }),
    ]);
    expect(next()).toEqual([CoreActions.goAsRoot({ path: ['/page/home'], options: { animated: true } })]);
  });

  it('go on by themselves when a guest starts the app', () => {
    const { send } = setUp({ isPreviewMode: true });
    expect(send(queued, appReady())[0]).toEqual(CoreActions.goHomeOrToPendingRedirects());
  });

  it.each([
    ['of a user with an insurer', loggedIn],
    ['of whoever has lost the session, and whose insurer with it', session(null)],
  ])('wait for the login %s', (_who, current) => {
    const { send } = setUp();
    const known = current === loggedIn ? [insured] : [];
    expect(send(...known, current, queued, appReady())).toEqual([]);
  });
});

it('everything begins once: after the launch link was read, and the session is known', () => {
  const { send } = setUp();
  expect(send(insured, loggedIn)).toEqual([]);
  expect(send(CoreActions.launchHandled())).toEqual([CoreActions.allStoresReady()]);
  expect(send(session(null), loggedIn, CoreActions.launchHandled())).toEqual([]);
});
