import { TestBed } from '@angular/core/testing';
import {
  type ActivatedRouteSnapshot,
  type RedirectCommand,
  Router,
  type RouterStateSnapshot,
} from '@angular/router';
import { environment } from '@vylo/core/settings/environment';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { ToastDuration } from '@vylo/core/modals/toast-duration';
import { go, notifyError } from '@vylo/core/store/core.actions';
import { type Observable, isObservable } from 'rxjs';
import { TEXTS } from '../../../testing/app';
import {
  BROKEN,
  FLOWS,
  NAVIGATED,
  answer,
  failed,
  flowAt,
  pageOf,
  setUpFlows,
  start,
} from '../../../testing/flows';
import type { StepType } from '../public/flow';
import type { GenericAppointment } from '../public/generic-appointment';
import { selectAppointment } from '../public/generic-appointment.store';
import { FlowEngineActions } from '../public/flow-engine.actions';
import { selectFlowEntityId, selectMoved, selectOptions, selectStep } from '../public/flow-engine.store';
import { resumeFlowGuard } from './resume-flow.guard';

it('a flow goes from step to step, as the backend says', () => {
  const { backend, dispatch, seen, isLoading, next } = setUpFlows();
  dispatch(start);
  expect(isLoading()).toBe(true);
  const first = backend.expectOne(FLOWS);
  expect(first.request.body).toEqual({
    flowEntityId: null,
    flowType: 'ONEDOC_DOCTOR_CREATE',
    step: { stepId: 'start', stepType: 'START', data: { practitionerId: 'anna-frei' } },
  });
  first.flush(flowAt('RADIO_SELECT'));
  expect(isLoading()).toBe(false);
  expect(seen()).toEqual([pageOf('RADIO_SELECT', 'list-select')]);

  dispatch(NAVIGATED, answer('RADIO_SELECT'));
  const second = next();
  expect(second.request.body).toMatchObject({ flowEntityId: 'f/1', step: { data: { answer: 'yes' } } });
  second.flush(flowAt('SUMMARY'));
  expect(seen()).toEqual([pageOf('SUMMARY', 'summary')]);
});

it('a second tap takes nothing from the step that the first one opens', () => {
  const { backend, dispatch, store } = setUpFlows();
  dispatch(start);
  backend.expectOne(FLOWS).flush(flowAt('RADIO_SELECT'));
  dispatch(start, NAVIGATED);
  expect(store.selectSignal(selectStep('RADIO_SELECT'))()?.data).toEqual({ title: 'RADIO_SELECT' });
  expect(store.selectSignal(selectFlowEntityId)()).toBe('f/1');
});

it('a move keeps its appointment when another booking does not open', () => {
  const { backend, dispatch, next, store, visit } = setUpFlows();
  const moved = { id: 'a' } as GenericAppointment;
  const move = FlowEngineActions.flowStarted({ ...start, flowType: 'ONEDOC_DOCTOR_UPDATE', moved });
  dispatch(move);
  backend.expectOne(FLOWS).flush(flowAt('CALENDAR_SELECT'));
  dispatch(start);
  backend.expectOne(FLOWS).flush(...BROKEN);
  dispatch(answer('SUMMARY'));
  visit('/generic-appointment/detail/a');
  next().flush(flowAt('SUCCESS'));
  // Who is back there sees the new time.
  backend.expectOne(`${environment.apiUrl}appointment/appointments/a`);
  dispatch(start);
  backend.expectOne(FLOWS).flush(flowAt('RADIO_SELECT', 'f/2'));
  expect(store.selectSignal(selectMoved)()).toBeNull();
  // One that is resumed moves nothing, whatever else was begun.
  dispatch(move, FlowEngineActions.flowResumed({ flow: flowAt('SUMMARY', 'f/3') }));
  expect(store.selectSignal(selectMoved)()).toBeNull();
});

it('a failed request ends the waiting, and the user can try again', () => {
  const { backend, dispatch, seen, isLoading, next } = setUpFlows();
  dispatch(start);
  backend.expectOne(FLOWS).flush(...BROKEN);
  expect([isLoading(), seen()]).toEqual([false, [failed]]);

  dispatch(start);
  // Newer servers may ask what this app cannot show.
  backend.expectOne(FLOWS).flush(flowAt('HOLOGRAM' as StepType));
  expect([isLoading(), seen()]).toEqual([false, [failed]]);

  dispatch(start);
  backend.expectOne(FLOWS).flush(flowAt('RADIO_SELECT'));
  dispatch(answer('RADIO_SELECT'));
  next().flush(...BROKEN);
  expect([isLoading(), seen()]).toEqual([false, [pageOf('RADIO_SELECT', 'list-select'), failed]]);
});

