import { Injectable, inject } from '@angular/core';
import { Store, createSelector } from '@ngrx/store';
import { ExperimentDefinitions } from '@vylo/home/public/experiments';
import { selectExperiment } from '@vylo/home/public/layout.store';
import {
  selectIsEmailVerified,
  selectIsLoggedIn,
  selectIsPreviewUser,
} from '@vylo/identity/public/shared-auth.store';
import { selectSkipped } from '@vylo/onboarding/public/insurance-model.store';
import { InsurerCluster } from '@vylo/profile/public/insurer-registry';
import {
  selectHasVavurLoaded,
  selectInsuranceCluster,
  selectIsVyloPartner,
  selectKycStatus,
  selectProfile,
} from '@vylo/profile/public/profile.selectors';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { KycStatus } from '@vylo/profile/public/user-profile';
import { AccessCheck } from './access-check';

const selectUser = createSelector({
  isLoggedIn: selectIsLoggedIn,
  isGuest: selectIsPreviewUser,
  isEmailVerified: selectIsEmailVerified,
  profile: selectProfile,
  kycStatus: selectKycStatus,
  cluster: selectInsuranceCluster,
  isInsuredWithPartner: selectIsVyloPartner,
  hasLoadedDetails: selectHasVavurLoaded,
  hasSkippedDetails: selectSkipped,
  isOfferedDetails: selectExperiment(ExperimentDefinitions.OPTIONAL_VAVUR_LOAD),
});
type User = ReturnType<typeof selectUser>;

interface AccessCheckRule {
  isPassed: (user: User) => boolean;
  /** Helps whoever does not pass. */
  step: VyloPlusActionType;
}

const accessCheckRules: Readonly<Record<AccessCheck, AccessCheckRule>> = {
  [AccessCheck.USER_REGISTERED]: {
    isPassed: ({ isLoggedIn }) => isLoggedIn,
    step: VyloPlusActionType.REGISTER,
  },
  [AccessCheck.EMAIL_VERIFIED]: {
    isPassed: ({ isGuest, isEmailVerified }) => !isGuest && isEmailVerified,
    step: VyloPlusActionType.CONFIRM_EMAIL,
  },
  [AccessCheck.PERSONAL_DETAILS]: {
    isPassed: ({ profile }) =>
      Boolean(profile?.birthdate && profile.gender && profile.firstName && profile.lastName),
    step: VyloPlusActionType.PERSONAL_DETAILS,
  },
  [AccessCheck.KYC_VERIFIED]: {
    isPassed: ({ kycStatus }) => kycStatus === KycStatus.VERIFIED,
    step: VyloPlusActionType.KYC,
  },
  [AccessCheck.LOAD_INSURANCE_DETAIL]: {
    isPassed: ({ hasLoadedDetails }) => hasLoadedDetails,
    step: VyloPlusActionType.LOAD_INSURANCE_DETAIL,
  },
  [AccessCheck.ELIGIBLE_INSURERS_ONLY_LOAD_INSURANCE_DETAIL]: {
    isPassed: ({ hasLoadedDetails, isInsuredWithPartner }) => hasLoadedDetails || !isInsuredWithPartner,
    step: VyloPlusActionType.LOAD_INSURANCE_DETAIL,
  },
  [AccessCheck.DUROMEL_ONLY_LOAD_INSURANCE_DETAIL]: {
    isPassed: ({ hasLoadedDetails, cluster }) => hasLoadedDetails || cluster !== InsurerCluster.DUROMEL,
    step: VyloPlusActionType.LOAD_INSURANCE_DETAIL,
  },
  [AccessCheck.OPTIONAL_LOAD_INSURANCE_DETAIL]: {
    isPassed: ({ hasSkippedDetails, hasLoadedDetails, isInsuredWithPartner }) =>
      hasSkippedDetails || hasLoadedDetails || !isInsuredWithPartner,
    step: VyloPlusActionType.OPTIONAL_LOAD_INSURANCE_DETAIL,
  },
  [AccessCheck.OPTIONAL_LOAD_INSURANCE_DETAIL_EXPERIMENT]: {
    isPassed: ({ hasSkippedDetails, isOfferedDetails }) => hasSkippedDetails || !isOfferedDetails,
    step: VyloPlusActionType.OPTIONAL_LOAD_INSURANCE_DETAIL,
  },
};

/** Turns what a service asks for into the steps that the user still has to take. */
@Injectable({ providedIn: 'root' })
export class AccessRequirementsService {
  private readonly user = inject(Store).selectSignal(selectUser);

  /** A start screen introduces the steps, unless they come `raw` or are nothing but an offer. */
  resolveRequiredActions(checks: readonly AccessCheck[], raw = false): VyloPlusActionType[] {
    const steps = checks
      .map((check) => accessCheckRules[check])
      .filter(({ isPassed }) => !isPassed(this.user()))
      .map(({ step }) => step);
    const isOnlyOffer = steps.join() === VyloPlusActionType.OPTIONAL_LOAD_INSURANCE_DETAIL;
    return raw || steps.length === 0 || isOnlyOffer ? steps : [VyloPlusActionType.START_SCREEN, ...steps];
  }
}
