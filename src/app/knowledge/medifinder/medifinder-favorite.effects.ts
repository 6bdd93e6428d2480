import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { notifyError } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { concatMap, defaultIfEmpty, filter, map, switchMap } from 'rxjs/operators';
import { MedifinderService } from '../public/medifinder.service';
import { MedifinderActions, MedifinderApiActions } from './medifinder.actions';

/** Which medicines the user has marked. Only an account has bookmarks. */
@Injectable()
export class MedifinderFavoriteEffects {
  private readonly actions$ = inject(Actions);
  private readonly medifinder = inject(MedifinderService);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();

  readonly loadFavoriteMedicaments$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        MedifinderActions.medicamentsPageEntered,
        MedifinderActions.loadMedicamentDetails,
        MedifinderActions.loadFavoriteMedicaments,
        // A list that was asked for before the change would not know of it.
        MedifinderApiActions.addFavoriteMedicamentSuccess,
        MedifinderApiActions.removeFavoriteMedicamentSuccess,
      ),
      concatLatestFrom(() => this.store.select(selectIsLoggedIn)),
      filter(([, isLoggedIn]) => isLoggedIn),
      switchMap(() =>
        this.medifinder.getFavoriteMedicaments().pipe(
          map((favoriteMedicaments) =>
            MedifinderApiActions.loadFavoriteMedicamentsSuccess({ favoriteMedicaments }),
          ),
          mapErrorToFailure(MedifinderApiActions.loadFavoriteMedicamentsFailed),
        ),
      ),
    ),
  );

  readonly changeFavorites$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedifinderActions.addFavoriteMedicament, MedifinderActions.removeFavoriteMedicament),
      concatMap(({ type, productNumber }) =>
        type === MedifinderActions.addFavoriteMedicament.type
          ? this.medifinder.addFavoriteMedicament(productNumber).pipe(
              map(() => MedifinderApiActions.addFavoriteMedicamentSuccess()),
              mapErrorToFailure(MedifinderApiActions.addFavoriteMedicamentFailed),
              // A lost session ends the request without an answer. The login page tells of it.
              defaultIfEmpty(MedifinderApiActions.changeOfFavoritesUnanswered()),
            )
          : this.medifinder.removeFavoriteMedicament(productNumber).pipe(
              map(() => MedifinderApiActions.removeFavoriteMedicamentSuccess()),
              mapErrorToFailure(MedifinderApiActions.removeFavoriteMedicamentFailed),
              defaultIfEmpty(MedifinderApiActions.changeOfFavoritesUnanswered()),
            ),
      ),
    ),
  );

  readonly notifyFailure$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        MedifinderApiActions.loadFavoriteMedicamentsFailed,
        MedifinderApiActions.addFavoriteMedicamentFailed,
        MedifinderApiActions.removeFavoriteMedicamentFailed,
      ),
      map(() => notifyError({ message: this.texts().common.error.requestFailed })),
    ),
  );
}
