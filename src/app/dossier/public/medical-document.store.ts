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
}

const initialState: MedicalDocumentState = {
  uploadMedicalDocument: initialRequestState<UploadedDocument>(),
  flow: null,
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
        flow,
      }),
    ),
    // Earlier uploads may still be on their way.
    on(
      MedicalDocumentActions.uploadMedicalDocumentSucceeded,
      (state, { flow, document }): MedicalDocumentState =>
        flow === state.flow
          ? { flow, uploadMedicalDocument: requestSucceeded(state.uploadMedicalDocument, document) }
          : state,
    ),
    on(
      MedicalDocumentActions.uploadMedicalDocumentFailed,
      (state, { flow, errorCode }): MedicalDocumentState =>
        flow === state.flow
          ? { flow, uploadMedicalDocument: requestFailed(state.uploadMedicalDocument, errorCode) }
          : state,
    ),
    on(
      DossierActions.dossierSelectorUploadedMedicalDocumentSelected,
      (): MedicalDocumentState => initialState,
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

/** The upload that a picker has started itself; no other is meant for it. */
export const selectUploadOfSelector = (selectorId: string) =>
  selectUploadIf((flow) => flow.selectorId === selectorId);
