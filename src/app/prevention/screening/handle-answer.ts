import type { Action } from '@ngrx/store';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import type {
  AnsweredQuestion,
  PreventionQuestion,
  PreventionQuestionId,
} from '../public/prevention-question';
import { PreventionActions as Actions } from '../public/prevention.actions';

type Handler = (question: AnsweredQuestion) => Action;

const onYes =
  (toAction: (isYes: boolean) => Action): Handler =>
  ({ providedAnswer }) =>
    toAction(providedAnswer === true);

const heartAttack = onYes((isYes) =>
  isYes ? Actions.setFamilyHeartAttack({ familyHeartAttack: true }) : Actions.nextQuestion(),
);
const breastOrOvarianCancer = onYes((isYes) =>
  isYes ? Actions.setFamilyBreastOvarianCancer({ familyBreastOvarianCancer: true }) : Actions.nextQuestion(),
);

const HANDLERS: Readonly<Record<PreventionQuestionId, Handler>> = {
  RECOMMENDATION: ({ providedAnswer }) =>
    providedAnswer === 'unspecific'
      ? Actions.evaluateUnspecificAssessment()
      : Actions.loadSpecificQuestionSets(),
  HEIGHT: ({ providedAnswer, saveInProfile = false }) =>
    Actions.setHeight({ height: Number(providedAnswer), saveInProfile }),
  WEIGHT: ({ providedAnswer, saveInProfile = false }) =>
    Actions.setWeight({ weight: Number(providedAnswer), saveInProfile }),
  SMOKE: onYes((smoke) => Actions.setSmoke({ smoke })),
  HIGH_BLOOD: onYes((highBlood) => Actions.setHighBlood({ highBlood })),
  DIABETES: onYes((diabetes) => Actions.setDiabetes({ diabetes })),
  FAMILY_DIABETES: onYes((familyDiabetes) => Actions.setFamilyDiabetes({ familyDiabetes })),
  PREGNANCY_DIABETES: onYes((pregnancyDiabetes) => Actions.setPregnancyDiabetes({ pregnancyDiabetes })),
  POLYCYSTIC_OVARIAN_SYNDROME: onYes((polycysticOvarianSyndrome) =>
    Actions.setPolycysticOvarianSyndrome({ polycysticOvarianSyndrome }),
  ),
  GLUTEN_INTOLERANCE: onYes((glutenIntolerance) => Actions.setGlutenIntolerance({ glutenIntolerance })),
  FAMILY_HEART_ATTACK: heartAttack,
  HEART_ATTACK_FATHER: heartAttack,
  HEART_ATTACK_MOTHER: heartAttack,
  FAMILY_INTESTINAL_CANCER: onYes((familyIntestinalCancer) =>
    Actions.setFamilyIntestinalCancer({ familyIntestinalCancer }),
  ),
  CHRONIC_INTENSTINAL_DISEASE: onYes((chronicIntestinalDisease) =>
    Actions.setChronicIntestinalDisease({ chronicIntestinalDisease }),
  ),
  // Whether there was any; the others ask for more.
  FAMILY_BREAST_OVARIAN_CANCER_0: onYes((isYes) =>
    isYes ? Actions.nextQuestion() : Actions.skipFamilyBreastOvarianCancer(),
  ),
  FAMILY_BREAST_OVARIAN_CANCER_1: breastOrOvarianCancer,
  FAMILY_BREAST_OVARIAN_CANCER_2: breastOrOvarianCancer,
  FAMILY_BREAST_OVARIAN_CANCER_3: breastOrOvarianCancer,
  FAMILY_BREAST_OVARIAN_CANCER_4: breastOrOvarianCancer,
  FAMILY_BREAST_OVARIAN_CANCER_5: breastOrOvarianCancer,
  FAMILY_BREAST_OVARIAN_CANCER_6: breastOrOvarianCancer,
  FAMILY_BREAST_OVARIAN_CANCER_7: breastOrOvarianCancer,
  FAMILY_OSTEOPOROSE: onYes((familyOsteoporose) => Actions.setFamilyOsteoporose({ familyOsteoporose })),
  BONE_FRACTURES: onYes((boneFractures) => Actions.setBoneFractures({ boneFractures })),
  RHEUMATOID_ARTHRITIS: onYes((rheumatoidArthritis) =>
    Actions.setRheumatoidArthritis({ rheumatoidArthritis }),
  ),
  CORTISONE_TABLETS: onYes((cortisoneTablets) => Actions.setCortisoneTablets({ cortisoneTablets })),
  CORTISONE_INJECTIONS: onYes((cortisoneInjections) =>
    Actions.setCortisoneInjections({ cortisoneInjections }),
  ),
  COMPLETION: () => Actions.evaluateSpecificAssessment(),
};

/** What an answer means for the assessment. */
export const handleAnswer: Handler = (question) => HANDLERS[question.id](question);

/** The answer that the user's profile gives already. */
export function handleQuestionSkip(
  question: PreventionQuestion | undefined,
  profile: UserProfile | undefined,
): Action[] {
  if (question?.id === 'HEIGHT' && profile?.height)
    return [Actions.setHeight({ height: profile.height, saveInProfile: false })];
  if (question?.id === 'WEIGHT' && profile?.weight)
    return [Actions.setWeight({ weight: profile.weight, saveInProfile: false })];
  return [];
}
