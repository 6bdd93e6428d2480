import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { environment } from '@vylo/core/settings/environment';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { Language } from '@vylo/core/texts/language';
import type { GuestSession } from '@vylo/identity/public/session.types';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import type { Observable } from 'rxjs';
import { first, map, switchMap } from 'rxjs/operators';

interface GuestAccount {
  userId: string;
  email: string;
  password: string;
}

const GUEST_PROFILE: UserProfile = {
  language: Language.DE,
  birthdate: '2000-01-01',
  gender: 'm',
  height: 100,
  weight: 100,
  basicInsurance: { insurerId: '8', confirmed: '2022-01-01T00:00:00.000Z' },
};

@Injectable({ providedIn: 'root' })
export class LegacyGuestService {
  private readonly http = inject(HttpClient);
  private readonly storage = inject(StorageService);
  private readonly store = inject(Store);

  /** A guest as earlier versions made them, for developers. */
  createGuestUser(): Observable<GuestSession> {
    return this.store.select(selectLanguage).pipe(
      first(),
      switchMap((language = Language.DE) =>
        this.http.post<GuestAccount>(`${environment.apiUrl}profile/create-guest-profile/${language}`, {}),
      ),
      switchMap(async ({ userId, email, password }) => {
        const guestSession = {
          userId,
          isGuest: true,
          guestUsername: email,
          guestPassword: password,
        } as const;
        await this.storage.setSecureJSON(StorageKey.USER_SESSION, guestSession);
        await this.storage.setSecureJSON(StorageKey.USER_DATA, GUEST_PROFILE);
        return guestSession;
      }),
    );
  }

  /** Fails when the identity service refuses, and when it does not answer. */
  verifyCredentialsAreValid(username: string, password: string): Observable<true> {
    const { audience, legacyClientId, tenantUrl } = environment.auth0;
    const grant = { grant_type: 'password', scope: 'openid', client_id: legacyClientId, audience };
    return this.http
      .post(`${tenantUrl}/oauth/token`, { ...grant, username, password })
      .pipe(map(() => true as const));
  }
}
