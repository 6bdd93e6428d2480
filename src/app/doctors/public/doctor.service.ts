import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { environment } from '@vylo/core/settings/environment';
import { resetApp } from '@vylo/core/store/core.actions';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import type { Observable } from 'rxjs';
import { map, switchMap, takeUntil, takeWhile } from 'rxjs/operators';
import { type DoctorSearchParams, type DoctorSearchResponse, DoctorSearchType } from './doctor-search';
import type { HealthProvider } from './health-provider';

const ADDRESS = `${environment.apiUrl}healthprovider`;

@Injectable({ providedIn: 'root' })
export class DoctorService {
  private readonly http = inject(HttpClient);
  private readonly reset$ = inject(Actions).pipe(ofType(resetApp));
  private readonly store = inject(Store);

  /** Doctors alone, or doctors and practices. */
  searchDoctors(
    params: DoctorSearchParams,
    searchType: DoctorSearchType | null,
  ): Observable<DoctorSearchResponse> {
    return this.search(params, searchType === DoctorSearchType.DOCTOR ? '/providers/doctors' : '/providers');
  }

  getDoctor(id: string): Observable<HealthProvider> {
    return this.withOwnFlags((access) =>
      this.http.get<HealthProvider>(`${ADDRESS}/doctors${access}/${encodeURIComponent(id)}`),
    );
  }

  addFavoriteDoctor(id: string): Observable<unknown> {
    return this.http.post(`${ADDRESS}/doctors/${encodeURIComponent(id)}/favorites`, null);
  }

  removeFavoriteDoctor(id: string): Observable<unknown> {
    return this.http.delete(`${ADDRESS}/doctors/${encodeURIComponent(id)}/favorites`);
  }

  /** The bookmarked ones, and those the user is connected with or has asked. */
  getMyDoctors(): Observable<HealthProvider[]> {
    return this.http.get<{ data: HealthProvider[] }>(`${ADDRESS}/doctors`).pipe(map(({ data }) => data));
  }

  getDoctorsByPracticeId(organizationId: string): Observable<HealthProvider[]> {
    return this.http.get<HealthProvider[]>(
      `${ADDRESS}/providers/public/${encodeURIComponent(organizationId)}/doctors`,
    );
  }

  private search(
    { page, size, ...criteria }: DoctorSearchParams,
    path: string,
  ): Observable<DoctorSearchResponse> {
    return this.withOwnFlags((access) =>
      this.http.post<DoctorSearchResponse>(`${ADDRESS}${path}${access}/search`, criteria, {
        params: { page, size },
      }),
    );
  }

  /**
   * Guests read without what belongs to the user, bookmarks for example. Who creates an account while the answer
   * is still of interest gets a second one, with everything.
   */
  private withOwnFlags<T>(request: (access: '' | '/public') => Observable<T>): Observable<T> {
    return this.store.select(selectIsPreviewUser).pipe(
      takeWhile((isPreview) => isPreview, true),
      switchMap((isPreview) => request(isPreview ? '/public' : '')),
      takeUntil(this.reset$),
    );
  }
}
