import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestLoading,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import { UpdatePhoneActions, UpdatePhoneApiActions } from '../public/update-phone.actions';

interface MfaLogin {
  /** Proves the password. */
  mfaToken?: string;
  /** The second factor that holds the current number; none once it is deleted. */
  authenticatorId?: string;
  /** Names the code that was sent to the current number. */
  oobCode?: string;
  /** Proves that code, too. */
  accessToken?: string;
}

export interface UpdatePhoneState {
  newPhoneNumber: string | null;
  login: RequestState<MfaLogin>;
  /** `oobCode` names the code that was sent to the new number. */
  enroll: RequestState<{ oobCode?: string }>;
}

const initialState: UpdatePhoneState = {
  newPhoneNumber: null,
  login: initialRequestState({}),
  enroll: initialRequestState({}),
};

const withLogin = (state: UpdatePhoneState, changes: MfaLogin): UpdatePhoneState => ({
  ...state,
  login: requestSucceeded(state.login, { ...state.login.data, ...changes }),
});

const request = requestsOf(initialState);

export const updatePhoneFeature = createFeature({
  name: 'updatePhone',
  reducer: createReducer(
    initialState,
    on(UpdatePhoneActions.loginForMfaAccess, request.loading('login')),
    on(
      UpdatePhoneApiActions.loginForMfaAccessSuccess,
      (state, { mfaToken, authenticatorId }): UpdatePhoneState => ({
        ...state,
        login: requestSucceeded(state.login, { mfaToken, authenticatorId }),
      }),
    ),
    on(UpdatePhoneApiActions.loginForMfaAccessFailed, request.failed('login', 'error')),
    on(UpdatePhoneApiActions.loginForMfaAccessOtpChallengeSuccess, (state, { oobCode }): UpdatePhoneState =>
      withLogin(state, { oobCode }),
    ),
    on(UpdatePhoneApiActions.loginForMfaAccessOtpVerifySuccess, (state, { accessToken }): UpdatePhoneState =>
      withLogin(state, { accessToken }),
    ),
    on(
      UpdatePhoneActions.updatePhoneDeleteExistingAuthenticator,
      UpdatePhoneActions.newPhoneNumberUpdated,
      (state, { newPhoneNumber }): UpdatePhoneState => ({
        ...state,
        newPhoneNumber,
        enroll: requestLoading(state.enroll),
      }),
    ),
    on(UpdatePhoneApiActions.updatePhoneDeleteExistingAuthenticatorSuccess, (state): UpdatePhoneState =>
      withLogin(state, { authenticatorId: undefined }),
    ),
    on(UpdatePhoneApiActions.updatePhoneOtpEnrollSuccess, (state, { oobCode }): UpdatePhoneState => ({
      ...state,
      enroll: requestSucceeded(state.enroll, { oobCode }),
    })),
    on(
      UpdatePhoneApiActions.updatePhoneDeleteExistingAuthenticatorFailed,
      UpdatePhoneApiActions.updatePhoneOtpEnrollFailed,
      request.failed('enroll'),
    ),
    on(
      UpdatePhoneApiActions.updatePhoneOtpVerifySuccess,
      UpdatePhoneActions.updatePhoneLeft,
      (): UpdatePhoneState => initialState,
    ),
  ),
});

export const { selectUpdatePhoneState, selectNewPhoneNumber, selectLogin, selectEnroll } = updatePhoneFeature;

/** Whoever knows the password gets in: the old number is deleted, and no new one confirmed. */
export const selectHasNoNumber = createSelector(selectLogin, ({ data }) =>
  Boolean(data.mfaToken && !data.authenticatorId),
);

/** What each step needs from those before it. */
export const selectCanProveNumber = createSelector(selectLogin, ({ data }) => Boolean(data.authenticatorId));
export const selectCanEnterNumber = createSelector(
  selectLogin,
  selectHasNoNumber,
  ({ data }, hasNoNumber) => Boolean(data.accessToken) || hasNoNumber,
);
export const selectCanConfirmNumber = createSelector(selectEnroll, ({ data }) => Boolean(data.oobCode));
