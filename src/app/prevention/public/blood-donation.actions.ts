import { createAction, props } from '@ngrx/store';

export const donationSearchClicked = createAction(
  '[BLOOD DONATION] Donation Search Clicked',
  props<{ cityOrZipCode: string }>(),
);
