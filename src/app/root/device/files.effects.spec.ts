import { importProvidersFrom } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { AppFilesService } from '@vylo/core/device/app-files.service';
import { showInTab } from '@vylo/core/device/browser-files';
import { addToRedirectList, handleDeepLink } from '@vylo/core/store/core.actions';
import { selectRedirectList } from '@vylo/core/store/core.store';
import { RedirectKey } from '@vylo/core/store/redirects';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { setUpApp } from '../../../testing/app';
import { FilesEffects } from './files.effects';

const MINUTE = 60_000;
const { auth0LoginFailed, auth0LoginSucceeded } = SharedAuthActions;
const loggedIn = auth0LoginSucceeded({
  response: { id_token: `head.${btoa('{"sub":"b"}')}.signature`, access_token: 'token' },
});
const closed = auth0LoginFailed();
const failed = auth0LoginFailed({ problem: 'failed' });
const effects = importProvidersFrom(EffectsModule.forFeature([FilesEffects]));

describe('a file that another app shares while nobody is logged in', () => {
  beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
  afterEach(() => vi.useRealTimers());

  it.each<{ when: string; minutes: number; actions: Action[]; waits: boolean }>([
    { when: 'a login soon after', minutes: 14, actions: [failed, loggedIn], waits: true },
    { when: 'a login much later', minutes: 16, actions: [loggedIn], waits: false },
    { when: 'a clock that was put back', minutes: -60, actions: [loggedIn], waits: false },
    { when: 'a login that was closed', minutes: 1, actions: [closed], waits: false },
  ])('is still there after $when: $waits', ({ minutes, actions, waits }) => {
    const deleteShared = vi.fn().mockResolvedValue(undefined);
    const { store } = setUpApp([{ provide: AppFilesService, useValue: { deleteShared } }, effects]);
    const link = (query: Record<string, string>) => ({ path: ['/dossier/share'], query });
    const shared = { shareFileUrl: 'a---Befund.pdf' };
    const arrival = handleDeepLink({ url: '/dossier/share', parameters: shared });
    const routes = [
      { key: RedirectKey.DEEP_LINK, route: link(shared) },
      { key: RedirectKey.TERMS_OF_USE, route: link({}) },
    ];
    vi.setSystemTime(Date.now() + minutes * MINUTE);
    // What happened before the first page is told to the effects with the rest of the app.
    [arrival, addToRedirectList({ routes }), ...actions].forEach((action) => store.dispatch(action));

    expect(store.selectSignal(selectRedirectList)()).toEqual(waits ? routes : routes.slice(1));
    expect(deleteShared.mock.calls).toEqual(waits ? [] : [['a---Befund.pdf']]);
  });
});

it('documents that were opened in other tabs close with the session, and cannot be opened again', () => {
  const revokeObjectURL = vi.fn();
  Object.assign(URL, { createObjectURL: ({ size }: Blob) => `blob:${size}`, revokeObjectURL });
  const tabs = ['', 'a'].map((content) => {
    const tab = { closed: false, close: vi.fn() };
    vi.spyOn(window, 'open').mockReturnValue(tab as unknown as Window);
    showInTab(new Blob([content], { type: 'application/pdf' }));
    return tab;
  });
  const { store } = setUpApp([effects]);
  store.dispatch(loggedIn);
  tabs.forEach(({ close }) => expect(close).not.toHaveBeenCalled());

  store.dispatch(SharedAuthActions.unknownOrInvalidRefreshTokenDetected());
  tabs.forEach(({ close }) => expect(close).toHaveBeenCalledTimes(1));
  expect(revokeObjectURL.mock.calls.flat().slice(-2)).toEqual(['blob:0', 'blob:1']);
});
