import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { selectTranslations } from '@vylo/core/store/core.store';
import { AppointmentApprovalScheduleActions } from './appointment-approval.actions';
import { getApprovalEndDate } from './approval-period';
import { type ApprovalSpecialty, specialitiesFor } from './approval-speciality';

/** The report that is being prepared. */
export interface AppointmentApprovalScheduleState {
  /** yyyy-MM-dd */
  startDate: string | null;
  /** The last day that will count. */
  endDate: string | null;
  specialitySelected: ApprovalSpecialty | null;
}

const initialState: AppointmentApprovalScheduleState = {
  startDate: null,
  endDate: null,
  specialitySelected: null,
};

export const appointmentApprovalScheduleFeature = createFeature({
  name: 'appointmentApprovalSchedule',
  reducer: createReducer(
    initialState,
    on(
      AppointmentApprovalScheduleActions.selectStartDateClicked,
      (state, { date }): AppointmentApprovalScheduleState => ({
        ...state,
        startDate: date,
        endDate: getApprovalEndDate(date, 'emergency'),
      }),
    ),
    on(
      AppointmentApprovalScheduleActions.referralSelectReferralPageEntered,
      (state, { today }): AppointmentApprovalScheduleState => ({
        ...state,
        startDate: today,
        endDate: getApprovalEndDate(today, 'referral'),
      }),
    ),
    on(
      AppointmentApprovalScheduleActions.emergencySpecialitySelected,
      AppointmentApprovalScheduleActions.referralSpecialitySelected,
      (state, { speciality }): AppointmentApprovalScheduleState => ({
        ...state,
        specialitySelected: speciality,
      }),
    ),
    on(AppointmentApprovalScheduleActions.specialityReset, (state): AppointmentApprovalScheduleState => ({
      ...state,
      specialitySelected: null,
    })),
    on(
      AppointmentApprovalScheduleActions.resetSelection,
      (): AppointmentApprovalScheduleState => initialState,
    ),
  ),
});

export const {
  selectAppointmentApprovalScheduleState,
  selectStartDate,
  selectEndDate,
  selectSpecialitySelected,
} = appointmentApprovalScheduleFeature;

export const selectEmergencySpecialities = createSelector(selectTranslations, (texts) =>
  specialitiesFor('emergency', texts),
);
export const selectReferralSpecialities = createSelector(selectTranslations, (texts) =>
  specialitiesFor('referral', texts),
);
