import { createActionGroup, props } from '@ngrx/store';
import type { ProfileChanges } from '@vylo/profile/public/profile.actions';

export const PreventionActions = createActionGroup({
  source: 'Prevention',
  events: {
    /** The user wants the answers about themselves kept in the profile. */
    'Profile Properties Updated': props<ProfileChanges & { successMessage: string }>(),
  },
});
