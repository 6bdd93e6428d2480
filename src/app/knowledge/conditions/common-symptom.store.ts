import {
  createActionGroup,
  createFeature,
  createReducer,
  createSelector,
  emptyProps,
  on,
  props,
} from '@ngrx/store';
import { pickByIds } from '@vylo/core/content/content-helpers';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import { MedicalConditionPageActions } from '../public/medical-condition.actions';
import type { TopSymptom } from '../shared/top-symptoms';
import { selectEntitiesRequestState } from './medical-condition-item.store';

export const CommonSymptomActions = createActionGroup({
  source: 'Common Symptom',
  events: {
    'Load Common Symptoms Succeeded': props<{ commonSymptoms: TopSymptom[] }>(),
    'Load Common Symptoms Failed': emptyProps(),
  },
});

/** The complaints that lead to the conditions behind them. */
type CommonSymptomState = RequestState<readonly TopSymptom[] | undefined>;

const initialState: CommonSymptomState = initialRequestState();

export const commonSymptomFeature = createFeature({
  name: 'commonSymptom',
  reducer: createReducer(
    initialState,
    on(
      MedicalConditionPageActions.dashboardComponentLoaded,
      MedicalConditionPageActions.loadCommonSymptomsRetried,
      MedicalConditionPageActions.listComponentLoaded,
      MedicalConditionPageActions.loadListRetried,
      (state): CommonSymptomState => requestLoading(state),
    ),
    on(CommonSymptomActions.loadCommonSymptomsSucceeded, (state, { commonSymptoms }): CommonSymptomState =>
      requestSucceeded(state, commonSymptoms),
    ),
    on(CommonSymptomActions.loadCommonSymptomsFailed, (state): CommonSymptomState => requestFailed(state)),
  ),
});

export const selectCommonSymptomsRequestState = commonSymptomFeature.selectCommonSymptomState;

export const selectCommonSymptomById = (symptomId: string) =>
  createSelector(selectCommonSymptomsRequestState, ({ data }) => data?.find(({ id }) => id === symptomId));

/** Needs the symptom, which names the ids, and the list of all conditions. */
export const selectMedicalConditionsOfSymptom = (symptomId: string) =>
  createSelector(
    selectCommonSymptomsRequestState,
    selectCommonSymptomById(symptomId),
    selectEntitiesRequestState,
    (symptoms, symptom, { data: items, error }) => ({
      data: symptoms.data && items && pickByIds(items, symptom?.krankheitsbilderRef),
      error: error ?? symptoms.error,
    }),
  );
