import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store, createSelector } from '@ngrx/store';
import { askAgain } from '@vylo/core/request/ask-again';
import { environment } from '@vylo/core/settings/environment';
import { resetApp } from '@vylo/core/store/core.actions';
import { selectIsLoggedIn, selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { type Observable, of } from 'rxjs';
import { filter, map, startWith, switchMap, take, takeUntil } from 'rxjs/operators';
import { type DoctorSearchParams, type DoctorSearchResponse, DoctorSearchType } from './doctor-search';
import type { HealthProvider } from './health-provider';

const ADDRESS = `${environment.apiUrl}healthprovider`;

/** For a moment who comes to an account is a guest still, whose requests go out without a token. */
const selectHasAccount = createSelector(
  selectIsLoggedIn,
  selectIsPreviewUser,
  (isLoggedIn, isGuest) => isLoggedIn && !isGuest,
);

@Injectable({ providedIn: 'root' })
export class DoctorService {
  private readonly http = inject(HttpClient);
  private readonly reset$ = inject(Actions).pipe(ofType(resetApp));
  private readonly store = inject(Store);

  /** Doctors alone, or doctors and practices. */
  searchDoctors(
    { page, size, ...criteria }: DoctorSearchParams,
    searchType: DoctorSearchType | null,
  ): Observable<DoctorSearchResponse> {
    const whom = searchType === DoctorSearchType.DOCTOR ? 'providers/doctors' : 'providers';
    return this.withOwnFlags((access) =>
      this.http.post<DoctorSearchResponse>(`${ADDRESS}/${whom}${access}/search`, criteria, {
        params: { page, size },
      }),
    );
  }

  getDoctor(id: string): Observable<HealthProvider> {
    return this.withOwnFlags((access) =>
      this.http.get<HealthProvider>(`${ADDRESS}/doctors${access}/${encodeURIComponent(id)}`),
    );
  }

  addFavoriteDoctor(id: string): Observable<unknown> {
    return this.http.post(`${ADDRESS}/doctors/${encodeURIComponent(id)}/favorites`, null).pipe(askAgain());
  }

  removeFavoriteDoctor(id: string): Observable<unknown> {
    return this.http.delete(`${ADDRESS}/doctors/${encodeURIComponent(id)}/favorites`).pipe(askAgain());
  }

  /** The bookmarked ones, and those the user is connected with or has asked. */
  getMyDoctors(): Observable<HealthProvider[]> {
    return this.http
      .get<{ data?: HealthProvider[] }>(`${ADDRESS}/doctors`)
      .pipe(map(({ data }) => data ?? []));
  }

  getDoctorsByPracticeId(organizationId: string): Observable<HealthProvider[]> {
    return this.http.get<HealthProvider[]>(
      `${ADDRESS}/providers/public/${encodeURIComponent(organizationId)}/doctors`,
    );
  }

  /**
   * Guests read without what belongs to the user, bookmarks for example. Who comes to an account while the answer
   * is still of interest gets a second one, with everything.
   */
  private withOwnFlags<T>(request: (access: '' | '/public') => Observable<T>): Observable<T> {
    const loggedIn$ = this.store.select(selectHasAccount).pipe(filter(Boolean), take(1));
    return this.store.select(selectIsPreviewUser).pipe(
      take(1),
      switchMap((isPreview) => (isPreview ? loggedIn$.pipe(startWith(false)) : of(true))),
      switchMap((hasAccount) => request(hasAccount ? '' : '/public')),
      takeUntil(this.reset$),
    );
  }
}
