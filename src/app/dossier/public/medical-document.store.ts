import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import { DossierActions } from './dossier.actions';
import type { MedicalDocument, MedicalDocumentChanges } from './medical-document';
import { MedicalDocumentActions } from './medical-document.actions';
import type { UploadFlow } from './upload-flow';

/** On its way it has no id yet. */
export type UploadedDocument = Pick<MedicalDocument, 'name' | 'doctor' | 'labels' | 'size'> & {
  id?: string;
};

export interface MedicalDocumentState {
  /** The newest upload. Its error is a `MedicalDocumentErrorCode`. */
  uploadMedicalDocument: RequestState<UploadedDocument | undefined>;
  /** What it belongs to. */
  flow: UploadFlow | null;
  /** The newest edit of a stored document. */
  updateMedicalDocument: RequestState<MedicalDocumentChanges | undefined>;
}

const initialState: MedicalDocumentState = {
  uploadMedicalDocument: initialRequestState<UploadedDocument>(),
  flow: null,
  updateMedicalDocument: initialRequestState<MedicalDocumentChanges>(),
};

const request = requestsOf(initialState);

export const medicalDocumentFeature = createFeature({
  name: 'medicalDocument',
  reducer: createReducer(
    initialState,
    on(
      MedicalDocumentActions.uploadMedicalDocument,
      (state, { flow, document, fileBlob }): MedicalDocumentState => ({
        ...state,
        uploadMedicalDocument: requestLoading(initialState.uploadMedicalDocument, {
          name: document.name,
          doctor: document.doctor,
          labels: document.labels,
          size: fileBlob.size,
        }),
        flow,
      }),
    ),
    // Earlier uploads may still be on their way.
    on(
      MedicalDocumentActions.uploadMedicalDocumentSucceeded,
      (state, { flow, document }): MedicalDocumentState =>
        flow === state.flow
          ? { ...state, uploadMedicalDocument: requestSucceeded(state.uploadMedicalDocument, document) }
          : state,
    ),
    on(
      MedicalDocumentActions.uploadMedicalDocumentFailed,
      (state, { flow, errorCode }): MedicalDocumentState =>
        flow === state.flow
          ? { ...state, uploadMedicalDocument: requestFailed(state.uploadMedicalDocument, errorCode) }
          : state,
    ),
    // Its form still has to hear of the success, and closes.
    on(DossierActions.dossierSelectorUploadedMedicalDocumentSelected, (state): MedicalDocumentState => ({
      ...state,
      uploadMedicalDocument: { ...state.uploadMedicalDocument, data: undefined },
    })),
    // The message that has asked for it may still be open below.
    on(DossierActions.deleteItemSucceeded, (state, { itemId }): MedicalDocumentState =>
      itemId === state.uploadMedicalDocument.data?.id
        ? { ...state, uploadMedicalDocument: initialState.uploadMedicalDocument, flow: null }
        : state,
    ),
    on(MedicalDocumentActions.updateMedicalDocument, request.loading('updateMedicalDocument', 'changes')),
    on(MedicalDocumentActions.updateMedicalDocumentSuccess, (state, { changes }): MedicalDocumentState =>
      changes === state.updateMedicalDocument.data
        ? { ...state, updateMedicalDocument: requestSucceeded(state.updateMedicalDocument) }
        : state,
    ),
    on(MedicalDocumentActions.updateMedicalDocumentFailed, (state, { changes }): MedicalDocumentState =>
      changes === state.updateMedicalDocument.data
        ? { ...state, updateMedicalDocument: requestFailed(state.updateMedicalDocument) }
        : state,
    ),
  ),
});

export const { selectUploadMedicalDocument } = medicalDocumentFeature;

export const selectIsUploading = createSelector(selectUploadMedicalDocument, ({ loading }) => loading);

const selectUploadIf = (isWanted: (flow: UploadFlow) => boolean) =>
  createSelector(selectUploadMedicalDocument, medicalDocumentFeature.selectFlow, (upload, flow) =>
    flow && isWanted(flow) ? upload : undefined,
  );

/** That of one form; undefined before it has begun. */
export const selectUploadOf = (own: UploadFlow | undefined) => selectUploadIf((flow) => flow === own);

/** The same for the changes that a form has sent. */
export const selectUpdateOf = (changes: MedicalDocumentChanges | undefined) =>
  createSelector(medicalDocumentFeature.selectUpdateMedicalDocument, (update) =>
    changes && changes === update.data ? update : undefined,
  );

/** The upload that a picker has started itself; no other is meant for it. */
export const selectUploadOfSelector = (selectorId: string) =>
  selectUploadIf((flow) => flow.selectorId === selectorId);
