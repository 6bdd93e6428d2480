import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { appReady } from '@vylo/core/store/core.actions';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { RecentlyUsedService } from '@vylo/home/public/recently-used.service';
import { serviceFeatureRegistry } from '@vylo/services/public/service-feature-registry';
import { debounceTime, filter, map, switchMap, tap } from 'rxjs/operators';

/** Milliseconds after which a feature counts as used. Who is back by then has only had a look. */
const TIME_TO_USE = 2000;

@Injectable()
export class RecentlyUsedEffects {
  private readonly actions$ = inject(Actions);
  private readonly recentlyUsed = inject(RecentlyUsedService);
  private readonly storage = inject(StorageService);

  /** Earlier versions kept appointments and illnesses in clear, which an iPhone copies into the cloud. */
  readonly removeWhatLayInClear$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(appReady),
        tap(() => void this.storage.removePlain(StorageKey.LAYOUT, StorageKey.RECENTLY_USED_ITEMS)),
      ),
    { dispatch: false },
  );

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
        // A service with pages of its own remembers each of them instead.
        filter(({ config }) => !serviceFeatureRegistry.getByLayoutKey(config.type)?.detailUrl),
        tap(({ config }) => this.recentlyUsed.setRecentlyUsedFeatureItem(config.type)),
      ),
    { dispatch: false },
  );
}
