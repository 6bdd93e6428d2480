import { importProvidersFrom } from '@angular/core';
import { StoreModule, createAction, createFeature, createReducer, on } from '@ngrx/store';
import { addToRedirectList, resetApp } from '@vylo/core/store/core.actions';
import { CONNECTION_CLAIM } from '@vylo/identity/public/session.types';
import { LayoutActions, selectRecentlyUsedConfig } from '@vylo/home/public/layout.store';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { selectSkipped } from '@vylo/onboarding/public/insurance-model.store';
import { LoginPageActions } from '@vylo/identity/public/login-page.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { selectRedirectList } from '@vylo/core/store/core.store';
import { RedirectKey } from '@vylo/core/store/redirects';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { setUpApp } from '../../../testing/app';

const noteWritten = createAction('[Notes] Written');
const nobodys = { draft: '', read: '' };
/** In the place of a slice that holds something half-written. */
const notes = createFeature({
  name: 'telemedicine',
  reducer: createReducer(
    nobodys,
    on(noteWritten, (): typeof nobodys => ({ draft: 'private', read: 'private' })),
  ),
});

/** The identity client reports whose tokens it has got, then the login is complete. */
const login = (email: string, connection = 'google-oauth2') => {
  const idTokenClaims = { sub: `${connection}|${email}`, email, [CONNECTION_CLAIM]: connection };
  const id_token = `head.${btoa(JSON.stringify(idTokenClaims))}.signature`;
  return [
    SharedAuthActions.auth0ClientStateUpdated({ auth0ClientState: { idTokenClaims, user: null } }),
    SharedAuthActions.auth0LoginSucceeded({ response: { id_token, access_token: 'token' } }),
  ];
};
const sessionLost = SharedAuthActions.unknownOrInvalidRefreshTokenDetected();
/** Nobody has used the app for a while. */
const loggedOut = [SharedAuthActions.userSessionExpired(), resetApp({ isFullReset: false })];

describe('personal slices', () => {
  function setUp({ isPreviewMode = false } = {}) {
    const { store } = setUpApp([importProvidersFrom(StoreModule.forFeature(notes))], { isPreviewMode });
    const note = store.selectSignal(notes.selectTelemedicineState);
    return { store, note };
  }

  it.each([
    { what: 'a reset', then: [resetApp({ isFullReset: false })], left: '' },
    { what: 'the same user after a lost session', then: [sessionLost, ...login('a@b.ch')], left: 'private' },
    { what: 'another user after a lost session', then: [sessionLost, ...login('c@d.ch')], left: '' },
    { what: 'the same user after a long pause', then: [...loggedOut, ...login('a@b.ch')], draft: 'private' },
    { what: 'another user after a long pause', then: [...loggedOut, ...login('c@d.ch')], left: '' },
    {
      what: 'the same user after a long pause and a logout',
      then: [LoginPageActions.logoutClicked(), ...loggedOut, ...login('a@b.ch')],
      left: '',
    },
    {
      what: 'a guest after a long pause',
      then: [...loggedOut, resetApp({ isFullReset: true })],
      left: '',
    },
    { what: 'another user in the middle of a session', then: login('c@d.ch'), left: '' },
    {
      what: 'the same address from another login service',
      then: [sessionLost, ...login('a@b.ch', 'apple')],
      left: '',
    },
    { what: 'a second login of the same user', then: login('a@b.ch'), left: 'private' },
    {
      what: 'the same user after the session was reported lost twice',
      then: [sessionLost, sessionLost, ...login('a@b.ch')],
      left: 'private',
    },
    {
      what: 'somebody after the session was reported lost twice',
      then: [sessionLost, sessionLost, ...login('c@d.ch')],
      left: '',
    },
  ])('hold what is theirs for $what', ({ then, left = '', draft = left }) => {
    const { store, note } = setUp();
    login('a@b.ch').forEach((action) => store.dispatch(action));
    store.dispatch(noteWritten());
    then.forEach((action) => store.dispatch(action));
    expect(note()).toEqual({ draft, read: left });
  });

  it('go on when a guest registers', () => {
    const { store, note } = setUp({ isPreviewMode: true });
    store.dispatch(noteWritten());
    login('new@user.ch').forEach((action) => store.dispatch(action));
    expect(note().draft).toBe('private');
  });

  it.each([
    ['the same user', 'a@b.ch', [RedirectKey.DEEP_LINK, RedirectKey.MISSED_PAGE]],
    ['another user', 'c@d.ch', [RedirectKey.DEEP_LINK]],
  ])('lead %s to their own pages after a lost session', (_who, email, left) => {
    const { store } = setUp();
    login('a@b.ch').forEach((action) => store.dispatch(action));
    store.dispatch(sessionLost);
    const routes = [RedirectKey.DEEP_LINK, RedirectKey.MISSED_PAGE].map((key) => ({
      key,
      route: { path: ['/doctor/search'] },
    }));
    store.dispatch(addToRedirectList({ routes }));
    login(email).forEach((action) => store.dispatch(action));
    expect(
      store
        .selectSignal(selectRedirectList)()
        .map(({ key }) => key),
    ).toEqual(left);
  });

  it('leave nothing behind but waiting links', () => {
    const { store } = setUp();
    const link = { key: RedirectKey.DEEP_LINK, route: { path: ['/dossier'] } };
    store.dispatch(addToRedirectList({ routes: [link] }));
    store.dispatch(LayoutActions.setRecentlyUsedItems({ items: [{ type: 'MIGRAINE' }] }));
    store.dispatch(InsuranceModelActions.insuranceDetailsSkipped({ insurerId: undefined }));
    expect(store.selectSignal(selectSkipped)()).toBe(true);
    store.dispatch(resetApp({ isFullReset: false }));
    expect(store.selectSignal(selectRedirectList)()).toEqual([link]);
    store.dispatch(LoginPageActions.logoutClicked());
    expect(store.selectSignal(selectRedirectList)()).toEqual([]);
    expect(store.selectSignal(selectProfile)()).toBeUndefined();
    expect(store.selectSignal(selectRecentlyUsedConfig)()).toEqual([]);
    expect(store.selectSignal(selectSkipped)()).toBe(false);
  });
});
