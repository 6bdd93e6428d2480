import { createActionGroup, props } from '@ngrx/store';
import type { InsuranceChanges } from '@vylo/profile/public/profile.actions';

export const DoctorChatActions = createActionGroup({
  source: 'Doctor Chat',
  events: {
    'Save Insurance Card Number Clicked': props<InsuranceChanges>(),
  },
});
