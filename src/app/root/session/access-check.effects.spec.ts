import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreRouterConnectingModule } from '@ngrx/router-store';
import { loginGivenUp } from '@vylo/core/store/core.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { RegisterActions } from '@vylo/onboarding/public/register.actions';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { UnlockedService } from '@vylo/services/public/unlocked.service';
import { NEVER, type Observable, of } from 'rxjs';
import type { VyloPlusStepResult } from '@vylo/onboarding/public/upgrade-flow';
import { setUpApp } from '../../../testing/app';
import { AccessCheckEffects } from './access-check.effects';

const UPLOAD = '/dossier?startAccessCheck=Dossier.upload&tab=2';

function setUp(flow$: Observable<VyloPlusStepResult>) {
  const openVyloPlusModal = vi.fn(() => flow$);
  const { store } = setUpApp([
    provideRouter([{ path: 'dossier', children: [] }]),
    { provide: VyloPlusModalService, useValue: { openVyloPlusModal } },
    importProvidersFrom(
      StoreRouterConnectingModule.forRoot(),
      EffectsModule.forFeature([AccessCheckEffects]),
    ),
  ]);
  return {
    store,
    openVyloPlusModal,
    router: TestBed.inject(Router),
    unlocked: TestBed.inject(UnlockedService),
  };
}

it.each([
  [UPLOAD, '/dossier?tab=2', ['REGISTER', 'CONFIRM_EMAIL']],
  ['/dossier?startAccessCheck=Dossier', '/dossier', []],
])('%s leads to %s and to the missing steps', async (link, page, vyloPlusActions) => {
  const { openVyloPlusModal, router } = setUp(NEVER);
  await router.navigateByUrl(link);
  await vi.waitFor(() => expect(router.url).toBe(page));
  expect(openVyloPlusModal).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ vyloPlusActions }));
});

it('waits for the profile of somebody with an account', async () => {
  const { openVyloPlusModal, router, store } = setUp(NEVER);
  const idTokenClaims = { email: 'anna@vylo.example', email_verified: true };
  store.dispatch(
    SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState: { idTokenClaims, user: null } }),
  );
  await router.navigateByUrl('/dossier?startAccessCheck=Profile.kyc');
  await vi.waitFor(() => expect(router.url).toBe('/dossier'));
  expect(openVyloPlusModal).not.toHaveBeenCalled();

  const person = { firstName: 'Anna', lastName: 'Keller', gender: 'f', birthdate: '1992-09-03' } as const;
  const userProfile = { userId: '1', language: 'de', basicInsurance: null, ...person } as const;
  store.dispatch(ProfileActions.loadUserProfileAfterAuthenticationSucceeded({ userProfile }));
  const missing = expect.objectContaining({ vyloPlusActions: ['KYC'] });
  expect(openVyloPlusModal).toHaveBeenCalledExactlyOnceWith(missing);
});

const tapped = { service: 'Dossier.upload', item: 'second' };
const redirectUrl = { path: ['/dossier'], query: { startAccessCheck: 'Dossier.upload' } };
const left = RegisterActions.loginFromRecoFlowStarted({ redirectUrl });
const leftForAnother = RegisterActions.loginFromRecoFlowStarted({ redirectUrl: { path: ['/dossier'] } });

it.each([
  ['comes back from the login that it led to', [left], tapped],
  ['follows a link from outside', [], undefined],
  ['gave the login up, and follows a link later', [left, loginGivenUp()], undefined],
  ['comes back from a login for something else', [leftForAnother], undefined],
])('a tap is made up for when the user %s', async (_when, actions, element) => {
  const { store, router, unlocked } = setUp(of({}));
  unlocked.stopped = tapped;
  actions.forEach((action) => store.dispatch(action));
  await router.navigateByUrl(UPLOAD);
  await vi.waitFor(() => expect(router.url).toBe('/dossier?tab=2'));
  expect(unlocked.element()).toEqual(element);
});
