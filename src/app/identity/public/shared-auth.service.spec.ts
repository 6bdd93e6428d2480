import { TestBed } from '@angular/core/testing';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { NEVER } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { Auth0LoginService } from './auth0-login.service';
import { Connection } from './session.types';
import { SharedAuthService } from './shared-auth.service';

const known = { login_hint: 'anna@vylo.example', connection: Connection.GOOGLE };
const override = { overrideParams: { connection: Connection.APPLE } };

it.each`
  who                          | mode        | isPreviewMode | options                           | sent
  ${'a known user'}            | ${'login'}  | ${false}      | ${{}}                             | ${known}
  ${'a new user'}              | ${'signup'} | ${false}      | ${{ termsAcceptVersion: '2026' }} | ${{ termsAcceptVersion: '2026' }}
  ${'a guest with an insurer'} | ${'signup'} | ${true}       | ${{}}                             | ${{ insurerId: '8' }}
  ${'a second way in'}         | ${'login'}  | ${false}      | ${override}                       | ${{ ...known, connection: Connection.APPLE }}
`('the login page learns of $who no more than it needs', ({ mode, isPreviewMode, options, sent }) => {
  const login = vi.fn(() => NEVER);
  const { store } = setUpApp([{ provide: Auth0LoginService, useValue: { login } }], {
    isPreviewMode,
    rememberMe: { email: known.login_hint, connection: known.connection },
  });
  const userProfile = { language: 'fr', firstName: 'Anna', basicInsurance: { insurerId: '8' } } as const;
  store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
  TestBed.inject(SharedAuthService).authenticate(mode, options).subscribe();
  expect(login).toHaveBeenCalledExactlyOnceWith({
    screen_hint: mode,
    ui_locales: 'fr',
    max_age: 0,
    redirect_uri: `${location.origin}/auth/login`,
    ...sent,
  });
});
