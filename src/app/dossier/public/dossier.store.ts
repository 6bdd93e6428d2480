import { routerNavigatedAction } from '@ngrx/router-store';
import { createFeature, createReducer, on } from '@ngrx/store';
import { appointmentIdOf } from '@vylo/booking/public/appointment-request';
import { GoscheduleAppointmentActions } from '@vylo/booking/public/goschedule-appointment.actions';
import { GenericAppointmentActions } from '@vylo/booking/public/generic-appointment.actions';
import { MedicosearchAppointmentActions } from '@vylo/booking/public/medicosearch-appointment.actions';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import { sharedFileForgotten } from '@vylo/core/store/core.actions';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { SESSION_LOST } from '@vylo/identity/public/shared-auth.store';
import { PharmacyAppointmentActions } from '@vylo/pharmacy/public/pharmacy-appointment.actions';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { TelemedicineActions } from '@vylo/telemedicine/public/telemedicine.actions';
import { type DossierItem, isDocument } from './dossier-item';
import { DossierItemType } from './dossier-item-type';
import { DossierActions } from './dossier.actions';
import { StructuredDocumentType } from './medical-document';
import { MedicalDocumentActions } from './medical-document.actions';
import type { PersonalLabel } from './personal-label';
import { PersonalLabelActions } from './personal-label.actions';
import { MedicalDocumentFileType } from './upload-flow';

export interface DossierState {
  /** The entries, newest first; undefined until the first have arrived. */
  requestState: RequestState<readonly DossierItem[] | undefined>;
  /** A source did not answer, so entries may be missing. */
  notAllItemsLoaded: boolean;
  /** The user has pulled the list down and waits. */
  isRefreshing: boolean;
  activeCategoryId: string | null;
  activeLabelIds: readonly string[];
  searchTerm: string | null;
  searchMode: boolean;
  /** A file from another app that waits to be uploaded. */
  shareFileUrl: string | null;
  /** The document that is being opened. */
  loadingItemId: string | null;
  /** Entries that are on their way out. */
  leavingItemIds: readonly string[];
}

export const emptyDossier: DossierState = {
  requestState: initialRequestState<readonly DossierItem[] | undefined>(undefined),
  notAllItemsLoaded: false,
  isRefreshing: false,
  activeCategoryId: null,
  activeLabelIds: [],
  searchTerm: null,
  searchMode: false,
  shareFileUrl: null,
  loadingItemId: null,
  leavingItemIds: [],
};

/** Newer servers may send kinds that this app cannot show. */
export const isKnownItem = (item: DossierItem): boolean =>
  item.type === DossierItemType.STRUCTURED_DOCUMENT
    ? item.structuredType === StructuredDocumentType.VACCINATION_RECORD
    : item.type in DossierItemType;

/** One without a list of labels must not lock all others. */
const withLabels = (item: DossierItem): DossierItem =>
  (item.labels as PersonalLabel[] | null | undefined) ? item : { ...item, labels: [] };

const newestFirst = (a: DossierItem, b: DossierItem): number =>
  a.dateTime === b.dateTime ? 0 : a.dateTime < b.dateTime ? 1 : -1;

const changeItems = (
  state: DossierState,
  change: (items: readonly DossierItem[]) => readonly DossierItem[],
): DossierState => ({
  ...state,
  requestState: { ...state.requestState, data: state.requestState.data && change(state.requestState.data) },
});

const changeItem = (state: DossierState, id: string, change: (item: DossierItem) => DossierItem) =>
  changeItems(state, (items) => items.map((item) => (item.id === id ? change(item) : item)));

const letGo = (state: DossierState, id: string): DossierState => ({
  ...state,
  leavingItemIds: [...state.leavingItemIds, id],
});

const keep = (state: DossierState, id: string): DossierState => ({
  ...state,
  leavingItemIds: state.leavingItemIds.filter((leavingId) => leavingId !== id),
});

const removeItem = (state: DossierState, id: string): DossierState =>
  changeItems(keep(state, id), (items) => items.filter((item) => item.id !== id));

const changeLabels = (state: DossierState, change: (labels: PersonalLabel[]) => PersonalLabel[]) =>
  changeItems(state, (items) =>
    items.map((item) => (item.labels.length > 0 ? { ...item, labels: change(item.labels) } : item)),
  );

/** A filter that stays the same keeps the list where it is. */
function keepActiveLabels(state: DossierState, isKept: (id: string) => boolean): DossierState {
  const activeLabelIds = state.activeLabelIds.filter(isKept);
  return activeLabelIds.length < state.activeLabelIds.length ? { ...state, activeLabelIds } : state;
}

const markAsRead = (item: DossierItem): DossierItem => ({ ...item, read: true });

const request = requestsOf(emptyDossier);