it('a flow that is gone ends where it began, and not in the same try for ever', () => {
  const { backend, dispatch, seen, isLoading, next, visit } = setUpFlows();
  const GONE = [null, { status: 404, statusText: 'Gone' }] as const;
  const message = TEXTS.common.appointments.bookingExpired;
  const ended = [
    go({ path: ['/doctor/list/anna-frei'] }),
    notifyError({ message, duration: ToastDuration.LONG }),
  ];
  dispatch(start);
  backend.expectOne(FLOWS).flush(flowAt('CALENDAR_SELECT'));
  seen();
  dispatch(answer('CALENDAR_SELECT'));
  next().flush(...GONE);
  expect([isLoading(), seen()]).toEqual([false, ended]);
  const look = () => {
    dispatch(FlowEngineActions.refreshStepOptions({ stepId: 'CALENDAR_SELECT', month: '2025-04' }));
    return backend.expectOne(`${FLOWS}/f%2F1/refresh`);
  };
  look().flush(...GONE);
  expect(seen()).toEqual(ended);
  const late = look();
  visit('/page/home');
  late.flush(...GONE);
  expect(seen()).toEqual([]);
});

it.each([
  ['closed the flow', FlowEngineActions.flowAborted()],
  ['gone to another page', NAVIGATED],
])('who has %s before anything was booked is not fetched back', (_, leave) => {
  const { backend, dispatch, isLoading } = setUpFlows();
  dispatch(start, leave);
  expect(backend.expectOne(FLOWS).cancelled).toBe(true);
  expect(isLoading()).toBe(false);
});

it.each<[StepType, StepType, boolean]>([
  ['DATETIME_SELECT', 'DATETIME_SELECT', true],
  ['SUMMARY', 'CALENDAR_SELECT', true],
  ['RADIO_SELECT', 'CALENDAR_SELECT', false],
  ['DATETIME_SELECT', 'SUMMARY', false],
])('after %s the backend asks for %s: the slot is gone? %s', (answered, asked, isGone) => {
  const { backend, dispatch, seen, next } = setUpFlows();
  dispatch(start);
  backend.expectOne(FLOWS).flush(flowAt(answered));
  dispatch(answer(answered));
  const endReadErrors = vi.spyOn(TestBed.inject(NotifyService), 'endReadErrors');
  next().flush(flowAt(asked));
  // The message about the slot of before would stand over the next one.
  expect(endReadErrors).toHaveBeenCalledTimes(isGone ? 0 : 1);
  const messages = seen().flatMap((action) => ('message' in action ? action.message : []));
  expect(messages).toEqual(isGone ? [TEXTS.common.appointments.slotGone] : []);
});

it('a calendar shows only the slots of its own step, month by month', () => {
  const { store, backend, dispatch, next } = setUpFlows();
  const options = store.selectSignal(selectOptions);
  const look = (month: string) => {
    dispatch(FlowEngineActions.refreshStepOptions({ stepId: 'CALENDAR_SELECT', month }));
    return backend.expectOne(`${FLOWS}/f%2F1/refresh`);
  };
  dispatch(start);
  backend.expectOne(FLOWS).flush(flowAt('CALENDAR_SELECT'));
  const april = look('2025-04');
  expect(april.request.body).toMatchObject({ step: { data: { answer: '2025-04-01T00:00:00.000Z' } } });
  april.flush({ step: { data: { options: ['2025-04-07T08:00:00Z'] } } });
  expect(options()).toMatchObject({ success: true, data: ['2025-04-07T08:00:00Z'] });
  expect(store.selectSignal(selectStep('CALENDAR_SELECT'))()?.data).toEqual({ title: 'CALENDAR_SELECT' });

  look('2025-05').flush(...BROKEN);
  expect(options().error).toBeTruthy();

  // The same step once more: one of the slots was taken.
  const june = look('2025-06');
  dispatch(answer('CALENDAR_SELECT'));
  next().flush(flowAt('CALENDAR_SELECT'));
  expect(june.cancelled).toBe(true);
  expect(options()).toMatchObject({ data: undefined, loading: false });
});

