import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { isGone } from '@vylo/core/request/gone';
import { isRefused } from '@vylo/core/request/failure';
import { notifyError } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { isOfType } from '@vylo/dossier/public/dossier-item';
import { selectEntities, selectRequestState } from '@vylo/dossier/public/dossier.selectors';
import { DossierService } from '@vylo/dossier/public/dossier.service';
import { selectAccountId } from '@vylo/identity/public/shared-auth.store';
import { type Observable, of, throwError } from 'rxjs';
import {
  catchError,
  concatMap,
  exhaustMap,
  filter,
  first,
  map,
  switchMap,
  takeUntil,
  tap,
} from 'rxjs/operators';
import type {
  PreventionAssessment,
  PreventionResultRow,
  SavedAssessment,
} from '../public/prevention-assessment';
import { PreventionAssessmentService } from '../public/prevention-assessment.service';
import { PreventionActions } from '../public/prevention.actions';
import { selectAssessment } from '../public/prevention.store';
import { injectQuestionsLeft } from './questions-left';
import { RulesEngineService } from './rules-engine.service';

/** What the answers lead to, and its place in the dossier. */
@Injectable()
export class PreventionResultEffects {
  private readonly actions$ = inject(Actions);
  private readonly dossier = inject(DossierService);
  private readonly store = inject(Store);
  private readonly rulesEngine = inject(RulesEngineService);
  private readonly preventionAssessmentService = inject(PreventionAssessmentService);
  private readonly questionsLeft$ = injectQuestionsLeft();
  private readonly entries = this.store.selectSignal(selectRequestState);
  private readonly accountId = this.store.selectSignal(selectAccountId);
  private readonly texts = injectTexts();

  /** All results of one way through the questions are one entry of the dossier. Its id comes with the first answer. */
  private run: { id?: string } = {};
  /** Of these the dossier may still hold an earlier result, with answers that were taken back. */
  private readonly savedIds = new Set<string>();

  readonly evaluateUnspecificAssessment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.evaluateUnspecificAssessment),
      exhaustMap(() =>
        this.evaluate().pipe(
          map((result) => PreventionActions.evaluateUnspecificAssessmentSuccess({ result })),
          mapErrorToFailure(PreventionActions.evaluateUnspecificAssessmentFailed),
        ),
      ),
    ),
  );

  readonly evaluateSpecificAssessment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.evaluateSpecificAssessment),
      exhaustMap(() =>
        this.evaluate().pipe(
          map((result) => PreventionActions.evaluateSpecificAssessmentSuccess({ result })),
          mapErrorToFailure(PreventionActions.evaluateSpecificAssessmentFailed),
        ),
      ),
    ),
  );

  readonly beginRun$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(PreventionActions.resetPrevention),
        tap(() => (this.run = {})),
      ),
    { dispatch: false },
  );

  readonly saveAssessment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        PreventionActions.evaluateSpecificAssessmentSuccess,
        PreventionActions.evaluateUnspecificAssessmentSuccess,
      ),
      concatLatestFrom(() => this.store.select(selectAssessment)),
      map(([, assessment]) => ({ assessment, run: this.run, accountId: this.accountId() })),
      // Guests have no dossier.
      filter(({ accountId }) => accountId !== undefined),
      concatMap(({ assessment, run, accountId }) =>
        of(run).pipe(
          // What still waited when the session ended must not reach the next user's dossier.
          filter(() => accountId === this.accountId()),
          switchMap(({ id }) => this.save({ ...assessment, id })),
          tap(({ id }) => {
            run.id = id;
            this.savedIds.add(id);
          }),
          // A late answer has no say in what is asked about the next person.
          filter(() => run === this.run),
          map((saved) => PreventionActions.saveAssessmentSucceeded({ assessment: saved })),
          mapErrorToFailure(PreventionActions.saveAssessmentFailed),
        ),
      ),
    ),
  );

  readonly loadPreventionAssessmentIfNotAlreadyLoaded$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        PreventionActions.preventionAssessmentPageEntered,
        PreventionActions.loadPreventionAssessmentRetried,
      ),
      concatLatestFrom(() => this.store.select(selectEntities)),
      switchMap(([{ assessmentId }, { [assessmentId]: entry }]) =>
        entry?.type === 'PREVENTION_ASSESSMENT' && !this.savedIds.has(assessmentId)
          ? of(PreventionActions.preventionAssessmentAlreadyLoaded({ assessment: entry }))
          : this.preventionAssessmentService.getAssessment(assessmentId).pipe(
              map((assessment) => PreventionActions.loadPreventionAssessmentSucceeded({ assessment })),
              mapErrorToFailure(PreventionActions.loadPreventionAssessmentFailed),
            ),
      ),
    ),
  );

  readonly notifyFailure$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        PreventionActions.loadSpecificQuestionSetsFailed,
        PreventionActions.evaluateUnspecificAssessmentFailed,
        PreventionActions.evaluateSpecificAssessmentFailed,
      ),
      map(() => notifyError({ message: this.texts().common.error.actionFailed })),
    ),
  );

  readonly notifySaveFailure$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.saveAssessmentFailed),
      map(() => notifyError({ message: this.texts().prevention.result.notSaved })),
    ),
  );

  private evaluate(): Observable<PreventionResultRow[]> {
    return this.store.select(selectAssessment).pipe(
      first(),
      switchMap((assessment) => this.rulesEngine.evaluateAssessment(assessment)),
      takeUntil(this.questionsLeft$),
    );
  }

  private save(assessment: PreventionAssessment): Observable<SavedAssessment> {
    const { id, ...unsaved } = assessment;
    const create = () => {
      const entries = this.entries().data;
      // The dossier may not have been loaded since the last one was saved.
      const known = entries && new Set([...entries.map((entry) => entry.id), ...this.savedIds]);
      return this.preventionAssessmentService
        .createAssessment(unsaved)
        .pipe(
          catchError((error: unknown) =>
            isRefused(error) || !known ? throwError(() => error) : this.findNew(unsaved, known, error),
          ),
        );
    };
    if (!id) return create();
    return this.preventionAssessmentService.updateAssessment({ ...assessment, id }).pipe(
      // The user has deleted the result meanwhile.
      catchError((error: unknown) => (isGone(error) ? create() : throwError(() => error))),
    );
  }

  /** Only the answer may have got lost: then the dossier has an entry about the person that was not there before. */
  private findNew(
    { birthDate, gender }: PreventionAssessment,
    known: ReadonlySet<string>,
    error: unknown,
  ): Observable<SavedAssessment> {
    return this.dossier.getItems(false).pipe(
      map(({ items }) =>
        items
          .filter(isOfType('PREVENTION_ASSESSMENT'))
          .find((entry) => entry.birthDate === birthDate && entry.gender === gender && !known.has(entry.id)),
      ),
      switchMap((found) => (found ? of(found) : throwError(() => error))),
    );
  }
}
