import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import type { HealthProvider } from '@vylo/doctors/public/health-provider';

/** How the hub books a doctor. */
export const BookingFlowType = {
  ONEDOC_DOCTOR: 'ONEDOC_DOCTOR',
  GOSCHEDULE_DOCTOR: 'GOSCHEDULE_DOCTOR',
  MEDICO_SEARCH: 'MEDICO_SEARCH',
} as const;
export type BookingFlowType = (typeof BookingFlowType)[keyof typeof BookingFlowType];

/** The hub: every way to an appointment in one place. */
export const SelectBookingFlowActions = {
  genericBookingClicked: createAction(
    '[Select Booking Flow] Generic Appointment Clicked',
    props<{ flowType: Exclude<BookingFlowType, 'MEDICO_SEARCH'> }>(),
  ),
  medicoSearchBookingClicked: createAction(
    '[Select Booking Flow] Go To Medico Search Booking Clicked',
    props<{ flowType: typeof BookingFlowType.MEDICO_SEARCH }>(),
  ),
  ...createActionGroup({
    source: 'Select Booking Flow',
    events: {
      'Doctor Selected': props<{ doctor: HealthProvider }>(),
      'Doctor Reset': emptyProps(),
    },
  }),
};
