import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { isLastPage } from '@vylo/core/request/page';
import { EMPTY } from 'rxjs';
import { map, switchMap, tap } from 'rxjs/operators';
import { PharmacyActions } from './pharmacy.actions';
import { PharmacyService } from './pharmacy.service';
import { selectPharmacyState } from './pharmacy.store';
import { pharmacySearchFormDiffers, toPharmacySearchParams } from './pharmacy-search-form';
import { trackPharmacySearchInitiated, trackPharmacySearchResultDisplay } from './pharmacy-search-tracking';
import { PrescriptionActions } from './prescription.actions';

@Injectable()
export class PharmacySearchEffects {
  private readonly actions$ = inject(Actions);
  private readonly pharmacies = inject(PharmacyService);
  private readonly store = inject(Store);

  /** What was asked for before a search was cleared is not shown any more. */
  readonly searchPharmacies$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        PharmacyActions.searchPharmacies,
        PharmacyActions.searchCleared,
        PharmacyActions.pharmacySearchModalOpened,
      ),
      switchMap((action) => {
        if (action.type !== PharmacyActions.searchPharmacies.type) return EMPTY;
        const { searchParams, append } = action;
        return this.pharmacies.getPharmacies(searchParams).pipe(
          map((pharmacySearchResponse) =>
            PharmacyActions.searchPharmaciesSucceeded({ searchParams, append, pharmacySearchResponse }),
          ),
          mapErrorToFailure(PharmacyActions.searchPharmaciesFailed),
        );
      }),
    ),
  );

  readonly searchPharmaciesNextPage$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyActions.searchPharmacyNextPage),
      concatLatestFrom(() => this.store.select(selectPharmacyState)),
      switchMap(([, { search, searchParams }]) => {
        const page = search.data?.page;
        if (search.loading || !searchParams || !page || isLastPage(page)) return [];
        const next = { ...searchParams, page: page.number + 1 };
        return [PharmacyActions.searchPharmacies({ searchParams: next, append: true })];
      }),
    ),
  );

  /** Who has changed nothing about the search is shown what is near. */
  readonly searchAfterFilterChanged$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        PharmacyActions.searchFormUpdated,
        PharmacyActions.removeActiveFilter,
        PharmacyActions.retrySearchClicked,
        PharmacyActions.currentLocationUpdated,
      ),
      concatLatestFrom(() => this.store.select(selectPharmacyState)),
      map(([, { searchForm, preset, location }]) => {
        const isChanged = pharmacySearchFormDiffers(searchForm, preset);
        if (!isChanged && !location) return PharmacyActions.searchCleared();
        const searchParams = toPharmacySearchParams(searchForm, isChanged ? undefined : location);
        return PharmacyActions.searchPharmacies({ searchParams, append: false });
      }),
    ),
  );

  readonly searchClickAndCollectPharmacies$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.searchPharmaciesClicked),
      switchMap(({ searchParams }) =>
        this.pharmacies.getClickAndCollectPharmacies(searchParams).pipe(
          map((pharmacySearchResponse) =>
            PharmacyActions.searchClickAndCollectPharmaciesSucceeded({ pharmacySearchResponse }),
          ),
          mapErrorToFailure(PharmacyActions.searchClickAndCollectPharmaciesFailed),
        ),
      ),
    ),
  );

  readonly trackSearch$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(PharmacyActions.searchPharmacies),
        tap(({ searchParams }) => trackPharmacySearchInitiated(searchParams)),
      ),
    { dispatch: false },
  );

  readonly trackSearchResultCount$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(PharmacyActions.searchPharmaciesSucceeded),
        tap(({ pharmacySearchResponse: { page } }) => trackPharmacySearchResultDisplay(page.totalElements)),
      ),
    { dispatch: false },
  );
}
