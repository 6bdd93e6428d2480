import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { addToRedirectList, appReady, goHomeOrToPendingRedirects } from '@vylo/core/store/core.actions';
import { selectRedirectList } from '@vylo/core/store/core.store';
import { RedirectKey } from '@vylo/core/store/redirects';
import { AppEffects } from './app.effects';
import { RouterEffects } from './navigation/router.effects';
import { loggedIn, setUpApp } from '../../testing/app';
import { accountGuard } from '@vylo/identity/public/account.guard';

describe('a link that opens the app for the first time', () => {
  it.each([
    { path: '/appointment', opens: '/onboarding/hello', then: '/appointment' },
    { path: '/article', opens: '/article', then: '/page/home' },
    // Somebody has chosen to look around first.
    { path: '/appointment', insurerId: '32', opens: '/page/home', then: '/appointment' },
  ])('to $path opens $opens, and after the login comes $then', async ({ path, insurerId, opens, then }) => {
    const { store } = setUpApp(
      [
        provideRouter([
          { path: 'appointment', canActivate: [accountGuard], children: [] },
          { path: '**', children: [] },
        ]),
        importProvidersFrom(EffectsModule.forFeature([AppEffects, RouterEffects])),
      ],
      {
        isPreviewMode: true,
        cachedUserData: { language: 'de', basicInsurance: insurerId ? { insurerId } : null },
      },
    );
    const url = () => TestBed.inject(Router).url;
    store.dispatch(addToRedirectList({ routes: [{ key: RedirectKey.DEEP_LINK, route: { path: [path] } }] }));
    store.dispatch(appReady());
    await vi.waitFor(() => expect(url()).toBe(opens));

    store.dispatch(loggedIn);
    store.dispatch(goHomeOrToPendingRedirects());
    await vi.waitFor(() => expect(url()).toBe(then));
    expect(store.selectSignal(selectRedirectList)()).toEqual([]);
  });
});
