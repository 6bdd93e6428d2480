import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { ASK_AGAIN_AFTER } from '@vylo/core/request/ask-again';
import { appReady, appResumed, setConnectionStatusOnline } from '@vylo/core/store/core.actions';
import { onTestFinished } from 'vitest';
import { loggedIn, setUpApp } from '../../testing/app';
import { ProfileModule } from './profile.module';
import { ProfileActions } from './public/profile.actions';
import { selectProfile } from './public/profile.selectors';
import type { UserProfile } from './public/user-profile';

const known: UserProfile = { userId: '1', language: 'de', basicInsurance: null };

/** A minute after the start. */
function setUp() {
  vi.useFakeTimers({ now: 0, toFake: ['Date', 'setInterval', 'clearInterval'] });
  onTestFinished(() => void vi.useRealTimers());
  const notifyError = vi.fn();
  const { store } = setUpApp([
    importProvidersFrom(ProfileModule),
    { provide: NotifyService, useValue: { notifyError, notifySuccess: vi.fn() } },
  ]);
  store.dispatch(loggedIn);
  const backend = TestBed.inject(HttpTestingController);
  const request = (method: string) => backend.expectOne({ method });
  store.dispatch(appReady());
  request('GET').flush(known);
  store.dispatch(appResumed());
  backend.verify();
  vi.setSystemTime(61_000);
  store.dispatch(appResumed());
  return { store, request, notifyError, profile: store.selectSignal(selectProfile) };
}

it('the profile follows other devices when somebody comes back; without an answer it stays', () => {
  const { store, request, notifyError, profile } = setUp();
  request('GET').error(new ProgressEvent('error'));
  vi.advanceTimersByTime(ASK_AGAIN_AFTER);
  request('GET').error(new ProgressEvent('error'));
  expect(profile()).toEqual(known);
  expect(notifyError).not.toHaveBeenCalled();
  // Who has heard nothing asks as soon as there is a line.
  store.dispatch(setConnectionStatusOnline());
  request('GET').flush({ ...known, allergicMedicaments: false });
  expect(profile()?.allergicMedicaments).toBe(false);
  store.dispatch(setConnectionStatusOnline());
  TestBed.inject(HttpTestingController).verify();
  vi.setSystemTime(126_000);
  store.dispatch(appResumed());
  const before = profile();
  request('GET').flush({ ...known, allergicMedicaments: false });
  // Forms that follow the profile have nothing to do.
  expect(profile()).toBe(before);
  vi.setSystemTime(187_000);
  store.dispatch(appResumed());
  request('GET').flush({ ...known, allergicMedicaments: true });
  expect(profile()?.allergicMedicaments).toBe(true);
});

it('an answer that was asked for before a change does not undo it', () => {
  const { store, request, profile } = setUp();
  const outdated = request('GET');
  store.dispatch(ProfileActions.personalInformationUpdated({ userProfile: { city: 'Bern' } }));
  expect(outdated.cancelled).toBe(true);
  const saved = { ...known, city: 'Bern' };
  request('PUT').flush(saved);
  request('GET').flush(saved);
  expect(profile()).toEqual(saved);
});
