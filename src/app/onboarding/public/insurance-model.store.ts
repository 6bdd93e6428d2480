import { createFeature, createReducer, on } from '@ngrx/store';
import { InsuranceModelActions } from './insurance-model.actions';

export interface InsuranceModelState {
  /** The user does not want to load the details, at least not in this run. */
  skipped: boolean;
}

const initialState: InsuranceModelState = { skipped: false };

export const insuranceModelFeature = createFeature({
  name: 'insuranceModel',
  reducer: createReducer(
    initialState,
    on(InsuranceModelActions.insuranceDetailsSkipped, (state): InsuranceModelState => ({
      ...state,
      skipped: true,
    })),
  ),
});

export const { selectSkipped } = insuranceModelFeature;
