import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { LayoutKey } from '@vylo/home/public/layout-config';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { RecentlyUsedService } from '@vylo/home/public/recently-used.service';
import { debounceTime, filter, map, switchMap, tap } from 'rxjs/operators';

/** Milliseconds after which a feature counts as used. Who is back by then has only had a look. */
const TIME_TO_USE = 2000;

/** Features that remember each page of theirs instead. */
const WITH_DETAILS: readonly string[] = [
  LayoutKey.HOME_REMEDIES,
  LayoutKey.MEDICAL_CONDITIONS,
  LayoutKey.DOCTOR_SEARCH,
  LayoutKey.MEDICATION,
  LayoutKey.PHARMACY_SEARCH,
];

@Injectable()
export class RecentlyUsedEffects {
  private readonly actions$ = inject(Actions);
  private readonly recentlyUsed = inject(RecentlyUsedService);

  readonly loadRecentlyUsed = createEffect(() =>
    this.actions$.pipe(
      ofType(LayoutActions.guidePageEntered, LayoutActions.doctorPageEntered),
      tap(() => this.recentlyUsed.cleanUp()),
      switchMap(() => this.recentlyUsed.getItems()),
      filter((items) => items.length > 0),
      map((items) => LayoutActions.setRecentlyUsedItems({ items })),
    ),
  );

  readonly registerRecentlyUsedFeatures = createEffect(
    () =>
      this.actions$.pipe(
        ofType(
          LayoutActions.featureCardClicked,
          LayoutActions.homePageEntered,
          LayoutActions.guidePageEntered,
          LayoutActions.doctorPageEntered,
          LayoutActions.dossierPageEntered,
        ),
        debounceTime(TIME_TO_USE),
        ofType(LayoutActions.featureCardClicked),
        filter(({ config }) => !WITH_DETAILS.includes(config.type)),
        tap(({ config }) => this.recentlyUsed.setRecentlyUsedFeatureItem(config.type)),
      ),
    { dispatch: false },
  );
}
