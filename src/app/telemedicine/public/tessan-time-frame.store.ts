import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import type { HealthProvider } from '@vylo/doctors/public/health-provider';
import { selectAllSpecialties } from '@vylo/doctors/public/specialty.selectors';
import { TessanTimeFrameActions } from './tessan-time-frame.actions';
import type { TimeFrame } from './time-frame';

/** Who may be the family doctor: general medicine and paediatrics. */
const referralSpecialityCodes = ['0000', '1006'];

/** One time frame at a time, from an assessment on. */
export interface TessanTimeFrameState {
  timeframeRequest: RequestState<TimeFrame | undefined>;
  doctorSelected: HealthProvider | null;
  assessmentId: string | null;
  /** The day of the emergency, yyyy-MM-dd. */
  startDateTime: string | null;
}

const initialState: TessanTimeFrameState = {
  timeframeRequest: initialRequestState(),
  doctorSelected: null,
  assessmentId: null,
  startDateTime: null,
};

const request = requestsOf(initialState);

export const tessanTimeFrameFeature = createFeature({
  name: 'tessanTimeFrame',
  reducer: createReducer(
    initialState,
    on(
      TessanTimeFrameActions.referralSelectReferralPageEntered,
      TessanTimeFrameActions.emergencySelectDatePageEntered,
      (state, { assessmentId }): TessanTimeFrameState =>
        // Whoever comes back can't choose again before the insurer has answered.
        state.timeframeRequest.loading && state.assessmentId === assessmentId
          ? state
          : { ...initialState, assessmentId },
    ),
    on(TessanTimeFrameActions.selectStartDateClicked, (state, { date }): TessanTimeFrameState => ({
      ...state,
      startDateTime: date,
    })),
    on(TessanTimeFrameActions.createReferralTimeFrame, (state, { doctor }): TessanTimeFrameState => ({
      ...state,
      timeframeRequest: requestLoading(initialState.timeframeRequest),
      doctorSelected: doctor,
    })),
    on(TessanTimeFrameActions.createEmergencyTimeFrame, request.loadingAnew('timeframeRequest')),
    on(
      TessanTimeFrameActions.createReferralTimeFrameSucceeded,
      TessanTimeFrameActions.createEmergencyTimeFrameSucceeded,
      (state, { timeframe }): TessanTimeFrameState =>
        // A late one, after the user went on with another assessment, says nothing about that.
        timeframe.assessmentId === state.assessmentId
          ? { ...state, timeframeRequest: requestSucceeded(state.timeframeRequest, timeframe) }
          : state,
    ),
    on(
      TessanTimeFrameActions.createReferralTimeFrameFailed,
      TessanTimeFrameActions.createEmergencyTimeFrameFailed,
      (state, { assessmentId, reason }): TessanTimeFrameState =>
        assessmentId === state.assessmentId
          ? { ...state, timeframeRequest: requestFailed(state.timeframeRequest, reason) }
          : state,
    ),
  ),
});

export const {
  selectTessanTimeFrameState,
  selectTimeframeRequest,
  selectDoctorSelected,
  selectAssessmentId,
  selectStartDateTime,
} = tessanTimeFrameFeature;

export const selectTimeFrameReferralSpecialities = createSelector(selectAllSpecialties, (specialties) =>
  specialties.filter(({ code }) => referralSpecialityCodes.includes(code)),
);
