import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { routerNavigatedAction } from '@ngrx/router-store';
import type { Action } from '@ngrx/store';
import { BookingStoreModule } from '@vylo/booking/booking-store.module';
import type { Flow, FlowStep, StepType } from '@vylo/booking/public/flow';
import { FlowEngineActions } from '@vylo/booking/public/flow-engine.actions';
import { selectLoading } from '@vylo/booking/public/flow-engine.store';
import { environment } from '@vylo/core/settings/environment';
import { logger } from '@vylo/core/logger/logger';
import { go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { TEXTS, setUpApp } from './app';

export const FLOWS = `${environment.apiUrl}flowengine/flows`;
export const NAVIGATED = routerNavigatedAction({ payload: {} as never });
export const BROKEN = [null, { status: 500, statusText: 'Broken' }] as const;

const stepOf = (stepType: StepType, stepId: string = stepType) =>
  ({ stepId, stepType, data: { title: stepId } }) as FlowStep;
export const flowAt = (stepType: StepType, flowEntityId = 'f/1'): Flow => ({
  flowEntityId,
  flowType: 'ONEDOC_DOCTOR_CREATE',
  step: stepOf(stepType),
});
export const start = FlowEngineActions.flowStarted({
  flowType: 'ONEDOC_DOCTOR_CREATE',
  data: { practitionerId: 'anna-frei' },
  initialRoute: '/doctor/list/anna-frei',
});
export const answer = (stepType: StepType) =>
  FlowEngineActions.stepCompleted({ step: { stepId: stepType, stepType, data: { answer: 'yes' } } });
export const pageOf = (id: string, path: string) => go({ path: ['/flow-engine', 'f/1', id, path] });
export const failed = notifyError({ message: TEXTS.common.error.actionFailed });

/** On the page of a flow. */
export function setUpFlows() {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([importProvidersFrom(BookingStoreModule)]);
  const backend = TestBed.inject(HttpTestingController);
  const seen: Action[] = [];
  TestBed.inject(Actions)
    .pipe(ofType(go, notifyError, notifySuccess))
    .subscribe((action) => seen.push(action));
  const visit = (url: string) => vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue(url);
  visit('/flow-engine/f%2F1');
  return {
    visit,
    store,
    backend,
    dispatch: (...actions: Action[]) => actions.forEach((action) => store.dispatch(action)),
    /** What the user has got to see since it was last asked. */
    seen: () => seen.splice(0),
    isLoading: store.selectSignal(selectLoading),
    next: () => backend.expectOne(`${FLOWS}/f%2F1/next`),
  };
}
