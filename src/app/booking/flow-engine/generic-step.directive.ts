import { Directive, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import type { AnsweredStep, StepContent } from '../public/flow';
import { FlowEngineActions } from '../public/flow-engine.actions';
import {
  selectFlowEntityId,
  selectLoading,
  selectMoved,
  selectStep,
  selectStepData,
} from '../public/flow-engine.store';

/** What the pages of all steps have in common. They take it as host directive, and name their type of step. */
@Directive({ host: { '[attr.data-generic-step-id]': 'stepId' } })
export class GenericStepDirective<Type extends keyof StepContent> {
  private readonly store = inject(Store);
  private readonly address = inject(ActivatedRoute).snapshot.paramMap;
  private readonly isShown = injectIsShown();

  readonly stepId = this.address.get('stepId') ?? '';

  private readonly step = this.store.selectSignal(selectStep(this.stepId));
  private readonly runningFlowId = this.store.selectSignal(selectFlowEntityId);
  private readonly saved = this.store.selectSignal(selectStepData);
  /** Pages stay below newer ones, where another flow may have a step with the same id. */
  private readonly isRunning = computed(() => this.runningFlowId() === this.address.get('flowId'));

  /** What the page shows. The step can come again, with other slots, while its page is open. */
  readonly data = computed(() =>
    this.isRunning() ? (this.step()?.data as StepContent[Type] | undefined) : undefined,
  );
  readonly moved = this.store.selectSignal(selectMoved);
  /** The next step is on its way: nothing on the page may answer now. */
  readonly loading = this.store.selectSignal(selectLoading);

  /** A second tap counts for nothing, also when the next step is already being opened. */
  completeStep(data: AnsweredStep['data'] = {}): void {
    const step = this.step();
    if (!step || !this.isRunning() || this.loading() || !this.isShown('/flow-engine', this.stepId)) return;
    const { stepId, stepType } = step;
    this.store.dispatch(FlowEngineActions.stepCompleted({ step: { stepId, stepType, data } }));
  }

  /** For the next time that this step is opened in this flow. */
  saveStepData(data: object): void {
    if (this.isRunning()) {
      this.store.dispatch(FlowEngineActions.saveStepState({ stepId: this.stepId, data }));
    }
  }

  loadStepData<Saved extends object>(): Partial<Saved> {
    return (this.saved()[this.stepId] ?? {}) as Partial<Saved>;
  }

  abortFlow(): void {
    this.store.dispatch(FlowEngineActions.flowAborted());
  }
}
