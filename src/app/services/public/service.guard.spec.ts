import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { defaultLayout } from '@vylo/home/public/default-layout';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { loggedIn, setUpApp } from '../../../testing/app';
import { serviceGuard } from './service.guard';

const profile = (insurerId: string) =>
  ProfileActions.profileFromCacheLoaded({
    userProfile: { userId: 'me', language: 'de', basicInsurance: { insurerId } },
  });
const layout = (...activeServices: string[]) =>
  LayoutActions.loadLayoutSucceeded({ layoutConfig: { ...defaultLayout(), activeServices } });

async function open(isLoggedIn: boolean) {
  const { store } = setUpApp([
    provideRouter([
      { path: 'chat', canActivate: [serviceGuard('DoctorChat')], children: [] },
      { path: 'page/home', children: [] },
    ]),
  ]);
  if (isLoggedIn) {
    store.dispatch(loggedIn);
  }
  const router = TestBed.inject(Router);
  const opened = router.navigateByUrl('/chat');
  return { router, opened, store };
}

it.each([
  [['DOCTOR_CHAT'], '/chat'],
  [[], '/page/home'],
])('waits after a login until the layout with %o has come', async (services, target) => {
  const { opened, router, store } = await open(true);
  await new Promise((resolve) => setTimeout(resolve));
  expect(router.url).toBe('/');
  store.dispatch(profile('8'));
  store.dispatch(layout(...services));
  await opened;
  expect(router.url).toBe(target);
});

it('does not wait for what a guest without an insurer never gets', async () => {
  const { opened, router } = await open(false);
  await opened;
  expect(router.url).toBe('/page/home');
});
