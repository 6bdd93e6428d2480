import type { HealthServiceType } from '@vylo/booking/public/health-service-type';
import { TEXTS } from '../../../testing/app';
import { pharmacy } from '../../../testing/pharmacies';
import { pharmacyOpenStatus, weeklyOpeningHours } from './opening-hours';
import type { OpeningHoursInterval } from './pharmacy';
import { isPharmacyFilteredOut } from './pharmacy-rules';
import { type PharmacySearchForm, defaultPharmacySearchForm } from './pharmacy-search';
import {
  activePharmacyFilterChips,
  searchFormFromQueryParams,
  toCompleteSearchForm,
  toPharmacySearchParams,
  withoutFilter,
} from './pharmacy-search-form';

const on = (daysOfWeek: string[], openingTime: string, closingTime: string): OpeningHoursInterval => ({
  daysOfWeek,
  openingTime,
  closingTime,
});
/** A week without holidays; the 13th is a Monday. */
const at = (day: number, time: string) => vi.setSystemTime(new Date(`2026-07-${day}T${time}:30+02:00`));

beforeEach(() => vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

describe('opening hours', () => {
  const withBreak = [
    on(['MONDAY', 'TUESDAY'], '13:30:00', '18:30:00'),
    on(['MONDAY', 'TUESDAY'], '08:00:00', '12:00:00'),
  ];
  const onMondays = [on(['MONDAY'], '09:00:00', '11:30:00')];
  const late = [on(['MONDAY'], '08:00:00', '00:00:00')];

  it.each<[string, OpeningHoursInterval[], number, string, ReturnType<typeof pharmacyOpenStatus>]>([
    ['open in the morning', withBreak, 13, '10:00', { status: 'open', closesAt: '12:00' }],
    [
      'closed over lunch',
      withBreak,
      13,
      '12:30',
      { status: 'closed', opensAt: { inDays: 0, time: '13:30' } },
    ],
    ['open in the afternoon', withBreak, 13, '13:31', { status: 'open', closesAt: '18:30' }],
    [
      'closed at closing time',
      withBreak,
      13,
      '18:30',
      { status: 'closed', opensAt: { inDays: 1, time: '08:00' } },
    ],
    ['open to midnight', late, 13, '23:59', { status: 'open', closesAt: '00:00' }],
    [
      'open again in a week',
      onMondays,
      13,
      '12:00',
      { status: 'closed', opensAt: { inDays: 7, time: '09:00' } },
    ],
    ['never open', [], 13, '12:00', { status: 'closed', opensAt: null }],
  ])('tell that a pharmacy is %s', (_name, hours, day, time, status) => {
    at(day, time);
    expect(pharmacyOpenStatus(hours)).toEqual(status);
  });

  it('promise nothing on a public holiday', () => {
    vi.setSystemTime(new Date('2026-12-25T10:00:00'));
    expect(pharmacyOpenStatus(withBreak)).toEqual({ status: 'special' });
  });

  it.each(['Asia/Tokyo', 'America/Los_Angeles'])(
    'mean the time in Switzerland for who looks from %s',
    (zone) => {
      vi.stubEnv('TZ', zone);
      at(13, '10:00');
      expect(pharmacyOpenStatus(withBreak)).toEqual({ status: 'open', closesAt: '12:00' });
      vi.setSystemTime(new Date('2026-08-01T00:30:00+02:00'));
      expect(pharmacyOpenStatus(withBreak)).toEqual({ status: 'special' });
      vi.setSystemTime(new Date('2026-08-01T23:30:00+02:00'));
      expect(pharmacyOpenStatus(withBreak)).toEqual({ status: 'special' });
    },
  );

  it('list the week from Monday, the morning first', () => {
    expect(weeklyOpeningHours(withBreak).slice(0, 3)).toEqual([
      '08:00-12:00, 13:30-18:30',
      '08:00-12:00, 13:30-18:30',
      '',
    ]);
  });
});

describe('a search form', () => {
  const here = {
    city: { id: null, city: '', zipcode: '', label: '', cityNormalized: '', latitude: 47.4, longitude: 8.5 },
    lat: 47.4,
    lon: 8.5,
    isCurrentLocation: true,
    radius: 30_000,
  };
  const online = toCompleteSearchForm({ onlineBookable: true, services: { vaccinationFlu: true } });

  it('becomes what the backend is asked', () => {
    at(13, '10:00');
    expect(toPharmacySearchParams({ ...online, name: 'Bär ', openNow: true, location: here })).toEqual({
      page: 0,
      size: 50,
      name: 'Bär',
      openOn: new Date().toISOString(),
      onlineBookable: true,
      geolocation: { longitude: 8.5, latitude: 47.4, radius: 30 },
      serviceFilters: ['VACCINATION_FLU'],
    });
    expect(toPharmacySearchParams(defaultPharmacySearchForm)).toMatchObject({
      size: 25,
      openOn: null,
      serviceFilters: [],
    });
  });

  it('has a chip for each criterion, and those of the preset stay', () => {
    const form: PharmacySearchForm = {
      ...online,
      location: here,
      services: { ...online.services, skinCheck: true },
    };
    const chips = activePharmacyFilterChips(form, online, TEXTS);
    expect(chips).toEqual([
      { key: 'location', value: 'Aktueller Standort, 30 km', removable: true },
      { key: 'services.skinCheck', value: 'Haut-Check', removable: true },
      { key: 'services.vaccinationFlu', value: 'Grippeimpfung', removable: false },
    ]);
    expect(chips.slice(0, 2).reduce((left, { key }) => withoutFilter(left, key), form)).toEqual(online);
  });

  it('begins with what an address asks for', () => {
    expect(searchFormFromQueryParams({ filter: 'vaccinations' })).toEqual({
      name: '',
      services: { vaccinations: true },
    });
  });
});

describe('a bookmarked pharmacy', () => {
  const offering = (...services: HealthServiceType[]) =>
    pharmacy('Bär', { services, onlineBookable: services.length > 0, onlineBookableServices: services });
  const covid = { onlineBookable: true as const, services: { vaccinationCovid: true } };

  it.each([
    ['whose name holds the text in other letters', { name: 'BÄR' }, offering(), false],
    ['with another name', { name: 'Löwe' }, offering(), true],
    ['whose hours nobody knows, when it has to be open', { openNow: true }, offering(), true],
    ['with one service of a group', { services: { vaccinations: true } }, offering('VACCINATION_TBE'), false],
    [
      'that only has Covid vaccinations',
      { services: { vaccinations: true } },
      offering('VACCINATION_COVID'),
      false,
    ],
    ['without the service', { services: { skinCheck: true } }, offering('VACCINATION_TBE'), true],
    ['that can be booked for just this vaccination', covid, offering('VACCINATION_COVID'), false],
    ['that can be booked for another one', covid, offering('VACCINATION_FLU'), true],
    [
      'that can be booked for one of two',
      { ...covid, services: { vaccinationCovid: true, vaccinationFlu: true } },
      offering('VACCINATION_FLU'),
      true,
    ],
    [
      'that can be booked, for no matter what',
      { onlineBookable: true as const },
      offering('SKIN_CHECK'),
      false,
    ],
    ['when nothing is asked for', { name: '', services: {} }, offering(), false],
  ])('%s', (_name, form, bookmarked, isFilteredOut) => {
    expect(isPharmacyFilteredOut(bookmarked, form)).toBe(isFilteredOut);
  });
});
