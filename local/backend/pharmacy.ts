import { addMinutes } from 'date-fns';
import { recordKind } from './records.ts';

export const pharmacyAppointments = recordKind('PHARMACY_APPOINTMENT', ({ dateTime }) => ({
  startDateTime: dateTime,
  endDateTime: addMinutes(dateTime, 15).toISOString(),
  service: 'VACCINATION_FLU',
  status: 'OPEN',
  address: { name: 'Apotheke zum Bären' },
}));
