import { Injectable, inject } from '@angular/core';
import { logger } from '@vylo/core/logger/logger';
import { LoadingOverlayService } from '@vylo/core/modals/loading-overlay.service';
import { ModalService } from '@vylo/core/modals/modal.service';
import { LoginErrorCode } from '@vylo/identity/public/login-errors';
import { type Observable, NEVER, defer, firstValueFrom, from, merge } from 'rxjs';
import { catchError, concatMap, finalize, first, map, switchMap } from 'rxjs/operators';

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
      const close = () => notice.then((modal) => modal.dismiss()).catch(() => false);
      return merge(login$, this.givenUp(notice)).pipe(
        first(),
        concatMap(async (answer) => {
          await this.cover();
          // The kit keeps the page hidden from readers when two overlays go at once.
          await close();
          return answer;
        }),
        finalize(() => void close()),
      );
    });
  }

  private givenUp(notice: Promise<HTMLIonModalElement>): Observable<never> {
    return from(notice).pipe(
      catchError((error: unknown) => {
        logger.error('The way out of the login cannot be shown', error);
        return NEVER;
      }),
      switchMap((modal) => modal.onDidDismiss()),
      map(() => {
        throw new Error(LoginErrorCode.GIVEN_UP_ERROR);
      }),
    );
  }

  private async cover(): Promise<void> {
    await firstValueFrom(this.overlay.showLoginOverlay()).catch((error: unknown) =>
      logger.error('The page behind a login stays visible', error),
    );
  }
}
