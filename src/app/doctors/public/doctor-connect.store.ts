import { createFeature, createReducer, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import { SESSION_LOST } from '@vylo/identity/public/shared-auth.store';
import { DoctorConnectActions } from './doctor-connect.actions';
import { DoctorConnectionState } from './health-provider';

/** What became of the last request for a connection. */
export const ConnectState = {
  LOADING: 'LOADING',
  ACCEPTED: 'ACCEPTED',
  DECLINED: 'DECLINED',
  /** The practice takes its time. */
  PENDING: 'PENDING',
  ERROR: 'ERROR',
} as const;
export type ConnectState = (typeof ConnectState)[keyof typeof ConnectState];

/** The last request, be it for a connection or for its end. */
export interface DoctorConnectSliceState {
  doctorId: string | null;
  /** Null: nobody asked for a connection. */
  connectState: ConnectState | null;
  /** Loads from the moment the user has confirmed. */
  disconnectRequestState: RequestState<null>;
}

const initialState: DoctorConnectSliceState = {
  doctorId: null,
  connectState: null,
  disconnectRequestState: initialRequestState(null),
};

/** Whoever has asked somebody else meanwhile waits for another answer. */
const answered = (
  state: DoctorConnectSliceState,
  doctorId: string,
  answer: Partial<DoctorConnectSliceState>,
): DoctorConnectSliceState => (state.doctorId === doctorId ? { ...state, ...answer } : state);

export const doctorConnectFeature = createFeature({
  name: 'doctorConnect',
  reducer: createReducer(
    initialState,
    on(DoctorConnectActions.connectWithDoctorClicked, (_, { doctor }): DoctorConnectSliceState => ({
      ...initialState,
      doctorId: doctor.id,
      connectState: ConnectState.LOADING,
    })),
    on(
      DoctorConnectActions.connectWithDoctorFinished,
      (state, { doctor, connection: { status } }): DoctorConnectSliceState =>
        answered(state, doctor.id, {
          connectState:
            status === DoctorConnectionState.CONNECTED ? ConnectState.ACCEPTED : ConnectState.DECLINED,
        }),
    ),
    on(DoctorConnectActions.connectWithDoctorTimedOut, (state, { doctorId }): DoctorConnectSliceState =>
      answered(state, doctorId, { connectState: ConnectState.PENDING }),
    ),
    on(DoctorConnectActions.connectWithDoctorFailed, (state, { doctorId }): DoctorConnectSliceState =>
      answered(state, doctorId, { connectState: ConnectState.ERROR }),
    ),
    on(DoctorConnectActions.disconnectFromDoctorConfirmClicked, (_, { doctor }): DoctorConnectSliceState => ({
      ...initialState,
      doctorId: doctor.id,
      disconnectRequestState: requestLoading(initialState.disconnectRequestState),
    })),
    on(DoctorConnectActions.disconnectFromDoctorSucceeded, (state, { doctorId }): DoctorConnectSliceState =>
      answered(state, doctorId, { disconnectRequestState: requestSucceeded(state.disconnectRequestState) }),
    ),
    on(
      DoctorConnectActions.disconnectFromDoctorFailed,
      (state, { doctorId, reason }): DoctorConnectSliceState =>
        answered(state, doctorId, {
          disconnectRequestState: requestFailed(state.disconnectRequestState, reason),
        }),
    ),
    on(
      ...SESSION_LOST,
      // The request that lost its session ends without an answer. Nothing may go on with it after the next login.
      (): DoctorConnectSliceState => initialState,
    ),
  ),
});

export const { selectConnectState, selectDisconnectRequestState, selectDoctorConnectState } =
  doctorConnectFeature;
