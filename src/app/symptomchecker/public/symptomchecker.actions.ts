import { createActionGroup, props } from '@ngrx/store';
import type { ProfileChanges } from '@vylo/profile/public/profile.actions';

export const SymptomcheckerActions = createActionGroup({
  source: 'Symptomchecker',
  events: {
    /** The user wants the answers about themselves kept in the profile. */
    'Profile Properties Updated': props<ProfileChanges & { successMessage: string }>(),
  },
});
