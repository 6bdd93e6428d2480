import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, ofType } from '@ngrx/effects';
import { go } from '@vylo/core/store/core.actions';
import { TEXTS, setUpApp } from '../../../testing/app';
import type { Patient } from '../public/appointment-mappers';
import type {
  AppointmentAddress,
  CommonAppointment,
  DoctorBookingStatus,
} from '../public/common-appointment';
import { AppointmentCardLargeComponent } from './appointment-card-large.component';
import { AppointmentUserProfileCardComponent } from './appointment-user-profile-card.component';

const ADDRESS = { name: 'Dr. Frei', street: 'Seestrasse 5', zipCode: '8002', city: 'Zürich' };

async function showCard(
  {
    address = ADDRESS,
    ...payload
  }: { address?: AppointmentAddress } & Partial<NonNullable<CommonAppointment['payload']>>,
  inputs: Record<string, unknown>,
) {
  setUpApp();
  const appointment: CommonAppointment = {
    id: null,
    type: 'DOCTOR',
    startDatetime: '2025-03-31T07:30:00Z',
    endDatetime: null,
    phone: null,
    address,
    payload: { treatment: 'Kontrolle', ...payload },
  };
  const fixture = TestBed.createComponent(AppointmentCardLargeComponent, {
    bindings: Object.entries({ appointment, ...inputs }).map(([name, value]) =>
      inputBinding(name, () => value),
    ),
  });
  await fixture.whenStable();
  return fixture.nativeElement as HTMLElement;
}

const { PENDING, REJECTED } = TEXTS.doctor.appointment.bookingStatus;
it.each<[DoctorBookingStatus | undefined, string]>([
  ['PENDING', PENDING],
  ['REJECTED', REJECTED],
  ['ACCEPTED', ''],
  [undefined, ''],
])('a booking that is %s says %j', async (bookingStatus, text) => {
  const card = await showCard({ bookingStatus }, { showBookingStatus: true });
  expect(card.querySelector('vylo-status-label')?.textContent ?? '').toBe(text);
  expect(card.querySelector('.line vylo-icon') !== null).toBe(bookingStatus === 'ACCEPTED');
});

it.each<[AppointmentAddress, string]>([
  [ADDRESS, 'Seestrasse 5, 8002 Zürich'],
  [{ ...ADDRESS, street: null }, '8002 Zürich'],
  [{ ...ADDRESS, zipCode: null }, 'Seestrasse 5 Zürich'],
  [{ name: 'Dr. Frei' }, ''],
])('%j stands in one line', async (address, line) => {
  const card = await showCard({ address }, { showContactData: true });
  const lines = [...card.querySelectorAll(':scope > div > p')].map((p) => p.textContent);
  expect(lines).toEqual(['Dr. Frei', line]);
});

it.each([
  ['the doctor', { doctorId: 'a' }, '/doctor/list'],
  ['the pharmacy', { pharmacyId: 'a' }, '/my-pharmacies/list'],
])('the name leads to %s, if somebody knows who that is', async (_who, payload, path) => {
  const card = await showCard(payload, { linkDoctor: true });
  const opened: unknown[] = [];
  TestBed.inject(Actions)
    .pipe(ofType(go))
    .subscribe(({ path }) => opened.push(path));
  card.querySelector('button')?.click();
  expect(opened).toEqual([[path, 'a']]);
  TestBed.resetTestingModule();
  expect((await showCard({}, { linkDoctor: true })).querySelector('button')).toBeNull();
});

it.each<[Patient, boolean, string[]]>([
  [
    { firstName: 'Luca', lastName: 'Meier', birthdate: '1980-01-05', gender: 'm', email: 'l@vylo.example' },
    true,
    ['Luca Meier', '05.01.1980', 'Männlich', 'l@vylo.example'],
  ],
  [{ lastName: 'Meier', gender: 'f', phoneNumber: '+41790000000' }, false, ['Meier', '+41 79 000 00 00']],
])('of a patient shows what is known: %j', async (userProfile, showGender, lines) => {
  setUpApp();
  const fixture = TestBed.createComponent(AppointmentUserProfileCardComponent, {
    bindings: [inputBinding('userProfile', () => userProfile), inputBinding('showGender', () => showGender)],
  });
  await fixture.whenStable();
  const card = fixture.nativeElement as HTMLElement;
  expect([...card.querySelectorAll('p')].map((p) => p.textContent)).toEqual(lines);
});
