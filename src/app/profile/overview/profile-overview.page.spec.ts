import { TestBed } from '@angular/core/testing';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import type { UserProfile } from '../public/user-profile';
import { TEXTS, setUpApp } from '../../../testing/app';
import { selectIsProfileComplete } from './profile-complete';
import { ProfileOverviewPage } from './profile-overview.page';

const TESSAN = '8';
const NO_PARTNER = '1562';
const anna: UserProfile = {
  userId: '1',
  language: 'de',
  firstName: 'Anna',
  lastName: 'Keller',
  gender: 'f',
  birthdate: '1990-01-05',
  basicInsurance: { insurerId: NO_PARTNER },
};

function setUpUser(
  profile: UserProfile,
  session: { email_verified?: boolean } | null,
  isPreviewMode = false,
) {
  const { store } = setUpApp([], { cachedUserData: profile, isPreviewMode });
  const auth0ClientState = { idTokenClaims: session, user: null };
  store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
  return store;
}

describe('profile overview', () => {
  it.each<[string, Partial<UserProfile>, boolean]>([
    ['everything about the person, and an insurer without card data', {}, true],
    ['no first name', { firstName: null }, false],
    ['no gender', { gender: null }, false],
    ['no insurer', { basicInsurance: null }, true],
    ['a partner insurer alone', { basicInsurance: { insurerId: TESSAN } }, false],
    ['a card, no model', { basicInsurance: { insurerId: TESSAN, cardId: '1' } }, false],
    ['a card and its model', { basicInsurance: { insurerId: TESSAN, cardId: '1', modelId: '5' } }, true],
    ['a product alone', { basicInsurance: { insurerId: TESSAN, productId: '9' } }, true],
  ])('is the profile complete with %s?', (_what, changes, expected) => {
    const store = setUpUser({ ...anna, ...changes }, { email_verified: true });
    expect(store.selectSignal(selectIsProfileComplete)()).toBe(expected);
  });

  const { auth, common, layout, vyloPlus } = TEXTS;
  const invitation = vyloPlus.eyeCatcher.COMPLETE_PROFILE.subtitle;
  it.each([
    ['user', { email_verified: true }, false, ['05.01.1990', common.actions.logout], [invitation]],
    ['user who has not confirmed the address', {}, false, [invitation], ['05.01.1990']],
    ['guest', null, true, [auth.settings.title, auth.actions.loginHere], [auth.profile.title, invitation]],
    ['nobody', null, false, [auth.legal.title], [auth.settings.title, common.actions.logout]],
  ])('shows what is for a %s', async (_who, session, isPreviewMode, shown, hidden) => {
    setUpUser(isPreviewMode ? { ...anna, firstName: null } : anna, session, isPreviewMode);
    const fixture = TestBed.createComponent(ProfileOverviewPage);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    const { textContent } = page;
    expect(page.querySelector('h1')?.textContent).toBe(isPreviewMode ? layout.common.profile : 'Anna Keller');
    for (const text of shown) expect(textContent).toContain(text);
    for (const text of hidden) expect(textContent).not.toContain(text);
  });
});
