import { createActionGroup, props } from '@ngrx/store';
import type { CalendarEventRequest } from '@vylo/core/dates/calendar-event-request';

export const PharmacyAppointmentActions = createActionGroup({
  source: 'PharmacyAppointment',
  events: {
    'Create Calendar Event': props<CalendarEventRequest>(),
  },
});
