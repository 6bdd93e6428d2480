import { TestBed } from '@angular/core/testing';
import { InAppBrowserService } from '@vylo/core/device/in-app-browser.service';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { EMPTY, Subject, of } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { AuthService } from './auth.service';
import { Auth0LoginService } from './auth0-login.service';

const LOGIN = 'ch.vylo.app.dev://login.vylo.example/auth/login';
const tokens = { id_token: `head.${btoa('{}')}.signature`, access_token: 'access' };

function setUp() {
  const urlOpened$ = new Subject<string>();
  const auth = {
    isOwnLogin: (state: string | null) => Promise.resolve(state === 'mine'),
    loginWithRedirect: () => EMPTY,
    handleRedirectCallback: vi.fn(() => of(undefined)),
    getAccessTokenSilently: vi.fn(() => of(tokens)),
  };
  const browser = { browserFinishedSubject$: new Subject(), close: vi.fn(() => Promise.resolve()) };
  setUpApp([
    { provide: PLATFORM, useValue: 'ios' },
    { provide: AuthService, useValue: auth },
    { provide: InAppBrowserService, useValue: browser },
    { provide: NativeAppService, useValue: { urlOpened$, launchUrl: () => Promise.resolve(undefined) } },
  ]);
  const open = async (link: string) => {
    urlOpened$.next(link);
    await vi.advanceTimersByTimeAsync(0);
  };
  return { auth, browser, open, logins: TestBed.inject(Auth0LoginService) };
}

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

it('nobody else can answer a login, whatever the link says', async () => {
  const { auth, browser, open, logins } = setUp();
  const answers: unknown[] = [];
  logins.login({}).subscribe({ next: (answer) => answers.push(answer), error: () => answers.push('failed') });
  await vi.advanceTimersByTimeAsync(0);
  await open(
    `${LOGIN}?state=forged&error=x&error_description=MUST_USE_MAIN_IDENTITY:google-oauth2:e@vil.example`,
  );
  await open(`${LOGIN}?code=theirs`);
  expect([answers, browser.close.mock.calls]).toEqual([[], []]);

  await open(`${LOGIN}?state=mine&code=1`);
  expect(answers).toEqual([tokens]);
  expect(auth.handleRedirectCallback).toHaveBeenCalledExactlyOnceWith(`${LOGIN}?state=mine&code=1`);
});

it('a link that logs in silently works each time, but not twice when an iPhone repeats it', async () => {
  const { auth, open } = setUp();
  for (const pause of [10, 60_000, 0]) {
    await open(`${LOGIN}?triggerSilentLogin`);
    await vi.advanceTimersByTimeAsync(pause);
  }
  expect(auth.getAccessTokenSilently).toHaveBeenCalledTimes(2);
});
