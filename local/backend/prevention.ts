/*
 * Stores prevention assessments for each account, and reads, changes and deletes them by id.
 * Whatever is written has to pass isComplete first, and the id is decided here, not by the client.
 */
import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import {
  NO_RISK_FACTORS,
  type PreventionAssessment,
} from '../../src/app/prevention/public/prevention-assessment.ts';
import { recordKind } from './records.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';

/**
 * The risk factors come first, so that the fields below win over them. Birth date and gender have
 * fallbacks, so the sample itself would pass isComplete.
 */
const preventionAssessments = recordKind('PREVENTION_ASSESSMENT', ({ dateTime }, { profile }) => ({
  ...NO_RISK_FACTORS,
  createDate: dateTime,
  patientName: [profile.firstName, profile.lastName].join(' '),
  forOther: false,
  birthDate: profile.birthdate ?? '1990-01-01',
  gender: profile.gender === 'm' ? 'm' : 'f',
  height: null,
  weight: null,
  bmi: null,
  terms: false,
  recommendation: 'unspecific',
  result: [{ type: 'blood_pressure', recommendation: 'recommended' }],
}));

export function savedPreventionAssessments(): Hono<Signed> {
  const app = new Hono<Signed>();

  app.post('/', async (context) => {
    const assessment = await context.req.json<PreventionAssessment>();
    if (!isComplete(assessment)) return refuse(context, 400, 'INCOMPLETE_ASSESSMENT');
    // The id stands after the spread and so replaces one sent along.
    const kept = preventionAssessments.add(context.get('account'), { ...assessment, id: randomUUID() });
    return context.json(kept, 201);
  });

  app.get('/:id', (context) => {
    const kept = preventionAssessments.find(context.get('account'), context.req.param('id'));
    return kept ? context.json(kept) : refuse(context, 404, 'UNKNOWN_ASSESSMENT');
  });

  app.put('/:id', async (context) => {
    const kept = preventionAssessments.find(context.get('account'), context.req.param('id'));
    if (!kept) return refuse(context, 404, 'UNKNOWN_ASSESSMENT');
    const assessment = await context.req.json<PreventionAssessment>();
    if (!isComplete(assessment)) return refuse(context, 400, 'INCOMPLETE_ASSESSMENT');
    // Fields that the body leaves out keep their old value. The old id is read before anything is
    // assigned and comes last, so the body cannot change it.
    return context.json(Object.assign(kept, assessment, { id: kept.id }));
  });

  app.delete('/:id', (context) =>
    preventionAssessments.remove(context.get('account'), context.req.param('id'))
      ? context.body(null, 204)
      : refuse(context, 404, 'UNKNOWN_ASSESSMENT'),
  );
  return app;
}

/**
 * Only these two are required. Height, weight and the rest may still be open.
 */
const isComplete = ({ birthDate, gender }: PreventionAssessment) => Boolean(birthDate && gender);
