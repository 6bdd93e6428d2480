import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { back, go, goAsRoot, notifySuccess } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectName, selectProfile } from '@vylo/profile/public/profile.selectors';
import { exhaustMap, filter, map, mergeMap, switchMap, take, takeUntil } from 'rxjs/operators';
import { getSpeficicQuestions } from '../public/prevention-question';
import { PreventionActions } from '../public/prevention.actions';
import { selectAssessment, selectChatIndexHistory, selectCurrentQuestion } from '../public/prevention.store';
import { handleAnswer, handleQuestionSkip } from './handle-answer';
import { injectQuestionsLeft } from './questions-left';
import { RulesEngineService } from './rules-engine.service';

/**
 * Nothing of one person may reach the questions about the next. Only now: who came back to the choice by the
 * browser's button finds their questions again.
 */
const begin = (patient: Parameters<typeof PreventionActions.setPatientData>[0]) => [
  PreventionActions.resetPrevention(),
  PreventionActions.setPatientData(patient),
];

/** The way through the questions. */
@Injectable()
export class PreventionEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly rulesEngine = inject(RulesEngineService);
  private readonly questionsLeft$ = injectQuestionsLeft();
  private readonly texts = injectTexts();

  // The person

  /** Without age and gender there is nothing to recommend: the first page asks for what the profile lacks. */
  readonly startForMe$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.startForMe),
      concatLatestFrom(() => [this.store.select(selectName), this.store.select(selectProfile)]),
      mergeMap(([, name, profile]) =>
        profile?.birthdate && profile.gender
          ? begin({ name, birthdate: profile.birthdate, gender: profile.gender, forOther: false })
          : [go({ path: ['/prevention/start'] })],
      ),
    ),
  );

  readonly startForOther$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.startForOther),
      mergeMap(({ name, birthdate, gender }) => begin({ name, birthdate, gender, forOther: true })),
    ),
  );

  readonly goToPrevention$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.setPatientData),
      map(() => PreventionActions.startPrevention()),
    ),
  );

  readonly startPrevention$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.startPrevention),
      map(() => goAsRoot({ path: ['/prevention/main'] })),
    ),
  );

  // Questions

  readonly loadGeneralQuestions$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.mainPageEntered),
      map(() => PreventionActions.setGeneralQuestions()),
    ),
  );

  readonly loadSpecificQuestionSetsFromResult$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.loadSpecificQuestionSetsFromResult),
      map(() => PreventionActions.loadSpecificQuestionSets()),
    ),
  );

  readonly loadSpecificQuestionSets$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.loadSpecificQuestionSets),
      concatLatestFrom(() => this.store.select(selectAssessment)),
      // A second tap would skip a question.
      exhaustMap(([, assessment]) =>
        this.rulesEngine.getSpecificQuestionSet(assessment).pipe(
          map((setNames) =>
            PreventionActions.addSpecificQuestions({ questions: getSpeficicQuestions(setNames) }),
          ),
          mapErrorToFailure(PreventionActions.loadSpecificQuestionSetsFailed),
          takeUntil(this.questionsLeft$),
        ),
      ),
    ),
  );

  readonly addSpecificQuestions$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.addSpecificQuestions),
      map(() => PreventionActions.nextQuestion()),
    ),
  );

  /** Nobody is asked what their profile says already. */
  readonly nextQuestion$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.nextQuestion),
      concatLatestFrom(() => [
        this.store.select(selectCurrentQuestion),
        this.store.select(selectAssessment),
        this.store.select(selectProfile),
      ]),
      filter(([, , { forOther }]) => !forOther),
      mergeMap(([, question, , profile]) => handleQuestionSkip(question, profile)),
    ),
  );

  readonly goBack$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.goBack),
      concatLatestFrom(() => [
        this.store.select(selectAssessment),
        this.store.select(selectChatIndexHistory),
      ]),
      map(([, { result }, answered]) => {
        if (result) return PreventionActions.clearResult();
        return answered.length > 0 ? PreventionActions.prevQuestion() : back();
      }),
    ),
  );

  // Answers

  readonly selectAnswer$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.selectAnswer),
      map(({ question }) => handleAnswer(question)),
    ),
  );

  readonly setAnswerToAssessment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        PreventionActions.setWeight,
        PreventionActions.setHeight,
        PreventionActions.setHighBlood,
        PreventionActions.setSmoke,
        PreventionActions.setDiabetes,
        PreventionActions.setFamilyDiabetes,
        PreventionActions.setGlutenIntolerance,
        PreventionActions.setPregnancyDiabetes,
        PreventionActions.setPolycysticOvarianSyndrome,
        PreventionActions.setFamilyIntestinalCancer,
        PreventionActions.setChronicIntestinalDisease,
        PreventionActions.setFamilyOsteoporose,
        PreventionActions.setBoneFractures,
        PreventionActions.setRheumatoidArthritis,
        PreventionActions.setCortisoneTablets,
        PreventionActions.setCortisoneInjections,
      ),
      map(() => PreventionActions.nextQuestion()),
    ),
  );

  /** The skip counts from the question after the answered one. */
  readonly setFamilyHeartAttack$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.setFamilyHeartAttack),
      mergeMap(() => [
        PreventionActions.nextQuestion(),
        PreventionActions.furtherCholesterolQuestionsSkipped(),
      ]),
    ),
  );

  readonly setFamilyBreastOvarianCancer$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.setFamilyBreastOvarianCancer),
      map(() => PreventionActions.skipFamilyBreastOvarianCancer()),
    ),
  );

  // The profile

  readonly updateProfile$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PreventionActions.setHeight, PreventionActions.setWeight),
      concatLatestFrom(() => this.store.select(selectAssessment)),
      filter(([{ saveInProfile }, { forOther }]) => saveInProfile && !forOther),
      map(([answer]) =>
        PreventionActions.profilePropertiesUpdated({
          userProfile: 'height' in answer ? { height: answer.height } : { weight: answer.weight },
          successMessage: this.texts().auth.personalDetails.saveSuccessMessage,
        }),
      ),
    ),
  );

  /** Once, and with the result: before, it would lie over the next question and its answers. */
  readonly notifyUser$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.updateRegisteredUserProfileSucceeded),
      map(({ originAction }) => originAction),
      ofType(PreventionActions.profilePropertiesUpdated),
      switchMap(({ successMessage }) =>
        this.store.select(selectAssessment).pipe(
          filter(({ result }) => Boolean(result)),
          take(1),
          map(() => notifySuccess({ message: successMessage })),
          takeUntil(this.actions$.pipe(ofType(PreventionActions.resetPrevention))),
        ),
      ),
    ),
  );
}
