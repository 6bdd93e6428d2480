import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { isRefused } from '@vylo/core/request/failure';
import { go, goAsRoot, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { SESSION_LOST, SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { EMPTY, type Observable, merge, of, throwError } from 'rxjs';
import { catchError, filter, map, mergeMap, switchMap } from 'rxjs/operators';
import { ChatCategory, type ChatItem, ChatItemCode } from '../public/chat-item';
import { SymptomcheckerActions } from '../public/symptomchecker.actions';
import { SymptomcheckerService } from '../public/symptomchecker.service';
import {
  selectChatCategory,
  selectIsEmergency,
  selectLoading,
  selectSymptomcheckerState,
} from '../public/symptomchecker.store';
import { triageOutcome } from '../result/triage-outcome';
import { selectEvaluationRequest, selectStartParameters } from './dialog-requests';
import { mapStepError } from './map-step-error';
import { nextStep } from './next-step';
import { perDialog } from './per-dialog';

/** Steps that the backend is asked for without anything to tell it. */
const PLAIN_STEPS = [
  'generalQuestions',
  'chapterTree',
  'relatedSymptomList',
  'specificQuestions',
  'sharedQuestions',
] as const;

/** What comes once a stage has no more questions. */
const NEXT_STAGE: Partial<Record<ChatCategory, () => Action>> = {
  [ChatCategory.StartAsessment]: SymptomcheckerActions.generalQuestions,
  [ChatCategory.GeneralQuestions]: SymptomcheckerActions.chapterTree,
  [ChatCategory.Symptom]: SymptomcheckerActions.specificQuestions,
  [ChatCategory.SharedQuestions]: SymptomcheckerActions.evaluateAssessment,
};

/** Leads through a dialog: the backend says what to ask next, and at the end what to do. */
@Injectable()
export class SymptomcheckerEffects {
  private readonly actions$ = inject(Actions);
  private readonly isShown = injectIsShown();
  private readonly store = inject(Store);
  private readonly symptomchecker = inject(SymptomcheckerService);
  private readonly texts = injectTexts();

  readonly startAssessment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.startAssessment, SymptomcheckerActions.resetSymptomchecker),
      concatLatestFrom(() => this.store.select(selectStartParameters)),
      switchMap(([{ type }, parameters]) =>
        type === SymptomcheckerActions.resetSymptomchecker.type
          ? EMPTY
          : this.symptomchecker.startAssessment(parameters).pipe(
              map((response) => SymptomcheckerActions.startAssessmentSuccess({ response })),
              mapErrorToFailure(SymptomcheckerActions.startAssessmentFailed),
            ),
      ),
    ),
  );

  readonly takePlainStep$ = createEffect(() =>
    perDialog(
      this.actions$,
      merge(
        ...PLAIN_STEPS.map((step) =>
          this.actions$.pipe(
            ofType(SymptomcheckerActions[step]),
            switchMap(() =>
              this.symptomchecker[step]().pipe(
                map((response) => SymptomcheckerActions[`${step}Success`]({ response })),
                mapStepError(SymptomcheckerActions[`${step}Failed`]),
              ),
            ),
          ),
        ),
      ),
    ),
  );

  readonly provideAnswer$ = createEffect(() =>
    perDialog(
      this.actions$,
      this.actions$.pipe(
        ofType(SymptomcheckerActions.provideAnswer),
        switchMap(({ questionCode, answerCode }) =>
          this.symptomchecker.provideAnswer({ questionCode, answerCode }).pipe(
            map((response) => SymptomcheckerActions.provideAnswerSuccess({ response })),
            mapStepError(SymptomcheckerActions.provideAnswerFailed),
          ),
        ),
      ),
    ),
  );

  readonly readReply$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        SymptomcheckerActions.startAssessmentSuccess,
        SymptomcheckerActions.generalQuestionsSuccess,
        SymptomcheckerActions.chapterTreeSuccess,
        SymptomcheckerActions.relatedSymptomListSuccess,
        SymptomcheckerActions.specificQuestionsSuccess,
        SymptomcheckerActions.sharedQuestionsSuccess,
        SymptomcheckerActions.provideAnswerSuccess,
      ),
      concatLatestFrom(() => this.store.select(selectChatCategory)),
      map(([{ type, response }, stage]) => {
        const isFirst = type === SymptomcheckerActions.generalQuestionsSuccess.type;
        return nextStep(response, stage, this.texts().symptomchecker, isFirst);
      }),
    ),
  );

  readonly gotoNextCategory$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.gotoNextCategory),
      concatLatestFrom(() => this.store.select(selectChatCategory)),
      switchMap(([, stage]) => {
        const next = NEXT_STAGE[stage]?.();
        return next ? of(next) : EMPTY;
      }),
    ),
  );

  /** An answer that the backend may hold, as its reply got lost, goes first: else it counts and is never asked again. */
  readonly changeLastAnswer$ = createEffect(() =>
    perDialog(
      this.actions$,
      this.actions$.pipe(
        ofType(SymptomcheckerActions.changeLastAnswer),
        concatLatestFrom(() => this.store.select(selectSymptomcheckerState)),
        switchMap(([, { chatHistory, failure, nextQuestion }]) =>
          this.takeBack(failure && nextQuestion).pipe(
            // Refused: the backend never got that answer, so there is nothing to take back.
            catchError((error: unknown) => (isRefused(error) ? of(false) : throwError(() => error))),
            mergeMap(() =>
              this.takeBack(chatHistory[0]).pipe(
                map((isTold) =>
                  isTold
                    ? SymptomcheckerActions.changeLastAnswerSuccess()
                    : SymptomcheckerActions.changeLastAnswerWithoutApiCall(),
                ),
                mapStepError(SymptomcheckerActions.changeLastAnswerFailed),
              ),
            ),
            mapStepError(SymptomcheckerActions.provideAnswerFailed),
          ),
        ),
      ),
    ),
  );

  /** Nothing is taken back while a step is under way: its reply would be filed under the wrong question. */
  readonly changeLastAnswerFromAndroidBackButton$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.changeLastAnswerFromAndroidBackButton),
      concatLatestFrom(() => this.store.select(selectLoading)),
      filter(([, isLoading]) => !isLoading),
      map(() => SymptomcheckerActions.changeLastAnswer()),
    ),
  );

  readonly evaluateAssessment$ = createEffect(() =>
    perDialog(
      this.actions$,
      this.actions$.pipe(
        ofType(SymptomcheckerActions.evaluateAssessment, SymptomcheckerActions.evaluateAssessmentEmergency),
        concatLatestFrom(() => this.store.select(selectEvaluationRequest)),
        switchMap(([, request]) =>
          this.symptomchecker.evaluateAssessment(request).pipe(
            map((assessment) =>
              SymptomcheckerActions.evaluateAssessmentSuccess({ forOther: request.forOther, assessment }),
            ),
            mapStepError(SymptomcheckerActions.evaluateAssessmentFailed),
          ),
        ),
      ),
    ),
  );

  /** Who has left the dialog meanwhile stays where he or she is. */
  readonly showResult$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.evaluateAssessmentSuccess),
      mergeMap(({ assessment }) => {
        const path = ['symptomchecker', 'result', assessment.id];
        // Back from the result must not begin the questions anew.
        const show = goAsRoot({ path, options: { queryParams: { openFirstTime: true }, replaceUrl: true } });
        const saved = notifySuccess({
          message: this.texts().symptomchecker.actions.savedAssessmentInDossier,
        });
        const { group, urgency } = triageOutcome(assessment.assessment);
        if (!this.isOnScreen()) return [group === 'emergency' ? this.callRescue() : saved];
        // Nothing may lie over a result that cannot wait.
        return urgency === 'danger' || group === 'hospital' ? [show] : [show, saved];
      }),
    ),
  );

  /** The dialog itself says it to those who still see it. */
  readonly sendForHelp$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        SymptomcheckerActions.provideAnswerFailed,
        SymptomcheckerActions.evaluateAssessmentEmergency,
        SymptomcheckerActions.evaluateAssessmentFailed,
        SymptomcheckerActions.dialogForgotten,
      ),
      concatLatestFrom(() => this.store.select(selectIsEmergency)),
      filter(([, isEmergency]) => isEmergency && !this.isOnScreen()),
      map(() => this.callRescue()),
    ),
  );

  /** The login page, which comes now, knows of no emergency. */
  readonly sendForHelpWithoutSession$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SharedAuthActions.userSessionExpired, ...SESSION_LOST),
      concatLatestFrom(() => [
        this.store.select(selectIsEmergency),
        this.store.select(selectChatCategory),
        this.store.select(selectLoading),
      ]),
      // Who has got the result, or closed the dialog, has long read it.
      filter(
        ([, isEmergency, stage, isLoading]) =>
          isEmergency && stage !== ChatCategory.Scoring && (isLoading || this.isOnScreen()),
      ),
      map(() => this.callRescue()),
    ),
  );

  readonly startAgain$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.restartSymptomcheckerTimeframeExpired),
      map(() => go({ path: ['/symptomchecker'] })),
    ),
  );

  /** Whether the backend had to be told: it knows nothing of the app's own questions. */
  private takeBack(question: ChatItem | undefined): Observable<boolean> {
    return !question || Object.hasOwn(ChatItemCode, question.code)
      ? of(false)
      : this.symptomchecker
          .provideAnswer({ questionCode: question.code, answerCode: null })
          .pipe(map(() => true));
  }

  private callRescue(): Action {
    return notifyError({ message: this.texts().symptomchecker.result.messages.callRescue });
  }

  private isOnScreen(): boolean {
    return this.isShown('/symptomchecker/main');
  }
}
