import { addToRedirectList, goHomeOrToPendingRedirects, loginGivenUp } from './core.actions';
import { coreFeature } from './core.store';
import { type RedirectEntry, RedirectKey } from './redirects';

const entry = (key: RedirectKey, path: string): RedirectEntry => ({ key, route: { path: [path] } });
const login = entry(RedirectKey.FASTER_LOGIN, 'auth/login-faster');
const terms = entry(RedirectKey.TERMS_OF_USE, 'legal/terms-of-use');
const link = entry(RedirectKey.DEEP_LINK, '/dossier');
const { reducer } = coreFeature;
const empty = reducer(undefined, { type: 'start' });

describe('redirect list', () => {
  it('is followed one entry at a time, oldest first, and then leads home', () => {
    let state = reducer(empty, addToRedirectList({ routes: [login, terms] }));
    const followed = [1, 2, 3].map(() => {
      state = reducer(state, goHomeOrToPendingRedirects());
      return state.redirectNext;
    });
    expect(followed).toEqual([login, terms, undefined]);
  });

  it('puts a login flow before what waits already, and keeps one entry for each key', () => {
    const waiting = reducer(empty, addToRedirectList({ routes: [link, terms] }));
    const state = reducer(waiting, addToRedirectList({ routes: [login, terms], start: true }));
    expect(state.redirectList).toEqual([login, terms, link]);
  });

  it('opens of what was tapped outside the app only the newest', () => {
    const message = entry(RedirectKey.PUSH_NOTIFICATION, '/medical-message/detail/a');
    const missed = entry(RedirectKey.MISSED_PAGE, '/prescription/start');
    const tapped = [missed, message, link].map((route) => addToRedirectList({ routes: [route] }));
    expect(tapped.reduce(reducer, empty).redirectList).toEqual([link]);
  });

  it('forgets the stops of a login that was given up', () => {
    const back = entry(RedirectKey.START_ACCESS_CHECK, '/page/guide');
    const waiting = reducer(empty, addToRedirectList({ routes: [login, back, link] }));
    expect(reducer(waiting, loginGivenUp()).redirectList).toEqual([link]);
  });
});
