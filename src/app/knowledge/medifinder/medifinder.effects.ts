import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { mapErrorToAction, mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { reasonOf } from '@vylo/core/request/gone';
import { go, notifyError } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { RecentlyUsedService } from '@vylo/home/public/recently-used.service';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { ProfileService } from '@vylo/profile/public/profile.service';
import { EMPTY, forkJoin } from 'rxjs';
import { catchError, map, mergeMap, switchMap, takeUntil, tap } from 'rxjs/operators';
import { loadMedicamentDetailsSuccess } from '../public/medifinder.actions';
import { MedifinderService } from '../public/medifinder.service';
import { SymptomService } from '../shared/symptom.service';
import { TopSymptomsKey } from '../shared/top-symptoms';
import { trackSearch } from '../shared/track-search';
import { MedifinderActions, MedifinderApiActions } from './medifinder.actions';
import {
  selectFilter,
  selectLanguageForMedifinder,
  selectMedicaments,
  selectSearchTerm,
} from './medifinder.selectors';

/** Finds medicines by word, complaint or barcode, and loads what their pages show. */
@Injectable()
export class MedifinderEffects {
  private readonly actions$ = inject(Actions);
  private readonly medifinder = inject(MedifinderService);
  private readonly profile = inject(ProfileService);
  private readonly recentlyUsed = inject(RecentlyUsedService);
  private readonly store = inject(Store);
  private readonly symptoms = inject(SymptomService);
  private readonly texts = injectTexts();
  private readonly filter = this.store.selectSignal(selectFilter);
  private readonly language = this.store.selectSignal(selectLanguageForMedifinder);
  private readonly medicaments = this.store.selectSignal(selectMedicaments);
  private readonly searchTerm = this.store.selectSignal(selectSearchTerm);

  readonly loadTopMedicamentsSymptoms$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedifinderActions.medicamentsPageEntered, MedifinderActions.loadTopMedicamentsSymptoms),
      switchMap(() =>
        this.symptoms.getTopSymptoms(TopSymptomsKey.TOP_SYMPTOMS_MEDICAMENTS, this.language()).pipe(
          map((symptoms) => MedifinderApiActions.loadTopMedicamentsSymptomsSuccess({ symptoms })),
          mapErrorToFailure(MedifinderApiActions.loadTopMedicamentsSymptomsFailed),
        ),
      ),
    ),
  );

  readonly searchMedicaments$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedifinderActions.searchMedicaments),
      // Never with what was typed.
      tap(() => trackSearch('medication', 'search_initiate', { search_text: 'medication_name' })),
      switchMap(({ term }) =>
        this.medifinder.searchMedications(term, this.language(), this.filter()).pipe(
          map((data) => MedifinderApiActions.searchMedicamentsSuccess({ data })),
          mapErrorToFailure(MedifinderApiActions.searchMedicamentsFailed),
          takeUntil(this.actions$.pipe(ofType(MedifinderActions.resetSearch))),
        ),
      ),
    ),
  );

  readonly loadNextPage$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedifinderActions.loadNextPage),
      map(() => (this.medicaments().data?.page.number ?? -1) + 1),
      switchMap((page) =>
        this.medifinder.searchMedications(this.searchTerm(), this.language(), this.filter(), page).pipe(
          map((data) => MedifinderApiActions.loadNextPageSucceeded({ data })),
          mapErrorToFailure(MedifinderApiActions.loadNextPageFailed),
          // Hits of one search must not end up below those of another.
          takeUntil(
            this.actions$.pipe(ofType(MedifinderActions.searchMedicaments, MedifinderActions.resetSearch)),
          ),
        ),
      ),
    ),
  );

  readonly trackSearchResultCount$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(MedifinderApiActions.searchMedicamentsSuccess),
        tap(({ data }) =>
          trackSearch('medication', 'search_result_display', { results_total: data.page.totalElements }),
        ),
      ),
    { dispatch: false },
  );

  readonly searchWithFilter$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedifinderActions.setFilter, MedifinderActions.removeFilter),
      map(() => MedifinderActions.searchMedicaments({ term: this.searchTerm() })),
    ),
  );

  readonly getFilterCount$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedifinderActions.getFilterCount),
      switchMap(({ filter }) =>
        this.medifinder.getFilterCount(this.searchTerm(), this.language(), filter).pipe(
          map((data) => MedifinderApiActions.getFilterCountSuccess({ data })),
          mapErrorToFailure(MedifinderApiActions.getFilterCountFailed, 'info'),
          takeUntil(this.actions$.pipe(ofType(MedifinderActions.filterClosed))),
        ),
      ),
    ),
  );

  readonly loadMedicamentDetails$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedifinderActions.loadMedicamentDetails),
      // The page of the medicine before may still wait for its own.
      mergeMap(({ productNr }) =>
        this.medifinder.getMedicament(productNr, this.language()).pipe(
          map((data) => loadMedicamentDetailsSuccess({ data })),
          mapErrorToAction((error) =>
            MedifinderApiActions.loadMedicamentDetailsFailed({ productNr, ...reasonOf(error) }),
          ),
        ),
      ),
    ),
  );

  readonly registerRecentlyUsed$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(MedifinderActions.loadMedicamentDetails),
        tap(({ productNr }) =>
          this.recentlyUsed.setRecentlyUsedDetailItem(
            'MEDICATION',
            String(productNr),
            this.namesOf(productNr),
          ),
        ),
      ),
    { dispatch: false },
  );

  readonly goMedicamentByBarcode$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedifinderActions.goMedicamentByBarcode),
      switchMap(({ barcode }) =>
        this.medifinder.findByBarcode(barcode).pipe(
          map(({ productNumber }) =>
            productNumber
              ? go({ path: ['/medifinder', productNumber] })
              : MedifinderApiActions.goMedicamentByBarcodeFailedNotFound(),
          ),
          mapErrorToFailure(MedifinderApiActions.goMedicamentByBarcodeFailedNetwork, 'info'),
          takeUntil(this.actions$.pipe(ofType(MedifinderActions.medicamentsPageLeft))),
        ),
      ),
    ),
  );

  readonly notifyNotFound$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedifinderApiActions.goMedicamentByBarcodeFailedNotFound),
      map(() => notifyError({ message: this.texts().medifinder.errors.barcodeNotFound })),
    ),
  );

  readonly notifyNetwork$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        MedifinderApiActions.getFilterCountFailed,
        MedifinderApiActions.goMedicamentByBarcodeFailedNetwork,
      ),
      map(() => notifyError({ message: this.texts().medifinder.errors.network })),
    ),
  );

  readonly hideGenericsInfo$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedifinderActions.genericsInfoBoxClosed),
      switchMap(() =>
        this.profile.updatePersonalisation({ hideGenericsInfo: true }).pipe(
          map(({ hideGenericsInfo = false }) => ProfileActions.hideGenericsInfoUpdated({ hideGenericsInfo })),
          // The box stays, and can be closed again.
          catchError(() => EMPTY),
        ),
      ),
    ),
  );

  /** The lexicon of medicines speaks German and French. */
  private namesOf(productNr: number) {
    const nameIn = (language: 'de' | 'fr') =>
      this.medifinder
        .getMedicamentDescription(productNr, language)
        .pipe(map(({ description }) => description ?? ''));
    return forkJoin([nameIn('de'), nameIn('fr')]).pipe(map(([de, fr]) => ({ de, fr, it: de, en: de })));
  }
}
