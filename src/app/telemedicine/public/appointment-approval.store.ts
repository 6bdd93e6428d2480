import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import type { AppointmentApproval } from './appointment-approval';
import {
  AppointmentApprovalActions,
  AppointmentApprovalScheduleActions,
} from './appointment-approval.actions';

type ReportKind = 'emergency' | 'referral';

export interface AppointmentApprovalState {
  appointmentApprovals: RequestState<readonly AppointmentApproval[]>;
  /** Whose extension is being asked for. */
  selectedAppointmentApproval: AppointmentApproval | null;
  /** The last report. */
  createdAppointmentApproval: RequestState<AppointmentApproval | undefined>;
  createdKind: ReportKind | null;
  /** The last extension. */
  extendedAppointmentApproval: RequestState<AppointmentApproval | undefined>;
  /** The address that waits for the consent. */
  redirectAfterConsentGiven: string | null;
}

const initialState: AppointmentApprovalState = {
  appointmentApprovals: initialRequestState<readonly AppointmentApproval[]>([]),
  selectedAppointmentApproval: null,
  createdAppointmentApproval: initialRequestState(),
  createdKind: null,
  extendedAppointmentApproval: initialRequestState(),
  redirectAfterConsentGiven: null,
};

const request = requestsOf(initialState);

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
      (state, { appointmentApprovals }): AppointmentApprovalState => ({
        ...state,
        appointmentApprovals: requestSucceeded(state.appointmentApprovals, appointmentApprovals ?? []),
      }),
    ),
    // Who came back keeps the list that is there.
    on(AppointmentApprovalActions.loadAppointmentApprovalFailed, (state): AppointmentApprovalState =>
      state.appointmentApprovals.loading
        ? { ...state, appointmentApprovals: requestFailed(state.appointmentApprovals) }
        : state,
    ),

    on(
      AppointmentApprovalActions.extendAppointmentModalOpened,
      (state, { appointmentApproval }): AppointmentApprovalState => ({
        ...state,
        selectedAppointmentApproval: appointmentApproval,
        // The page of an extension may still be in the history, and would try again for this one.
        extendedAppointmentApproval: initialState.extendedAppointmentApproval,
      }),
    ),
    on(
      AppointmentApprovalActions.extendAppointmentModalClicked,
      request.loadingAnew('extendedAppointmentApproval'),
    ),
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
    on(AppointmentApprovalActions.loadExtendAppointmentFailed, request.failed('extendedAppointmentApproval')),

    // The same holds for a report that failed, once another one begins.
    on(AppointmentApprovalScheduleActions.resetSelection, (state): AppointmentApprovalState =>
      state.createdAppointmentApproval.loading
        ? state
        : { ...state, createdAppointmentApproval: initialState.createdAppointmentApproval },
    ),
    on(AppointmentApprovalActions.createEmergencyAppointmentClicked, (state): AppointmentApprovalState => ({
      ...state,
      createdAppointmentApproval: requestLoading(initialState.createdAppointmentApproval),
      createdKind: 'emergency',
    })),
    on(AppointmentApprovalActions.createReferralAppointmentClicked, (state): AppointmentApprovalState => ({
      ...state,
      createdAppointmentApproval: requestLoading(initialState.createdAppointmentApproval),
      createdKind: 'referral',
    })),
    on(
      AppointmentApprovalActions.createEmergencyAppointmentSucceeded,
      AppointmentApprovalActions.createReferralAppointmentSucceeded,
      (state, { appointment }): AppointmentApprovalState => ({
        ...state,
        // A list that could not be loaded is not complete because of one entry.
        appointmentApprovals: state.appointmentApprovals.success
          ? requestSucceeded(state.appointmentApprovals, [
              // It may have been reported before, and be there already.
              ...state.appointmentApprovals.data.filter(({ id }) => id !== appointment.id),
              appointment,
            ])
          : state.appointmentApprovals,
        createdAppointmentApproval: requestSucceeded(state.createdAppointmentApproval, appointment),
      }),
    ),
    on(
      AppointmentApprovalActions.createEmergencyAppointmentFailed,
      AppointmentApprovalActions.createReferralAppointmentFailed,
      request.failed('createdAppointmentApproval'),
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

/** Nothing while the last report was of the other kind. */
export const selectReportOf = (kind: ReportKind) =>
  createSelector(appointmentApprovalFeature.selectAppointmentApprovalState, (state) =>
    state.createdKind === kind ? state.createdAppointmentApproval : initialState.createdAppointmentApproval,
  );
