import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { routerNavigatedAction } from '@ngrx/router-store';
import { type Action, Store, createSelector } from '@ngrx/store';
import { mapErrorToAction } from '@vylo/core/logger/map-error-to-failure';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { ToastDuration } from '@vylo/core/modals/toast-duration';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { isGone } from '@vylo/core/request/gone';
import { go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { withSubject } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import { injectEntryName } from '@vylo/dossier/widgets/entry-card';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { type Observable, concat, from, of } from 'rxjs';
import { defaultIfEmpty, filter, map, mergeMap, switchMap, takeUntil, tap } from 'rxjs/operators';
import { type AnsweredStep, type Flow, StepType } from '../public/flow';
import { FlowEngineActions } from '../public/flow-engine.actions';
import { FlowEngineService } from '../public/flow-engine.service';
import {
  selectBookedSummary,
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

/** An answer on its way, and what it books: by the time of the reply the user may look at another booking. */
interface Sent {
  step: AnsweredStep;
  flowEntityId: string | null;
  name?: string;
}

/** Leads through a booking: every answer of the backend opens the page of the next step. */
@Injectable()
export class FlowEngineEffects {
  private readonly actions$ = inject(Actions);
  private readonly flows = inject(FlowEngineService);
  private readonly notify = inject(NotifyService);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();
  private readonly isShown = injectIsShown();
  private readonly nameOf = injectEntryName();
  private readonly moved = this.store.selectSignal(selectMoved);
  private readonly running = this.store.selectSignal(selectFlowEntityId);
  private readonly summary = this.store.selectSignal(selectBookedSummary);
  /** Whoever is elsewhere by now must not be fetched back. */
  private readonly left$ = this.actions$.pipe(ofType(FlowEngineActions.flowAborted, routerNavigatedAction));

  readonly startFlow$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FlowEngineActions.flowStarted),
      switchMap(({ flowType, data }) => {
        const step: AnsweredStep = { stepId: 'start', stepType: StepType.START, data };
        return this.goOn(
          { step, flowEntityId: null },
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
        const sent: Sent = { step, flowEntityId: flow.flowEntityId, name: this.nameSent(step) };
        const answer$ = this.flows.next({ ...flow, step });
        if (step.stepType !== StepType.SUMMARY)
          return this.goOn(
            sent,
            answer$.pipe(takeUntil(this.left$)),
            expiredOr(FlowEngineActions.flowRequestFailed),
          );
        // A summary books. What became of that the user has to know, wherever they are.
        return this.goOn(sent, answer$).pipe(
          mergeMap((action) =>
            action.type === FlowEngineActions.flowRequestFailed.type
              ? this.askWhetherBooked(sent)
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
      map(({ subject }) =>
        notifyError({ message: withSubject(subject, this.texts().common.error.actionFailed) }),
      ),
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
      map(({ subject }) => this.tell('bookingUnanswered', subject)),
    ),
  );

  /** A request that ends without an answer was given up, or has lost its session. */
  private goOn(
    sent: Sent,
    answer$: Observable<Flow>,
    toFailure: (error: unknown) => Action = () => FlowEngineActions.flowRequestFailed(),
  ): Observable<Action> {
    return answer$.pipe(
      tap(refuseUnknownStep),
      mergeMap((flow): Observable<Action> => {
        const next$ = this.open(sent, flow);
        if (isSlotGone(sent.step, flow))
          return concat(next$, of(this.tell('slotGone', this.subjectOf(sent))));
        // An older error would seem to be about the slot that was chosen since.
        this.notify.endReadErrors();
        return next$;
      }),
      mapErrorToAction(toFailure),
      defaultIfEmpty(FlowEngineActions.flowRequestAbandoned()),
    );
  }

  private open(sent: Sent, flow: Flow): Observable<Action> {
    const started = FlowEngineActions.stepStarted({ flow });
    // Who goes on while a summary books stays there and is told.
    const isElsewhere =
      sent.step.stepType === StepType.SUMMARY && !this.isShown('/flow-engine', flow.flowEntityId);
    if (!isElsewhere) return of(started, go({ path: pathOf(flow) }));
    // Another booking may have begun.
    const known = this.running() === flow.flowEntityId ? [started] : [];
    return from([
      ...known,
      LayoutActions.contentMayHaveChanged(),
      ...this.reloadMoved(),
      ...this.outcomeOf(sent, flow),
    ]);
  }

  private outcomeOf(sent: Sent, flow: Flow): Action[] {
    const { step } = flow;
    if (isLastStep(step)) {
      const notify = step.stepType === StepType.SUCCESS ? notifySuccess : notifyError;
      return [notify({ message: withSubject(sent.name, step.data.bodyTitle), duration: ToastDuration.LONG })];
    }
    // Nothing is booked yet. That the slot is gone is told anyway.
    return isSlotGone(sent.step, flow)
      ? []
      : [notifyError({ message: withSubject(sent.name, this.texts().common.error.actionFailed) })];
  }

  /** Who went back to the appointment while it was moved looks at the old time. */
  private reloadMoved(): Action[] {
    const appointmentId = this.moved()?.id;
    return appointmentId && this.isShown('/generic-appointment/detail', appointmentId)
      ? [GenericAppointmentActions.appointmentDetailPageResumed({ appointmentId })]
      : [];
  }

  /** The booking may have arrived, and only its answer got lost. */
  private askWhetherBooked(sent: Sent): Observable<Action> {
    return this.flows.resume(sent.flowEntityId).pipe(
      mergeMap((flow) =>
        isLastStep(flow.step)
          ? this.open(sent, flow)
          : of(FlowEngineActions.flowRequestFailed(this.subjectOf(sent))),
      ),
      mapErrorToAction(() => FlowEngineActions.bookingUnanswered(this.subjectOf(sent))),
      defaultIfEmpty(FlowEngineActions.flowRequestAbandoned()),
    );
  }

  private tell(text: 'bookingExpired' | 'bookingUnanswered' | 'slotGone', subject?: string): Action {
    const message = withSubject(subject, this.texts().common.appointments[text]);
    return notifyError({ message, duration: ToastDuration.LONG });
  }

  /** As the dossier will name it. */
  private nameSent({ data }: AnsweredStep): string | undefined {
    const { name, serviceType, start: dateTime, video, remote } = this.summary() ?? {};
    const patient = 'thirdPerson' in data ? data.thirdPerson : undefined;
    const appointment = { type: 'GENERIC_APPOINTMENT', name, serviceType, dateTime, video, remote, patient };
    return this.nameOf(appointment as Partial<DossierItem>);
  }

  /** Who looks at another appointment would believe that this one is gone, or not booked. */
  private subjectOf({ flowEntityId, name }: Sent): string | undefined {
    return this.isShown('/flow-engine', flowEntityId ?? '') ? undefined : name;
  }
}

const expiredOr =
  (toFailure: () => Action) =>
  (error: unknown): Action =>
    isGone(error) ? FlowEngineActions.flowExpired() : toFailure();
