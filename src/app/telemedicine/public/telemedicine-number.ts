import { environment } from '@vylo/core/settings/environment';
import { getInsurer } from '@vylo/profile/public/insurer-lookup';
import type { InsurerCluster, TelmedProvider } from '@vylo/profile/public/insurer-registry';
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
