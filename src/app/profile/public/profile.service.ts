import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import { type Observable, map } from 'rxjs';
import type { DataManagement, Personalisation, UserProfile } from './user-profile';

@Injectable({ providedIn: 'root' })
export class ProfileService {
  private readonly http = inject(HttpClient);
  private readonly url = `${environment.apiUrl}profile/`;

  getProfileData(): Observable<UserProfile> {
    return this.http.get<UserProfile>(`${this.url}profiles`);
  }

  updateProfileData(changes: Partial<UserProfile>): Observable<UserProfile> {
    return this.http.put<UserProfile>(`${this.url}profiles`, changes);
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
    return this.http
      .post<{ channelId: string }>(`${this.url}accept-emails`, null)
      .pipe(map(({ channelId }) => channelId));
  }

  disableEmailSubscription(): Observable<unknown> {
    return this.http.delete(`${this.url}accept-emails`);
  }

  /** The backend takes the number over from the identity service. */
  syncAuth0PhoneNumber(): Observable<unknown> {
    return this.http.put(`${this.url}update-phone`, null);
  }

  updatePersonalisation(changes: Personalisation): Observable<Personalisation> {
    return this.http.patch<Personalisation>(`${this.url}personalisation`, changes);
  }

  updateDataManagement(changes: DataManagement): Observable<unknown> {
    return this.http.patch(`${this.url}datamanagement`, changes);
  }
}
