import { logger } from '@vylo/core/logger/logger';
import rules from '../../../assets/prevention/rules.dmn' with { loader: 'text' };
import { TEXTS } from '../../../testing/app';
import { NO_RISK_FACTORS, RISK_FACTORS, type RiskFactor } from '../public/prevention-assessment';
import {
  PREVENTION_QUESTIONS,
  type PreventionQuestion,
  type PreventionQuestionId,
  getSpeficicQuestions,
} from '../public/prevention-question';
import { preventionFeature } from '../public/prevention.store';
import { type DecisionGraph, loadDecisionModel } from './decision-graph';
import { handleAnswer } from './handle-answer';
import { screeningTexts } from './result/screening-texts';
import { type DecisionResult, runDecision } from './run-decision';

interface Row {
  result_set: string;
  result_recommendation: string;
  riskfactor?: boolean;
}
type Person = [age: number, gender: 'm' | 'f', risk?: RiskFactor];

const OLDEST = 110;
const AGES = Array.from({ length: OLDEST + 1 }, (_, age) => age);
const GENDERS = ['m', 'f'] as const;

// A busy machine needs the time.
describe('the rules', { timeout: 120_000 }, () => {
  let graph: DecisionGraph;
  beforeAll(async () => (graph = await loadDecisionModel(rules)));
  // Children get no recommendation.
  beforeEach(() => void vi.spyOn(logger, 'warn').mockReturnValue());

  const decided = new Map<string, DecisionResult>();
  function decide(decision: string, [age, gender, risk]: Person): DecisionResult {
    const key = [decision, age, gender, risk].join();
    const answers = { ...NO_RISK_FACTORS, ...(risk && { [risk]: true }) };
    const result = decided.get(key) ?? runDecision(decision, graph, { ...answers, age, gender });
    decided.set(key, result);
    return result;
  }

  const rowOf = (type: string, ...person: Person) =>
    (decide('voe_result_set', person) as unknown as Row[]).find(({ result_set }) => result_set === type);

  const questionsFor = (...person: Person) =>
    getSpeficicQuestions(
      (decide('voe_question_set_specific', person) as { question_set: string }[]).map(
        (rule) => rule.question_set,
      ),
    );

  /** "18–39"; the oldest have no end. */
  function agesWhere(isSo: (age: number) => boolean): string {
    const ages = AGES.filter(isSo);
    const [first = 0, last = 0] = [ages[0], ages.at(-1)];
    expect(ages).toHaveLength(ages.length && last - first + 1);
    return ages.length ? `${first}–${last === OLDEST ? '' : last}` : '';
  }

  it.each([
    ['blood_pressure', 'recommended', '18–39', '18–39'],
    ['blood_pressure_yearly', 'recommended', '40–', '40–'],
    ['cholesterol', 'recommended', '40–74', '50–74'],
    ['intestinal_cancer', 'recommended', '50–75', '50–75'],
    ['mammography', 'recommended', '', '50–74'],
    ['cervical', 'recommended', '', '21–69'],
    ['osteoporose', 'recommended', '', '65–'],
    ['glaucoma', 'controversial', '50–', '50–'],
    ['prostate_specific_antigen', 'controversial', '50–69', ''],
  ])('see %s as %s for men of %s and women of %s', (type, recommendation, men, women) => {
    const agesOf = (gender: 'm' | 'f') =>
      agesWhere((age) => rowOf(type, age, gender)?.result_recommendation === recommendation);
    expect([agesOf('m'), agesOf('f')]).toEqual([men, women]);
  });

  const BLOOD_SUGAR = ['overweight', 'highBlood', 'smoke', 'familyDiabetes', 'glutenIntolerance'] as const;
  it.each<[type: string, risks: readonly RiskFactor[], men: string, women: string]>([
    ['blood_pressure', ['overweight', 'highBlood', 'diabetes'], '18–39', '18–39'],
    ['cholesterol', ['diabetes', 'familyHeartAttack'], '18–74', '18–74'],
    ['blood_sugar_male', BLOOD_SUGAR, '35–74', ''],
    ['blood_sugar_female', [...BLOOD_SUGAR, 'pregnancyDiabetes', 'polycysticOvarianSyndrome'], '', '35–74'],
    ['aortic_aneurysm', ['smoke'], '65–75', ''],
    ['intestinal_cancer', ['familyIntestinalCancer', 'chronicIntestinalDisease'], '40–75', '40–75'],
    ['mammography', ['familyBreastOvarianCancer'], '', '40–74'],
    [
      'osteoporose',
      [
        'familyOsteoporose',
        'boneFractures',
        'rheumatoidArthritis',
        'cortisoneTablets',
        'cortisoneInjections',
      ],
      '',
      '50–',
    ],
  ])('recommend %s for %j to men of %s and women of %s', (type, risks, men, women) => {
    for (const risk of risks) {
      const agesOf = (gender: 'm' | 'f') =>
        agesWhere((age) => rowOf(type, age, gender, risk)?.riskfactor === true);
      expect([risk, agesOf('m'), agesOf('f')]).toEqual([risk, men, women]);
    }
  });

  /** What a "yes" sets. Height and weight tell who is overweight. */
  function riskOf(question: PreventionQuestion): RiskFactor | undefined {
    if (!question.answers) return 'overweight';
    const action = handleAnswer({ ...question, providedAnswer: true });
    return RISK_FACTORS.find((risk) => risk in action);
  }

  it.each(GENDERS)('ask nothing (%s) that changes no result', (gender) => {
    for (const age of AGES) {
      const usual = decide('voe_result_set', [age, gender]);
      const risks = questionsFor(age, gender).flatMap((question) => riskOf(question) ?? []);
      const idle = risks.filter(
        (risk) => JSON.stringify(decide('voe_result_set', [age, gender, risk])) === JSON.stringify(usual),
      );
      expect([age, idle]).toEqual([age, []]);
    }
  });

  it('have a title and all texts for what they recommend', () => {
    const people = GENDERS.flatMap((gender) =>
      AGES.flatMap((age) => [undefined, ...RISK_FACTORS].map((risk): Person => [age, gender, risk])),
    );
    const rows = people.flatMap((person) => decide('voe_result_set', person) as unknown as Row[]);
    const screenings = new Map(rows.map((row) => [`${row.result_set} ${row.riskfactor}`, row]));
    expect(screenings.size).toBe(17);
    for (const {
      result_set: type,
      result_recommendation: recommendation,
      riskfactor,
    } of screenings.values()) {
      const { sections, ...texts } = screeningTexts({ type, recommendation, riskfactor }, TEXTS);
      expect(texts, type).toEqual({ title: expect.any(String), recommendation: expect.any(String) });
      const names = sections.map(({ name }) => name).filter((name) => name !== 'cost');
      expect(names, type).toEqual(['riskFactors', 'turnTo', 'costCoverage', 'benefitsAndRisks']);
    }
  });

  it('ask questions that have words, also about somebody else', () => {
    const texts = Object.keys(TEXTS.prevention.question);
    const keys = PREVENTION_QUESTIONS.map(({ textKey }) => textKey);
    const forOther = keys.filter((key) => !['recommendation', 'completion'].includes(key));
    expect(texts.sort()).toEqual([...keys, ...forOther.map((key) => `${key}ForOther`)].sort());
  });
});

