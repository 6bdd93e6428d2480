import { createSelector } from '@ngrx/store';
import { selectTranslations } from '@vylo/core/store/core.store';
import { selectIsLoggedIn, selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { isVaccinationPrescription } from '@vylo/pharmacy/public/prescription';
import { selectPerson } from '@vylo/profile/public/profile.selectors';
import { getDossierCategories } from './dossier-categories';
import { type DossierFilter, filterDossierItems, readerForSearch } from './dossier-filter';
import { type DossierItem, isOfType } from './dossier-item';
import { type DossierState, dossierFeature, emptyDossier } from './dossier.store';
import type { PersonalLabel } from './personal-label';
import { selectPersonalLabels } from './personal-label.store';

/** The one way to read the dossier. */

/** Home shows before the slice has joined: an absent one holds nothing. */
export const selectDossierState = (state: object): DossierState =>
  dossierFeature.name in state ? dossierFeature.selectDossierState(state) : emptyDossier;

const selectField = <Field extends keyof DossierState>(field: Field) =>
  createSelector(selectDossierState, (state) => state[field]);

/** The load of the list. */
export const selectRequestState = selectField('requestState');
const selectActiveCategoryId = selectField('activeCategoryId');
export const selectActiveLabelIds = selectField('activeLabelIds');
export const selectSearchTerm = selectField('searchTerm');
export const selectSearchMode = selectField('searchMode');
export const selectShareFileUrl = selectField('shareFileUrl');
/** The document that is being opened. */
export const selectLoadingItemId = selectField('loadingItemId');
export const selectLeavingItemIds = selectField('leavingItemIds');

const NO_ITEMS: readonly DossierItem[] = [];

/** Newest first. */
export const selectItems = createSelector(selectRequestState, ({ data }) => data ?? NO_ITEMS);

/** The list has to show that something comes: at first, and when the user has pulled it down. */
export const selectLoading = createSelector(
  selectRequestState,
  selectField('isRefreshing'),
  selectIsLoggedIn,
  selectIsPreviewUser,
  ({ data, loading, error }, isRefreshing, isLoggedIn, isPreview) =>
    data ? loading && isRefreshing : !error && (isLoggedIn || isPreview),
);

/** Entries may be missing, or none could be loaded. */
export const selectDossierHasErrors = createSelector(
  selectRequestState,
  selectField('notAllItemsLoaded'),
  ({ error }, notAllItemsLoaded) => notAllItemsLoaded || Boolean(error),
);

// Single entries

/** By id. */
export const selectEntities = createSelector(
  selectItems,
  (items): Readonly<Record<string, DossierItem | undefined>> =>
    Object.fromEntries(items.map((item) => [item.id, item])),
);
export const selectById = (id: string | null | undefined) =>
  createSelector(selectEntities, (entities) => entities[id ?? '']);

/** Whether the document is being opened. */
export const selectIsLoading = (id: string) =>
  createSelector(selectLoadingItemId, (loadingItemId) => loadingItemId === id);

// Search and filter

export const selectAllCategories = createSelector(selectTranslations, getDossierCategories);
export const selectActiveCategory = createSelector(
  selectAllCategories,
  selectActiveCategoryId,
  (categories, activeId) => categories.find(({ id }) => id === activeId) ?? null,
);
export const selectActiveLabels = createSelector(
  selectPersonalLabels,
  selectActiveLabelIds,
  (labels, activeIds) => labels.filter(({ id }) => activeIds.includes(id)),
);

/** An entry, or a document that is still to become one. */
export interface Labelled {
  id?: string;
  labels: readonly PersonalLabel[];
}

/** Which labels an entry may get: also those it has while the list of all could not be loaded. */
export const selectLabelsFor = (item: Labelled | undefined) =>
  createSelector(selectPersonalLabels, selectById(item?.id), (labels, current = item) => [
    ...labels,
    ...(current?.labels.filter((own) => !labels.some(({ id }) => id === own.id)) ?? []),
  ]);

/** All that the list is narrowed by. */
export const selectFilter = createSelector(
  selectActiveCategoryId,
  selectActiveLabelIds,
  selectSearchTerm,
  (categoryId, labelIds, searchTerm): DossierFilter => ({ categoryId, labelIds, searchTerm }),
);
/** Reads entries for the search, in the user's language. */
export const selectReadForSearch = createSelector(selectTranslations, selectPerson, readerForSearch);
export const selectFilteredItems = createSelector(
  selectItems,
  selectFilter,
  selectReadForSearch,
  filterDossierItems,
);
/** Tells for a filter that is not applied yet how many entries it would leave. */
export const selectPreviewSearchCount = createSelector(
  selectItems,
  selectSearchTerm,
  selectReadForSearch,
  (items, searchTerm, read) =>
    (categoryId: string | null, labelIds: readonly string[]): number =>
      filterDossierItems(items, { categoryId, labelIds, searchTerm }, read).length,
);

// What neighbours look for

export const selectUnreadItems = createSelector(selectItems, (items) => items.filter(({ read }) => !read));

export const selectEducationDossierItems = createSelector(selectItems, (items) =>
  items.filter(isOfType('EDUCATION')),
);
export const selectAssessmentDossierItems = createSelector(selectItems, (items) =>
  items.filter(isOfType('ASSESSMENT')),
);
/** Without vaccination records. */
export const selectDocumentDossierItems = createSelector(selectItems, (items) =>
  items.filter(isOfType('UPLOADED_MEDICAL_DOCUMENT', 'RECEIVED_MEDICAL_DOCUMENT')),
);
export const selectAllPrescriptions = createSelector(selectItems, (items) =>
  items.filter(isOfType('PRESCRIPTION')),
);
export const selectNoPrescriptionsAvailable = createSelector(
  selectAllPrescriptions,
  (prescriptions) => prescriptions.length === 0,
);
export const selectIsVaccinationPrescriptionById = (id: string | null | undefined) =>
  createSelector(selectById(id), (item) => item?.type === 'PRESCRIPTION' && isVaccinationPrescription(item));

const MAX_OPEN_CALL_BACKS = 10;
const selectCallBacks = createSelector(selectItems, (items) =>
  items.filter(isOfType('TELEMEDICINE_APPOINTMENT')),
);
/** No memory: the answer changes with the clock. */
export const selectTelmedAmountLimitReached = (state: object): boolean => {
  const now = new Date().toISOString();
  return selectCallBacks(state).filter(({ dateTime }) => dateTime > now).length >= MAX_OPEN_CALL_BACKS;
};
