import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import { RecoFlowActions } from '@vylo/onboarding/public/reco-flow.actions';
import type { LayoutKey } from '@vylo/services/public/service-definition';
import { type OfferedService, selectOfferedServices } from '@vylo/services/public/service-selectors';
import { UserIntentServiceType, VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';

/** The pages of the insurer choice. */
export const InsuranceSelectStep = {
  SELECT_INSURANCE: 'SELECT_INSURANCE',
  USER_INTENT: 'USER_INTENT',
  USER_COMMENT: 'USER_COMMENT',
  USER_REGISTER: 'USER_REGISTER',
  USER_RECOMMENDATION: 'USER_RECOMMENDATION',
} as const;
export type InsuranceSelectStep = (typeof InsuranceSelectStep)[keyof typeof InsuranceSelectStep];

export interface InsuranceSelectState {
  currentStep: InsuranceSelectStep;
  /** The kind of help that the user asked for. */
  serviceType: UserIntentServiceType | null;
}

const initialState: InsuranceSelectState = {
  currentStep: InsuranceSelectStep.SELECT_INSURANCE,
  serviceType: null,
};

const goTo =
  (currentStep: InsuranceSelectStep) =>
  (state: InsuranceSelectState): InsuranceSelectState => ({ ...state, currentStep });

export const insuranceSelectFeature = createFeature({
  name: 'insuranceSelect',
  reducer: createReducer(
    initialState,
    on(RecoFlowActions.recoFlowStarted, (state, { action }): InsuranceSelectState =>
      action === VyloPlusActionType.INSURER_SELECT ? initialState : state,
    ),
    on(InsurerSelectActions.insurerSelected, goTo(InsuranceSelectStep.USER_INTENT)),
    on(
      InsurerSelectActions.insurerRejected,
      InsurerSelectActions.insurerSelectedFailed,
      goTo(InsuranceSelectStep.SELECT_INSURANCE),
    ),
    on(InsurerSelectActions.userCommentOptionSelected, goTo(InsuranceSelectStep.USER_COMMENT)),
    on(InsurerSelectActions.registerFromInsurerSelectFlowStarted, goTo(InsuranceSelectStep.USER_REGISTER)),
    on(
      InsurerSelectActions.serviceRecommendationFromInsurerSelectFlowStarted,
      (_, { serviceType }): InsuranceSelectState => ({
        currentStep: InsuranceSelectStep.USER_RECOMMENDATION,
        serviceType,
      }),
    ),
  ),
});

export const { selectCurrentStep: selectCurrentInsuranceSelectStep } = insuranceSelectFeature;

const SELF_SERVICES: LayoutKey[] = ['SYMPTOM_CHECKER', 'PHARMACY_SEARCH', 'MEDICAL_CONDITIONS'];
const PROFESSIONAL_SERVICES: LayoutKey[] = ['TELEMEDICINE', 'PHARMACY_SEARCH', 'SYMPTOM_CHECKER'];

export const selectRecommendedServices = createSelector(
  insuranceSelectFeature.selectServiceType,
  selectOfferedServices,
  (serviceType, services): OfferedService[] =>
    (serviceType === UserIntentServiceType.SELF_SERVICE ? SELF_SERVICES : PROFESSIONAL_SERVICES)
      .map((layoutKey) => services.get(layoutKey))
      .filter((service) => service !== undefined),
);
