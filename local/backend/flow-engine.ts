/*
 * Leads booking flows from the first step to a booked or moved appointment. A flow is kept with
 * its answers, its current step and, once it is over, its end; toAnswer builds each reply from
 * that state. Answering a step stores the answer and moves current on, while the summary leads to
 * finish, which books, reports a failure or sends the person back to choose another slot. Once end
 * is set, the flow no longer changes.
 */
import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';
import type { Flow, FlowRequest, PlainAnswer } from '../../src/app/booking/public/flow.ts';
import type { Account } from '../accounts.ts';
import { keptFor } from '../kept.ts';
import { genericAppointments, patientOf } from './booking.ts';
import { ask, offerOf, stepsOf } from './flow-steps.ts';
import { failureFor, isComplete, providedBy, successOf } from './flow-summary.ts';
import { refuse } from './refuse.ts';
import type { RunningFlow, StepId } from './running-flow.ts';
import type { Signed } from './signed.ts';
import { isStillFree, slotsOfMonth, toInstant } from './slots.ts';

const flowsOf = keptFor(() => new Map<string, RunningFlow>());

/** A comment that no practice can accept. */
const REFUSED_COMMENT = /^(failure|fehler)$/i;

const toAnswer = (flow: RunningFlow, account: Account): Flow => ({
  flowEntityId: flow.id,
  flowType: flow.type,
  step: flow.end ?? ask(flow, flow.current, account),
});

/** Leads through bookings: it decides what comes next, and books at the end. */
export function flowEngine(): Hono<Signed> {
  const app = new Hono<Signed>();
  const find = (context: Context<Signed>) => {
    const account = context.get('account');
    const flow = flowsOf(account).get(context.req.param('id') ?? '');
    const { appointmentId } = flow?.start ?? {};
    // What was cancelled meanwhile can't be moved any more.
    return appointmentId && !genericAppointments.find(account, appointmentId) ? undefined : flow;
  };
  const unknown = (context: Context) => refuse(context, 404, 'UNKNOWN_FLOW');

  app.post('/flows', async (context) => {
    const account = context.get('account');
    const { flowType: type, step } = await context.req.json<FlowRequest>();
    const start = step.data as RunningFlow['start'];
    const [current] = type ? stepsOf({ type, start }) : [];
    if (!type || !current) return refuse(context, 400, 'UNKNOWN_FLOW_TYPE');
    const flow: RunningFlow = { id: randomUUID(), type, start, answers: {}, current };
    // Only a flow that starts with the choice of a pharmacy may lack an offer, since nothing was
    // chosen yet. Any other must point to a doctor, pharmacy or appointment that can be found, or
    // it isn't kept.
    if (current !== 'choosePharmacy' && !offerOf(flow, account))
      return refuse(context, 404, 'UNKNOWN_PROVIDER');
    flowsOf(account).set(flow.id, flow);
    return context.json(toAnswer(flow, account), 201);
  });

  app.get('/flows/:id', (context) => {
    const flow = find(context);
    return flow ? context.json(toAnswer(flow, context.get('account'))) : unknown(context);
  });

  /** Earlier steps may be answered again. */
  app.post('/flows/:id/next', async (context) => {
    const account = context.get('account');
    const flow = find(context);
    if (!flow) return unknown(context);
    // Whoever asks again because the answer got lost must not book twice.
    if (flow.end) return context.json(toAnswer(flow, account));
    const { step } = await context.req.json<FlowRequest>();
    const steps = stepsOf(flow);
    // Any step of this flow is accepted, not just the current one, and current then follows the
    // step answered. Whoever goes back from the summary to chooseServiceType gets chooseSlot next,
    // and the earlier slot answer stays until it is replaced.
    const stepId = steps.find((id) => id === step.stepId);
    if (!stepId) return refuse(context, 400, 'UNKNOWN_STEP');
    Object.assign(flow.answers, { [stepId]: step.data });
    if (stepId === 'summary' && flow.answers.summary && !isComplete(flow.type, flow.answers.summary))
      return refuse(context, 400, 'INCOMPLETE_ANSWER');

    // finish sets current or end itself, so the general move to the next step must not run after
    // it. In the other branch, a slot that has gone meanwhile keeps the person at the same step.
    if (stepId === 'summary') finish(flow, account);
    else
      flow.current = isSlotLost(flow, account, stepId)
        ? stepId
        : (steps[steps.indexOf(stepId) + 1] ?? stepId);
    return context.json(toAnswer(flow, account));
  });

  app.post('/flows/:id/refresh', async (context) => {
    const account = context.get('account');
    const flow = find(context);
    if (!flow) return unknown(context);
    const { step } = await context.req.json<FlowRequest>();
    const { answer } = step.data as PlainAnswer;
    // Takes just the first instant of a month in UTC, such as 2026-03-01T00:00:00.000Z.
    if (!/^\d{4}-\d\d-01T00:00:00\.000Z$/.test(answer)) return refuse(context, 400, 'INVALID_MONTH');
    const options = slotsOfMonth(account, offerOf(flow, account)?.providerId ?? '', answer);
    // step comes after the spread, so the month's options replace the usual question; the flow
    // itself stays as it is.
    return context.json({ ...toAnswer(flow, account), step: { ...step, data: { options } } });
  });
  return app;
}

function isSlotLost({ answers, ...flow }: RunningFlow, account: Account, stepId: StepId): boolean {
  const { providerId = '' } = offerOf({ answers, ...flow }, account) ?? {};
  return (
    stepId === 'chooseSlot' && !isStillFree(account, providerId, answers.chooseSlot?.answer ?? '', 'chosen')
  );
}

function finish(flow: RunningFlow, account: Account): void {
  const { answers, start } = flow;
  const { providerId, ...offer } = offerOf(flow, account) ?? {};
  const slot = answers.chooseSlot?.answer ?? '';
  // Checked again, because time passes between choosing a slot and confirming the summary. end
  // stays unset here, so the reply asks for a slot once more and the other answers are kept.
  if (!providerId || !isStillFree(account, providerId, slot, 'booked')) {
    flow.current = 'chooseSlot';
    return;
  }
  // The whole comment has to match: " Fehler " does after trimming, "failure of the knee" doesn't.
  if (REFUSED_COMMENT.test(answers.summary?.comment.trim() ?? '')) {
    flow.end = failureFor(account);
    return;
  }
  const dateTime = toInstant(slot);
  const moved = start.appointmentId && genericAppointments.find(account, start.appointmentId);
  // Changes the existing appointment in place instead of adding a second one, so its provider and
  // the rest of its data stay.
  if (moved) Object.assign(moved, { dateTime, start: dateTime, description: answers.summary?.comment });
  else {
    const person = answers.summary?.thirdPerson;
    genericAppointments.add(account, {
      ...offer,
      providerName: providedBy(flow),
      dateTime,
      patient: person
        ? { firstName: person.firstName, lastName: person.lastName, birthdate: person.birthDate }
        : patientOf(account),
      description: answers.summary?.comment,
      prescriptionId: start.prescriptionId ?? undefined,
    });
  }
  flow.end = successOf(flow, account);
}
