import { createFeature, createReducer, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import { appCacheLoaded } from '@vylo/core/store/core.actions';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { DoctorPageActions } from './doctor-page.actions';
import type { HealthProvider } from './health-provider';
import type { MedicalMessageDetail, MedicalMessageDraft } from './medical-message';
import { MedicalMessageActions } from './medical-message.actions';

declare module '@vylo/core/store/cached-start-state' {
  interface CachedStartState {
    messageDrafts: object | null;
  }
}

type Drafts = readonly MedicalMessageDraft[];

export interface MedicalMessageState {
  /** The one that is being read. */
  medicalMessage: RequestState<MedicalMessageDetail | undefined>;
  /** Written, and not known to have arrived, the latest last. They outlive their page, and the session that ended meanwhile. */
  drafts: Drafts | null;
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
  drafts: null,
  originCompose: false,
  selectedProvider: null,
  triggerOpenModal: false,
  activationStatus: initialRequestState(undefined),
  sendingStatus: initialRequestState(undefined),
};

const isSameMessage = (one: MedicalMessageDraft, other: MedicalMessageDraft): boolean =>
  one.message === other.message && one.provider?.organization.id === other.provider?.organization.id;

const latestTo = (state: MedicalMessageState, providerId: string, isUnanswered?: true) =>
  state.drafts?.findLast(
    (draft) => draft.provider?.organization.id === providerId && (!isUnanswered || draft.isUnanswered),
  );

/** Nothing comes in its place when it has arrived. */
const replaceDraft = (
  state: MedicalMessageState,
  old: MedicalMessageDraft | undefined,
  by: Drafts,
): MedicalMessageState => ({
  ...state,
  drafts: state.drafts?.flatMap((draft) => (draft === old ? by : draft)) ?? null,
});

const request = requestsOf(initialState);

export const medicalMessageFeature = createFeature({
  name: 'medicalMessage',
  reducer: createReducer(
    initialState,

    // A new message
    on(appCacheLoaded, (state, { messageDrafts }): MedicalMessageState => ({
      ...state,
      // Older versions of the app kept a single one.
      drafts: state.drafts ?? [(messageDrafts ?? []) as MedicalMessageDraft | Drafts].flat(),
    })),
    on(MedicalMessageActions.startMedicalMessagePageEntered, (state): MedicalMessageState => ({
      ...state,
      selectedProvider: null,
    })),
    // What is known of the practice chosen last may be old: one that is active by now would ask for consent again.
    on(
      LayoutActions.doctorPageEntered,
      DoctorPageActions.doctorDetailPageEntered,
      (state): MedicalMessageState => ({ ...state, selectedProvider: null }),
    ),
    on(
      MedicalMessageActions.providerForActivationSelected,
      (state, { provider, originCompose }): MedicalMessageState => ({
        ...state,
        originCompose,
        selectedProvider: provider,
        triggerOpenModal: false,
      }),
    ),

    // Activation
    on(MedicalMessageActions.activateMedicalMessageClicked, request.loading('activationStatus')),
    on(
      MedicalMessageActions.activateMedicalMessageSucceeded,
      (state, { providerId }): MedicalMessageState => ({
        ...state,
        activationStatus: requestSucceeded(state.activationStatus),
        // The user may have chosen another one meanwhile.
        selectedProvider:
          state.selectedProvider?.organization.id === providerId
            ? {
                ...state.selectedProvider,
                organization: { ...state.selectedProvider.organization, medicalMessageActive: true },
              }
            : state.selectedProvider,
      }),
    ),
    on(MedicalMessageActions.activateMedicalMessageFailed, request.failed('activationStatus')),
    on(MedicalMessageActions.activateMedicalMessageBackButtonClicked, (state): MedicalMessageState => ({
      ...state,
      triggerOpenModal: state.originCompose,
    })),

    // Sending
    on(MedicalMessageActions.medicalMessageWritten, (state, { id, draft }): MedicalMessageState => {
      const before = state.drafts?.find((one) => one.id === id);
      const others = (state.drafts ?? []).filter((one) => one !== before);
      const isUnanswered = before?.isUnanswered && draft !== null && isSameMessage(draft, before);
      return { ...state, drafts: draft ? [...others, { ...draft, id, isUnanswered }] : others };
    }),
    on(MedicalMessageActions.sendMedicalMessageClicked, request.loading('sendingStatus')),
    // Whoever loses the page now finds the text again, and must not send it twice.
    on(MedicalMessageActions.sendMedicalMessageClicked, (state, { medicalMessage }): MedicalMessageState => {
      const sent = latestTo(state, medicalMessage.providerId);
      return replaceDraft(state, sent, sent ? [{ ...sent, isUnanswered: true }] : []);
    }),
    on(MedicalMessageActions.sendMedicalMessageSucceeded, (state, { providerId }): MedicalMessageState => ({
      // The next one may have been begun since it was sent.
      ...replaceDraft(state, latestTo(state, providerId, true), []),
      selectedProvider:
        state.selectedProvider?.organization.id === providerId ? null : state.selectedProvider,
      sendingStatus: requestSucceeded(state.sendingStatus),
    })),
    on(MedicalMessageActions.sendMedicalMessageFailed, request.failed('sendingStatus', 'reason')),
    on(
      MedicalMessageActions.sendMedicalMessageFailed,
      (state, { reason, providerId }): MedicalMessageState => {
        const sent = latestTo(state, providerId, true);
        return sent && reason === 'refused'
          ? replaceDraft(state, sent, [{ ...sent, isUnanswered: false }])
          : state;
      },
    ),

    // Reading
    on(
      MedicalMessageActions.medicalMessageDetailPageEntered,
      MedicalMessageActions.loadMedicalMessageDetailRetryClicked,
      request.loading('medicalMessage'),
    ),
    on(
      MedicalMessageActions.loadMedicalMessageDetailSucceeded,
      request.succeeded('medicalMessage', 'medicalMessage'),
    ),
    on(MedicalMessageActions.loadMedicalMessageDetailFailed, request.failed('medicalMessage', 'error')),
  ),
});

export const {
  selectMedicalMessageState,
  selectMedicalMessage,
  selectDrafts,
  selectOriginCompose,
  selectSelectedProvider,
  selectTriggerOpenModal,
  selectActivationStatus,
  selectSendingStatus,
} = medicalMessageFeature;
