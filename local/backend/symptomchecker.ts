import { Hono } from 'hono';
import type { AssessmentDetail } from '../../src/app/symptomchecker/public/assessment-detail.ts';
import { say } from '../texts.ts';
import { recordKind } from './records.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';

const KNEE_PAIN = {
  de: 'Kniebeschwerden',
  fr: 'Douleurs au genou',
  it: 'Dolori al ginocchio',
  en: 'Knee pain',
};

export const assessments = recordKind('ASSESSMENT', ({ id, dateTime }, { profile }) => ({
  createDate: dateTime,
  symptomName: say(KNEE_PAIN, profile.language),
  forOther: false,
  patientName: [profile.firstName, profile.lastName].join(' '),
  gender: profile.gender ?? undefined,
  birthDate: profile.birthdate ?? undefined,
  decisionCode: 'doctor.today',
  token: `token-${id}`,
  extensions: { timeFrameStatus: 'not-eligible' },
}));

const REASON = {
  de: 'Die Beschwerden dauern seit mehreren Tagen an.',
  fr: 'Les troubles durent depuis plusieurs jours.',
  it: 'I disturbi durano da diversi giorni.',
  en: 'The symptoms have lasted for several days.',
};

/** Assessments as they were saved, one by one. */
export function savedAssessments(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/:id', (context) => {
    const account = context.get('account');
    const saved = assessments.find(account, context.req.param('id'));
    if (!saved) return refuse(context, 404, 'UNKNOWN_ASSESSMENT');
    const [place = '', urgency = ''] = (saved.decisionCode ?? '').split('.');
    const assessment = {
      decisions: { decisionItem1: { decisionCode: urgency }, decisionItems2: [{ decisionCode: place }] },
      comments: { commentTexts: [say(REASON, account.profile.language)] },
    };
    return context.json({ ...saved, assessment } satisfies AssessmentDetail);
  });
  app.delete('/:id', (context) =>
    assessments.remove(context.get('account'), context.req.param('id'))
      ? context.body(null, 204)
      : refuse(context, 404, 'UNKNOWN_ASSESSMENT'),
  );
  return app;
}
