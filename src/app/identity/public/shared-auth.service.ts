import { Injectable } from '@angular/core';
import { type Observable, throwError } from 'rxjs';
import type { Auth0ClientState } from './session.types';

/** The identity client, as the rest of the app sees it. */
@Injectable({ providedIn: 'root' })
export class SharedAuthService {
  /** Gives the session that the device keeps. It asks nobody: an app without connection starts, too. */
  init(): Promise<Auth0ClientState> {
    return Promise.resolve({ idTokenClaims: null, user: null });
  }

  getAccessTokenSilently(): Observable<{ access_token: string }> {
    return throwError(() => Object.assign(new Error('Login required'), { error: 'missing_refresh_token' }));
  }
}
