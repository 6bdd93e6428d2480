import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import { DossierActions } from './dossier.actions';
import type { MedicalDocument } from './medical-document';
import { MedicalDocumentActions } from './medical-document.actions';

/** On its way it has no id yet. */
export type UploadedDocument = Pick<MedicalDocument, 'name' | 'doctor' | 'labels' | 'size'> & {
  id?: string;
};

export interface MedicalDocumentState {
  /** The newest upload. Its error is a `MedicalDocumentErrorCode`. */
  uploadMedicalDocument: RequestState<UploadedDocument | undefined>;
  /** The picker that waits for it. */
  selectorId: string | null;
}

const initialState: MedicalDocumentState = {
  uploadMedicalDocument: initialRequestState<UploadedDocument>(),
  selectorId: null,
};

export const medicalDocumentFeature = createFeature({
  name: 'medicalDocument',
  reducer: createReducer(
    initialState,
    on(
      MedicalDocumentActions.uploadMedicalDocument,
      (_, { flow, document, fileBlob }): MedicalDocumentState => ({
        uploadMedicalDocument: requestLoading(initialState.uploadMedicalDocument, {
          name: document.name,
          doctor: document.doctor,
          labels: document.labels,
          size: fileBlob.size,
        }),
        selectorId: flow.selectorId ?? null,
      }),
    ),
    on(
      MedicalDocumentActions.uploadMedicalDocumentSucceeded,
      (state, { flow, document }): MedicalDocumentState => ({
        uploadMedicalDocument: requestSucceeded(state.uploadMedicalDocument, document),
        selectorId: flow.selectorId ?? null,
      }),
    ),
    on(
      MedicalDocumentActions.uploadMedicalDocumentFailed,
      (state, { flow, errorCode }): MedicalDocumentState => ({
        uploadMedicalDocument: requestFailed(state.uploadMedicalDocument, errorCode),
        selectorId: flow.selectorId ?? null,
      }),
    ),
    on(
      DossierActions.dossierSelectorUploadedMedicalDocumentSelected,
      (): MedicalDocumentState => initialState,
    ),
  ),
});

export const { selectUploadMedicalDocument } = medicalDocumentFeature;

export const selectIsUploading = createSelector(selectUploadMedicalDocument, ({ loading }) => loading);

/** The upload that a picker has started itself; no other is meant for it. */
export const selectUploadOfSelector = (selectorId: string) =>
  createSelector(selectUploadMedicalDocument, medicalDocumentFeature.selectSelectorId, (upload, waitingId) =>
    waitingId === selectorId ? upload : initialState.uploadMedicalDocument,
  );
