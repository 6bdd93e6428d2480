import { createFeature, createReducer, on } from '@ngrx/store';
import type { PersonalLabel } from './personal-label';
import { PersonalLabelActions } from './personal-label.actions';

export interface PersonalLabelState {
  personalLabels: readonly PersonalLabel[];
  /** Of the labels that the user has made since the start of the app. */
  addedLabelIds: readonly string[];
}

const initialState: PersonalLabelState = { personalLabels: [], addedLabelIds: [] };

export const personalLabelFeature = createFeature({
  name: 'personalLabels',
  reducer: createReducer(
    initialState,
    on(PersonalLabelActions.loadPersonalLabelsSucceeded, (state, { personalLabels }): PersonalLabelState => ({
      ...state,
      personalLabels,
    })),
    on(PersonalLabelActions.saveNewSucceeded, (state, { personalLabel }): PersonalLabelState => ({
      personalLabels: [...state.personalLabels.filter(({ id }) => id !== personalLabel.id), personalLabel],
      addedLabelIds: [...state.addedLabelIds, personalLabel.id],
    })),
    on(PersonalLabelActions.updateSucceeded, (state, { personalLabel }): PersonalLabelState => ({
      ...state,
      personalLabels: state.personalLabels.map((label) =>
        label.id === personalLabel.id ? personalLabel : label,
      ),
    })),
    on(PersonalLabelActions.deleteSucceeded, (state, { personalLabelId }): PersonalLabelState => ({
      addedLabelIds: state.addedLabelIds.filter((id) => id !== personalLabelId),
      personalLabels: state.personalLabels.filter(({ id }) => id !== personalLabelId),
    })),
  ),
});

export const { selectPersonalLabels, selectAddedLabelIds } = personalLabelFeature;
