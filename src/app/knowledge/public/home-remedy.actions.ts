import { createAction } from '@ngrx/store';

export const openFeedbackFromHausmittel = createAction('[Lexikon] Open Hausmittel Feedback');
