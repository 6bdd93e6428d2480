import { createSelector } from '@ngrx/store';
import { selectIsEmailVerified, selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { selectIsVavurLoadable, selectProfile } from '../public/profile.selectors';
import type { BasicInsurance } from '../public/user-profile';

/** Whether the user has given everything that services ask for. */
export const selectIsProfileComplete = createSelector(
  selectIsPreviewUser,
  selectIsEmailVerified,
  selectProfile,
  selectIsVavurLoadable,
  (isGuest, isEmailVerified, profile, isVavurLoadable): boolean => {
    if (isGuest || !isEmailVerified || !profile) return false;
    const { birthdate, gender, firstName, lastName, basicInsurance } = profile;
    const isPersonKnown = Boolean(birthdate && gender && firstName && lastName);
    return isPersonKnown && (!isVavurLoadable || isModelKnown(basicInsurance));
  },
);

const isModelKnown = (insurance: BasicInsurance | null): boolean =>
  Boolean(insurance?.productId || (insurance?.cardId && insurance.modelId));
