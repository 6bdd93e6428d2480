import type { Action } from '@ngrx/store';
import { ToastDuration } from '@vylo/core/modals/toast-duration';
import { notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { TEXTS } from '../../../testing/app';
import { BROKEN, FLOWS, answer, failed, flowAt, pageOf, setUpFlows, start } from '../../../testing/flows';
import type { Flow, StepType } from '../public/flow';
import { FlowEngineActions } from '../public/flow-engine.actions';
import { selectFlowEntityId } from '../public/flow-engine.store';

describe('a booking whose answer got lost', () => {
  const book = () => {
    const flow = setUpFlows();
    flow.dispatch(start);
    flow.backend.expectOne(FLOWS).flush(flowAt('SUMMARY'));
    flow.dispatch(answer('SUMMARY'));
    flow.seen();
    flow.next().flush(...BROKEN);
    expect([flow.isLoading(), flow.seen()]).toEqual([true, []]);
    return { ...flow, current: flow.backend.expectOne(`${FLOWS}/f%2F1`) };
  };

  it.each<[StepType, Action]>([
    ['SUCCESS', pageOf('SUCCESS', 'success')],
    ['FAILURE', pageOf('FAILURE', 'failure')],
    ['SUMMARY', failed],
  ])('ends as the backend knows it: %s', (stepType, told) => {
    const { current, isLoading, seen } = book();
    current.flush(flowAt(stepType));
    expect([isLoading(), seen()]).toEqual([false, [told]]);
  });

  it('is never called failed as long as nobody knows', () => {
    const { current, isLoading, seen } = book();
    current.flush(...BROKEN);
    expect(isLoading()).toBe(false);
    expect(seen()).toMatchObject([{ message: TEXTS.common.appointments.bookingUnanswered }]);
  });
});

it.each<[StepType, Action]>([
  ['SUCCESS', notifySuccess({ message: 'So steht es', duration: ToastDuration.LONG })],
  ['FAILURE', notifyError({ message: 'So steht es', duration: ToastDuration.LONG })],
  ['RADIO_SELECT', notifyError({ message: TEXTS.common.error.actionFailed })],
  [
    'CALENDAR_SELECT',
    notifyError({ message: TEXTS.common.appointments.slotGone, duration: ToastDuration.LONG }),
  ],
])('a flow that books calls nobody back to its %s, but says so', (stepType, told) => {
  const { dispatch, next, seen, visit } = setUpFlows();
  dispatch(FlowEngineActions.stepStarted({ flow: flowAt('SUMMARY') }), answer('SUMMARY'));
  visit('/page/home');
  const { step, ...flow } = flowAt(stepType);
  next().flush({ ...flow, step: { ...step, data: { bodyTitle: 'So steht es' } } });
  expect(seen()).toEqual([told]);
});

describe('a booking that is answered when the user has gone on', () => {
  const summary = { serviceType: 'Kontrolle', name: 'Dr. Frei', start: '2026-07-15T14:00:00+02:00' };
  const summaryOf = (flowEntityId: string, differences = {}) => {
    const flow = flowAt('SUMMARY', flowEntityId);
    return { ...flow, step: { ...flow.step, data: { summary: { ...summary, ...differences } } } } as Flow;
  };

  it.each([
    ['was taken by somebody else', flowAt('CALENDAR_SELECT'), TEXTS.common.appointments.slotGone],
    ['is no longer possible', flowAt('FAILURE'), 'FAILURE'],
    ['may be booked', undefined, TEXTS.common.appointments.bookingUnanswered],
    ['is not booked', flowAt('SUMMARY'), TEXTS.common.error.actionFailed],
  ])('and %s is named as it was sent, and leaves the next one alone', (_, end, message) => {
    const { backend, dispatch, next, seen, store, visit } = setUpFlows();
    dispatch(FlowEngineActions.stepStarted({ flow: summaryOf('f/1') }), answer('SUMMARY'));
    dispatch(FlowEngineActions.stepStarted({ flow: summaryOf('f/2', { name: 'Dr. Egli' }) }));
    visit('/flow-engine/f%2F2/SUMMARY/summary');
    if (end && end.step.stepType !== 'SUMMARY') {
      next().flush({ ...end, step: { ...end.step, data: { bodyTitle: end.step.stepId } } });
    } else {
      next().flush(...BROKEN);
      const current = backend.expectOne(`${FLOWS}/f%2F1`);
      if (end) current.flush(end);
      else current.flush(...BROKEN);
    }
    expect(seen()).toMatchObject([
      { message: `Kontrolle, Dr. Frei, 15.07.2026 | 14:00 (Schweizer Zeit) – ${message}` },
    ]);
    expect(store.selectSignal(selectFlowEntityId)()).toBe('f/2');
  });
});
