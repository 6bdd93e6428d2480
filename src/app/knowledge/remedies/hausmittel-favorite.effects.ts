import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { concatMap, defaultIfEmpty, filter, map, switchMap } from 'rxjs/operators';
import { HausmittelService } from './hausmittel.service';
import { LexikonActions } from './lexikon.actions';

/** Which home remedies the user has marked. Only an account has bookmarks. */
@Injectable()
export class HausmittelFavoriteEffects {
  private readonly actions$ = inject(Actions);
  private readonly remedies = inject(HausmittelService);
  private readonly store = inject(Store);

  readonly loadFavoriteHausmittel$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        LexikonActions.hausmittelPageEntered,
        LexikonActions.loadHausmittel,
        // A list that was asked for before the change would not know of it.
        LexikonActions.addFavoriteHausmittelSuccess,
        LexikonActions.removeFavoriteHausmittelSuccess,
      ),
      concatLatestFrom(() => this.store.select(selectIsLoggedIn)),
      filter(([, isLoggedIn]) => isLoggedIn),
      switchMap(() =>
        this.remedies.getFavoriteHausmittelIds().pipe(
          map((favorites) => LexikonActions.loadFavoriteHausmittelSuccess({ favorites })),
          mapErrorToFailure(LexikonActions.loadFavoriteHausmittelFailed),
        ),
      ),
    ),
  );

  readonly changeFavorites$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LexikonActions.addFavoriteHausmittel, LexikonActions.removeFavoriteHausmittel),
      concatMap(({ type, hausmittelId }) =>
        type === LexikonActions.addFavoriteHausmittel.type
          ? this.remedies.addFavoriteHausmittel(hausmittelId).pipe(
              map(() => LexikonActions.addFavoriteHausmittelSuccess()),
              mapErrorToFailure(LexikonActions.addFavoriteHausmittelFailed),
              // A lost session ends the request without an answer.
              defaultIfEmpty(LexikonActions.addFavoriteHausmittelFailed()),
            )
          : this.remedies.removeFavoriteHausmittel(hausmittelId).pipe(
              map(() => LexikonActions.removeFavoriteHausmittelSuccess()),
              mapErrorToFailure(LexikonActions.removeFavoriteHausmittelFailed),
              defaultIfEmpty(LexikonActions.removeFavoriteHausmittelFailed()),
            ),
      ),
    ),
  );
}