it.each<[PreventionQuestionId, RiskFactor]>([
  ['SMOKE', 'smoke'],
  ['HIGH_BLOOD', 'highBlood'],
  ['DIABETES', 'diabetes'],
  ['FAMILY_DIABETES', 'familyDiabetes'],
  ['PREGNANCY_DIABETES', 'pregnancyDiabetes'],
  ['POLYCYSTIC_OVARIAN_SYNDROME', 'polycysticOvarianSyndrome'],
  ['GLUTEN_INTOLERANCE', 'glutenIntolerance'],
  ['HEART_ATTACK_MOTHER', 'familyHeartAttack'],
  ['FAMILY_INTESTINAL_CANCER', 'familyIntestinalCancer'],
  ['CHRONIC_INTENSTINAL_DISEASE', 'chronicIntestinalDisease'],
  ['FAMILY_BREAST_OVARIAN_CANCER_1', 'familyBreastOvarianCancer'],
  ['FAMILY_OSTEOPOROSE', 'familyOsteoporose'],
  ['BONE_FRACTURES', 'boneFractures'],
  ['RHEUMATOID_ARTHRITIS', 'rheumatoidArthritis'],
  ['CORTISONE_TABLETS', 'cortisoneTablets'],
  ['CORTISONE_INJECTIONS', 'cortisoneInjections'],
])('"yes" to %s is the risk %s and no other', (id, factor) => {
  const action = handleAnswer({ id, textKey: '', providedAnswer: true });
  const { assessment } = preventionFeature.reducer(undefined, action);
  expect(RISK_FACTORS.filter((each) => assessment[each])).toEqual([factor]);
});
