import { Injectable } from '@angular/core';
import { type Observable, throwError } from 'rxjs';

/** The identity client, as the rest of the app sees it. */
@Injectable({ providedIn: 'root' })
export class SharedAuthService {
  getAccessTokenSilently(): Observable<{ access_token: string }> {
    return throwError(() => Object.assign(new Error('Login required'), { error: 'missing_refresh_token' }));
  }
}
