import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { EMPTY, type Observable, concat } from 'rxjs';
import { concatMap, endWith, filter, first, ignoreElements, map, switchMap } from 'rxjs/operators';
import { type ChatAnswer, SymptomStatus } from '../public/chat-item';
import { SymptomcheckerActions } from '../public/symptomchecker.actions';
import { SymptomcheckerService } from '../public/symptomchecker.service';
import { selectNextQuestion } from '../public/symptomchecker.store';
import { mapStepError } from './map-step-error';
import { perDialog } from './per-dialog';

const hasSymptom = ({ status }: ChatAnswer) => status === SymptomStatus.HAVE_SYMPTOM;

/** The symptoms that a dialog is about: the main one, and those that come with it. */
@Injectable()
export class SymptomChoiceEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly symptomchecker = inject(SymptomcheckerService);

  readonly chooseMainSymptom$ = createEffect(() =>
    perDialog(
      this.actions$,
      this.actions$.pipe(
        ofType(SymptomcheckerActions.chooseMainSymptom),
        switchMap(({ symptomCode }) =>
          this.symptomchecker.chooseMainSymptom(symptomCode).pipe(
            map(() => SymptomcheckerActions.chooseMainSymptomSuccess()),
            mapStepError(SymptomcheckerActions.chooseMainSymptomFailed),
          ),
        ),
      ),
    ),
  );

  readonly askForRelatedSymptoms$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.chooseMainSymptomSuccess),
      map(() => SymptomcheckerActions.relatedSymptomList()),
    ),
  );

  /** The backend hears at once of what was unticked, but only at the end of what is ticked. */
  readonly reportUntick$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.toggleRelatedSymptomAnswer),
      concatLatestFrom(() => this.store.select(selectNextQuestion)),
      map(([{ answer }, question]) => question?.answers.find(({ code }) => code === answer.code)),
      filter((answer) => answer !== undefined),
      filter((answer) => !hasSymptom(answer)),
      map((answer) => SymptomcheckerActions.deselectSymptom({ answer })),
    ),
  );

  /** One after another: a symptom that was unticked must be gone before the others are confirmed. */
  readonly sendRelatedSymptoms$ = createEffect(() =>
    perDialog(
      this.actions$,
      this.actions$.pipe(
        ofType(SymptomcheckerActions.deselectSymptom, SymptomcheckerActions.selectSymptoms),
        concatMap((action) =>
          action.type === SymptomcheckerActions.deselectSymptom.type
            ? this.deselect(action.answer)
            : this.confirm(action.symptoms),
        ),
      ),
    ),
  );

  readonly closeList$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.selectSymptomsSuccess),
      map(() => SymptomcheckerActions.noOtherSymptoms()),
    ),
  );

  readonly noOtherSymptoms$ = createEffect(() =>
    perDialog(
      this.actions$,
      this.actions$.pipe(
        ofType(SymptomcheckerActions.noOtherSymptoms),
        switchMap(() =>
          this.symptomchecker.noOtherSymptoms().pipe(
            map(() => SymptomcheckerActions.noOtherSymptomsSuccess()),
            mapStepError(SymptomcheckerActions.noOtherSymptomsFailed),
          ),
        ),
      ),
    ),
  );

  readonly askAboutSymptoms$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.noOtherSymptomsSuccess),
      map(() => SymptomcheckerActions.specificQuestions()),
    ),
  );

  private deselect(answer: ChatAnswer): Observable<Action> {
    return this.symptomchecker.deselectSymptom(answer.code).pipe(
      map(() => SymptomcheckerActions.deselectSymptomSuccess()),
      mapStepError(() => SymptomcheckerActions.deselectSymptomFailed({ answer })),
    );
  }

  private confirm(symptoms: readonly ChatAnswer[]): Observable<Action> {
    return this.store.select(selectNextQuestion).pipe(
      first(),
      switchMap((question) => {
        // An untick has failed meanwhile: the list shows again, and the user decides anew.
        if (question?.answers !== symptoms) return EMPTY;
        const requests = symptoms
          .filter(hasSymptom)
          .map(({ code }) => this.symptomchecker.selectSymptom(code));
        return concat(...requests).pipe(
          ignoreElements(),
          endWith(SymptomcheckerActions.selectSymptomsSuccess()),
          mapStepError(SymptomcheckerActions.selectSymptomsFailed),
        );
      }),
    );
  }
}
