import type { HelloPageActions, InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import type { ProfileActions, ProfileChanges } from './public/profile.actions';
import type { UserProfile } from './public/user-profile';

type Cause =
  | ProfileChanges
  | ReturnType<typeof ProfileActions.languageUpdated>
  | ReturnType<typeof HelloPageActions.getStartedClicked>
  | ReturnType<typeof InsurerSelectActions.insurerSelected>;

/** The fields of the profile that an action changes. */
export function mapToPartialUserProfile(action: Cause): Partial<UserProfile> {
  if ('userProfile' in action) return { ...action.userProfile };
  if ('lang' in action) return { language: action.lang };
  const { insurerId } = action;
  return insurerId ? { basicInsurance: { insurerId, confirmed: new Date().toISOString() } } : {};
}
