import { addHours, differenceInYears } from 'date-fns';
import { Hono } from 'hono';
import { environment } from '../../src/app/core/settings/environment.ts';
import { type Language, normalizeLanguage } from '../../src/app/core/texts/language.ts';
import type {
  AssessmentDetail,
  TimeFrameStatus,
  Triage,
} from '../../src/app/symptomchecker/public/assessment-detail.ts';
import { hasTimeFrames } from '../../src/app/profile/public/insurance-product-rules.ts';
import type { Account } from '../accounts.ts';
import { textPdf } from '../pdf.ts';
import { type Text, say } from '../texts.ts';
import { recordKind } from './records.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';
import { causes, symptoms, tips } from './symptoms.ts';

/** By how likely they are, the first the most. */
const LIKELIHOODS = [70, 45, 30, 10];
const ALL_WELL: Text = {
  de: 'Nichts weist auf etwas Dringenderes hin.',
  fr: 'Rien n’indique quelque chose de plus urgent.',
  it: 'Nulla indica qualcosa di più urgente.',
  en: 'Nothing points to anything more urgent.',
};

/** A sample says what matters to it: `{ type: 'ASSESSMENT', id: 'mine', decisionCode: 'pharmacy.today' }`. */
export const assessments = recordKind(
  'ASSESSMENT',
  ({ id, dateTime, decisionCode = 'doctor.today' }, account) => {
    const { firstName, lastName, gender, birthdate, language } = account.profile;
    return {
      createDate: dateTime,
      symptomName: say(symptoms.knee.name, language),
      forOther: false,
      patientName: [firstName, lastName].join(' '),
      gender: gender ?? undefined,
      birthDate: birthdate ?? undefined,
      decisionCode,
      token: `token-${id}`,
      extensions: { timeFrameStatus: timeFrameStatusOf(account, decisionCode, dateTime) },
    };
  },
);
type SavedAssessment = ReturnType<typeof assessments.add>;

/** Why the triage came to what it did, where that is not as usual. */
const reasonsFor = new WeakMap<SavedAssessment, readonly Text[]>();

export function saveAssessment(
  account: Account,
  known: Partial<SavedAssessment>,
  reasons: readonly Text[],
  language: Language,
): AssessmentDetail {
  const saved = assessments.add(account, known);
  if (reasons.length > 0) reasonsFor.set(saved, reasons);
  return toDetail(saved, language);
}

/** Hours. */
const EMERGENCY_PERIOD = 10 * 24;

/** Whether the insurer waits to hear who treats the person, and still listens. */
function timeFrameStatusOf({ profile }: Account, decisionCode: string, dateTime: string): TimeFrameStatus {
  const isTreated = /^(ambulance|hospital|doctor)/i.test(decisionCode);
  if (!isTreated || !hasTimeFrames(profile.basicInsurance)) return 'not-eligible';
  const hours = /^doctor/i.test(decisionCode) ? environment.tessanTimeFramePeriod : EMERGENCY_PERIOD;
  return addHours(dateTime, hours) > new Date() ? 'eligible' : 'expired';
}

/** An assessment with all that the triage said. In an emergency that is only where to go. */
function toDetail(saved: SavedAssessment, language: Language): AssessmentDetail {
  const [place = '', urgency = ''] = (saved.decisionCode ?? '').toUpperCase().split('.');
  const decisions = {
    decisionItem1: { decisionCode: urgency },
    decisionItems2: [{ decisionCode: place }],
  };
  const isEmergency = place === 'AMBULANCE' || urgency === 'EMERGENCY';
  return { ...saved, assessment: { decisions, ...(isEmergency ? {} : explain(saved, language)) } };
}

function explain(saved: SavedAssessment, language: Language): Triage {
  const symptom = Object.values(symptoms).find(({ name }) =>
    Object.values(name).includes(saved.symptomName ?? ''),
  );
  if (!symptom) return {};
  const write = (text: Text | undefined) => (text ? say(text, language) : '');
  const articles = symptom.causes.map((cause, index) => ({
    commonName: write(causes[cause]?.name),
    commonDescription: write(causes[cause]?.description),
    likelihood: LIKELIHOODS[index] ?? 0,
  }));
  // They are for people who drink tea and stay in bed.
  const isBaby = saved.birthDate !== undefined && differenceInYears(saved.createDate, saved.birthDate) < 1;
  const recommendationsTexts = isBaby ? [] : symptom.tips.map((tip) => ({ text: write(tips[tip]) }));
  return {
    comments: { commentTexts: (reasonsFor.get(saved) ?? [ALL_WELL]).map(write) },
    recommendations: { recommendationsSections: [{ recommendationsTexts }] },
    displayedCodeSystems: [{ articles }],
  };
}

/** Assessments as they were saved, one by one. */
export function savedAssessments(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/:id', (context) => {
    const account = context.get('account');
    const saved = assessments.find(account, context.req.param('id'));
    return saved
      ? context.json(toDetail(saved, account.profile.language))
      : refuse(context, 404, 'UNKNOWN_ASSESSMENT');
  });
  app.delete('/:id', (context) =>
    assessments.remove(context.get('account'), context.req.param('id'))
      ? context.body(null, 204)
      : refuse(context, 404, 'UNKNOWN_ASSESSMENT'),
  );
  return app;
}

/** The same on paper. */
export function assessmentPdf(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/deliverPdf', (context) => {
    const { assessmentToken, language } = context.req.query();
    const saved = assessments.of(context.get('account')).find(({ token }) => token === assessmentToken);
    if (!saved) return refuse(context, 404, 'UNKNOWN_ASSESSMENT');
    const { comments, recommendations } = explain(saved, normalizeLanguage(language));
    const tips = recommendations?.recommendationsSections?.[0]?.recommendationsTexts ?? [];
    const pdf = textPdf(saved.symptomName ?? '', [
      `${saved.patientName}, ${saved.createDate.slice(0, 10)}`,
      ...(comments?.commentTexts ?? []),
      ...tips.map(({ text }) => text),
    ]);
    return context.body(pdf, 200, { 'Content-Type': 'application/pdf' });
  });
  return app;
}
