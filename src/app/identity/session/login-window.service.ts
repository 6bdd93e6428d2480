import { Injectable, inject } from '@angular/core';
import { logger } from '@vylo/core/logger/logger';
import { LoadingOverlayService } from '@vylo/core/modals/loading-overlay.service';
import { ModalService } from '@vylo/core/modals/modal.service';
import { LoginErrorCode } from '@vylo/identity/public/login-errors';
import { Observable, merge, of } from 'rxjs';
import { catchError, first, map, switchMap } from 'rxjs/operators';

/** The login page shows in a window of its own. Whoever looks at the app meanwhile can give the login up. */
@Injectable({ providedIn: 'root' })
export class LoginWindowService {
  private readonly modals = inject(ModalService);
  private readonly overlay = inject(LoadingOverlayService);

  /** Leaves an overlay over the page, under which the app gets ready for who has logged in. */
  untilGivenUp<T>(login$: Observable<T>): Observable<T> {
    const givenUp$ = this.noticeClosed().pipe(
      map(() => {
        throw new Error(LoginErrorCode.GIVEN_UP_ERROR);
      }),
    );
    return merge(login$.pipe(switchMap((answer) => this.cover(answer))), givenUp$).pipe(first());
  }

  private cover<T>(answer: T): Observable<T> {
    return this.overlay.showLoginOverlay().pipe(
      catchError((error: unknown) => {
        logger.error('The page behind a login stays visible', error);
        return of(undefined);
      }),
      map(() => answer),
    );
  }

  /** Emits when the user closes it. It closes by itself when nobody waits for that any more. */
  private noticeClosed(): Observable<void> {
    return new Observable((subscriber) => {
      const notice = this.modals.open({
        id: 'modal_login_window',
        component: { load: () => import('./login-window.component').then((m) => m.LoginWindowComponent) },
        cssClass: 'popup',
        backdropDismiss: false,
      });
      notice
        .then((modal) => modal.onDidDismiss())
        .then(() => subscriber.next())
        .catch((error: unknown) => logger.error('The way out of the login cannot be shown', error));
      return () => void notice.then((modal) => modal.dismiss()).catch(() => undefined);
    });
  }
}
