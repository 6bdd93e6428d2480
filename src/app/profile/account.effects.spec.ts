import { HTTP_INTERCEPTORS } from '@angular/common/http';
import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { notifyError, notifySuccess, resetApp } from '@vylo/core/store/core.actions';
import { ApiInterceptor } from '@vylo/identity/public/api.interceptor';
import { SharedAuthService } from '@vylo/identity/public/shared-auth.service';
import { ProfileActions } from './public/profile.actions';
import { selectChangePassword } from './public/profile.store';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { of, throwError } from 'rxjs';
import { TEXTS, setUpApp } from '../../testing/app';
import { holdSecondTries } from '../../testing/second-tries';
import { AccountEffects } from './account.effects';

function setUp(answer = true) {
  const ask = vi.fn(() => of(answer));
  const { store } = setUpApp([
    importProvidersFrom(EffectsModule.forFeature([AccountEffects])),
    { provide: ModalHelperService, useValue: { ask } },
    {
      provide: SharedAuthService,
      useValue: {
        logout: () => throwError(() => new Error('offline')),
        getAccessTokenSilently: () => of({ access_token: 'token' }),
      },
    },
    { provide: HTTP_INTERCEPTORS, useClass: ApiInterceptor, multi: true },
  ]);
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  return { store, seen, ask, backend: TestBed.inject(HttpTestingController) };
}

it.each([
  ['goes to the address that counts now, whose answer got lost', 'new@vylo.example', undefined],
  ['is not said to be sent when nobody knows that address', undefined, TEXTS.common.error.actionFailed],
])('a link for another password %s', async (_what, present, error) => {
  const { store, backend } = setUp();
  const userProfile = { language: 'de', basicInsurance: null } as const;
  store.dispatch(
    ProfileActions.loadUserProfileSucceeded({ userProfile: { ...userProfile, email: 'old@vylo.example' } }),
  );
  store.dispatch(ProfileActions.requestChangePassword());
  const asked = await vi.waitFor(() => backend.expectOne({ method: 'GET' }));
  if (present) {
    asked.flush({ ...userProfile, email: present });
    const mail = await vi.waitFor(() => backend.expectOne({ method: 'POST' }));
    expect(mail.request.body).toMatchObject({ email: present });
    mail.flush('');
  } else asked.flush(null, { status: 503, statusText: 'x' });
  expect(store.selectSignal(selectChangePassword)()).toMatchObject({ success: !error, error });
  backend.verify();
});

const goodbye = notifySuccess({ message: TEXTS.auth.profile.deleteUser.deletedMessage });
const forgetEverything = resetApp({ isFullReset: true, forwardTo: { path: ['/onboarding/hello'] } });
describe('the end of an account', () => {
  it.each([
    ['has deleted it', 204],
    ['had deleted it before, and only the answer got lost', 404],
  ])('comes when the backend %s; the phone needs no identity service to forget it', async (_what, last) => {
    const { store, seen, backend } = setUp();
    for (const status of [500, 403, last]) {
      store.dispatch(ProfileActions.deleteAccountClicked());
      const request = await vi.waitFor(() => backend.expectOne({ method: 'DELETE' }));
      expect(seen).not.toContainEqual(forgetEverything);
      request.flush(null, { status, statusText: 'x' });
    }
    const failures = seen.filter(({ type }) => type === notifyError.type);
    const { deleteUserFailed, deleteUserUnanswered } = TEXTS.auth.profile.error;
    expect(failures).toMatchObject([{ message: deleteUserUnanswered }, { message: deleteUserFailed }]);
    // What is said before the account goes ends with it.
    expect(seen.slice(-3)).toEqual([ProfileActions.deleteUserSuccess(), goodbye, forgetEverything]);
  });

  const [LOST, EXPIRED] = [0, 401];
  it.each<[statuses: number[], isForgotten: boolean, message?: string]>([
    [[EXPIRED], false],
    [[LOST, EXPIRED], true, TEXTS.auth.profile.error.deleteUserUnanswered],
    [[500, EXPIRED], true, TEXTS.auth.profile.error.deleteUserUnanswered],
    [[403, EXPIRED], false, TEXTS.auth.profile.error.deleteUserFailed],
  ])('may have come when the session is refused after %j: %s', (statuses, isForgotten, message) => {
    const askAgainNow = holdSecondTries();
    const { store, seen, backend } = setUp();
    for (const status of statuses) {
      // The first lost answer leads to a second try, and not to a tap.
      const [asked = null] = backend.match({ method: 'DELETE' });
      if (!asked) store.dispatch(ProfileActions.deleteUser());
      const request = asked ?? backend.expectOne({ method: 'DELETE' });
      if (status === LOST) request.error(new ProgressEvent('error'));
      else request.flush(null, { status, statusText: 'x' });
      askAgainNow();
    }
    expect(seen.some(({ type }) => type === resetApp.type)).toBe(isForgotten);
    const told = seen.filter((action) => action.type === notifyError.type).at(-1);
    expect(told).toEqual(message && notifyError({ message }));
    expect(seen).not.toContainEqual(goodbye);
  });

  it.each([
    [ProfileActions.deleteAccountClicked(), TEXTS.auth.profile.deleteUser],
    [ProfileActions.resetAppClicked(), TEXTS.auth.profile.resetApp],
  ])('is what the question is about: $type', async (tapped, { label: title, lead }) => {
    const { store, ask } = setUp(false);
    store.dispatch(tapped);
    await vi.waitFor(() => expect(ask).toHaveBeenCalledWith(expect.objectContaining({ title, lead })));
  });

  it('needs a yes; a guest has nothing at the backend', async () => {
    const refused = setUp(false);
    const tapped = [ProfileActions.resetAppClicked(), ProfileActions.deleteAccountClicked()];
    tapped.forEach((tap) => refused.store.dispatch(tap));
    await new Promise((resolve) => setTimeout(resolve));
    expect(refused.seen).toEqual(tapped);

    TestBed.resetTestingModule();
    const { store, seen, backend } = setUp();
    store.dispatch(ProfileActions.resetAppClicked());
    await vi.waitFor(() => expect(seen).toContainEqual(forgetEverything));
    backend.verify();
  });
});
