import { Hono } from 'hono';
import { recordKind } from './records.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';

const preventionAssessments = recordKind('PREVENTION_ASSESSMENT', ({ dateTime }, { profile }) => ({
  createDate: dateTime,
  patientName: [profile.firstName, profile.lastName].join(' '),
  forOther: false,
  birthDate: profile.birthdate ?? '1990-01-01',
  gender: profile.gender === 'm' ? 'm' : 'f',
  height: 178,
  weight: 84,
  bmi: 26.5,
  terms: false,
  recommendation: 'specific',
  result: [
    { type: 'blood_pressure', recommendation: 'recommended', riskfactor: true },
    { type: 'cholesterol', recommendation: 'recommended' },
  ],
  overweight: true,
  highBlood: false,
  pregnancyDiabetes: false,
  polycysticOvarianSyndrome: false,
  glutenIntolerance: false,
  familyDiabetes: false,
  smoke: false,
  familyHeartAttack: true,
  diabetes: false,
  boneFractures: false,
  familyOsteoporose: false,
  chronicIntestinalDisease: false,
  familyIntestinalCancer: false,
  familyBreastOvarianCancer: false,
  rheumatoidArthritis: false,
  cortisoneTablets: false,
  cortisoneInjections: false,
}));

export function savedPreventionAssessments(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.delete('/:id', (context) =>
    preventionAssessments.remove(context.get('account'), context.req.param('id'))
      ? context.body(null, 204)
      : refuse(context, 404, 'UNKNOWN_ASSESSMENT'),
  );
  return app;
}
