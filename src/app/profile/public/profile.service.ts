import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { askAgain } from '@vylo/core/request/ask-again';
import { isRefused } from '@vylo/core/request/failure';
import { environment } from '@vylo/core/settings/environment';
import { BehaviorSubject, EMPTY, NEVER, type Observable, defer, of, throwError } from 'rxjs';
import {
  catchError,
  defaultIfEmpty,
  distinctUntilChanged,
  filter,
  finalize,
  first,
  map,
  switchMap,
  throwIfEmpty,
} from 'rxjs/operators';
import { isSaved } from './is-saved';
import type { DataManagement, Personalisation, UserProfile } from './user-profile';

@Injectable({ providedIn: 'root' })
export class ProfileService {
  private readonly http = inject(HttpClient);
  private readonly url = `${environment.apiUrl}profile/`;
  /** How many changes are on their way. */
  private readonly saves = new BehaviorSubject(0);

  getProfileData(): Observable<UserProfile> {
    return this.http.get<UserProfile>(`${this.url}profiles`);
  }

  /** Waits for changes that are on their way, and asks anew when one comes between: the answer may not know of it. */
  getLatestProfileData(): Observable<UserProfile> {
    return this.saves.pipe(
      map((count) => count > 0),
      distinctUntilChanged(),
      switchMap((isSaving) => (isSaving ? NEVER : this.getProfileData().pipe(defaultIfEmpty(null)))),
      first(),
      // A lost session ends the request without an answer.
      filter((profile) => profile !== null),
    );
  }

  updateProfileData(changes: Partial<UserProfile>): Observable<UserProfile> {
    return this.save(this.http.put<UserProfile>(`${this.url}profiles`, changes), (profile) =>
      isSaved(changes, profile) ? of(profile) : EMPTY,
    );
  }

  deleteAccount(): Observable<unknown> {
    return this.http.delete(`${this.url}profiles`);
  }

  /** Names the user's address at the push and e-mail service. */
  getEmailChannelId(): Observable<string> {
    return this.http
      .get<{ channelId: string }>(`${this.url}email-channel`)
      .pipe(map(({ channelId }) => channelId));
  }

  enableEmailSubscription(): Observable<string> {
    const enabled$ = this.http.post<{ channelId: string }>(`${this.url}accept-emails`, null);
    return this.save(enabled$.pipe(map(({ channelId }) => channelId)), ({ acceptEmails }) =>
      acceptEmails ? this.getEmailChannelId() : EMPTY,
    );
  }

  disableEmailSubscription(): Observable<unknown> {
    return this.save<unknown>(this.http.delete(`${this.url}accept-emails`), ({ acceptEmails }) =>
      acceptEmails ? EMPTY : of(null),
    );
  }

  /** The backend takes the number over from the identity service. */
  syncAuth0PhoneNumber(): Observable<unknown> {
    return this.http.put(`${this.url}update-phone`, null);
  }

  updatePersonalisation(changes: Personalisation): Observable<Personalisation> {
    return this.save(
      this.http.patch<Personalisation>(`${this.url}personalisation`, changes),
      ({ personalisation }) =>
        personalisation && isSaved(changes, personalisation) ? of(personalisation) : EMPTY,
    );
  }

  updateDataManagement(changes: DataManagement): Observable<unknown> {
    return this.save<unknown>(this.http.patch(`${this.url}datamanagement`, changes), ({ dataManagement }) =>
      isSaved(changes, dataManagement) ? of(null) : EMPTY,
    );
  }

  /**
   * For every change that does no harm when it is made twice. Without an answer it may have been made all the same:
   * then the profile tells, and `findIn` takes the missing answer from there, or nothing.
   */
  save<T>(request$: Observable<T>, findIn: (profile: UserProfile) => Observable<T>): Observable<T> {
    return this.asOneSave(
      request$.pipe(
        askAgain(),
        catchError((error: unknown) =>
          isRefused(error)
            ? throwError(() => error)
            : this.getProfileData().pipe(
                switchMap(findIn),
                throwIfEmpty(() => error),
                catchError(() => throwError(() => error)),
              ),
        ),
      ),
    );
  }

  /** `getLatestProfileData` waits for all of its steps. */
  asOneSave<T>(steps$: Observable<T>): Observable<T> {
    return defer(() => {
      this.saves.next(this.saves.value + 1);
      return steps$.pipe(finalize(() => this.saves.next(this.saves.value - 1)));
    });
  }
}
