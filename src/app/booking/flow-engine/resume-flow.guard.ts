import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { notifyError } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { of } from 'rxjs';
import { catchError, defaultIfEmpty, map, tap } from 'rxjs/operators';
import { FlowEngineActions } from '../public/flow-engine.actions';
import { FlowEngineService } from '../public/flow-engine.service';
import { selectFlowEntityId } from '../public/flow-engine.store';
import { refuseUnknownStep } from './step-paths';

/** The address of another flow leads to the step which that one has come to, whatever step it names. */
export const resumeFlowGuard: CanActivateFn = ({ params }) => {
  const store = inject(Store);
  const router = inject(Router);
  const texts = injectTexts();
  const flowId = String(params['flowId']);
  if (store.selectSignal(selectFlowEntityId)() === flowId) return true;

  return inject(FlowEngineService)
    .resume(flowId)
    .pipe(
      tap(refuseUnknownStep),
      tap((flow) => store.dispatch(FlowEngineActions.stepStarted({ flow }))),
      map(() => false),
      catchError((error: unknown) => {
        logger.error('The booking cannot be resumed', error);
        store.dispatch(notifyError({ message: texts().common.error.requestFailed }));
        return of(router.parseUrl('/page/home'));
      }),
      defaultIfEmpty(false),
    );
};
