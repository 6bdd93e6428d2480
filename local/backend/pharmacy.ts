import { addMinutes } from 'date-fns';
import { recordKind } from './records.ts';

export const pharmacyAppointments = recordKind('PHARMACY_APPOINTMENT', ({ dateTime }) => ({
  status: 'OPEN',
  comment: null,
  startDateTime: dateTime,
  endDateTime: addMinutes(dateTime, 15).toISOString(),
  service: 'VACCINATION_FLU',
  locationId: 'apotheke-zum-baeren',
  address: { name: 'Apotheke zum Bären', street: 'Marktgasse 3', zipCode: '3011', city: 'Bern' },
}));
