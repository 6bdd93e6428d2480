import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { CmsLocale } from '@vylo/core/content/cms';
import { ContentfulService } from '@vylo/core/content/contentful.service';
import { mapErrorToAction, mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { go } from '@vylo/core/store/core.actions';
import type { Language } from '@vylo/core/texts/language';
import { RecentlyUsedService } from '@vylo/home/public/recently-used.service';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { EMPTY } from 'rxjs';
import { first, map, mergeMap, switchMap, tap } from 'rxjs/operators';
import { hausmittelDetailPageEntered } from '../public/home-remedy.actions';
import { SymptomService } from '../shared/symptom.service';
import { TopSymptomsKey } from '../shared/top-symptoms';
import { trackSearch } from '../shared/track-search';
import { LexikonActions, LexikonApiActions } from './lexikon.actions';
import { selectHausmittelByTerm } from './lexikon.store';

/** Loads what the pages about home remedies show. */
@Injectable()
export class LexikonEffects {
  private readonly actions$ = inject(Actions);
  private readonly content = inject(ContentfulService);
  private readonly recentlyUsed = inject(RecentlyUsedService);
  private readonly store = inject(Store);
  private readonly symptoms = inject(SymptomService);
  private readonly profileLanguage = this.store.selectSignal(selectLanguage);

  readonly loadTopHausmittelSymptom$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LexikonActions.hausmittelPageEntered),
      switchMap(() =>
        this.symptoms.getTopSymptoms(TopSymptomsKey.TOP_SYMPTOMS_HAUSMITTEL, this.language()).pipe(
          map((symptoms) => LexikonApiActions.loadTopHausmittelSymptomsSuccess({ symptoms })),
          mapErrorToFailure(LexikonApiActions.loadTopHausmittelSymptomsFailed),
        ),
      ),
    ),
  );

  readonly loadHausmittelList$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LexikonActions.hausmittelPageEntered, LexikonActions.loadHausmittelList),
      switchMap(() =>
        this.content.getHausmittelSearchEntries(CmsLocale[this.language()]).pipe(
          map((response) => LexikonApiActions.loadHausmittelListSuccess({ response })),
          mapErrorToFailure(LexikonApiActions.loadHausmittelListFailed),
        ),
      ),
    ),
  );

  readonly loadHausmittel$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LexikonActions.loadHausmittel),
      // The page of the remedy before may still wait for its own.
      mergeMap(({ id }) =>
        this.content.getHausmittel(id, CmsLocale[this.language()]).pipe(
          map((response) => LexikonApiActions.loadHausmittelSuccess({ id, response })),
          mapErrorToAction(() => LexikonApiActions.loadHausmittelFailed({ id })),
        ),
      ),
    ),
  );

  readonly showOtherHausmittel$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LexikonActions.otherHausmittelWanted),
      map(() => go({ path: ['/lexikon/hausmittel/home/top'] })),
    ),
  );

  readonly registerRecentlyUsed$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(hausmittelDetailPageEntered),
        tap(({ id }) => this.recentlyUsed.setRecentlyUsedDetailItem('HOME_REMEDIES', id)),
      ),
    { dispatch: false },
  );

  /** A list that still loads is no result. */
  readonly trackResults$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(LexikonActions.searchHausmittelByTerm),
        switchMap(({ term }) =>
          (term ? this.store.select(selectHausmittelByTerm(term)) : EMPTY).pipe(
            first(({ data }) => data !== undefined, null),
          ),
        ),
        tap((result) => {
          if (!result?.data) return;
          trackSearch('home_remedies', 'search_result_display', { results_total: result.data.length });
        }),
      ),
    { dispatch: false },
  );

  private language(): Language {
    return this.profileLanguage() ?? 'de';
  }
}
