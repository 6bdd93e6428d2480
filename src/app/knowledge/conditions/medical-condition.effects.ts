import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { mapErrorToAction, mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { reasonOf } from '@vylo/core/request/gone';
import type { Language } from '@vylo/core/texts/language';
import { RecentlyUsedService } from '@vylo/home/public/recently-used.service';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { EMPTY } from 'rxjs';
import { map, mergeMap, switchMap, tap } from 'rxjs/operators';
import { MedicalConditionPageActions } from '../public/medical-condition.actions';
import { SymptomService } from '../shared/symptom.service';
import { TopSymptomsKey } from '../shared/top-symptoms';
import { trackSearch } from '../shared/track-search';
import { CommonSymptomActions } from './common-symptom.store';
import { MedicalConditionActions } from './medical-condition.actions';
import { MedicalConditionsService } from './medical-conditions.service';

/** Loads what the pages about conditions show. */
@Injectable()
export class MedicalConditionEffects {
  private readonly actions$ = inject(Actions);
  private readonly conditions = inject(MedicalConditionsService);
  private readonly recentlyUsed = inject(RecentlyUsedService);
  private readonly symptoms = inject(SymptomService);
  private readonly profileLanguage = inject(Store).selectSignal(selectLanguage);

  private readonly listsNeeded$ = this.actions$.pipe(
    ofType(
      MedicalConditionPageActions.dashboardComponentLoaded,
      MedicalConditionPageActions.loadCommonSymptomsRetried,
      MedicalConditionPageActions.listComponentLoaded,
      MedicalConditionPageActions.loadListRetried,
    ),
  );

  readonly loadAllMedicalConditions$ = createEffect(() =>
    this.listsNeeded$.pipe(
      switchMap(() =>
        this.conditions.searchMedicalConditions(this.language()).pipe(
          map((medicalConditions) => MedicalConditionActions.loadItemsSucceeded({ medicalConditions })),
          mapErrorToFailure(MedicalConditionActions.loadItemsFailed),
        ),
      ),
    ),
  );

  readonly loadCommonSymptoms$ = createEffect(() =>
    this.listsNeeded$.pipe(
      switchMap(() =>
        this.symptoms.getTopSymptoms(TopSymptomsKey.TOP_SYMPTOMS_KRANKHEITSBILDER, this.language()).pipe(
          map((commonSymptoms) => CommonSymptomActions.loadCommonSymptomsSucceeded({ commonSymptoms })),
          mapErrorToFailure(CommonSymptomActions.loadCommonSymptomsFailed),
        ),
      ),
    ),
  );

  readonly searchMedicalConditionsByTerm$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicalConditionActions.searchedByTerm),
      switchMap(({ term }) => (term ? this.search(term) : EMPTY)),
    ),
  );

  /** Never with what was typed. */
  readonly trackSearch$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(MedicalConditionActions.searchedByTermSucceeded),
        tap(({ term, medicalConditions }) => {
          if (term.length > 2) {
            trackSearch('medical_conditions', 'search_initiate', { search_text: 'condition_name' });
          }
          const options = { results_total: medicalConditions.length };
          trackSearch('medical_conditions', 'search_result_display', options);
        }),
      ),
    { dispatch: false },
  );

  readonly getMedicalConditionById$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        MedicalConditionPageActions.detailComponentLoaded,
        MedicalConditionPageActions.loadDetailRetried,
      ),
      // The page of the article before may still wait for its own.
      mergeMap(({ medicalConditionId }) =>
        this.conditions.getMedicalCondition(medicalConditionId, this.language()).pipe(
          map((medicalConditionDetail) =>
            MedicalConditionActions.loadDetailSucceeded({ medicalConditionDetail }),
          ),
          mapErrorToAction((error) =>
            MedicalConditionActions.loadDetailFailed({ medicalConditionId, ...reasonOf(error) }),
          ),
        ),
      ),
    ),
  );

  readonly registerRecentlyUsed$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(MedicalConditionPageActions.detailComponentLoaded),
        tap(({ medicalConditionId }) =>
          this.recentlyUsed.setRecentlyUsedDetailItem('MEDICAL_CONDITIONS', medicalConditionId),
        ),
      ),
    { dispatch: false },
  );

  private search(term: string) {
    return this.conditions.searchMedicalConditions(this.language(), term).pipe(
      map((medicalConditions) =>
        MedicalConditionActions.searchedByTermSucceeded({ term, medicalConditions }),
      ),
      mapErrorToFailure(MedicalConditionActions.searchedByTermFailed),
    );
  }

  private language(): Language {
    return this.profileLanguage() ?? 'de';
  }
}
