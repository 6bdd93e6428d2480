import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { askAfter } from '@vylo/core/request/ask-after';
import { isLastPage } from '@vylo/core/request/page';
import { go } from '@vylo/core/store/core.actions';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { of } from 'rxjs';
import { filter, map, switchMap, tap } from 'rxjs/operators';
import { DoctorConnectActions } from './doctor-connect.actions';
import { DoctorDocumentActions } from './doctor-document.actions';
import { DoctorItemActions } from './doctor-item.actions';
import { selectDoctorItemState } from './doctor-item.store';
import { DoctorPageActions } from './doctor-page.actions';
import { isSearchFormChanged, mapSearchFormToSearchParams } from './doctor-search-form';
import { trackDoctorSearch, trackDoctorSearchResults } from './doctor-search-tracking';
import { DoctorService } from './doctor.service';

/** The search, the user's own doctors, and what a connection changes about them. */
@Injectable()
export class DoctorSearchEffects {
  private readonly actions$ = inject(Actions);
  private readonly doctors = inject(DoctorService);
  private readonly store = inject(Store);
  private readonly bookmarks$ = this.actions$.pipe(
    ofType(DoctorPageActions.addFavoriteDoctorSuccess, DoctorPageActions.removeFavoriteDoctorSuccess),
  );

  readonly searchDoctors$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorItemActions.searchDoctors),
      switchMap(({ searchParams, searchType, append }) =>
        this.doctors.searchDoctors(searchParams, searchType).pipe(
          askAfter(this.bookmarks$),
          map((doctorSearchResponse) =>
            DoctorItemActions.searchDoctorsSucceeded({
              doctorSearchResponse,
              searchParams,
              searchType,
              append,
            }),
          ),
          mapErrorToFailure(DoctorItemActions.searchDoctorsFailed),
        ),
      ),
    ),
  );

  readonly searchDoctorsNavigation$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorItemActions.searchDoctors),
      filter(({ redirect }) => redirect !== false),
      map(() => go({ path: ['/doctor/list'], extras: { queryParamsHandling: 'merge' } })),
    ),
  );

  /** Leaves the user where they are: by now they may have opened one of the results. */
  readonly searchDoctorsNextPage$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorItemActions.searchDoctorsNextPage, DoctorItemActions.searchMoreDoctorsOnMap),
      concatLatestFrom(() => this.store.select(selectDoctorItemState)),
      map(([, state]) => state),
      switchMap(({ search, searchParams, searchType }) => {
        const page = search.data?.page;
        if (search.loading || !searchParams || !page || isLastPage(page)) return [];
        const next = { ...searchParams, page: page.number + 1 };
        return [
          DoctorItemActions.searchDoctors({
            searchParams: next,
            searchType,
            append: true,
            redirect: false,
          }),
        ];
      }),
    ),
  );

  readonly searchAfterFilterChanged$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        DoctorItemActions.doctorSearchModalOpened,
        DoctorItemActions.searchFormUpdated,
        DoctorItemActions.removeActiveFilter,
        DoctorItemActions.retrySearchDoctorsClicked,
      ),
      concatLatestFrom(() => this.store.select(selectDoctorItemState)),
      filter(([, { searchForm, searchPreset }]) => isSearchFormChanged(searchForm, searchPreset)),
      map(([, { searchForm, searchType }]) =>
        DoctorItemActions.searchDoctors({
          searchParams: mapSearchFormToSearchParams(searchForm),
          searchType,
          redirect: false,
        }),
      ),
    ),
  );

  readonly searchDoctorsTracking$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(DoctorItemActions.searchDoctors),
        tap(({ searchParams }) => trackDoctorSearch(searchParams)),
      ),
    { dispatch: false },
  );

  readonly searchDoctorsResultTracking$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(DoctorItemActions.searchDoctorsSucceeded),
        tap(({ doctorSearchResponse }) =>
          trackDoctorSearchResults(doctorSearchResponse.metadata.totalIncludingOmitted),
        ),
      ),
    { dispatch: false },
  );

  /** Guests have none, and the backend is not asked. */
  readonly loadMyDoctors$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        DoctorPageActions.doctorSearchPageEntered,
        DoctorPageActions.retryLoadingMyDoctorsClicked,
        DoctorConnectActions.retryLoadingConnectedClicked,
        DoctorDocumentActions.doctorSelectPageEntered,
        DoctorItemActions.doctorSearchModalOpened,
        SymptomcheckerActions.symptomcheckerResultPageEntered,
      ),
      concatLatestFrom(() => this.store.select(selectIsPreviewUser)),
      switchMap(([, isPreview]) =>
        (isPreview ? of([]) : this.doctors.getMyDoctors().pipe(askAfter(this.bookmarks$))).pipe(
          map((myDoctors) => DoctorItemActions.loadMyDoctorsSucceeded({ myDoctors })),
          mapErrorToFailure(DoctorItemActions.loadMyDoctorsFailed),
        ),
      ),
    ),
  );

  /** Where the whole practice is connected, its own record joins the user's doctors. */
  readonly triggerLoadingOfOrganizationIfNeeded$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorConnectActions.connectWithDoctorSuccess),
      switchMap(({ doctor, connection }) => {
        const { connectId = doctor.id } = doctor.extensions?.doctorConnect ?? {};
        if (connectId === doctor.id)
          return of(DoctorItemActions.doctorConnectionCreated({ doctor, connection }));
        return this.doctors.getDoctor(connectId).pipe(
          map((organizationForConnection) =>
            DoctorItemActions.doctorConnectionCreatedWithOrganization({
              doctor,
              organizationForConnection,
              connection,
            }),
          ),
          mapErrorToFailure(DoctorItemActions.loadOrganizationForConnectionFailed),
        );
      }),
    ),
  );

  readonly updateConnections$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorConnectActions.connectWithDoctorFinished),
      map(({ doctor, connection }) => DoctorItemActions.doctorConnectionUpdated({ doctor, connection })),
    ),
  );
}
