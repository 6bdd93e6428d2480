import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { go, notifyError } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { RecentlyUsedService } from '@vylo/home/public/recently-used.service';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { of } from 'rxjs';
import { concatMap, map, switchMap, tap } from 'rxjs/operators';
import type { Pharmacy } from './pharmacy';
import { hasAllDetails } from './pharmacy-rules';
import { PharmacyActions } from './pharmacy.actions';
import { selectSelectedPharmacy } from './pharmacy.selectors';
import { PharmacyService } from './pharmacy.service';
import { PrescriptionActions } from './prescription.actions';

/** One pharmacy, and the bookmarked ones. */
@Injectable()
export class PharmacyEffects {
  private readonly actions$ = inject(Actions);
  private readonly pharmacies = inject(PharmacyService);
  private readonly recentlyUsed = inject(RecentlyUsedService);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();

  readonly loadPharmacyIfNotAlreadyLoaded$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        PharmacyActions.pharmacyDetailPageEntered,
        PharmacyActions.loadPharmacyRetried,
        PrescriptionActions.detailPharmacyPageEntered,
        PrescriptionActions.pharmacyChooseClicked,
      ),
      concatLatestFrom(() => this.store.select(selectSelectedPharmacy)),
      switchMap(([{ type, pharmacyId }, { data: known }]) =>
        (known && hasAllDetails(known) ? of(known) : this.pharmacies.getPharmacyDetails(pharmacyId)).pipe(
          tap((pharmacy) => {
            if (type === PharmacyActions.pharmacyDetailPageEntered.type) this.remember(pharmacy);
          }),
          map((pharmacy) => PharmacyActions.loadPharmacySuccess({ pharmacy })),
          mapErrorToFailure(PharmacyActions.loadPharmacyFailed),
        ),
      ),
    ),
  );

  readonly pharmacyCardClicked$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyActions.pharmacyCardClicked),
      map(({ pharmacyId }) => go({ path: ['/my-pharmacies/list', pharmacyId] })),
    ),
  );

  /** Guests have none, and the backend is not asked. */
  readonly loadMyPharmacies$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        PharmacyActions.pharmacySearchPageEntered,
        PharmacyActions.pharmacySearchModalOpened,
        PharmacyActions.retryLoadingMyPharmaciesClicked,
        PrescriptionActions.searchPharmacyPageEntered,
      ),
      concatLatestFrom(() => this.store.select(selectIsPreviewUser)),
      switchMap(([, isPreview]) =>
        (isPreview ? of([]) : this.pharmacies.getMyPharmacies()).pipe(
          map((myPharmacies) => PharmacyActions.loadMyPharmaciesSucceeded({ myPharmacies })),
          mapErrorToFailure(PharmacyActions.loadMyPharmaciesFailed),
        ),
      ),
    ),
  );

  /** One change after the other, so that the last one holds. */
  readonly changeFavorite$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyActions.addFavoritePharmacy, PharmacyActions.removeFavoritePharmacy),
      concatMap(({ type, pharmacy }) =>
        type === PharmacyActions.addFavoritePharmacy.type
          ? this.pharmacies.addFavoritePharmacy(pharmacy.id).pipe(
              map(() => PharmacyActions.addFavoritePharmacySucceeded({ pharmacy })),
              mapErrorToFailure(PharmacyActions.addFavoritePharmacyFailed),
            )
          : this.pharmacies.removeFavoritePharmacy(pharmacy.id).pipe(
              map(() => PharmacyActions.removeFavoritePharmacySucceeded({ pharmacy })),
              mapErrorToFailure(PharmacyActions.removeFavoritePharmacyFailed),
            ),
      ),
    ),
  );

  readonly favoriteAddOrRemoveFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyActions.addFavoritePharmacyFailed, PharmacyActions.removeFavoritePharmacyFailed),
      map(() => notifyError({ message: this.texts().common.error.requestFailed })),
    ),
  );

  private remember({ id, name }: Pharmacy): void {
    const titles = { de: name, fr: name, it: name, en: name };
    this.recentlyUsed.setRecentlyUsedDetailItem('PHARMACY_SEARCH', id, titles);
  }
}
