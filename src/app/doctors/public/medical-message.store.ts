import { createFeature, createReducer, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestReset,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import { DossierItemType } from '@vylo/dossier/public/dossier-item-type';
import { formatFileSizeInMb } from '@vylo/dossier/public/file-size';
import { MedicalDocumentActions } from '@vylo/dossier/public/medical-document.actions';
import { UploadOrigin } from '@vylo/dossier/public/upload-flow';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import type { HealthProvider } from './health-provider';
import type { MedicalMessageAttachment, MedicalMessageDetail } from './medical-message';
import { MedicalMessageActions } from './medical-message.actions';

export interface MedicalMessageState {
  /** The one that is being read. */
  medicalMessage: RequestState<MedicalMessageDetail | undefined>;
  /** Of the message that is being written. */
  confirmedAttachments: MedicalMessageAttachment[];
  /** The practice was chosen while writing, not on its own page. */
  originCompose: boolean;
  /** To be activated, or written to. */
  selectedProvider: HealthProvider | null;
  /** Who comes back to the message chooses another practice. */
  triggerOpenModal: boolean;
  activationStatus: RequestState<undefined>;
  sendingStatus: RequestState<undefined>;
}

const initialState: MedicalMessageState = {
  medicalMessage: initialRequestState(),
  confirmedAttachments: [],
  originCompose: false,
  selectedProvider: null,
  triggerOpenModal: false,
  activationStatus: initialRequestState(undefined),
  sendingStatus: initialRequestState(undefined),
};

export const medicalMessageFeature = createFeature({
  name: 'medicalMessage',
  reducer: createReducer(
    initialState,

    // A new message
    on(MedicalMessageActions.startMedicalMessagePageEntered, (state): MedicalMessageState => ({
      ...state,
      confirmedAttachments: [],
      selectedProvider: null,
    })),
    // What was meant for one practice must not go to the next.
    on(MedicalMessageActions.medicalMessageButtonClicked, (state): MedicalMessageState => ({
      ...state,
      confirmedAttachments: [],
    })),
    on(LayoutActions.doctorPageEntered, (state): MedicalMessageState => ({
      ...state,
      selectedProvider: null,
    })),
    on(
      MedicalMessageActions.providerForActivationSelected,
      (state, { provider, originCompose }): MedicalMessageState => ({
        ...state,
        originCompose,
        selectedProvider: provider,
        triggerOpenModal: false,
      }),
    ),

    // Attachments
    on(
      MedicalMessageActions.selectedAttachmentsConfirmed,
      (state, { selectedAttachments }): MedicalMessageState => ({
        ...state,
        confirmedAttachments: selectedAttachments,
      }),
    ),
    on(MedicalMessageActions.selectedAttachmentDeleted, (state, { attachmentId }): MedicalMessageState => ({
      ...state,
      confirmedAttachments: state.confirmedAttachments.filter(({ id }) => id !== attachmentId),
    })),
    on(
      MedicalDocumentActions.uploadMedicalDocumentSucceeded,
      (state, { flow, document: { id, name, size } }): MedicalMessageState =>
        // A document that was added elsewhere is not meant for the practice.
        flow.origin === UploadOrigin.MEDICAL_MESSAGE
          ? {
              ...state,
              confirmedAttachments: [
                ...state.confirmedAttachments,
                {
                  id,
                  name,
                  type: DossierItemType.UPLOADED_MEDICAL_DOCUMENT,
                  sizeInMb: formatFileSizeInMb(size),
                },
              ],
            }
          : state,
    ),

    // Activation
    on(MedicalMessageActions.activateMedicalMessageClicked, (state): MedicalMessageState => ({
      ...state,
      activationStatus: requestLoading(state.activationStatus),
    })),
    on(MedicalMessageActions.activateMedicalMessageSucceeded, (state): MedicalMessageState => ({
      ...state,
      activationStatus: requestSucceeded(state.activationStatus),
      selectedProvider: state.selectedProvider && {
        ...state.selectedProvider,
        organization: { ...state.selectedProvider.organization, medicalMessageActive: true },
      },
    })),
    on(MedicalMessageActions.activateMedicalMessageFailed, (state): MedicalMessageState => ({
      ...state,
      activationStatus: requestFailed(state.activationStatus),
    })),
    on(MedicalMessageActions.activateMedicalMessageBackButtonClicked, (state): MedicalMessageState => ({
      ...state,
      triggerOpenModal: state.originCompose,
    })),

    // Sending
    on(MedicalMessageActions.sendMedicalMessageClicked, (state): MedicalMessageState => ({
      ...state,
      sendingStatus: requestLoading(state.sendingStatus),
    })),
    on(MedicalMessageActions.sendMedicalMessageSucceeded, (state): MedicalMessageState => ({
      ...state,
      confirmedAttachments: [],
      selectedProvider: null,
      sendingStatus: requestSucceeded(state.sendingStatus),
    })),
    on(MedicalMessageActions.sendMedicalMessageFailed, (state): MedicalMessageState => ({
      ...state,
      sendingStatus: requestFailed(state.sendingStatus),
    })),
    on(
      SharedAuthActions.unknownOrInvalidAccessTokenDetected,
      SharedAuthActions.unknownOrInvalidRefreshTokenDetected,
      // The request that lost its session ends without an answer.
      (state): MedicalMessageState => ({
        ...state,
        activationStatus: requestReset(state.activationStatus),
        sendingStatus: requestReset(state.sendingStatus),
      }),
    ),

    // Reading
    on(
      MedicalMessageActions.medicalMessageDetailPageEntered,
      MedicalMessageActions.loadMedicalMessageDetailRetryClicked,
      (state): MedicalMessageState => ({ ...state, medicalMessage: requestLoading(state.medicalMessage) }),
    ),
    on(
      MedicalMessageActions.loadMedicalMessageDetailSucceeded,
      (state, { medicalMessage }): MedicalMessageState => ({
        ...state,
        medicalMessage: requestSucceeded(state.medicalMessage, medicalMessage),
      }),
    ),
    on(MedicalMessageActions.loadMedicalMessageDetailFailed, (state): MedicalMessageState => ({
      ...state,
      medicalMessage: requestFailed(state.medicalMessage),
    })),
  ),
});

export const {
  selectMedicalMessageState,
  selectMedicalMessage,
  selectConfirmedAttachments,
  selectOriginCompose,
  selectSelectedProvider,
  selectTriggerOpenModal,
  selectActivationStatus,
  selectSendingStatus,
} = medicalMessageFeature;
