import { TestBed } from '@angular/core/testing';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import { appPaused, appReady, resetApp } from '@vylo/core/store/core.actions';
import { selectUrl } from '@vylo/core/store/core.store';
import { CONNECTION_CLAIM } from '@vylo/identity/public/session.types';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import type { Action } from '@ngrx/store';
import { Subject } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { DocumentCaptureService } from './document-capture.service';
import { RestoredFileService } from './restored-file.service';

const MINUTE = 60_000;
const login = (email: string, connection = 'vylo') => {
  const idTokenClaims = { email, [CONNECTION_CLAIM]: connection };
  return SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState: { idTokenClaims, user: null } });
};
const expired = [SharedAuthActions.userSessionExpired(), resetApp({ isFullReset: false })];
const owner = login('a@b.ch');
const file = { blob: new Blob(['Befund']), name: 'Befund.jpg' };

describe('a photograph behind which the phone has ended the app', () => {
  beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
  afterEach(() => vi.useRealTimers());

  it.each<{ who: string; before: Action[]; after: Action[]; minutes?: number; isShown: boolean }>([
    { who: 'its owner, who unlocks the app', before: [owner], after: [], isShown: true },
    { who: 'its owner after a login', before: [owner, ...expired], after: [owner], isShown: true },
    { who: 'its owner, but much later', before: [owner], after: [], minutes: 16, isShown: false },
    { who: 'another user', before: [owner, ...expired], after: [login('c@d.ch')], isShown: false },
    {
      who: 'another account with the same address',
      before: [owner, ...expired],
      after: [login('a@b.ch', 'apple')],
      isShown: false,
    },
    { who: 'a user after nobody', before: [], after: [owner], isShown: false },
  ])('shows to $who: $isShown', async ({ before, after, minutes = 14, isShown }) => {
    const resultRestored$ = new Subject();
    const takeRestored = vi.fn().mockResolvedValue(file);
    const { store } = setUpApp([
      { provide: NativeAppService, useValue: { resultRestored$ } },
      { provide: DocumentCaptureService, useValue: { takeRestored } },
    ]);
    selectUrl.setResult('/page/home');
    const shown = vi.fn();
    TestBed.inject(RestoredFileService).file$.subscribe(shown);
    before.forEach((action) => store.dispatch(action));
    store.dispatch(appPaused());
    resultRestored$.next({ pluginId: 'Camera', methodName: 'getPhoto', success: true, data: {} });
    await vi.waitFor(() => expect(takeRestored).toHaveBeenCalledOnce());
    await Promise.resolve();
    expect(shown).not.toHaveBeenCalled();

    vi.setSystemTime(Date.now() + minutes * MINUTE);
    [...after, appReady()].forEach((action) => store.dispatch(action));
    await new Promise((resolve) => setTimeout(resolve));
    expect(shown.mock.calls).toEqual(isShown ? [[file]] : []);
    selectUrl.clearResult();
  });
});
