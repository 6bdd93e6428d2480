import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestLoading,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import { appCacheLoaded } from '@vylo/core/store/core.actions';
import { selectInsuranceId } from '@vylo/profile/public/profile.selectors';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { InsuranceModelActions } from './insurance-model.actions';
import { NewYearConfirmationActions } from './insurer-select.actions';
import { RecoFlowActions } from './reco-flow.actions';
import type { VavurErrorCode, VavurLoadResult } from '@vylo/profile/public/vavur';

declare module '@vylo/core/store/cached-start-state' {
  interface CachedStartState {
    detailsSkippedFor: unknown;
  }
}

/** The pages of the way to the user's insurance details. */
export const InsuranceLoadStep = {
  DETAILS_AND_LOAD: 'DETAILS_AND_LOAD',
  /** The insurer was confirmed for the new year; what about the card? */
  DETAILS_NEW_YEAR_CONFIRM: 'DETAILS_NEW_YEAR_CONFIRM',
  SAVE: 'SAVE',
  DATA_SHARING_CONSENT: 'DATA_SHARING_CONSENT',
  /** Other details may help. */
  RELOAD: 'RELOAD',
  FAILED: 'FAILED',
} as const;
export type InsuranceLoadStep = (typeof InsuranceLoadStep)[keyof typeof InsuranceLoadStep];

export interface InsuranceModelState {
  /** The last answer of the card registry; one with an error has succeeded as well. */
  vavurLoadResultState: RequestState<VavurLoadResult | undefined>;
  save: RequestState<undefined>;
  /** What the attempt before failed with. */
  previousError: VavurErrorCode | null;
  currentStep: InsuranceLoadStep;
  /** The insurer whose details the user does not want to load; null: not skipped. */
  skippedFor: string | null;
}

const initialState: InsuranceModelState = {
  vavurLoadResultState: initialRequestState(),
  save: initialRequestState(undefined),
  previousError: null,
  currentStep: InsuranceLoadStep.DETAILS_AND_LOAD,
  skippedFor: null,
};

const atStep = (state: InsuranceModelState, currentStep: InsuranceLoadStep): InsuranceModelState => ({
  ...state,
  currentStep,
});

const whileLoading = (state: InsuranceModelState): InsuranceModelState => ({
  ...state,
  vavurLoadResultState: requestLoading(state.vavurLoadResultState),
});

const withResult = (state: InsuranceModelState, result?: VavurLoadResult): InsuranceModelState => ({
  ...state,
  vavurLoadResultState: requestSucceeded(state.vavurLoadResultState, result),
});

const request = requestsOf(initialState);

export const insuranceModelFeature = createFeature({
  name: 'insuranceModel',
  reducer: createReducer(
    initialState,
    on(
      InsuranceModelActions.finishInsuranceLoadAction,
      InsuranceModelActions.insuranceLoadProcessCanceled,
      // An answer that came after the user had left must not greet the next one who opens the flow.
      RecoFlowActions.recoFlowStarted,
      ({ skippedFor }): InsuranceModelState => ({ ...initialState, skippedFor }),
    ),
    on(appCacheLoaded, (state, { detailsSkippedFor }): InsuranceModelState => ({
      ...state,
      skippedFor: typeof detailsSkippedFor === 'string' ? detailsSkippedFor : null,
    })),
    on(InsuranceModelActions.insuranceDetailsSkipped, (state, { insurerId }): InsuranceModelState => ({
      ...state,
      skippedFor: insurerId ?? '',
    })),

    // Pages
    on(
      InsuranceModelActions.startInsuranceLoadClicked,
      InsuranceModelActions.insuranceDetailsEnteredAfterNewYearConfirmation,
      (state): InsuranceModelState =>
        atStep(
          { ...state, vavurLoadResultState: initialState.vavurLoadResultState },
          InsuranceLoadStep.DETAILS_AND_LOAD,
        ),
    ),
    on(NewYearConfirmationActions.insurerSelectedSucceeded, (state): InsuranceModelState =>
      atStep(state, InsuranceLoadStep.DETAILS_NEW_YEAR_CONFIRM),
    ),
    on(InsuranceModelActions.showDataSharingConsent, (state): InsuranceModelState =>
      atStep(state, InsuranceLoadStep.DATA_SHARING_CONSENT),
    ),
    on(InsuranceModelActions.goToReload, (state): InsuranceModelState =>
      atStep(state, InsuranceLoadStep.RELOAD),
    ),
    on(InsuranceModelActions.goToFailed, (state): InsuranceModelState =>
      atStep(state, InsuranceLoadStep.FAILED),
    ),

    // Loading
    on(
      InsuranceModelActions.insuranceDetailsEntered,
      InsuranceModelActions.insuranceCardNumberConfirmedAfterNewYear,
      InsuranceModelActions.loadNewInsuranceModelClicked,
      InsuranceModelActions.loadInsuranceModelClicked,
      InsuranceModelActions.loadInsuranceModelAfterProfileUpdate,
      (state): InsuranceModelState => whileLoading(state),
    ),
    on(
      InsuranceModelActions.reloadInsuranceModelClicked,
      InsuranceModelActions.loadEditedInsuranceModelClicked,
      (state, { previousError }): InsuranceModelState => ({ ...whileLoading(state), previousError }),
    ),
    on(InsuranceModelActions.loadInsuranceModelSucceeded, (state, { result }): InsuranceModelState =>
      atStep(withResult(state, result), InsuranceLoadStep.SAVE),
    ),
    on(InsuranceModelActions.loadInsuranceModelFailed, (state, { result }): InsuranceModelState =>
      withResult(state, result),
    ),
    on(
      InsuranceModelActions.insuranceDetailsEnteredFailed,
      InsuranceModelActions.saveInsuranceDetailsAndBirthdateAfterVavurErrorFailed,
      ProfileActions.saveInsuranceAndCardNumberFailed,
      // The attempt ended before the registry was asked: what it said last still holds.
      (state): InsuranceModelState => withResult(state),
    ),

    // Saving
    on(InsuranceModelActions.saveInsuranceModelClicked, request.loading('save')),
    on(InsuranceModelActions.saveInsuranceModelSucceeded, (state): InsuranceModelState => ({
      ...state,
      save: state.save.loading ? requestSucceeded(state.save) : state.save,
    })),
    on(InsuranceModelActions.saveInsuranceModelFailed, request.failed('save')),
  ),
});

export const {
  selectVavurLoadResultState,
  selectSave,
  selectPreviousError,
  selectCurrentStep: selectInsuranceLoadStep,
  selectSkippedFor,
} = insuranceModelFeature;

/** Another insurer is another question. */
export const selectSkipped = createSelector(
  selectSkippedFor,
  selectInsuranceId,
  (skippedFor, insurerId) => skippedFor === (insurerId ?? ''),
);

export const selectVavurLoadResult = createSelector(selectVavurLoadResultState, ({ data }) => data);
export const selectVavurErrorCode = createSelector(selectVavurLoadResult, (result) => result?.error?.code);
/** What the card registry knows of the user. */
export const selectVavurInsuranceData = createSelector(selectVavurLoadResult, (result) => result?.data);
