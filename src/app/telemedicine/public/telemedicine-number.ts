import { createSelector } from '@ngrx/store';
import { environment } from '@vylo/core/settings/environment';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { getInsurer } from '@vylo/profile/public/insurer-lookup';
import type { InsurerCluster, TelmedProvider } from '@vylo/profile/public/insurer-registry';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';

const { concordia, duromel, kuravo, medgate, sante24, tessan } = environment.hotlines;

const OTHER_PROVIDERS: Partial<Record<TelmedProvider, string>> = {
  MEDGATE: medgate,
  SANTE24: sante24,
  CONCORDIA: concordia,
};
/** Kuravo answers the customers of partner insurers on lines of their own. */
const PARTNERS: Partial<Record<InsurerCluster, string>> = { TESSAN: tessan, DUROMEL: duromel };

/** Of the telemedicine centre that answers for the user's insurer. */
export function telemedicineNumber(insurance: BasicInsurance | null | undefined): string {
  const { telmedProvider = 'NONE', cluster = 'DEFAULT' } = getInsurer(insurance?.insurerId) ?? {};
  return OTHER_PROVIDERS[telmedProvider] ?? PARTNERS[cluster] ?? kuravo;
}

/** Nobody can call the user: better said now than after all questions. Guests get a number with their account. */
export const selectIsNumberMissing = createSelector(
  selectProfile,
  selectIsPreviewUser,
  (profile, isGuest) => Boolean(profile?.userId) && !profile?.phoneNumber && !isGuest,
);
