import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import type { HealthProvider } from '@vylo/doctors/public/health-provider';
import type { GenericBookingType } from './generic-booking-type';

/** The hub: every way to an appointment in one place. */
export const SelectBookingFlowActions = {
  genericBookingClicked: createAction(
    '[Select Booking Flow] Generic Appointment Clicked',
    props<{ flowType: GenericBookingType }>(),
  ),
  medicoSearchBookingClicked: createAction('[Select Booking Flow] Go To Medico Search Booking Clicked'),
  ...createActionGroup({
    source: 'Select Booking Flow',
    events: {
      'Doctor Selected': props<{ doctor: HealthProvider }>(),
      'Doctor Reset': emptyProps(),
    },
  }),
};
