import { createFeature, createReducer, on } from '@ngrx/store';
import type { GeneralContent } from '@vylo/core/content/content.types';
import {
  type RequestState,
  initialRequestState,
  requestReset,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import { isEqual } from '@vylo/core/store/is-equal';
import { KycActions } from '@vylo/identity/public/kyc.actions';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import {
  InsurerSelectActions,
  NewYearConfirmationActions,
} from '@vylo/onboarding/public/insurer-select.actions';
import { ProfileActions } from './profile.actions';
import type { UserProfile } from './user-profile';

declare module '@vylo/core/store/cached-start-state' {
  interface CachedStartState {
    cachedUserData: UserProfile;
  }
}

export interface ProfileState {
  /** Holds the profile as the server answered last, or a guest's own. */
  profileRequestState: RequestState<UserProfile | undefined>;
  /** Names the user's address at the push and e-mail service. */
  emailChannelId: string | undefined;
  /** The errors of the next two are texts to show. */
  changeEmail: RequestState<undefined>;
  changePassword: RequestState<undefined>;
  impressum: RequestState<GeneralContent | undefined>;
}

const initialState: ProfileState = {
  profileRequestState: initialRequestState(),
  emailChannelId: undefined,
  changeEmail: initialRequestState(undefined),
  changePassword: initialRequestState(undefined),
  impressum: initialRequestState(),
};

/** Loaded at each return, maybe while somebody fills in a form that follows it: an equal profile is no news. */
const withProfile = (state: ProfileState, userProfile: UserProfile): ProfileState => {
  const { data } = state.profileRequestState;
  const profile = isEqual(data, userProfile) ? data : userProfile;
  return { ...state, profileRequestState: requestSucceeded(state.profileRequestState, profile) };
};

/** Changes what is held and leaves a running request alone. Without a profile there is nothing to change. */
function withChanges(state: ProfileState, changes: Partial<UserProfile>): ProfileState {
  const { data } = state.profileRequestState;
  if (!data) return state;
  return { ...state, profileRequestState: { ...state.profileRequestState, data: { ...data, ...changes } } };
}

const withSavedChanges = (state: ProfileState, changes: Partial<UserProfile>): ProfileState => {
  const changed = withChanges(state, changes);
  return { ...changed, profileRequestState: requestSucceeded(changed.profileRequestState) };
};

/** A missing birth date never clears the stored one. */
const insuranceChanges = ({
  basicInsurance,
  birthdate,
}: {
  basicInsurance: UserProfile['basicInsurance'];
  birthdate?: string | null;
}): Partial<UserProfile> => (birthdate ? { basicInsurance, birthdate } : { basicInsurance });

const request = requestsOf(initialState);

export const profileFeature = createFeature({
  name: 'profile',
  reducer: createReducer(
    initialState,

    // The whole profile
    on(
      ProfileActions.profileFromCacheLoaded,
      ProfileActions.loadUserProfileSucceeded,
      ProfileActions.loadUserProfileAfterAuthenticationSucceeded,
      ProfileActions.updateRegisteredUserProfileSucceeded,
      ProfileActions.updateProfileTermsVersionSucceeded,
      (state, { userProfile }): ProfileState => withProfile(state, userProfile),
    ),
    on(ProfileActions.updateLocalGuestUserProfile, (state, { userProfile }): ProfileState =>
      withSavedChanges(state, userProfile),
    ),

    // The request for the profile
    on(
      ProfileActions.loadUserProfileClicked,
      ProfileActions.userProfileUpdated,
      ProfileActions.personalInformationUpdated,
      ProfileActions.saveInsuranceAndCardNumberClicked,
      ProfileActions.saveInsuranceDetailsAndBirthdateClicked,
      request.loading('profileRequestState'),
    ),
    on(
      ProfileActions.loadUserProfileFailed,
      ProfileActions.loadUserProfileAfterAuthenticationFailed,
      ProfileActions.updateUserProfileFailed,
      ProfileActions.saveInsuranceAndCardNumberFailed,
      ProfileActions.saveInsuranceDetailsAndBirthdateFailed,
      ProfileActions.deleteInsuranceModelFailed,
      ProfileActions.dataSharingConsentUpdateFailed,
      ProfileActions.updatePersonalisationFailed,
      request.failed('profileRequestState'),
    ),

    // Parts of it
    on(
      ProfileActions.saveInsuranceAndCardNumberSucceeded,
      ProfileActions.saveInsuranceDetailsAndBirthdateSucceeded,
      ProfileActions.deleteInsuranceModelSucceeded,
      ProfileActions.dataSharingConsentUpdateSucceeded,
      (state, saved): ProfileState => withSavedChanges(state, insuranceChanges(saved)),
    ),
    on(
      InsurerSelectActions.insurerSelectedSucceeded,
      NewYearConfirmationActions.insurerSelectedSucceeded,
      InsuranceModelActions.insuranceDetailsEnteredSucceeded,
      InsuranceModelActions.insuranceAndCardNumberConfirmationSucceeded,
      InsuranceModelActions.insuranceAndCardNumberChangeSucceeded,
      InsuranceModelActions.saveInsuranceDetailsAndBirthdateAfterVavurErrorSucceeded,
      InsuranceModelActions.saveInsuranceModelSucceeded,
      InsuranceModelActions.dataSharingConsentUpdateSucceeded,
      (state, saved): ProfileState => withChanges(state, insuranceChanges(saved)),
    ),
    on(ProfileActions.personalisationUpdatedSucceeded, (state, { personalisation }): ProfileState =>
      withSavedChanges(state, { personalisation }),
    ),
    on(ProfileActions.hideGenericsInfoUpdated, (state, { hideGenericsInfo }): ProfileState =>
      withChanges(state, {
        personalisation: { ...state.profileRequestState.data?.personalisation, hideGenericsInfo },
      }),
    ),
    on(ProfileActions.dataManagementUpdated, (state, { kuravo }): ProfileState =>
      withChanges(state, { dataManagement: { ...state.profileRequestState.data?.dataManagement, kuravo } }),
    ),
    on(
      KycActions.startTransactionSucceeded,
      KycActions.checkKycTransactionSucceeded,
      (state, { transaction }): ProfileState => withChanges(state, { pxlTransaction: transaction }),
    ),

    // E-mails
    on(ProfileActions.emailChannelLoaded, (state, { channelId }): ProfileState => ({
      ...state,
      emailChannelId: channelId,
    })),
    on(ProfileActions.enableEmailSubscriptionSucceeded, (state, { channelId }): ProfileState => ({
      ...withChanges(state, { acceptEmails: true }),
      emailChannelId: channelId,
    })),
    on(ProfileActions.disableEmailSubscriptionSucceeded, (state): ProfileState =>
      withChanges(state, { acceptEmails: false }),
    ),

    // E-mail address
    on(ProfileActions.openUpdateEmailModal, (state): ProfileState => ({
      ...state,
      changeEmail: requestReset(state.changeEmail),
    })),
    on(ProfileActions.updateEmail, request.loading('changeEmail')),
    on(ProfileActions.updateEmailSucceeded, (state, { email }): ProfileState => ({
      ...withChanges(state, { email }),
      changeEmail: requestSucceeded(state.changeEmail),
    })),
    on(ProfileActions.updateEmailFailed, request.failed('changeEmail', 'error')),

    // Password
    on(
      ProfileActions.requestChangePassword,
      ProfileActions.changePasswordAuth0,
      request.loading('changePassword'),
    ),
    on(ProfileActions.changePasswordSuccess, request.succeeded('changePassword')),
    on(ProfileActions.changePasswordFailed, request.failed('changePassword', 'error')),

    // Legal notice
    on(ProfileActions.loadImpressum, request.loading('impressum')),
    on(ProfileActions.loadImpressumSuccess, request.succeeded('impressum', 'impressum')),
    on(ProfileActions.loadImpressumFailed, request.failed('impressum')),
  ),
});

export const {
  selectProfileState,
  selectProfileRequestState,
  selectEmailChannelId,
  selectChangeEmail,
  selectChangePassword,
  selectImpressum,
} = profileFeature;
