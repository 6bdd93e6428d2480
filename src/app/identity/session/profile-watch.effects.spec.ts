import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule, ofType } from '@ngrx/effects';
import { AirshipService } from '@vylo/analytics/public/airship.service';
import { StorageService } from '@vylo/core/storage/storage.service';
import { loadTranslation } from '@vylo/core/store/core.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { setUpApp } from '../../../testing/app';
import { ProfileWatchEffects } from './profile-watch.effects';

it('the device keeps a changed profile, and never gets back what it gave', () => {
  const keep = vi.spyOn(StorageService.prototype, 'setSecureJSON').mockResolvedValue({ value: true });
  const { store } = setUpApp([importProvidersFrom(EffectsModule.forFeature([ProfileWatchEffects]))]);
  expect(keep).not.toHaveBeenCalled();
  store.dispatch(ProfileActions.updateEmailSucceeded({ email: 'a@b.ch' }));
  expect(keep).toHaveBeenCalledOnce();
  keep.mockRestore();
});

it('the phone gets no more messages for whose session has ended', () => {
  const reset = vi.spyOn(AirshipService.prototype, 'reset').mockResolvedValue();
  const { store } = setUpApp([importProvidersFrom(EffectsModule.forFeature([ProfileWatchEffects]))]);
  store.dispatch(SharedAuthActions.unknownOrInvalidRefreshTokenDetected());
  expect(reset).toHaveBeenCalledOnce();
  reset.mockRestore();
});

it('the texts return to the language of the profile when the backend does not take another', () => {
  const { store } = setUpApp([importProvidersFrom(EffectsModule.forFeature([ProfileWatchEffects]))]);
  const languages: string[] = [];
  TestBed.inject(Actions)
    .pipe(ofType(loadTranslation))
    .subscribe(({ lang }) => languages.push(lang));

  store.dispatch(ProfileActions.updateUserProfileFailed());
  store.dispatch(ProfileActions.languageUpdated({ lang: 'it' }));
  store.dispatch(ProfileActions.updateUserProfileFailed());
  store.dispatch(ProfileActions.updateUserProfileFailed());
  expect(languages).toEqual(['it', 'de']);
});
