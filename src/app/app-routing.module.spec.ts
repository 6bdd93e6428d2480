import {
  ChangeDetectionStrategy,
  Component,
  EnvironmentInjector,
  type Type,
  createNgModule,
} from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type ActivatedRouteSnapshot, ROUTES, Router, type Routes, provideRouter } from '@angular/router';
import { trackingPageIds } from '@vylo/analytics/public/tracking-pages';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { onboardingNotCompleted } from '@vylo/core/store/core.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { serviceFeatureRegistry } from '@vylo/services/public/service-feature-registry';
import { setUpApp } from '../testing/app';
import { appRoutes } from './app-routing.module';

@Component({ selector: 'vylo-page', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class AnyPage {}

describe('an address', () => {
  async function open(address: string, isPreviewMode: boolean, isLoggedIn = false): Promise<string> {
    const { store } = setUpApp([provideRouter(appRoutes)], { isPreviewMode });
    const auth0ClientState = { idTokenClaims: isLoggedIn ? {} : null, user: null };
    store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
    await TestBed.inject(StorageService).set(StorageKey.PREVIEW_MODE, isPreviewMode);
    const router = TestBed.inject(Router);
    await router.navigateByUrl(address);
    return router.url;
  }

  it.each([
    ['/', '/onboarding/hello'],
    ['/?insurerId=32', '/onboarding/hello?insurerId=32'],
    ['/myguide/result/5', '/symptomchecker/result/5'],
    ['/symptomchecker/patient', '/symptomchecker/start'],
    ['/navigator', '/assistant/not-supported'],
    // Nobody knows yet whom a guest without an insurer could call.
    ['/callback-appointment', '/page/home'],
    ['/flu-vaccination?from=mail', '/vaccination/start?from=mail'],
    ['/auth', '/auth/profile/overview'],
    ['/auth/profile', '/auth/profile/overview'],
    ['/auth/profile/data', '/auth/profile/overview'],
    ['/tessan-time-frame/emergency-select-date/5', '/auth/profile/overview'],
    ['/tessan-time-frame/referral-select-referral/5', '/auth/profile/overview'],
    ['/auth/registration/form?from=mail', '/auth/profile/overview?from=mail'],
    ['/auth2?from=mail', '/auth/login?from=mail'],
    ['/nowhere/at/all', '/page/home'],
  ])('%s leads a guest to %s', async (address, target) => {
    expect(await open(address, true)).toBe(target);
  });

  it.each([
    '/select-booking-flow/vaccination',
    '/doctor/search',
    '/doctor/appointment/info/a',
    '/doctor/appointment-goschedule/info/a',
    '/generic-appointment/info/onedoc_doctor/a',
  ])('%s welcomes who has no insurer yet', async (address) => {
    const { store } = setUpApp([provideRouter(appRoutes)]);
    const dispatch = vi.spyOn(store, 'dispatch');
    await TestBed.inject(Router).navigateByUrl(address);
    expect(dispatch).toHaveBeenCalledWith(onboardingNotCompleted());
  });

  it('of an account leads to the login without one', async () => {
    expect(await open('/auth/profile/data-of-old', false)).toBe('/auth/login');
    TestBed.resetTestingModule();
    expect(await open('/auth/profile/data', false, true)).toBe('/auth/profile/data');
  });
});

/** All routes at once, without their guards, and with one page for all. */
async function unfold(routes: Routes): Promise<Routes> {
  const injector = TestBed.inject(EnvironmentInjector);
  return Promise.all(
    routes.map(
      async ({ path, pathMatch, redirectTo, component, loadComponent, children, loadChildren, data }) => {
        if (redirectTo !== undefined) return { path, pathMatch, redirectTo };
        const loaded = (await loadChildren?.()) as Routes | Type<unknown> | undefined;
        const below = Array.isArray(loaded)
          ? loaded
          : loaded && createNgModule(loaded, injector).injector.get(ROUTES).flat();
        return {
          path,
          data,
          component: component || loadComponent ? AnyPage : undefined,
          children: await unfold(children ?? below ?? []),
        };
      },
    ),
  );
}

/** The patterns of all pages. */
const pagesOf = (routes: Routes, start = ''): string[] =>
  routes
    .filter(({ redirectTo }) => redirectTo === undefined)
    .flatMap(({ path, component, children = [] }) => {
      const pattern = path ? `${start}/${path}` : start;
      return children.length > 0 ? pagesOf(children, pattern) : component ? [pattern] : [];
    });

const dataOf = (routes: Routes): unknown[] =>
  routes.flatMap(({ data, children = [] }) => [data, ...dataOf(children)]);

const lastOf = (route: ActivatedRouteSnapshot): ActivatedRouteSnapshot =>
  route.firstChild ? lastOf(route.firstChild) : route;

it('every page has a name for analytics, and every beginning of its address shows a page, too', async () => {
  setUpApp();
  const routes = await unfold(appRoutes);
  const pages = pagesOf(routes);
  expect(pages).toContain('/auth/profile/data/personal');
  expect(pages.filter((page) => !trackingPageIds.has(page))).toEqual([]);

  const router = TestBed.inject(Router);
  router.resetConfig(routes);
  const addresses = pages.flatMap((page) => {
    const parts = page.replace(/:\w+/g, '1').split('/');
    return parts.map((_, index) => parts.slice(0, index + 1).join('/') || '/');
  });
  const white: string[] = [];
  for (const address of new Set(addresses)) {
    await router.navigateByUrl(address);
    if (!lastOf(router.routerState.snapshot.root).component) white.push(address);
  }
  expect(white).toEqual([]);
});

it('every service begins on a page', async () => {
  setUpApp();
  const router = TestBed.inject(Router);
  router.resetConfig(await unfold(appRoutes));
  const lost: string[] = [];
  for (const { startUrl = '/' } of serviceFeatureRegistry.all) {
    await router.navigateByUrl(startUrl);
    // Where addresses lead that nobody knows.
    if (router.url === '/page/home') lost.push(startUrl);
  }
  expect(lost).toEqual([]);
});

it('the store can keep what routes say about their pages', async () => {
  setUpApp();
  const data = dataOf(await unfold(appRoutes));
  expect(structuredClone(data)).toEqual(data);
});
