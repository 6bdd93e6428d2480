import { createActionGroup, props } from '@ngrx/store';
import type { VyloPlusActionType } from './upgrade-flow';

/** The upgrade flow as a whole. */
export const RecoFlowActions = createActionGroup({
  source: 'Reco Flow',
  events: {
    /** The user sees the first of so many steps. */
    'Reco Flow Started': props<{ action: VyloPlusActionType; steps: number }>(),
  },
});
