import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { routerNavigatedAction } from '@ngrx/router-store';
import { type Action, Store, createSelector } from '@ngrx/store';
import { mapErrorToAction, mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { ToastDuration } from '@vylo/core/modals/toast-duration';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { isGone } from '@vylo/core/request/gone';
import { go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { type Observable, concat, of } from 'rxjs';
import {
  defaultIfEmpty,
  filter,
  first,
  map,
  mergeMap,
  startWith,
  switchMap,
  takeUntil,
  tap,
} from 'rxjs/operators';
import { type AnsweredStep, type Flow, StepType } from '../public/flow';
import { FlowEngineActions } from '../public/flow-engine.actions';
import { FlowEngineService } from '../public/flow-engine.service';
import {
  selectFlowEntityId,
  selectFlowType,
  selectInitialRoute,
  selectMoved,
} from '../public/flow-engine.store';
import { GenericAppointmentActions } from '../public/generic-appointment.actions';
import { startOfMonth } from '../public/months';
import { isLastStep, isSlotGone, pathOf, refuseUnknownStep } from './step-paths';

const selectRunningFlow = createSelector(selectFlowEntityId, selectFlowType, (flowEntityId, flowType) => ({
  flowEntityId,
  flowType,
}));

/** Leads through a booking: every answer of the backend opens the page of the next step. */
@Injectable()
export class FlowEngineEffects {
  private readonly actions$ = inject(Actions);
  private readonly flows = inject(FlowEngineService);
  private readonly notify = inject(NotifyService);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();
  private readonly isShown = injectIsShown();
  private readonly moved = this.store.selectSignal(selectMoved);
  /** Whoever is elsewhere by now must not be fetched back. */
  private readonly left$ = this.actions$.pipe(ofType(FlowEngineActions.flowAborted, routerNavigatedAction));

  /** Nothing lies over the emergency numbers: a message that has to be read waits until they are left. */
  private readonly canBeTold$ = this.actions$.pipe(
    ofType(routerNavigatedAction),
    startWith(null),
    first(() => !this.isShown('/sos')),
  );

  readonly startFlow$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FlowEngineActions.flowStarted),
      switchMap(({ flowType, data }) => {
        const step: AnsweredStep = { stepId: 'start', stepType: StepType.START, data };
        return this.goOn(
          step,
          this.flows.start({ flowEntityId: null, flowType, step }).pipe(takeUntil(this.left$)),
          // Cancelled elsewhere, it can't be moved any more.
          (error) =>
            isGone(error) && data.appointmentId
              ? GenericAppointmentActions.appointmentFoundGone()
              : FlowEngineActions.flowRequestFailed(),
        );
      }),
    ),
  );

  readonly completeStep$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FlowEngineActions.stepCompleted),
      concatLatestFrom(() => this.store.select(selectRunningFlow)),
      mergeMap(([{ step }, flow]) => {
        const answer$ = this.flows.next({ ...flow, step });
        if (step.stepType !== StepType.SUMMARY)
          return this.goOn(
            step,
            answer$.pipe(takeUntil(this.left$)),
            expiredOr(FlowEngineActions.flowRequestFailed),
          );
        // A summary books. What became of that the user has to know, wherever they are.
        return this.goOn(step, answer$).pipe(
          mergeMap((action) =>
            action.type === FlowEngineActions.flowRequestFailed.type
              ? this.askWhetherBooked(flow.flowEntityId, step)
              : of(action),
          ),
        );
      }),
    ),
  );

  readonly refreshStepOptions$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FlowEngineActions.refreshStepOptions),
      concatLatestFrom(() => this.store.select(selectRunningFlow)),
      switchMap(([{ stepId, month }, flow]) =>
        this.flows
          .refresh({
            ...flow,
            step: { stepId, stepType: StepType.CALENDAR_SELECT, data: { answer: startOfMonth(month) } },
          })
          .pipe(
            map(({ step }) => FlowEngineActions.refreshStepOptionsSucceeded({ options: step.data.options })),
            mapErrorToAction(expiredOr(FlowEngineActions.refreshStepOptionsFailed)),
            // Those slots are not for the step that comes next.
            takeUntil(
              this.actions$.pipe(ofType(FlowEngineActions.stepStarted, FlowEngineActions.flowStarted)),
            ),
          ),
      ),
    ),
  );

  readonly tellFailure$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FlowEngineActions.flowRequestFailed),
      mergeMap(() => this.canBeTold$),
      map(() => notifyError({ message: this.texts().common.error.actionFailed })),
    ),
  );

  /** Another try would not help. Who wanted to move an appointment sees what has become of it. */
  readonly startOver$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FlowEngineActions.flowExpired),
      // Whoever is elsewhere by now stays there.
      filter(() => this.isShown('/flow-engine')),
      concatLatestFrom(() => this.store.select(selectInitialRoute)),
      mergeMap(([, initialRoute]) => [go({ path: [initialRoute] }), this.tell('bookingExpired')]),
    ),
  );

  readonly tellUnanswered$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FlowEngineActions.bookingUnanswered),
      mergeMap(() => this.canBeTold$),
      map(() => this.tell('bookingUnanswered')),
    ),
  );

  /** A request that ends without an answer was given up, or has lost its session. */
  private goOn(
    answered: AnsweredStep,
    answer$: Observable<Flow>,
    toFailure: (error: unknown) => Action = () => FlowEngineActions.flowRequestFailed(),
  ): Observable<Action> {
    return answer$.pipe(
      tap(refuseUnknownStep),
      mergeMap((flow): Observable<Action> => {
        const next$ = this.open(answered, flow);
        if (isSlotGone(answered, flow)) return concat(next$, of(this.tell('slotGone')));
        // An older error would seem to be about the slot that was chosen since.
        this.notify.endReadErrors();
        return next$;
      }),
      mapErrorToAction(toFailure),
      defaultIfEmpty(FlowEngineActions.flowRequestAbandoned()),
    );
  }

  private open(answered: AnsweredStep, flow: Flow): Observable<Action> {
    const started = FlowEngineActions.stepStarted({ flow });
    // Who goes on while a summary books stays there and is told.
    const isElsewhere = answered.stepType === StepType.SUMMARY && !this.isShown('/flow-engine');
    if (!isElsewhere) return of(started, go({ path: pathOf(flow) }));
    const told$ = this.canBeTold$.pipe(mergeMap(() => this.outcomeOf(answered, flow)));
    return concat([started, LayoutActions.contentMayHaveChanged(), ...this.reloadMoved()], told$);
  }

  private outcomeOf(answered: AnsweredStep, flow: Flow): Action[] {
    const { step } = flow;
    if (isLastStep(step)) {
      const notify = step.stepType === StepType.SUCCESS ? notifySuccess : notifyError;
      return [notify({ message: step.data.bodyTitle, duration: ToastDuration.LONG })];
    }
    // Nothing is booked yet. That the slot is gone is told anyway.
    return isSlotGone(answered, flow)
      ? []
      : [notifyError({ message: this.texts().common.error.actionFailed })];
  }

  /** Who went back to the appointment while it was moved looks at the old time. */
  private reloadMoved(): Action[] {
    const appointmentId = this.moved()?.id;
    return appointmentId && this.isShown('/generic-appointment/detail', appointmentId)
      ? [GenericAppointmentActions.appointmentDetailPageResumed({ appointmentId })]
      : [];
  }

  /** The booking may have arrived, and only its answer got lost. */
  private askWhetherBooked(flowEntityId: string | null, answered: AnsweredStep): Observable<Action> {
    return this.flows.resume(flowEntityId).pipe(
      mergeMap((flow) =>
        isLastStep(flow.step) ? this.open(answered, flow) : of(FlowEngineActions.flowRequestFailed()),
      ),
      mapErrorToFailure(FlowEngineActions.bookingUnanswered),
      defaultIfEmpty(FlowEngineActions.flowRequestAbandoned()),
    );
  }

  private tell(text: 'bookingExpired' | 'bookingUnanswered' | 'slotGone'): Action {
    return notifyError({ message: this.texts().common.appointments[text], duration: ToastDuration.LONG });
  }
}

const expiredOr =
  (toFailure: () => Action) =>
  (error: unknown): Action =>
    isGone(error) ? FlowEngineActions.flowExpired() : toFailure();
