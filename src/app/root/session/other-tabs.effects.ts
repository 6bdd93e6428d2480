import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { closeShownFiles } from '@vylo/core/device/browser-files';
import { appCacheLoaded, resetApp } from '@vylo/core/store/core.actions';
import { AuthService } from '@vylo/identity/public/auth.service';
import { SESSION_LOST, SharedAuthActions, selectAccountId } from '@vylo/identity/public/shared-auth.store';
import { fromEvent, merge } from 'rxjs';
import { filter, first, map, switchMap, tap } from 'rxjs/operators';

/**
 * The tabs of a browser share what it remembers. One that still showed a former session would write it back,
 * and the next person would be logged in without a password.
 */
@Injectable()
export class OtherTabsEffects {
  private readonly actions$ = inject(Actions);
  private readonly auth = inject(AuthService);
  private readonly store = inject(Store);
  private readonly tabs = openChannel();

  /** Once everything is stored that a new start will read. */
  readonly tellOthers$ = createEffect(
    () =>
      merge(
        this.actions$.pipe(
          ofType(
            SharedAuthActions.userAuthenticated,
            SharedAuthActions.userAuthenticationFailed,
            ...SESSION_LOST,
          ),
        ),
        this.actions$.pipe(
          ofType(resetApp),
          switchMap(() => this.actions$.pipe(ofType(appCacheLoaded), first())),
        ),
      ).pipe(
        concatLatestFrom(() => this.store.select(selectAccountId)),
        tap(([, account]) => this.tabs.postMessage(account)),
      ),
    { dispatch: false },
  );

  private readonly isOtherAccountThere$ = fromEvent<MessageEvent<string | undefined>>(
    this.tabs,
    'message',
  ).pipe(
    map(({ data }) => data),
    concatLatestFrom(() => this.store.select(selectAccountId)),
    filter(([theirs, mine]) => theirs !== mine),
  );

  /** Safari keeps pages for the way back. Those hear nothing meanwhile, and would show the user after a logout. */
  private readonly isOutdated$ = fromEvent<PageTransitionEvent>(window, 'pageshow').pipe(
    filter(({ persisted }) => persisted),
    switchMap(() => this.auth.isCurrent().catch(() => false)),
    filter((isCurrent) => !isCurrent),
  );

  readonly startAgain$ = createEffect(
    () =>
      merge(this.isOtherAccountThere$, this.isOutdated$).pipe(
        tap(() => {
          // What a form would ask about is somebody else's now.
          window.onbeforeunload = null;
          closeShownFiles();
          location.reload();
        }),
      ),
    { dispatch: false },
  );
}

/** Firefox refuses it where it may keep nothing. Then the tabs have no session to share, either. */
function openChannel(): BroadcastChannel | MessagePort {
  try {
    return new BroadcastChannel('vylo-account');
  } catch {
    return new MessageChannel().port1;
  }
}
