import { createSelector } from '@ngrx/store';
import { selectTranslations } from '@vylo/core/store/core.store';
import { getFullName, getInitials } from '@vylo/identity/public/person-names';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { isGatekeeperDoctor, isGatekeeperModel, isValidInsuranceModelId } from './insurance-product-rules';
import { insuranceModelName } from './insurance-text-resolvers';
import { getInsurer, isVyloPartner } from './insurer-lookup';
import { InsuranceModelId, type Insurer, TelmedProvider, insurersByName } from './insurer-registry';
import { selectProfileRequestState } from './profile.store';
import type { Person } from './person';
import type { BasicInsurance, Personalisation, UserProfile } from './user-profile';

/** The one way to read the user's profile. What is not known yet reads as undefined. */

export const selectProfile = createSelector(selectProfileRequestState, ({ data }) => data);

/** Whether a user's profile has ever come from the server. Until then nothing is known, not even that it is empty. */
export const selectIsProfileLoaded = createSelector(selectProfile, (profile) => Boolean(profile?.userId));

/** What somebody with an account lacks is not known before the profile has come from the server, or cannot. */
export const selectIsUserKnown = createSelector(
  selectIsLoggedIn,
  selectProfileRequestState,
  (isLoggedIn, { data, error }) => !isLoggedIn || Boolean(data?.userId || error),
);

const selectProfileField = <K extends keyof UserProfile>(field: K) =>
  createSelector(selectProfile, (profile) => profile?.[field]);

export const selectMail = selectProfileField('email');
export const selectPhoneNumber = selectProfileField('phoneNumber');
export const selectLanguage = selectProfileField('language');
export const selectGender = selectProfileField('gender');
export const selectBirthdate = selectProfileField('birthdate');
export const selectTrackingGroupId = selectProfileField('trackingGroupId');
export const selectEmailsAccepted = selectProfileField('acceptEmails');
export const selectDataManagement = selectProfileField('dataManagement');
export const selectKycTransaction = selectProfileField('pxlTransaction');
export const selectKycStatus = createSelector(selectKycTransaction, (transaction) => transaction?.status);

export const selectName = createSelector(selectProfile, (profile) =>
  getFullName(profile?.firstName, profile?.lastName),
);
/** To tell the user from others. */
export const selectPerson = createSelector(
  selectProfileField('firstName'),
  selectName,
  selectBirthdate,
  (firstName, name, birthDate): Person => ({ firstName, name, birthDate }),
);
export const selectNameInitials = createSelector(selectProfile, (profile) =>
  getInitials(profile?.firstName, profile?.lastName),
);
export const selectHomeGreeting = createSelector(selectProfile, selectTranslations, (profile, texts) => {
  if (!texts) return '';
  const { greet, welcome } = texts.layout.common;
  return profile?.firstName ? `${greet} ${profile.firstName}` : welcome;
});

// Insurance

export const selectBasicInsurance = selectProfileField('basicInsurance');

const selectInsuranceField = <K extends keyof BasicInsurance>(field: K) =>
  createSelector(selectBasicInsurance, (insurance) => insurance?.[field]);

export const selectInsuranceId = selectInsuranceField('insurerId');
export const selectInsuranceCardNumber = selectInsuranceField('cardId');
export const selectInsuranceModelId = selectInsuranceField('modelId');
export const selectDataSharingConsent = selectInsuranceField('dataSharingConsent');

export const selectHasInsurer = createSelector(selectInsuranceId, Boolean);
/** Whether the details came from the card registry. */
export const selectHasVavurLoaded = createSelector(selectInsuranceField('customerId'), Boolean);

export const selectInsurer = createSelector(selectInsuranceId, getInsurer);
export const selectInsuranceDetails = createSelector(selectInsurer, (insurer): Partial<Insurer> => ({
  ...insurer,
}));
export const selectInsuranceCluster = createSelector(selectInsurer, (insurer) => insurer?.cluster);
export const selectHasKuravo = createSelector(
  selectInsurer,
  (insurer) => insurer?.telmedProvider === TelmedProvider.KURAVO,
);
export const selectIsVyloPartner = createSelector(selectInsuranceId, isVyloPartner);
/** The card registry knows the insured persons of the partners only. */
export const selectIsVavurLoadable = selectIsVyloPartner;

export const selectHasValidInsuranceModel = createSelector(selectInsuranceModelId, isValidInsuranceModelId);
export const selectIsTessanQuadrixOrNoModel = createSelector(
  selectBasicInsurance,
  (insurance) =>
    Boolean(insurance?.insurerId) &&
    insurance?.insurerId === insurersByName.get('Tessan')?.id &&
    (!insurance?.modelId || insurance.modelId === InsuranceModelId.quadrix),
);
export const selectInsuranceNameAndModelOrProduct = createSelector(
  selectBasicInsurance,
  selectTranslations,
  (insurance, texts) => insuranceModelName(insurance, texts, true),
);

export const selectIsGatekeeperAvailableWithTelemed = createSelector(selectBasicInsurance, (insurance) =>
  isGatekeeperModel(insurance, true),
);
export const selectIsGatekeeperAvailableWithoutTelemed = createSelector(selectBasicInsurance, (insurance) =>
  isGatekeeperModel(insurance),
);
export const selectIsCurrentProviderGatekeeper = (doctorId: string) =>
  createSelector(selectBasicInsurance, (insurance) => isGatekeeperDoctor(insurance, doctorId));

/** Never asked, and the insurer's data is there to share. */
export const selectAskForDataSharing = createSelector(
  selectDataSharingConsent,
  selectHasVavurLoaded,
  (consent, isLoaded) => consent === null && isLoaded,
);

// Personalisation

export const selectPersonalisation = selectProfileField('personalisation');

const selectPersonalisationField = <K extends keyof Personalisation>(field: K) =>
  createSelector(selectPersonalisation, (personalisation) => personalisation?.[field]);
/** Whether the user has not chosen yet. */
const selectIsPristine = (field: 'familyCare' | 'chronicGuideShowCuratedContent') =>
  createSelector(selectPersonalisation, (personalisation) =>
    personalisation ? personalisation[field] === null : true,
  );
const selectCanAsk = (refusal: keyof Personalisation) =>
  createSelector(selectPersonalisation, (personalisation) => !personalisation?.[refusal]);

export const selectFamilyCare = selectPersonalisationField('familyCare');
export const selectFamilyCarePristine = selectIsPristine('familyCare');
export const selectChronicGuideShowCuratedContent = selectPersonalisationField(
  'chronicGuideShowCuratedContent',
);
export const selectIsChronicGuideShowCuratedContentPristine = selectIsPristine(
  'chronicGuideShowCuratedContent',
);
export const selectHideGenericsInfo = selectPersonalisationField('hideGenericsInfo');

export const selectCanAskForPharmacyBookingFeedback = selectCanAsk('doNotAskForFeedback');
export const selectCanAskForTelemedicineFeedback = selectCanAsk('doNotAskForTelemedicineFeedback');
export const selectCanAskForDoctorAppointmentFeedback = selectCanAsk(
  'doNotAskForDoctorAppointmentBookingFeedback',
);
export const selectCanAskForReferralAppointmentApprovalFeedback = selectCanAsk(
  'doNotAskForReferralAppointmentApprovalFeedback',
);
export const selectCanAskForEmergencyAppointmentApprovalFeedback = selectCanAsk(
  'doNotAskForEmergencyAppointmentApprovalFeedback',
);
export const selectCanAskForVavurFeedback = selectCanAsk('doNotAskForVavurFeedback');
