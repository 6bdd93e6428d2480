import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { AssessmentService } from '@vylo/dossier/public/assessment.service';
import { filter, map, switchMap, takeUntil } from 'rxjs/operators';
import { SymptomcheckerActions } from './symptomchecker.actions';
import { selectResult } from './symptomchecker.store';

/** Saved assessments, for the page of the result and for neighbours that go on from one. */
@Injectable()
export class AssessmentDetailEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly assessments = inject(AssessmentService);

  /** However the page was reached, and whatever was shown since. */
  readonly loadMissingAssessment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.symptomcheckerResultPageEntered),
      concatLatestFrom(() => this.store.select(selectResult)),
      filter(([{ assessmentId }, { data }]) => data?.id !== assessmentId),
      map(([{ assessmentId }]) => SymptomcheckerActions.getAssessmentDetail({ assessmentId })),
    ),
  );

  readonly getAssessmentDetail$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        SymptomcheckerActions.getAssessmentDetail,
        SymptomcheckerActions.retryGetAssessmentDetailClicked,
      ),
      switchMap(({ assessmentId }) =>
        this.assessments.getAssessment(assessmentId).pipe(
          map((assessment) => SymptomcheckerActions.getAssessmentDetailSucceeded({ assessment })),
          mapErrorToFailure(SymptomcheckerActions.getAssessmentDetailFailed),
          // A late answer must not take the place of a new result.
          takeUntil(this.actions$.pipe(ofType(SymptomcheckerActions.evaluateAssessmentSuccess))),
        ),
      ),
    ),
  );
}
