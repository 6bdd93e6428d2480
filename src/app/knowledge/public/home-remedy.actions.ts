import { createAction, props } from '@ngrx/store';

export const hausmittelDetailPageEntered = createAction(
  '[Lexikon] Hausmittel Detail Page Entered',
  props<{ id: string }>(),
);
export const openFeedbackFromHausmittel = createAction('[Lexikon] Open Hausmittel Feedback');
