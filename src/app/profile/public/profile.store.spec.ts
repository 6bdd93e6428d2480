import { resetApp } from '@vylo/core/store/core.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { setUpApp } from '../../../testing/app';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { ProfileActions } from './profile.actions';
import {
  selectAskForDataSharing,
  selectBirthdate,
  selectCanAskForVavurFeedback,
  selectFamilyCarePristine,
  selectHasInsurer,
  selectHomeGreeting,
  selectInsuranceCluster,
  selectInsuranceDetails,
  selectIsTessanQuadrixOrNoModel,
  selectProfile,
} from './profile.selectors';
import { profileFeature, selectProfileRequestState } from './profile.store';
import type { BasicInsurance, UserProfile } from './user-profile';

const insurance: BasicInsurance = { insurerId: '8', customerId: '1', dataSharingConsent: null };
const userProfile: UserProfile = { language: 'de', firstName: 'Anna', basicInsurance: insurance };

function setUp(profile: Partial<UserProfile> = {}) {
  const { store } = setUpApp([], { cachedUserData: { ...userProfile, ...profile } });
  return { store, read: store.selectSignal.bind(store) };
}

describe('profile', () => {
  it('reads as nobody’s before it is known', () => {
    const { store, read } = setUp();
    store.dispatch(resetApp({ isFullReset: true }));
    expect(read(selectProfile)()).toBeUndefined();
    expect(read(selectHasInsurer)()).toBe(false);
    expect(read(selectInsuranceDetails)()).toEqual({});
    expect(read(selectFamilyCarePristine)()).toBe(true);
    expect(read(selectCanAskForVavurFeedback)()).toBe(true);
  });

  it('greets by name', () => {
    expect(setUp().read(selectHomeGreeting)()).toBe('Guten Tag Anna');
  });

  it('asks for data sharing until the user has decided', () => {
    const { store, read } = setUp();
    expect(read(selectAskForDataSharing)()).toBe(true);
    const declined = { ...insurance, dataSharingConsent: false };
    store.dispatch(
      ProfileActions.dataSharingConsentUpdateSucceeded({
        basicInsurance: declined,
        dataSharingConsentChanged: true,
      }),
    );
    expect(read(selectAskForDataSharing)()).toBe(false);
  });

  it('belongs to Duromel’s group for an Ostrel user', () => {
    const { read } = setUp({ basicInsurance: { insurerId: 'ostrel' } });
    expect(read(selectInsuranceCluster)()).toBe('DUROMEL');
    expect(read(selectIsTessanQuadrixOrNoModel)()).toBe(false);
  });

  it('takes over the birth date that was saved with the insurance', () => {
    const { store, read } = setUp({ birthdate: '1980-01-01' });
    const saved = { basicInsurance: insurance, previousBasicInsurance: null };
    store.dispatch(
      InsuranceModelActions.insuranceDetailsEnteredSucceeded({ ...saved, birthdate: '1981-02-03' }),
    );
    expect(read(selectBirthdate)()).toBe('1981-02-03');
    store.dispatch(ProfileActions.saveInsuranceDetailsAndBirthdateSucceeded({ ...saved, birthdate: '' }));
    expect(read(selectBirthdate)()).toBe('1981-02-03');
  });

  it.each([
    ProfileActions.updateUserProfileFailed(),
    ProfileActions.saveInsuranceAndCardNumberFailed(),
    ProfileActions.saveInsuranceDetailsAndBirthdateFailed(),
    SharedAuthActions.unknownOrInvalidAccessTokenDetected(),
  ])('stops loading after $type', (ending) => {
    const { store, read } = setUp();
    store.dispatch(ProfileActions.userProfileUpdated({ userProfile: { firstName: 'Lea' } }));
    expect(read(selectProfileRequestState)().loading).toBe(true);
    store.dispatch(ending);
    expect(read(selectProfileRequestState)()).toMatchObject({ loading: false, data: userProfile });
  });

  it('stays empty when a part of it arrives after it was cleared', () => {
    const empty = profileFeature.reducer(undefined, { type: 'start' });
    const late = ProfileActions.deleteInsuranceModelSucceeded({ basicInsurance: insurance });
    expect(profileFeature.reducer(empty, late).profileRequestState.data).toBeUndefined();
  });
});
