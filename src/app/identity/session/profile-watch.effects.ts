import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { AirshipService } from '@vylo/analytics/public/airship.service';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { appReady, loadTranslation, resetApp } from '@vylo/core/store/core.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectInsuranceId, selectLanguage, selectProfile } from '@vylo/profile/public/profile.selectors';
import { concatMap, filter, first, map, switchMap } from 'rxjs/operators';

/** Who has to know of a changed profile: the device, the push service, and whatever depends on insurer or language. */
@Injectable()
export class ProfileWatchEffects {
  private readonly actions$ = inject(Actions);
  private readonly airship = inject(AirshipService);
  private readonly storage = inject(StorageService);
  private readonly store = inject(Store);

  /**
   * What came from the device is not written back: when the phone refused to hand out the profile,
   * that would put an empty one in its place.
   */
  readonly syncProfileToSecureStore$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ProfileActions.profileFromCacheLoaded),
        switchMap(({ userProfile: cached }) =>
          this.store.select(selectProfile).pipe(filter((profile) => profile !== cached)),
        ),
        filter((profile) => profile?.language !== undefined),
        concatMap((profile) => this.storage.setSecureJSON(StorageKey.USER_DATA, profile)),
      ),
    { dispatch: false },
  );

  readonly insuranceChangeDetected$ = createEffect(() =>
    this.actions$.pipe(
      ofType(appReady),
      switchMap(() => this.store.select(selectInsuranceId).pipe(filter(Boolean))),
      map(() => ProfileActions.insuranceChangeDetected()),
    ),
  );

  readonly languageChangeDetected$ = createEffect(() =>
    this.actions$.pipe(
      ofType(appReady),
      switchMap(() => this.store.select(selectLanguage).pipe(filter(Boolean))),
      map(() => ProfileActions.languageChangeDetected()),
    ),
  );

  readonly loadTranslationFromProfile$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.languageUpdated),
      map(({ lang }) => loadTranslation({ lang })),
    ),
  );

  /** The texts follow a choice at once, and go back when the backend does not take it. */
  readonly restoreTranslation$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.languageUpdated),
      switchMap(() =>
        this.actions$.pipe(
          ofType(
            ProfileActions.updateUserProfileFailed,
            ProfileActions.updateRegisteredUserProfileSucceeded,
            ProfileActions.updateLocalGuestUserProfile,
          ),
          first(),
        ),
      ),
      ofType(ProfileActions.updateUserProfileFailed),
      concatLatestFrom(() => this.store.select(selectLanguage).pipe(filter(Boolean))),
      map(([, lang]) => loadTranslation({ lang })),
    ),
  );

  readonly resetAirship$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(resetApp, SharedAuthActions.unknownOrInvalidRefreshTokenDetected),
        concatMap(() => this.airship.reset()),
      ),
    { dispatch: false },
  );
}
