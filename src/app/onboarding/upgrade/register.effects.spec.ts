import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule, ofType } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import type { TermsOfUseContent } from '@vylo/core/content/content.types';
import { selectRedirectList } from '@vylo/core/store/core.store';
import { AFTER_LOGIN, RedirectKey } from '@vylo/core/store/redirects';
import { LegalActions, legalFeature } from '@vylo/identity/public/legal.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { RegisterActions } from '@vylo/onboarding/public/register.actions';
import { setUpApp } from '../../../testing/app';
import { RegisterEffects } from './register.effects';

const redirectUrl = { path: ['/', 'dossier'], query: { startAccessCheck: 'Dossier.upload' } };
const wayBack = { key: RedirectKey.START_ACCESS_CHECK, route: redirectUrl };

const accepted = { termsAcceptVersion: '2026-01-01' };

it.each([
  [RegisterActions.loginFromRecoFlowStarted({ redirectUrl }), { mode: 'login' }, [...AFTER_LOGIN, wayBack]],
  [
    RegisterActions.registerFromRecoFlowStarted({ redirectUrl }),
    { mode: 'signup', options: accepted },
    [...AFTER_LOGIN, wayBack],
  ],
  [RegisterActions.registerFromHelloPageStarted(), { mode: 'signup' }, AFTER_LOGIN],
])('%j starts %j and says what comes after it', (action, authentication, redirects) => {
  const { store } = setUpApp([
    importProvidersFrom(EffectsModule.forFeature([RegisterEffects]), StoreModule.forFeature(legalFeature)),
  ]);
  const terms = { version: accepted.termsAcceptVersion } as TermsOfUseContent;
  store.dispatch(LegalActions.loadTermsOfUseSuccess({ terms }));
  const started = vi.fn();
  TestBed.inject(Actions).pipe(ofType(SharedAuthActions.startUserAuthentication)).subscribe(started);
  store.dispatch(action);
  expect(started).toHaveBeenCalledExactlyOnceWith(expect.objectContaining(authentication));
  expect(store.selectSignal(selectRedirectList)()).toEqual(redirects);
});
