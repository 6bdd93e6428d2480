import { inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { isSaved } from '@vylo/profile/public/is-saved';
import { selectMail } from '@vylo/profile/public/profile.selectors';
import { ProfileService } from '@vylo/profile/public/profile.service';
import { type Observable, throwError } from 'rxjs';
import { catchError, skip, switchMap, takeUntil } from 'rxjs/operators';
import { LoginService } from './login.service';
import { toMfaError } from './mfa-error';
import { selectAccountId } from './shared-auth.store';

/**
 * Asks the identity service for the user's password, and answers as `loginForMFA` does. The address may be another one
 * than the app knows: changed on another device, or here, and the answer got lost. Then the profile tells which one counts.
 */
export function injectPasswordCheck(): (password: string) => Observable<unknown> {
  const login = inject(LoginService);
  const profile = inject(ProfileService);
  const store = inject(Store);
  const mail = store.selectSignal(selectMail);

  return (password) => {
    const email = mail() ?? '';
    const askWithPresentAddress = (refusal: unknown) =>
      profile.getLatestProfileData().pipe(
        // Whatever the backend says is no word about the password.
        catchError((cause: unknown) =>
          throwError(() => new Error('Nobody knows which address counts', { cause })),
        ),
        switchMap((present) =>
          present.email && !isSaved({ email }, present)
            ? login.loginForMFA(present.email, password)
            : throwError(() => refusal),
        ),
      );

    return login.loginForMFA(email, password).pipe(
      catchError((refusal: unknown) =>
        toMfaError(refusal).error === 'invalid_grant'
          ? askWithPresentAddress(refusal)
          : throwError(() => refusal),
      ),
      // Whoever logs in next did not ask, and has another password.
      takeUntil(store.select(selectAccountId).pipe(skip(1))),
    );
  };
}
