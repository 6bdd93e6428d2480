import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { resetApp } from '@vylo/core/store/core.actions';
import { SharedAuthService } from '@vylo/identity/public/shared-auth.service';
import { ProfileActions } from './public/profile.actions';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { of, throwError } from 'rxjs';
import { TEXTS, setUpApp } from '../../testing/app';
import { AccountEffects } from './account.effects';

function setUp(answer = true) {
  const ask = vi.fn(() => of(answer));
  const notify = { notifyError: vi.fn(), notifySuccess: vi.fn() };
  const { store } = setUpApp([
    importProvidersFrom(EffectsModule.forFeature([AccountEffects])),
    { provide: NotifyService, useValue: notify },
    { provide: ModalHelperService, useValue: { ask } },
    { provide: SharedAuthService, useValue: { logout: () => throwError(() => new Error('offline')) } },
  ]);
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  return { store, seen, notify, ask, backend: TestBed.inject(HttpTestingController) };
}

const forgetEverything = resetApp({ isFullReset: true, forwardTo: { path: ['/onboarding/hello'] } });
describe('the end of an account', () => {
  it('comes when the backend has deleted it, and the phone forgets it even without the identity service', async () => {
    const { store, seen, notify, backend } = setUp();
    for (const isDeleted of [false, true]) {
      store.dispatch(ProfileActions.deleteAccountClicked());
      const request = await vi.waitFor(() => backend.expectOne({ method: 'DELETE' }));
      expect(seen).not.toContainEqual(forgetEverything);
      request.flush(null, isDeleted ? undefined : { status: 500, statusText: 'Broken' });
    }
    expect(seen).toContainEqual(ProfileActions.deleteUserFailed());
    expect(notify.notifySuccess).toHaveBeenCalledExactlyOnceWith(
      TEXTS.auth.profile.deleteUser.deletedMessage,
    );
    expect(seen.at(-1)).toEqual(forgetEverything);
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
    refused.store.dispatch(ProfileActions.resetAppClicked());
    await new Promise((resolve) => setTimeout(resolve));
    expect(refused.seen).toEqual([ProfileActions.resetAppClicked()]);

    TestBed.resetTestingModule();
    const { store, seen, backend } = setUp();
    store.dispatch(ProfileActions.resetAppClicked());
    await vi.waitFor(() => expect(seen).toContainEqual(forgetEverything));
    backend.verify();
  });
});
