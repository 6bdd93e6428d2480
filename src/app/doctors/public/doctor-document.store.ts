import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { type RequestState, initialRequestState, requestsOf } from '@vylo/core/request/request-state';
import { selectEntities } from '@vylo/dossier/public/dossier.selectors';
import { DoctorDocumentActions } from './doctor-document.actions';
import { DoctorPageActions } from './doctor-page.actions';

export interface DoctorDocumentState {
  sendRequest: RequestState<null>;
  /** The assessment or document that the user wants to send. */
  dossierItemId: string | null;
  /** Of an assessment that was sent from its own page: the dossier may not have been loaded. */
  assessmentToken: string | null;
}

const initialState: DoctorDocumentState = {
  sendRequest: initialRequestState(null),
  dossierItemId: null,
  assessmentToken: null,
};

const request = requestsOf(initialState);

export const doctorDocumentFeature = createFeature({
  name: 'doctorDocument',
  reducer: createReducer(
    initialState,
    on(DoctorPageActions.sendMedicalDocument, (state, { documentId }): DoctorDocumentState => ({
      ...state,
      dossierItemId: documentId,
      assessmentToken: null,
    })),
    on(DoctorPageActions.sendAssessmentDocument, (state, { assessmentId, token }): DoctorDocumentState => ({
      ...state,
      dossierItemId: assessmentId,
      assessmentToken: token ?? null,
    })),
    on(DoctorDocumentActions.doctorChosen, request.loading('sendRequest')),
    on(DoctorDocumentActions.shareDocumentSucceeded, request.succeeded('sendRequest')),
    on(DoctorDocumentActions.shareDocumentFailed, request.failed('sendRequest', 'reason')),
  ),
});

export const { selectSendRequest, selectDossierItemId, selectAssessmentToken } = doctorDocumentFeature;

/** As the dossier has it; nothing while it does not. */
export const selectDocumentToShare = createSelector(
  selectEntities,
  selectDossierItemId,
  (entries, id) => entries[id ?? ''],
);
