import { addMinutes } from 'date-fns';
import { recordKind } from './records.ts';

export const callBacks = recordKind('TELEMEDICINE_APPOINTMENT', ({ dateTime }) => ({
  estimatedTimeFrameStart: dateTime,
  estimatedTimeFrameEnd: addMinutes(dateTime, 30).toISOString(),
}));
