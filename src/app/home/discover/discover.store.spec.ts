import { TestBed } from '@angular/core/testing';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { setUpApp } from '../../../testing/app';
import { DiscoverStore } from './discover.store';

it('keeps a search for a guest who gets an account, and for nobody who comes after', () => {
  const { store } = setUpApp();
  const search = TestBed.inject(DiscoverStore);
  const logIn = (sub: string | null) =>
    store.dispatch(
      SharedAuthActions.auth0ClientStateUpdated({
        auth0ClientState: { idTokenClaims: sub ? { sub } : null, user: null },
      }),
    );
  search.searchTerm.set('Depression');
  logIn('anna');
  expect(search.searchTerm()).toBe('Depression');
  logIn(null);
  expect(search.searchTerm()).toBe('');
});
