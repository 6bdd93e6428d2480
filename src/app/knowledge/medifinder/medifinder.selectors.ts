import { createSelector } from '@ngrx/store';
import { isLastPage } from '@vylo/core/request/page';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { selectSkipped } from '@vylo/onboarding/public/insurance-model.store';
import { EyeCatcherType } from '@vylo/onboarding/public/upgrade-flow';
import { getInsuranceModelName } from '@vylo/profile/public/insurance-product-rules';
import {
  selectBasicInsurance,
  selectIsVavurLoadable,
  selectLanguage,
  selectProfile,
} from '@vylo/profile/public/profile.selectors';
import type { MedicamentSearchPage } from '../public/medicament';
import type { MedifinderLanguage } from '../public/medifinder.service';
import { bookmarkedIds } from '../shared/bookmarks';
import { activeFilters } from './medicaments-filter';
import { medifinderFeature } from './medifinder.store';

export const { selectTopSymptoms, selectSearchTerm, selectMedicaments, selectFilter, selectBarcode } =
  medifinderFeature;

/** Italian-speaking users read French, English-speaking ones German. */
export const selectLanguageForMedifinder = createSelector(selectLanguage, (language): MedifinderLanguage =>
  language === 'fr' || language === 'it' ? 'fr' : 'de',
);

export const selectActiveFilters = createSelector(selectFilter, activeFilters);

export const selectHasReachedEndOfResults = createSelector(selectMedicaments, ({ data }) =>
  isLastPage(data?.page),
);

export const selectIsOnlyOriginalFormulationsMedicaments = createSelector(selectMedicaments, ({ data }) => {
  const medicaments = data?.content ?? [];
  return medicaments.length > 0 && medicaments.every(({ tags }) => tags?.includes('ORIGINAL'));
});

const countsOf = ({ filters, page }: MedicamentSearchPage) => ({ filters, total: page.totalElements });

/** What each filter would leave of the search. Until the user ticks one, the search itself has told it. */
export const selectFilterCount = createSelector(
  medifinderFeature.selectFilterCount,
  selectMedicaments,
  (asked, found) => {
    const isAsked = asked.loading || asked.success || Boolean(asked.error);
    const { loading, error } = isAsked ? asked : found;
    return { loading, error, data: asked.data ?? (found.data && countsOf(found.data)) };
  },
);

/** Nothing when nobody has asked for it. */
export const selectMedicamentDetails = (productNumber: number) =>
  createSelector(medifinderFeature.selectMedicamentDetails, ({ [productNumber]: request }) => request);

const selectFavoriteIds = createSelector(medifinderFeature.selectFavorites, bookmarkedIds);

export const selectIsFavorite = (productNumber: number) =>
  createSelector(selectFavoriteIds, (ids) => ids.includes(String(productNumber)));

export const selectFavoriteMedicaments = createSelector(
  medifinderFeature.selectFavorites,
  medifinderFeature.selectFavoriteMedicaments,
  selectFavoriteIds,
  ({ list }, medicaments, ids) => ({
    data: list.data && medicaments.filter(({ productNumber }) => ids.includes(String(productNumber))),
    error: list.error,
  }),
);

/** Insurance models that pay for the cheaper of two equal medicines only. */
const GENERICS_MODELS = ['hausarzt', 'telmed', 'quadrix', 'plexicor', 'ostrel'];

export const selectIsGenericsObligatory = createSelector(
  selectBasicInsurance,
  selectIsPreviewUser,
  (insurance, isPreviewUser) =>
    insurance?.insurerId === 'ostrel' ||
    (!isPreviewUser && GENERICS_MODELS.includes(getInsuranceModelName(insurance) ?? '')),
);

/** Who has not told the insurance model yet is invited to do so: it decides on the price. */
export const selectEyeCatcher = createSelector(
  selectIsPreviewUser,
  selectSkipped,
  selectProfile,
  selectIsVavurLoadable,
  (isPreviewUser, hasSkipped, profile, isLoadable) => {
    const { modelId, productId } = profile?.basicInsurance ?? {};
    const isInvited = profile && isLoadable && !isPreviewUser && !hasSkipped && !modelId && !productId;
    return isInvited ? EyeCatcherType.LOAD_INSURANCE_DETAIL : undefined;
  },
);
