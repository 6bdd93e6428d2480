import { type Signal, signal } from '@angular/core';
import type { Translations } from '@vylo/core/texts/translations';
import type { VyloPlusActionType, VyloPlusStepResult } from '@vylo/onboarding/public/upgrade-flow';
import { Subject } from 'rxjs';

/** The buttons at both ends of the modal's header. */
export interface VyloPlusHeaderConfig {
  nextButton?: { textFn: (texts: Translations) => string; disabled?: Signal<boolean>; onClick: () => void };
  /** Leaves the flow when it has no answer of its own. */
  cancelButton?: { textFn: (texts: Translations) => string; onClick?: () => void };
}

export interface VyloPlusStepContext {
  /** Every step of this flow, in order. */
  vyloPlusActions: readonly VyloPlusActionType[];
  /** What the user wanted when the flow came up, such as "Dossier.upload". */
  serviceFeature?: string;
  /** The user may skip this step. */
  isOptional?: boolean;
}

/**
 * What a step of the upgrade flow knows, and how it speaks to the modal around it.
 * Each step that is shown has its own, so that what it says after it has finished reaches nobody.
 */
export class VyloPlusService {
  private readonly finished = new Subject<VyloPlusStepResult>();
  private readonly cancelled = new Subject<void>();
  private readonly header;
  private isOver = false;

  readonly actionFinished$ = this.finished.asObservable();
  /** The user leaves the flow. */
  readonly actionCancelled = this.cancelled.asObservable();
  readonly headerConfig: Signal<VyloPlusHeaderConfig>;

  constructor(
    readonly context: VyloPlusStepContext,
    headerOfStepBefore: VyloPlusHeaderConfig = {},
  ) {
    this.header = signal(headerOfStepBefore);
    this.headerConfig = this.header.asReadonly();
  }

  /** Ends the step. A second time is nothing: a double tap must not skip the next step. */
  finishAction(result: VyloPlusStepResult = {}): void {
    if (this.end()) this.finished.next(result);
  }

  /** The user leaves: a step that is still at work is told, and its result counts no more. */
  cancelAction(): void {
    if (this.end()) this.cancelled.next();
  }

  /** A button that is not named stays as it was; `undefined` takes it away. */
  updateHeader(config: VyloPlusHeaderConfig): void {
    this.header.update((header) => ({ ...header, ...config }));
  }

  private end(): boolean {
    const isFirst = !this.isOver;
    this.isOver = true;
    return isFirst;
  }
}
