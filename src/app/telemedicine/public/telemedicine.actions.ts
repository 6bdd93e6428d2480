import { createActionGroup, props } from '@ngrx/store';
import type { CalendarEventRequest } from '@vylo/core/dates/calendar-event-request';

export const TelemedicineActions = createActionGroup({
  source: 'Telemedicine',
  events: {
    'Create Calendar Event': props<CalendarEventRequest>(),
  },
});
