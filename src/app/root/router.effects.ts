import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import * as CoreActions from '@vylo/core/store/core.actions';
import { tap } from 'rxjs/operators';

/** The only place that moves between screens by code. */
@Injectable()
export class RouterEffects {
  private readonly actions$ = inject(Actions);
  private readonly navigation = inject(NavController);

  readonly go$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.go, CoreActions.forwardAnimated),
        tap(({ path, query, extras }) =>
          this.navigation.navigateForward(path, { queryParams: query, ...extras }),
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
}
