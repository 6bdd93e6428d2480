import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { concatMap, defaultIfEmpty, filter, map, switchMap } from 'rxjs/operators';
import { MedicalConditionPageActions } from '../public/medical-condition.actions';
import { MedicalConditionActions } from './medical-condition.actions';
import { MedicalConditionsService } from './medical-conditions.service';

/** Which conditions the user has marked. Only an account has bookmarks. */
@Injectable()
export class MedicalConditionFavoriteEffects {
  private readonly actions$ = inject(Actions);
  private readonly conditions = inject(MedicalConditionsService);
  private readonly store = inject(Store);

  readonly getFavoriteMedicalConditionIds$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        MedicalConditionPageActions.dashboardComponentLoaded,
        MedicalConditionPageActions.loadCommonSymptomsRetried,
        MedicalConditionPageActions.detailComponentLoaded,
        // A list that was asked for before the change would not know of it.
        MedicalConditionActions.changeFavoritesSucceeded,
      ),
      concatLatestFrom(() => this.store.select(selectIsLoggedIn)),
      filter(([, isLoggedIn]) => isLoggedIn),
      switchMap(() =>
        this.conditions.getFavoriteMedicalConditionIds().pipe(
          map((favorites) => MedicalConditionActions.loadFavoritesSucceeded({ favorites })),
          mapErrorToFailure(MedicalConditionActions.loadFavoritesFailed),
        ),
      ),
    ),
  );

  readonly changeFavorites$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicalConditionActions.markedAsFavorite, MedicalConditionActions.unmarkedAsFavorite),
      concatMap(({ type, medicalConditionId: id }) =>
        (type === MedicalConditionActions.markedAsFavorite.type
          ? this.conditions.addFavoriteMedicalCondition(id)
          : this.conditions.removeFavoriteMedicalCondition(id)
        ).pipe(
          map(() => MedicalConditionActions.changeFavoritesSucceeded()),
          mapErrorToFailure(MedicalConditionActions.changeFavoritesFailed),
          // A lost session ends the request without an answer.
          defaultIfEmpty(MedicalConditionActions.changeFavoritesFailed()),
        ),
      ),
    ),
  );
}
