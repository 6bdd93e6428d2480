import { createActionGroup, props } from '@ngrx/store';
import type { ProfileChanges } from '@vylo/profile/public/profile.actions';

export const MedicalDocumentActions = createActionGroup({
  source: 'Medical Document',
  events: {
    /** The user wants what was entered on the way kept in the profile. */
    'Profile Properties Updated': props<ProfileChanges>(),
  },
});