it('an appointment that was cancelled elsewhere is gone, and another try to move it is not asked for', () => {
  const { backend, dispatch, isLoading, seen, store } = setUpFlows();
  const moved = {
    flowType: 'ONEDOC_DOCTOR_UPDATE',
    data: { appointmentId: 'a' },
    initialRoute: '/',
  } as const;
  dispatch(FlowEngineActions.flowStarted(moved));
  backend.expectOne(FLOWS).flush(null, { status: 404, statusText: 'Gone' });
  expect(store.selectSignal(selectAppointment)()).toMatchObject({ success: true, data: undefined });
  expect([isLoading(), seen()]).toEqual([false, []]);
});

describe('the address of a step', () => {
  /** Gives whether it shows, or where it leads instead. */
  const open = (flowId: string, stepId: StepType, path: string): unknown[] => {
    const route = { params: { flowId, stepId }, firstChild: { routeConfig: { path } } };
    const answers: unknown[] = [];
    const opened = TestBed.runInInjectionContext(() =>
      resumeFlowGuard(route as unknown as ActivatedRouteSnapshot, {} as RouterStateSnapshot),
    );
    if (isObservable(opened)) (opened as Observable<unknown>).subscribe((answer) => answers.push(answer));
    else answers.push(opened);
    return answers;
  };

  it('leads to where its flow has come to', () => {
    const { backend } = setUpFlows();
    const answers = open('f/1', 'RADIO_SELECT', 'list-select');
    backend.expectOne(`${FLOWS}/f%2F1`).flush(flowAt('SUMMARY'));
    // In place of that address, where the browser's way back would end.
    const [redirect] = answers as RedirectCommand[];
    expect(String(redirect?.redirectTo)).toBe('/flow-engine/f%2F1/SUMMARY/summary');
    expect(redirect?.navigationBehaviorOptions).toEqual({ replaceUrl: true });
    expect(open('f/1', 'SUMMARY', 'summary')).toEqual([true]);
  });

  it('does not go on with a move, since nobody knows any more whose appointment it is', () => {
    const { backend, seen, store } = setUpFlows();
    const reopen = (stepType: StepType) => {
      const answers = open('f/1', 'SUMMARY', 'summary');
      const flowType = 'ONEDOC_DOCTOR_UPDATE';
      backend.expectOne(`${FLOWS}/f%2F1`).flush({ ...flowAt(stepType), flowType });
      return answers;
    };
    expect(reopen('SUMMARY').map(String)).toEqual(['/page/home']);
    expect(seen()).toEqual([notifyError({ message: TEXTS.common.appointments.notMovedYet })]);
    expect(store.selectSignal(selectFlowEntityId)()).toBeNull();
    const [redirect] = reopen('SUCCESS') as RedirectCommand[];
    expect(String(redirect?.redirectTo)).toBe('/flow-engine/f%2F1/SUCCESS/success');
  });

  it('never leads back to the form of what is booked, nor to a step that is not there', () => {
    const { backend, dispatch, next } = setUpFlows();
    dispatch(start);
    backend.expectOne(FLOWS).flush(flowAt('SUMMARY'));
    expect(open('f/1', 'SUMMARY', 'success')).toEqual([]);
    expect(open('f/1', 'RADIO_SELECT', 'list-select')).toEqual([]);
    dispatch(answer('SUMMARY'));
    next().flush(flowAt('SUCCESS'));
    expect(open('f/1', 'SUCCESS', 'success')).toEqual([true]);
    expect(open('f/1', 'SUMMARY', 'summary')).toEqual([]);
  });

  it.each([
    [404, TEXTS.common.appointments.bookingExpired],
    [500, TEXTS.common.error.requestFailed],
  ])('leads home when the flow cannot go on: %i', (status, message) => {
    const { backend, seen } = setUpFlows();
    const answers = open('old', 'SUMMARY', 'summary');
    backend.expectOne(`${FLOWS}/old`).flush(null, { status, statusText: 'Failed' });
    expect(answers.map(String)).toEqual([TestBed.inject(Router).parseUrl('/page/home').toString()]);
    expect(seen()).toEqual([notifyError({ message })]);
  });
});
