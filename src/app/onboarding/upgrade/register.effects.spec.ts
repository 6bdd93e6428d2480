import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule, ofType } from '@ngrx/effects';
import { selectRedirectList } from '@vylo/core/store/core.store';
import { AFTER_LOGIN, RedirectKey } from '@vylo/core/store/redirects';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { RegisterActions } from '@vylo/onboarding/public/register.actions';
import { setUpApp } from '../../../testing/app';
import { RegisterEffects } from './register.effects';

const redirectUrl = { path: ['/', 'dossier'], query: { startAccessCheck: 'Dossier.upload' } };
const wayBack = { key: RedirectKey.START_ACCESS_CHECK, route: redirectUrl };

it.each([
  [RegisterActions.loginFromRecoFlowStarted({ redirectUrl }), 'login', [...AFTER_LOGIN, wayBack]],
  [RegisterActions.registerFromRecoFlowStarted({ redirectUrl }), 'signup', [...AFTER_LOGIN, wayBack]],
  [RegisterActions.registerFromHelloPageStarted(), 'signup', AFTER_LOGIN],
])('%j starts a %s and says what comes after it', (action, mode, redirects) => {
  const { store } = setUpApp([importProvidersFrom(EffectsModule.forFeature([RegisterEffects]))]);
  const started = vi.fn();
  TestBed.inject(Actions).pipe(ofType(SharedAuthActions.startUserAuthentication)).subscribe(started);
  store.dispatch(action);
  expect(started).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ mode }));
  expect(store.selectSignal(selectRedirectList)()).toEqual(redirects);
});
