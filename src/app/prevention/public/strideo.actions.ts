import { createAction, props } from '@ngrx/store';

export const strideoEmailReSendClicked = createAction(
  '[strideo] Strideo Email Re Send Clicked',
  props<{ showSuccessNotification: boolean }>(),
);
