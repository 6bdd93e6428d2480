import { Injectable, inject } from '@angular/core';
import { NavigationError, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { isMissingFile } from '@vylo/core/modals/lazy-files.service';
import { RoutingStateService } from '@vylo/core/navigation/routing-state.service';
import { isReachable } from '@vylo/core/request/is-reachable';
import * as CoreActions from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { from } from 'rxjs';
import { filter, map, switchMap, take, tap } from 'rxjs/operators';

/** With it goes what somebody has typed into a form on this page. The new one says so. */
function openAnew(url: string): void {
  const isInputLost = document.querySelector('.ng-dirty:not(vylo-searchbar)') !== null;
  history.pushState({ isInputLost }, '', url);
  location.reload();
}

/** The browser keeps what a page is told: loading it once more loses nothing. */
function takeLostInput(): boolean {
  const isLost = Boolean((history.state as { isInputLost?: boolean } | null)?.isInputLost);
  if (isLost) history.replaceState(null, '');
  return isLost;
}

/** The only place that moves between screens by code. */
@Injectable()
export class RouterEffects {
  private readonly actions$ = inject(Actions);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);
  private readonly texts = injectTexts();
  private readonly visited = inject(RoutingStateService);
  private readonly isInputLost = takeLostInput();

  readonly go$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.go, CoreActions.forwardAnimated),
        tap(({ path, query, extras, anew }) =>
          // The kit tells pages apart by their address, without its query.
          this.navigation.navigateForward(anew ? [...path, { at: Date.now() }] : path, {
            queryParams: query,
            ...extras,
          }),
        ),
      ),
    { dispatch: false },
  );

  readonly goAsRoot$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.goAsRoot),
        tap(({ path, options }) => this.navigation.navigateRoot(path, options)),
      ),
    { dispatch: false },
  );

  readonly goWithoutAnimation$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.goWithoutAnimation),
        tap(({ path, query, extras }) =>
          this.navigation.navigateForward(path, { queryParams: query, ...extras, animated: false }),
        ),
      ),
    { dispatch: false },
  );

  readonly back$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.back),
        tap(({ options }) => this.navigation.back(options)),
      ),
    { dispatch: false },
  );

  readonly backAnimated$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.backAnimated),
        tap(({ path, query, extras }) =>
          this.navigation.navigateBack(path, { queryParams: query, ...extras }),
        ),
      ),
    { dispatch: false },
  );

  /**
   * A browser that once failed to fetch the file of a page never asks for it again, and a new release
   * leaves the old file behind. Opening the address anew helps in both cases; without a connection it would not.
   */
  readonly openMissingPage$ = createEffect(() =>
    this.router.events.pipe(
      filter((event) => event instanceof NavigationError),
      filter(({ error }) => isMissingFile(error) && this.visited.getHistory().length > 0),
      switchMap(({ url }) =>
        from(isReachable(url)).pipe(
          tap((canOpen) => canOpen && openAnew(url)),
          filter((canOpen) => !canOpen),
          map(() => CoreActions.notifyError({ message: this.texts().common.error.inAppBrowserLoadError })),
        ),
      ),
    ),
  );

  readonly tellOfLostInput$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.appReady),
      take(1),
      filter(() => this.isInputLost),
      map(() => CoreActions.notifyError({ message: this.texts().common.error.inputLost })),
    ),
  );
}
