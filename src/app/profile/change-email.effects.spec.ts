import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EffectsModule } from '@ngrx/effects';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { ProfileActions } from './public/profile.actions';
import { selectChangeEmail } from './public/profile.store';
import { TEXTS, setUpApp } from '../../testing/app';
import { ChangeEmailEffects } from './change-email.effects';

it.each([
  ['EMAIL_ALREADY_EXISTS', TEXTS.auth.error.emailAlreadyExists],
  ['INVALID_EMAIL_ADDRESS', TEXTS.common.form.error.email],
  [undefined, TEXTS.common.error.actionFailed],
])('a new e-mail address that is refused (%s) can be tried again', (code, message) => {
  const notifySuccess = vi.fn();
  const { store } = setUpApp([
    importProvidersFrom(EffectsModule.forFeature([ChangeEmailEffects])),
    { provide: NotifyService, useValue: { notifySuccess } },
  ]);
  const backend = TestBed.inject(HttpTestingController);
  const request = store.selectSignal(selectChangeEmail);
  const change = () => {
    store.dispatch(ProfileActions.updateEmail({ email: 'anna@vylo.example' }));
    return backend.expectOne({ method: 'PUT' });
  };
  change().flush({ code }, { status: 409, statusText: 'Refused' });
  expect(request()).toMatchObject({ loading: false, error: message });

  change().flush({});
  expect(request().success).toBe(true);
  expect(notifySuccess).toHaveBeenCalledExactlyOnceWith(TEXTS.auth.changeEmail.emailWasSentToast);
});