export const dossierFeature = createFeature({
  name: 'dossier',
  reducer: createReducer(
    emptyDossier,

    // The list
    on(LayoutActions.dossierPageRefreshed, (state): DossierState => ({ ...state, isRefreshing: true })),
    on(DossierActions.loadDossierItemsStarted, request.loading('requestState')),
    on(DossierActions.setDossierItems, (state, { data }): DossierState => ({
      ...state,
      requestState: requestSucceeded(
        state.requestState,
        data.items.filter(isKnownItem).map(withLabels).sort(newestFirst),
      ),
      notAllItemsLoaded: data.notAllItemsLoaded,
      isRefreshing: false,
    })),
    on(DossierActions.loadDossierItemsFailed, (state): DossierState => ({
      ...state,
      requestState: requestFailed(state.requestState),
      isRefreshing: false,
    })),

    // Single entries
    on(DossierActions.dossierItemRead, (state, { itemId }): DossierState =>
      changeItem(state, itemId, markAsRead),
    ),
    on(DossierActions.updateLabelSucceeded, (state, { dossierItemId, personalLabels }): DossierState =>
      changeItem(state, dossierItemId, (item) => ({ ...item, labels: personalLabels })),
    ),
    on(MedicalDocumentActions.updateMedicalDocumentSuccess, (state, { changes }): DossierState =>
      changeItem(state, changes.id, (item) => (isDocument(item) ? { ...item, ...changes } : item)),
    ),
    on(DossierActions.deleteItemConfirmed, (state, { item }): DossierState => letGo(state, item.id)),
    on(DossierActions.deleteItemFailed, (state, { item }): DossierState => keep(state, item.id)),
    on(DossierActions.deleteItemSucceeded, DossierActions.itemFoundGone, (state, { itemId }): DossierState =>
      removeItem(state, itemId),
    ),
    // Nobody hears any more what became of them.
    on(...SESSION_LOST, (state): DossierState => ({ ...state, leavingItemIds: [] })),
    on(
      GenericAppointmentActions.appointmentCancelled,
      GoscheduleAppointmentActions.appointmentDeleted,
      MedicosearchAppointmentActions.appointmentDeleted,
      PharmacyAppointmentActions.deleteConfirmedClicked,
      TelemedicineActions.deleteAppointmentConfirmed,
      (state, action): DossierState => letGo(state, appointmentIdOf(action)),
    ),
    on(
      GenericAppointmentActions.cancelAppointmentFailed,
      GoscheduleAppointmentActions.deleteAppointmentFailed,
      MedicosearchAppointmentActions.deleteAppointmentFailed,
      PharmacyAppointmentActions.deleteAppointmentFailed,
      TelemedicineActions.deleteAppointmentFailed,
      (state, action): DossierState => keep(state, appointmentIdOf(action)),
    ),
    on(
      GenericAppointmentActions.cancelAppointmentSucceeded,
      GoscheduleAppointmentActions.deleteAppointmentSucceeded,
      MedicosearchAppointmentActions.deleteAppointmentSucceeded,
      PharmacyAppointmentActions.deleteAppointmentSucceeded,
      TelemedicineActions.deleteAppointmentSuccess,
      (state, action): DossierState => removeItem(state, appointmentIdOf(action)),
    ),

    // Opening a document
    on(DossierActions.medicalDocumentItemClicked, (state, { document }): DossierState => ({
      ...state,
      loadingItemId: document.structuredType ? null : document.id,
    })),
    on(DossierActions.medicalDocumentLoaded, (state, { document }): DossierState =>
      changeItem({ ...state, loadingItemId: null }, document.id, markAsRead),
    ),
    on(
      DossierActions.medicalDocumentLoadFailed,
      DossierActions.itemFoundGone,
      DossierActions.deleteItemConfirmed,
      routerNavigatedAction,
      (state): DossierState => (state.loadingItemId ? { ...state, loadingItemId: null } : state),
    ),

    // Labels, of which every entry has copies
    on(PersonalLabelActions.updateSucceeded, (state, { personalLabel }): DossierState =>
      changeLabels(state, (labels) =>
        labels.map((label) => (label.id === personalLabel.id ? personalLabel : label)),
      ),
    ),
    on(PersonalLabelActions.deleteSucceeded, (state, { personalLabelId }): DossierState =>
      keepActiveLabels(
        changeLabels(state, (labels) => labels.filter(({ id }) => id !== personalLabelId)),
        (id) => id !== personalLabelId,
      ),
    ),
    // What no chip shows must not filter.
    on(PersonalLabelActions.loadPersonalLabelsSucceeded, (state, { personalLabels }): DossierState =>
      keepActiveLabels(state, (id) => personalLabels.some((label) => label.id === id)),
    ),

    // Search and filter
    on(DossierActions.searchOpened, (state): DossierState => ({ ...state, searchMode: true })),
    on(DossierActions.searchClosed, (state): DossierState => ({
      ...state,
      searchMode: false,
      searchTerm: null,
    })),
    on(DossierActions.searchTermUpdated, (state, { value }): DossierState => ({
      ...state,
      searchTerm: value || null,
    })),
    on(DossierActions.filterApplied, (state, { categoryId, labelIds }): DossierState => ({
      ...state,
      activeCategoryId: categoryId ?? null,
      activeLabelIds: labelIds,
    })),
    on(DossierActions.setFilterFromQueryParam, (state, { categoryId }): DossierState => ({
      ...state,
      activeCategoryId: categoryId,
    })),
    // Who doesn't find what is new in the list would add it again.
    on(
      MedicalDocumentActions.uploadMedicalDocument,
      SymptomcheckerActions.evaluateAssessmentSuccess,
      (state): DossierState => ({
        ...state,
        activeCategoryId: null,
        activeLabelIds: [],
        searchTerm: null,
        searchMode: false,
      }),
    ),
    on(DossierActions.categoryCleared, (state): DossierState => ({ ...state, activeCategoryId: null })),
    on(DossierActions.labelCleared, (state, { personalLabelId }): DossierState =>
      keepActiveLabels(state, (id) => id !== personalLabelId),
    ),

    // A file from another app
    on(DossierActions.shareLinkDetected, (state, { shareFileUrl }): DossierState => ({
      ...state,
      shareFileUrl,
    })),
    on(DossierActions.shareFileDropped, sharedFileForgotten, (state): DossierState => ({
      ...state,
      shareFileUrl: null,
    })),
    on(MedicalDocumentActions.fileTypeSelected, (state, { flow }): DossierState =>
      flow.fileType === MedicalDocumentFileType.SHARE ? { ...state, shareFileUrl: null } : state,
    ),
  ),
});
