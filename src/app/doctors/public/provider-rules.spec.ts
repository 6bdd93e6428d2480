import type { LocationSearchValue } from '@vylo/core/places/location-search-value';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import { TEXTS } from '../../../testing/app';
import { doctor, practice } from '../../../testing/health-providers';
import { DEFAULT_DOCTOR_SEARCH_FORM, type DoctorSearchForm } from './doctor-search';
import { getActiveFilters, mapSearchFormToSearchParams } from './doctor-search-form';
import { getGatekeeperInfo } from './gatekeeper-info';
import type { DoctorConnect, DoctorConnection, HealthProvider } from './health-provider';
import { isDoctorFiltered } from './is-doctor-filtered';
import { formatAddress, getShortAddress, getSpecialtySummary } from './provider-labels';
import {
  isBookingHpdEnabled,
  isConnectionLimitedToQuadrix,
  isDoctorBookable,
  isDoctorConnectable,
  isDocumentSharingEnabled,
} from './provider-rules';

const GENERAL = { code: '0000', name: 'Allgemeinmedizin', priority: 100 };
const CHILDREN = { code: '1006', name: 'Kinder- und Jugendmedizin', priority: 60 };
const place = (details: Partial<LocationSearchValue> = {}): LocationSearchValue => ({
  city: {
    id: 1,
    city: 'Bern',
    zipcode: '3000',
    latitude: 46,
    longitude: 7,
    label: 'Bern, 3000',
    cityNormalized: 'bern',
  },
  lat: 46,
  lon: 7,
  isCurrentLocation: false,
  radius: 5000,
  ...details,
});

const connecting = (status?: DoctorConnection['status']) =>
  doctor('a', {
    extensions: {
      doctorConnect: { connectable: true, connection: status && { status, connectionType: 'DOCTOR' } },
    },
  });
const bookedBy = (extensions: HealthProvider['extensions']) => doctor('a', { extensions });

it.each<[string, HealthProvider, { offered: boolean; bookable: boolean }]>([
  ['nothing is known of', doctor('a'), { offered: false, bookable: false }],
  [
    'has no channel yet',
    bookedBy({ appointmentBooking: { hpdEnabled: true } }),
    { offered: true, bookable: false },
  ],
  [
    'has goSchedule only',
    bookedBy({ appointmentBooking: { hpdEnabled: true, goScheduleDoctor: { id: '1' } } }),
    { offered: true, bookable: true },
  ],
  [
    'is booked step by step',
    bookedBy({ genericBookingTypes: ['ONEDOC_DOCTOR'] }),
    { offered: false, bookable: true },
  ],
  [
    'is booked in a way that only newer apps know',
    bookedBy({ genericBookingTypes: ['NEW_DOCTOR' as 'ONEDOC_DOCTOR'] }),
    { offered: false, bookable: false },
  ],
  [
    'is a practice with bookable doctors',
    practice('p', { organization: { appointmentsBookable: true } }),
    { offered: true, bookable: true },
  ],
])('booking with one that %s', (_case, provider, { offered, bookable }) => {
  expect(isBookingHpdEnabled(provider)).toBe(offered);
  expect(isDoctorBookable(provider)).toBe(bookable);
});

it.each<[string, HealthProvider, { icon: boolean; entry: boolean }]>([
  ['never asked', connecting(), { icon: true, entry: true }],
  ['waiting', connecting('PROCESSING'), { icon: true, entry: true }],
  ['connected', connecting('CONNECTED'), { icon: false, entry: false }],
  [
    'a practice with single doctors who share',
    practice('p', { organization: { documentSharingEnabled: true } }),
    { icon: true, entry: false },
  ],
])('connecting: %s', (_case, provider, { icon, entry }) => {
  expect(isDoctorConnectable(provider)).toBe(icon);
  expect(isDocumentSharingEnabled(provider)).toBe(entry);
});

it.each<[string, BasicInsurance | null, DoctorConnect['ondalinkProductTypes'], boolean]>([
  ['Tessan, model not told', { insurerId: '8' }, ['QUADRIX_INSTITUTION'], false],
  ['Tessan, family doctor model', { insurerId: '8', modelId: '2' }, ['QUADRIX_INSTITUTION'], true],
  ['Tessan Quadrix', { insurerId: '8', modelId: '99' }, ['QUADRIX_INSTITUTION'], false],
  ['another insurer', { insurerId: '1562' }, ['QUADRIX_INSTITUTION'], true],
  ['a provider with more', { insurerId: '1562' }, ['QUADRIX_INSTITUTION', 'ONLK_FULL'], false],
  ['no insurance', null, ['QUADRIX_INSTITUTION'], false],
])('sharing for Quadrix only: %s', (_case, insurance, ondalinkProductTypes, isLimited) => {
  expect(isConnectionLimitedToQuadrix(true, { ondalinkProductTypes }, insurance)).toBe(isLimited);
});

