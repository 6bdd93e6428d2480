import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { PLATFORM } from '@vylo/core/device/platform';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/onboarding/public/profile.actions';
import { setUpApp } from '../../../testing/app';
import { helloPageGuard } from './hello-page.guard';

it.each`
  who                               | isLoggedIn | isPreview | insurerId | platform | target
  ${'somebody new'}                 | ${false}   | ${true}   | ${null}   | ${'web'} | ${'/hello'}
  ${'a guest who chose an insurer'} | ${false}   | ${true}   | ${'8'}    | ${'web'} | ${'/page/home'}
  ${'a user who logged out'}        | ${false}   | ${false}  | ${null}   | ${'web'} | ${'/auth/login'}
  ${'a user'}                       | ${true}    | ${false}  | ${'8'}    | ${'web'} | ${'/page/home'}
  ${'a user on a phone'}            | ${true}    | ${false}  | ${'8'}    | ${'ios'} | ${'/'}
`('$who gets to $target', async ({ isLoggedIn, isPreview, insurerId, platform, target }) => {
  const { store } = setUpApp([
    { provide: PLATFORM, useValue: platform },
    provideRouter([
      { path: 'hello', canActivate: [helloPageGuard], children: [] },
      { path: '**', children: [] },
    ]),
  ]);
  await TestBed.inject(StorageService).set(StorageKey.PREVIEW_MODE, isPreview);
  const userProfile = { language: 'de', basicInsurance: { insurerId } } as const;
  store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
  const idTokenClaims = isLoggedIn ? {} : null;
  store.dispatch(
    SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState: { idTokenClaims, user: null } }),
  );

  const router = TestBed.inject(Router);
  await router.navigateByUrl('/hello');
  expect(router.url).toBe(target);
});
