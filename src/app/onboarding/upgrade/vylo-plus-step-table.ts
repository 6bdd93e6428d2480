import type { Type } from '@angular/core';
import type { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';

export interface VyloPlusStep {
  /** A page of its own, with `ion-content` and `ion-footer`, that ends by `finishAction` of VyloPlusService. */
  load: () => Promise<Type<unknown>>;
  isOptional?: true;
}

/** What the upgrade modal shows for each step. */
export const vyloPlusStepTable: Partial<Record<VyloPlusActionType, VyloPlusStep>> = {};
