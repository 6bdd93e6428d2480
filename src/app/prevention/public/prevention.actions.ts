import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import { withReason } from '@vylo/core/request/gone';
import { type ProfileChanges, keptInProfile } from '@vylo/profile/public/profile.actions';
import type { PreventionAssessment, PreventionResultRow, SavedAssessment } from './prevention-assessment';
import type { AnsweredQuestion, PreventionQuestion } from './prevention-question';

interface Person {
  /** Empty when nobody wants to say it. */
  name: string;
  /** yyyy-MM-dd */
  birthdate: string;
  gender: 'm' | 'f';
}
interface Result {
  result: PreventionResultRow[];
}
interface Measured {
  saveInProfile: boolean;
}

const events = createActionGroup({
  source: 'Prevention',
  events: {
    'Reset Prevention': emptyProps(),
    'Start Prevention': emptyProps(),
    'Main Page Entered': emptyProps(),
    'Set General Questions': emptyProps(),
    'Select Answer': props<{ question: AnsweredQuestion }>(),
    'Next Question': emptyProps(),
    'Go Back': emptyProps(),
    'Clear Result': emptyProps(),
    'Prevention Assessment Page Entered': props<{ assessmentId: string }>(),
    'Load Prevention Assessment Retried': props<{ assessmentId: string }>(),
    /** The user wants the answers about themselves kept in the profile. */
    'Profile Properties Updated': keptInProfile<ProfileChanges & { successMessage: string }>(),
  },
});

const answers = createActionGroup({
  source: 'Prevention Answer',
  events: {
    'Further Cholesterol Questions Skipped': emptyProps(),
    'Evaluate Unspecific Assessment': emptyProps(),
  },
});

const api = createActionGroup({
  source: 'Prevention API',
  events: {
    'Evaluate Unspecific Assessment Success': props<Result>(),
    'Evaluate Unspecific Assessment Failed': emptyProps(),
    'Evaluate Specific Assessment': emptyProps(),
    'Evaluate Specific Assessment Success': props<Result>(),
    'Evaluate Specific Assessment Failed': emptyProps(),
    'Load Prevention Assessment Succeeded': props<{ assessment: PreventionAssessment }>(),
    'Prevention Assessment Already Loaded': props<{ assessment: PreventionAssessment }>(),
  },
});

/** Each carries its answer under the name of the risk factor. */
const riskFactors = {
  setHighBlood: createAction(
    '[Prevention Answer] Set High Blood To Assessment',
    props<{ highBlood: boolean }>(),
  ),
  setDiabetes: createAction('[Prevention Answer] Set Diabetes To Assessment', props<{ diabetes: boolean }>()),
  setSmoke: createAction('[Prevention Answer] Set Smoke To Assessment', props<{ smoke: boolean }>()),
  setFamilyDiabetes: createAction(
    '[Prevention Answer] Set Family Diabetes To Assessment',
    props<{ familyDiabetes: boolean }>(),
  ),
  setGlutenIntolerance: createAction(
    '[Prevention Answer] Set Gluten Intolerance To Assessment',
    props<{ glutenIntolerance: boolean }>(),
  ),
  setPregnancyDiabetes: createAction(
    '[Prevention Answer] Set Pregnancy Diabetes To Assessment',
    props<{ pregnancyDiabetes: boolean }>(),
  ),
  setPolycysticOvarianSyndrome: createAction(
    '[Prevention Answer] Set Polycystic Ovarian Syndrome To Assessment',
    props<{ polycysticOvarianSyndrome: boolean }>(),
  ),
  setFamilyHeartAttack: createAction(
    '[Prevention Answer] Set Family Heart Attack To Assessment',
    props<{ familyHeartAttack: boolean }>(),
  ),
  setFamilyIntestinalCancer: createAction(
    '[Prevention Answer] Set Family Intestinal Cancer To Assessment',
    props<{ familyIntestinalCancer: boolean }>(),
  ),
  setChronicIntestinalDisease: createAction(
    '[Prevention Answer] Set Chronic Intestinal Disease To Assessment',
    props<{ chronicIntestinalDisease: boolean }>(),
  ),
  setFamilyBreastOvarianCancer: createAction(
    '[Prevention Answer] Set Family Breast Ovarian Cancer To Assessment',
    props<{ familyBreastOvarianCancer: boolean }>(),
  ),
  setFamilyOsteoporose: createAction(
    '[Prevention Answer] Set Family Osteoporose To Assessment',
    props<{ familyOsteoporose: boolean }>(),
  ),
  setBoneFractures: createAction(
    '[Prevention Answer] Set Bone Fractures To Assessment',
    props<{ boneFractures: boolean }>(),
  ),
  setRheumatoidArthritis: createAction(
    '[Prevention Answer] Set Rheumatoid Arthritis To Assessment',
    props<{ rheumatoidArthritis: boolean }>(),
  ),
  setCortisoneTablets: createAction(
    '[Prevention Answer] Set Cortisone Tablets To Assessment',
    props<{ cortisoneTablets: boolean }>(),
  ),
  setCortisoneInjections: createAction(
    '[Prevention Answer] Set Cortisone Injections To Assessment',
    props<{ cortisoneInjections: boolean }>(),
  ),
};

export const PreventionActions = {
  ...events,
  ...answers,
  ...api,
  ...riskFactors,
  startForMe: createAction('[Prevention] Start Prevention For Me'),
  startForOther: createAction('[Prevention] Start Prevention For Other', props<Person>()),
  setPatientData: createAction(
    '[Prevention] Set Patient Data To Assessment',
    props<Person & { forOther: boolean }>(),
  ),
  prevQuestion: createAction('[Prevention] Previous Question'),
  setHeight: createAction(
    '[Prevention Answer] Set Height To Assessment',
    props<Measured & { height: number }>(),
  ),
  setWeight: createAction(
    '[Prevention Answer] Set Weight To Assessment',
    props<Measured & { weight: number }>(),
  ),
  skipFamilyBreastOvarianCancer: createAction('[Prevention Answer] skip family breast ovarianCancer'),
  loadSpecificQuestionSets: createAction('[Prevention] Load Specific QuestionSet'),
  loadSpecificQuestionSetsFailed: createAction('[Prevention] Load Specific QuestionSet Failed'),
  loadSpecificQuestionSetsFromResult: createAction(
    '[Prevention Result] Load Specific QuestionsSet From Result Screen',
  ),
  addSpecificQuestions: createAction(
    '[Prevention] Add Specific Questions To Queue',
    props<{ questions: PreventionQuestion[] }>(),
  ),
  saveAssessmentSucceeded: createAction(
    '[Prevention API] Saving Assessment Succeeded',
    props<{ assessment: SavedAssessment }>(),
  ),
  saveAssessmentFailed: createAction('[Prevention API] Saving Assessment Failed'),
  loadPreventionAssessmentFailed: createAction('[Dossier API] Load Prevention Assessment Failed', withReason),
};
