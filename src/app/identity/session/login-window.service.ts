import { Injectable, inject } from '@angular/core';
import { logger } from '@vylo/core/logger/logger';
import { LoadingOverlayService } from '@vylo/core/modals/loading-overlay.service';
import { ModalService } from '@vylo/core/modals/modal.service';
import { LoginErrorCode } from '@vylo/identity/public/login-errors';
import { type Observable, NEVER, defer, from, merge, of } from 'rxjs';
import { catchError, finalize, first, map, switchMap } from 'rxjs/operators';

/** Milliseconds. */
const TIME_TO_CLOSE = 1000;

/** The login page shows in a window of its own. Whoever looks at the app meanwhile can give the login up. */
@Injectable({ providedIn: 'root' })
export class LoginWindowService {
  private readonly modals = inject(ModalService);
  private readonly overlay = inject(LoadingOverlayService);

  /** Leaves an overlay over the page, under which the app gets ready for who has logged in. */
  untilGivenUp<T>(login$: Observable<T>): Observable<T> {
    return defer(() => {
      const notice = this.modals.open({
        id: 'modal_login_window',
        component: { load: () => import('./login-window.component').then((m) => m.LoginWindowComponent) },
        cssClass: 'popup',
        backdropDismiss: false,
      });
      return merge(login$, this.givenUp(notice)).pipe(
        first(),
        switchMap((answer) => this.cover(answer)),
        finalize(() => void notice.then(close).catch(() => undefined)),
      );
    });
  }

  private givenUp(notice: Promise<HTMLIonModalElement>): Observable<never> {
    return from(notice).pipe(
      catchError((error: unknown) => {
        logger.error('The way out of the login cannot be shown', error);
        return NEVER;
      }),
      // While it closes, tokens could still come.
      switchMap((modal) => modal.onWillDismiss()),
      map(() => {
        throw new Error(LoginErrorCode.GIVEN_UP_ERROR);
      }),
    );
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
}

/** The kit may never close what was still opening behind the login page. Whoever waits for that is told. */
async function close(modal: HTMLIonModalElement): Promise<void> {
  const isLate = new Promise((resolve) => setTimeout(resolve, TIME_TO_CLOSE));
  await Promise.race([modal.dismiss(), isLate]);
  if (!modal.isConnected) return;
  modal.dispatchEvent(new CustomEvent('ionModalDidDismiss', { bubbles: true, detail: {} }));
  modal.remove();
}
