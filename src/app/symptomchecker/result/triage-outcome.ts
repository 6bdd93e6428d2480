import type { Translations } from '@vylo/core/texts/translations';
import { InsuranceModelId } from '@vylo/profile/public/insurer-registry';
import type { Triage } from '../public/assessment-detail';

type RecommendationTexts = Translations['symptomchecker']['result']['recommendationTexts'];
export type RecommendedFeature = keyof Translations['symptomchecker']['recommendedFeatures'];

interface Recommendation {
  /** Outcomes of which insurers mostly ask the same. */
  group: 'emergency' | 'hospital' | 'doctor' | 'callcenter' | 'pharmacy' | 'other';
  title: keyof RecommendationTexts['title'];
  lead: keyof RecommendationTexts['lead'];
  /** Services that help now. */
  features: readonly RecommendedFeature[];
}

const recommend = (
  group: Recommendation['group'],
  text: Recommendation['title'] & Recommendation['lead'],
  ...features: RecommendedFeature[]
): Recommendation => ({ group, title: text, lead: text, features });

const EMERGENCY: Recommendation = {
  group: 'emergency',
  title: 'emergency',
  lead: 'emergencyAmbulance',
  features: [],
};
const SELF_CARE = recommend(
  'other',
  'selfcare',
  'HOME_REMEDIES',
  'MEDICATION',
  'PHARMACY_SEARCH',
  'MEDICAL_CONDITIONS',
);
const UNCLEAR = recommend('other', 'unclear');

/** What a triage can come to: where to go, and how soon. */
const recommendations = {
  'ambulance.emergency': EMERGENCY,
  'ambulance.immediately': EMERGENCY,
  'hospital.emergency': EMERGENCY,
  'hospital.immediately': recommend('hospital', 'hospitalImmediately'),
  'hospital.today': recommend('hospital', 'hospitalToday', 'MEDICAL_CONDITIONS'),
  'doctor.immediately': recommend('doctor', 'doctorImmediately', 'MEDICAL_CONDITIONS'),
  'doctor.today': recommend('doctor', 'doctorToday', 'MEDICAL_CONDITIONS'),
  'doctor.later': recommend('doctor', 'doctorLater', 'MEDICAL_CONDITIONS'),
  'callcenter.today': recommend('callcenter', 'callcenterToday', 'MEDICAL_CONDITIONS'),
  'callcenter.later': recommend('callcenter', 'callcenterLater', 'MEDICAL_CONDITIONS'),
  'pharmacy.today': recommend('pharmacy', 'pharmacyToday', 'MEDICATION', 'MEDICAL_CONDITIONS'),
  'pharmacy.later': recommend('pharmacy', 'pharmacyLater', 'MEDICATION', 'MEDICAL_CONDITIONS'),
  'selfcare.today': SELF_CARE,
  'selfcare.later': SELF_CARE,
  'selfcare.unclear': SELF_CARE,
  'unclear.today': UNCLEAR,
  'unclear.later': UNCLEAR,
  'unclear.unclear': UNCLEAR,
};
export type TriageOutcomeKey = keyof typeof recommendations;

const isKnown = (key: string): key is TriageOutcomeKey => Object.hasOwn(recommendations, key);

export interface TriageOutcome extends Recommendation {
  key: TriageOutcomeKey;
  urgency: 'danger' | 'warning' | 'ok';
}

/** Where nobody has a word for the place, what cannot wait goes by its urgency. */
const urgentWithoutPlace: Readonly<Partial<Record<string, TriageOutcomeKey>>> = {
  emergency: 'ambulance.emergency',
  immediately: 'doctor.immediately',
};

/** What nobody has a word for counts as unclear: then a doctor has to say. */
export function triageOutcome(triage: Triage | undefined): TriageOutcome {
  const { decisionItem1, decisionItems2 } = triage?.decisions ?? {};
  const urgency = `${decisionItem1?.decisionCode}`.toLowerCase();
  const found = `${decisionItems2?.[0]?.decisionCode}.${urgency}`.toLowerCase();
  return outcomeOf(isKnown(found) ? found : (urgentWithoutPlace[urgency] ?? 'unclear.unclear'));
}

const outcomeOf = (key: TriageOutcomeKey): TriageOutcome => ({
  key,
  urgency: urgencyOf(key),
  ...recommendations[key],
});

/** Known from the answers, before the triage has come to its end. */
export const EMERGENCY_OUTCOME = outcomeOf('ambulance.emergency');

function urgencyOf(key: TriageOutcomeKey): TriageOutcome['urgency'] {
  if (/emergency|immediately/.test(key)) return 'danger';
  return key.endsWith('later') ? 'ok' : 'warning';
}

const MODELS_WITH_TIME_FRAMES: readonly unknown[] = [InsuranceModelId.telmed, InsuranceModelId.quadrix];

/** What the insurer has to hear of: a treatment that could not wait, or a visit to come. */
export const timeFrameTypeFor = (modelId: unknown, { group }: TriageOutcome): 'EMERGENCY' | 'REFERRAL' =>
  MODELS_WITH_TIME_FRAMES.includes(modelId) && (group === 'emergency' || group === 'hospital')
    ? 'EMERGENCY'
    : 'REFERRAL';
