import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import { Connection, type TokenResponse } from './session.types';
import { type Observable, map } from 'rxjs';

const { tenantUrl, clientId: client_id, mfaAudience: audience } = environment.auth0;

interface MfaTokenResponse extends TokenResponse {
  refresh_token?: string;
  /** Seconds. */
  expires_in: number;
}

/** A login that is complete with the code of the second factor. */
export interface MfaLoginResult {
  skipMfa: true;
  accessToken: string;
  /** Milliseconds since 1970. */
  accessExpiresAt: number;
  idToken: string;
  refreshToken?: string;
}

/** What the app asks of the identity service about the account, beside the login itself. */
@Injectable({ providedIn: 'root' })
export class LoginService {
  private readonly http = inject(HttpClient);

  /** Sends a link to choose a new password. */
  changePassword(email: string): Observable<string> {
    const body = { client_id, email, connection: Connection.PASSWORD };
    return this.http.post(`${tenantUrl}/dbconnections/change_password`, body, { responseType: 'text' });
  }

  /** A right password is refused, too: the refusal carries the token that the second factor needs. */
  loginForMFA(username: string, password: string): Observable<unknown> {
    return this.http.post(`${tenantUrl}/oauth/token`, {
      grant_type: 'password',
      scope: 'enroll read:authenticators remove:authenticators',
      client_id,
      audience,
      username,
      password,
    });
  }

  /** Sends a code to the number of the authenticator. */
  sendOtpCode(mfa_token: string, authenticator_id: string): Observable<{ oob_code: string }> {
    const body = { client_id, challenge_type: 'oob', mfa_token, authenticator_id };
    return this.http.post<{ oob_code: string }>(`${tenantUrl}/mfa/challenge`, body);
  }

  verifyOtpCode(binding_code: string, mfa_token: string, oob_code: string): Observable<MfaLoginResult> {
    const grant_type = 'http://auth0.com/oauth/grant-type/mfa-oob';
    return this.http
      .post<MfaTokenResponse>(
        `${tenantUrl}/oauth/token`,
        { grant_type, client_id, mfa_token, oob_code, binding_code },
        { headers: { authorization: `Bearer ${mfa_token}` } },
      )
      .pipe(
        map((tokens) => ({
          skipMfa: true,
          accessToken: tokens.access_token,
          accessExpiresAt: Date.now() + 1000 * tokens.expires_in,
          idToken: tokens.id_token,
          refreshToken: tokens.refresh_token,
        })),
      );
  }
}
