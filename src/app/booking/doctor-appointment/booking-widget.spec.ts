import type { UserProfile } from '@vylo/profile/public/user-profile';
import { doctor } from '../../../testing/health-providers';
import { createWidgetParams, toMedicosearchBookings } from './booking-widget';

const profile: UserProfile = { language: 'fr', basicInsurance: null };

it.each([
  ['31.03.2025 09:30', '2025-03-31T07:30:00.000Z'],
  ['15.01.2025 09:30', '2025-01-15T08:30:00.000Z'],
])('%s is Swiss time on every device', (startDate, startTime) => {
  const bookings = [{ id: 'w', startDate, treatment: { name: 'Kontrolle' } }];
  expect(toMedicosearchBookings({ bookings }, doctor('a'))).toMatchObject([
    { bookingId: 'w', startTime, doctorId: 'a', doctorPhone: null, bookingStatus: null },
  ]);
});

it.each<[Partial<UserProfile>, object]>([
  [
    { gender: 'f', birthdate: '1985-07-04' },
    { gender: 'FEMALE', birthdate: { day: '04', month: '07', year: '1985' } },
  ],
  [{}, { gender: 'OTHER', birthdate: undefined }],
])('the widget gets what is known of %j', (known, contact) => {
  const params = createWidgetParams({ ...profile, ...known }, doctor('a'));
  expect(params.bookingInfo.contact).toMatchObject(contact);
});