const pediatrician = doctor('Weiss', {
  practitioner: { specialtyCodes: ['1006'] },
  location: { latitude: 47, longitude: 7 },
});
it.each<[string, HealthProvider, Partial<DoctorSearchForm> | undefined, boolean]>([
  ['nothing is asked for', pediatrician, DEFAULT_DOCTOR_SEARCH_FORM, false],
  ['no form', pediatrician, undefined, false],
  ['part of the name', pediatrician, { name: 'weiss' }, false],
  ['another name', pediatrician, { name: 'schwarz' }, true],
  ['the speciality', pediatrician, { speciality: [GENERAL, CHILDREN] }, false],
  ['the speciality, and booking', pediatrician, { speciality: CHILDREN, bookable: true }, true],
  ['general medicine', pediatrician, { speciality: GENERAL }, true],
  ['one degree away, within 112 km', pediatrician, { location: place({ radius: 112_000 }) }, false],
  ['one degree away, within 111 km', pediatrician, { location: place({ radius: 111_000 }) }, true],
  ['a place, of one that has none', doctor('a'), { location: place() }, true],
  [
    'messages, of a doctor',
    doctor('a', { organization: { medicalMessageEnabled: true } }),
    { medicalMessage: true },
    true,
  ],
  [
    'messages, of a practice',
    practice('p', { organization: { medicalMessageEnabled: true } }),
    { medicalMessage: true },
    false,
  ],
])('is left out of a list that asks for %s: %#', (_case, provider, form, isFiltered) => {
  expect(isDoctorFiltered(provider, form)).toBe(isFiltered);
});

it('sends a name without the blank of a phone’s keyboard, general medicine as what it means, and kilometres', () => {
  const form = { ...DEFAULT_DOCTOR_SEARCH_FORM, name: 'Frei ', speciality: GENERAL, location: place() };
  expect(mapSearchFormToSearchParams(form)).toMatchObject({
    name: 'Frei',
    specialties: ['1051', '1040'],
    geolocation: { latitude: 46, longitude: 7, radius: 5 },
  });
});

it('names what a search asks for, and keeps what it began with', () => {
  const preset = { ...DEFAULT_DOCTOR_SEARCH_FORM, speciality: CHILDREN };
  const form = { ...preset, name: 'Müller', location: place(), connectable: true };
  expect(getActiveFilters(form, preset, TEXTS)).toEqual([
    { key: 'speciality', value: 'Kinder- und Jugendmedizin', removable: false },
    { key: 'location', value: 'Bern, 3000, 5 km', removable: true },
    { key: 'connectable', value: TEXTS.doctor.search.fields.connectable, removable: true },
  ]);
});

it.each<[string, BasicInsurance, string | undefined, boolean]>([
  [
    'telemedicine, also with a practice',
    { insurerId: '8', modelId: '5', gkProviderId: 'see' },
    'TELMED',
    false,
  ],
  ['family doctor, practice known', { insurerId: '8', modelId: '2', gkProviderId: 'see' }, 'LOADED', false],
  ['family doctor, practice not known', { insurerId: '8', modelId: '2' }, 'NOT_LOADED', true],
  [
    'family doctor, of whom the insurer says nothing',
    { insurerId: '8', modelId: '2', customerId: '1' },
    'NOT_LOADED',
    false,
  ],
  ['free choice', { insurerId: '8', modelId: '1' }, undefined, false],
])('whom to ask first: %s', (_case, insurance, type, isToLoad) => {
  const info = getGatekeeperInfo(insurance, TEXTS);
  expect(info?.type).toBe(type);
  expect(Boolean(info?.content.btnTitle)).toBe(isToLoad);
});

it('writes addresses and specialities on one line, without what is missing', () => {
  const address = { street: 'Seestrasse 5', postalCode: '8002', city: 'Zürich' };
  expect(getShortAddress(address)).toBe('Seestrasse 5, 8002 Zürich');
  expect(getShortAddress({ ...address, postalCode: null })).toBe('Seestrasse 5, Zürich');
  expect(getShortAddress(null)).toBe('');
  expect(formatAddress({ line: ['Haus B', 'Seeweg 1'], postalCode: '80020', city: 'Zürich' })).toBe(
    'Haus B, Seeweg 1, 8002 Zürich',
  );
  const codes = ['1006', '1007', '1021'];
  expect(getSpecialtySummary(TEXTS, doctor('a', { practitioner: { specialtyCodes: codes } }))).toBe(
    'Kinder- und Jugendmedizin + 2 weitere',
  );
});
