import { createFeature, createReducer, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import type { AppointmentApproval } from './appointment-approval';
import { AppointmentApprovalActions } from './appointment-approval.actions';

export interface AppointmentApprovalState {
  appointmentApprovals: RequestState<readonly AppointmentApproval[]>;
  /** Whose extension is being asked for. */
  selectedAppointmentApproval: AppointmentApproval | null;
  /** The last report. */
  createdAppointmentApproval: RequestState<AppointmentApproval | undefined>;
  /** The last extension. */
  extendedAppointmentApproval: RequestState<AppointmentApproval | undefined>;
  /** The address that waits for the consent. */
  redirectAfterConsentGiven: string | null;
}

const initialState: AppointmentApprovalState = {
  appointmentApprovals: initialRequestState<readonly AppointmentApproval[]>([]),
  selectedAppointmentApproval: null,
  createdAppointmentApproval: initialRequestState(),
  extendedAppointmentApproval: initialRequestState(),
  redirectAfterConsentGiven: null,
};

export const appointmentApprovalFeature = createFeature({
  name: 'appointmentApproval',
  reducer: createReducer(
    initialState,
    on(
      AppointmentApprovalActions.appointmentApprovalDetailPageEntered,
      (state): AppointmentApprovalState => ({
        ...state,
        appointmentApprovals: requestLoading(state.appointmentApprovals, []),
      }),
    ),
    on(
      AppointmentApprovalActions.loadAppointmentApprovalSuccess,
      (state, { appointmentApprovals = [] }): AppointmentApprovalState => ({
        ...state,
        appointmentApprovals: requestSucceeded(state.appointmentApprovals, appointmentApprovals),
      }),
    ),
    on(AppointmentApprovalActions.loadAppointmentApprovalFailed, (state): AppointmentApprovalState => ({
      ...state,
      appointmentApprovals: requestFailed(state.appointmentApprovals),
    })),

    on(
      AppointmentApprovalActions.extendAppointmentModalOpened,
      (state, { appointmentApproval }): AppointmentApprovalState => ({
        ...state,
        selectedAppointmentApproval: appointmentApproval,
      }),
    ),
    on(AppointmentApprovalActions.extendAppointmentModalClicked, (state): AppointmentApprovalState => ({
      ...state,
      extendedAppointmentApproval: requestLoading(initialState.extendedAppointmentApproval),
    })),
    on(
      AppointmentApprovalActions.loadExtendAppointmentSuccess,
      (state, { extendedAppointmentApproval: extended }): AppointmentApprovalState => ({
        ...state,
        appointmentApprovals: requestSucceeded(
          state.appointmentApprovals,
          state.appointmentApprovals.data.map((known) => (known.id === extended.id ? extended : known)),
        ),
        extendedAppointmentApproval: requestSucceeded(state.extendedAppointmentApproval, extended),
      }),
    ),
    on(AppointmentApprovalActions.loadExtendAppointmentFailed, (state): AppointmentApprovalState => ({
      ...state,
      extendedAppointmentApproval: requestFailed(state.extendedAppointmentApproval),
    })),

    on(
      AppointmentApprovalActions.createEmergencyAppointmentClicked,
      AppointmentApprovalActions.createReferralAppointmentClicked,
      (state): AppointmentApprovalState => ({
        ...state,
        createdAppointmentApproval: requestLoading(initialState.createdAppointmentApproval),
      }),
    ),
    on(
      AppointmentApprovalActions.createEmergencyAppointmentSucceeded,
      AppointmentApprovalActions.createReferralAppointmentSucceeded,
      (state, { appointment }): AppointmentApprovalState => ({
        ...state,
        // A list that could not be loaded is not complete because of one entry.
        appointmentApprovals: state.appointmentApprovals.success
          ? requestSucceeded(state.appointmentApprovals, [...state.appointmentApprovals.data, appointment])
          : state.appointmentApprovals,
        createdAppointmentApproval: requestSucceeded(state.createdAppointmentApproval, appointment),
      }),
    ),
    on(
      AppointmentApprovalActions.createEmergencyAppointmentFailed,
      AppointmentApprovalActions.createReferralAppointmentFailed,
      (state): AppointmentApprovalState => ({
        ...state,
        createdAppointmentApproval: requestFailed(state.createdAppointmentApproval),
      }),
    ),

    on(
      AppointmentApprovalActions.goToAppointmentApprovalStartPage,
      (state, { redirectAfterConsentGiven }): AppointmentApprovalState => ({
        ...state,
        redirectAfterConsentGiven,
      }),
    ),
  ),
});

export const {
  selectAppointmentApprovals,
  selectSelectedAppointmentApproval,
  selectCreatedAppointmentApproval,
  selectExtendedAppointmentApproval,
  selectRedirectAfterConsentGiven,
} = appointmentApprovalFeature;
