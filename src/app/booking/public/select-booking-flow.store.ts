import { createFeature, createReducer, on } from '@ngrx/store';
import type { HealthProvider } from '@vylo/doctors/public/health-provider';
import { SelectBookingFlowActions } from './select-booking-flow.actions';

export interface SelectBookingFlowState {
  /** With whom the user wants an appointment. */
  selectedDoctor: HealthProvider | null;
}

const initialState: SelectBookingFlowState = { selectedDoctor: null };

export const selectBookingFlowFeature = createFeature({
  name: 'selectBookingFlow',
  reducer: createReducer(
    initialState,
    on(SelectBookingFlowActions.doctorSelected, (_, { doctor }): SelectBookingFlowState => ({
      selectedDoctor: doctor,
    })),
    on(SelectBookingFlowActions.doctorReset, (): SelectBookingFlowState => initialState),
  ),
});

export const { selectSelectedDoctor } = selectBookingFlowFeature;
