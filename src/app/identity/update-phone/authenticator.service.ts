import { HttpClient, type HttpErrorResponse, HttpStatusCode } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import { type Observable, of, throwError } from 'rxjs';
import { catchError, map } from 'rxjs/operators';

/** A second factor of an account. */
export interface MfaAuthenticator {
  id: string;
  /** "oob" for codes by SMS. */
  authenticator_type: string;
  active: boolean;
}

@Injectable({ providedIn: 'root' })
export class AuthenticatorService {
  private readonly http = inject(HttpClient);
  private readonly url = `${environment.auth0.tenantUrl}/mfa/authenticators`;

  getActiveAuthenticators(token: string): Observable<MfaAuthenticator[]> {
    return this.http
      .get<MfaAuthenticator[]>(this.url, { headers: bearer(token) })
      .pipe(map((authenticators) => authenticators.filter(({ active }) => active)));
  }

  /** One that is gone already is as good as deleted. */
  deleteAuthenticator(id: string, token: string): Observable<unknown> {
    return this.http
      .delete(`${this.url}/${encodeURIComponent(id)}`, { headers: bearer(token) })
      .pipe(
        catchError((error: HttpErrorResponse) =>
          error.status === HttpStatusCode.NotFound ? of(undefined) : throwError(() => error),
        ),
      );
  }
}

const bearer = (token: string) => ({ authorization: `Bearer ${token}` });
