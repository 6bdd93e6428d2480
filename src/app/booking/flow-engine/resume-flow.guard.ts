import { inject } from '@angular/core';
import { type ActivatedRouteSnapshot, type CanActivateFn, RedirectCommand, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { isGone } from '@vylo/core/request/gone';
import { notifyError } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { of } from 'rxjs';
import { catchError, defaultIfEmpty, map, tap } from 'rxjs/operators';
import type { Flow } from '../public/flow';
import { FlowEngineActions } from '../public/flow-engine.actions';
import { FlowEngineService } from '../public/flow-engine.service';
import { type FlowEngineState, flowEngineFeature } from '../public/flow-engine.store';
import { getFlowTypesByKind } from '../public/generic-booking-registry';
import { isLastStep, pathOf, refuseUnknownStep, stepPaths } from './step-paths';

/** The address of another flow leads to the step which that one has come to, whatever step it names. */
export const resumeFlowGuard: CanActivateFn = (route) => {
  const store = inject(Store);
  const router = inject(Router);
  const texts = injectTexts();
  if (canShow(route, store.selectSignal(flowEngineFeature.selectFlowEngineState)())) return true;

  const leave = (message: string) => {
    store.dispatch(notifyError({ message }));
    return router.parseUrl('/page/home');
  };
  return inject(FlowEngineService)
    .resume(String(route.params['flowId']))
    .pipe(
      tap(refuseUnknownStep),
      map((flow) => {
        if (isUnfinishedMove(flow)) return leave(texts().common.appointments.notMovedYet);
        store.dispatch(FlowEngineActions.flowResumed({ flow }));
        // In place of the address that was opened, or the browser's way back would end here.
        return new RedirectCommand(router.createUrlTree(pathOf(flow)), { replaceUrl: true });
      }),
      catchError((error: unknown) => {
        logger.error('The booking cannot be resumed', error);
        const { appointments, error: errors } = texts().common;
        return of(leave(isGone(error) ? appointments.bookingExpired : errors.requestFailed));
      }),
      defaultIfEmpty(false),
    );
};

/** Nobody knows any more which appointment it moves, and whose: the user's details could go out for a child. */
const isUnfinishedMove = ({ flowType, step }: Flow): boolean =>
  getFlowTypesByKind().update.includes(flowType) && !isLastStep(step);

/** The browser remembers steps that a restarted app does not, and filled forms of what is booked by now. */
function canShow({ params, firstChild }: ActivatedRouteSnapshot, flow: FlowEngineState): boolean {
  const step = flow.steps[String(params['stepId'])];
  const isOver = Object.values(flow.steps).some((each) => each && isLastStep(each));
  return (
    flow.flowEntityId === params['flowId'] &&
    step !== undefined &&
    stepPaths[step.stepType] === firstChild?.routeConfig?.path &&
    (!isOver || isLastStep(step))
  );
}
