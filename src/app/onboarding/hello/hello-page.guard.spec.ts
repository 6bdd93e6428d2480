import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { PLATFORM } from '@vylo/core/device/platform';
import { appReady } from '@vylo/core/store/core.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { setUpApp } from '../../../testing/app';
import { helloPageGuard } from './hello-page.guard';

it.each`
  who                                | isLoggedIn | isPreview | insurerId | platform | isReady  | target
  ${'somebody new'}                  | ${false}   | ${true}   | ${null}   | ${'web'} | ${false} | ${'/hello'}
  ${'a guest who chose an insurer'}  | ${false}   | ${true}   | ${'8'}    | ${'web'} | ${false} | ${'/page/home'}
  ${'a user who logged out'}         | ${false}   | ${false}  | ${null}   | ${'web'} | ${false} | ${'/auth/login'}
  ${'a user'}                        | ${true}    | ${false}  | ${'8'}    | ${'web'} | ${false} | ${'/page/home'}
  ${'a user whose phone starts'}     | ${true}    | ${false}  | ${'8'}    | ${'ios'} | ${false} | ${'/'}
  ${'a user on a phone, going back'} | ${true}    | ${false}  | ${'8'}    | ${'ios'} | ${true}  | ${'/page/home'}
`('$who gets to $target', async ({ isLoggedIn, isPreview, insurerId, platform, isReady, target }) => {
  const { store } = setUpApp(
    [
      { provide: PLATFORM, useValue: platform },
      provideRouter([
        { path: 'hello', canActivate: [helloPageGuard], children: [] },
        { path: '**', children: [] },
      ]),
    ],
    { isPreviewMode: isPreview },
  );
  const userProfile = { language: 'de', basicInsurance: { insurerId } } as const;
  store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
  const idTokenClaims = isLoggedIn ? {} : null;
  store.dispatch(
    SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState: { idTokenClaims, user: null } }),
  );
  if (isReady) store.dispatch(appReady());

  const router = TestBed.inject(Router);
  await router.navigateByUrl('/hello');
  expect(router.url).toBe(target);
});
