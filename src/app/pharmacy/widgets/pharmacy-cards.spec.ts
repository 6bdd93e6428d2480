import { inputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { appResumed } from '@vylo/core/store/core.actions';
import { TEXTS, servicesOffered, setUpApp } from '../../../testing/app';
import { pharmacy } from '../../../testing/pharmacies';
import type { Pharmacy } from '../public/pharmacy';
import { PharmacyListItemCardComponent } from './pharmacy-list-item-card.component';

/** On Mondays and Tuesdays. */
const hoursOfOperation = [
  { daysOfWeek: ['MONDAY', 'TUESDAY'], openingTime: '08:00:00', closingTime: '18:30:00' },
];

beforeEach(() => vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => vi.useRealTimers());

async function show(shown: Pharmacy, time = '2026-07-13T10:00') {
  vi.setSystemTime(new Date(time));
  const { store } = setUpApp();
  store.dispatch(servicesOffered('VACCINATION'));
  const fixture = TestBed.createComponent(PharmacyListItemCardComponent, {
    bindings: [inputBinding('pharmacy', signal(shown))],
  });
  await fixture.whenStable();
  const card = fixture.nativeElement as HTMLElement;
  return {
    card,
    icons: [...card.querySelectorAll('div > span:has(vylo-icon)')].map(({ textContent }) =>
      textContent.trim(),
    ),
    status: () => card.querySelector('vylo-pharmacy-opening-hours')?.textContent.trim(),
    lookAgainAt: async (later: string) => {
      vi.setSystemTime(new Date(later));
      store.dispatch(appResumed());
      await fixture.whenStable();
    },
  };
}

describe('card of a pharmacy', () => {
  it('tells whether it is open now, also when the app comes back', async () => {
    const { lookAgainAt, status } = await show(pharmacy('a', { hoursOfOperation }));
    expect(status()).toBe('Offen bis 18:30');
    await lookAgainAt('2026-07-13T20:00+02:00');
    expect(status()).toBe('Öffnet am Dienstag um 08:00');
    await lookAgainAt('2026-07-14T06:00+02:00');
    expect(status()).toBe('Öffnet um 08:00');
    await lookAgainAt('2026-08-01T10:00+02:00');
    expect(status()).toBe(TEXTS.pharmacy.status.specialTimes);
  });

  it('says nothing about hours that nobody knows, and that one without hours is closed', async () => {
    expect((await show(pharmacy('a'))).status()).toBeUndefined();
    TestBed.resetTestingModule();
    expect((await show(pharmacy('a', { hoursOfOperation: [] }))).status()).toBe('Geschlossen');
  });

  it('names what is offered', async () => {
    const services = ['VACCINATION_FLU', 'BLOOD_SUGAR', 'VACCINATION_COVID'] as const;
    const { icons } = await show(pharmacy('a', { favorite: true, services: [...services] }));
    expect(icons).toEqual(['Gemerkt', 'Impfungen', 'Herz-Kreislauf-Checks']);
  });

  it('shows names as they are', async () => {
    const { card } = await show(pharmacy('a', { address: { street: '<img src="x">' } }));
    expect(card.textContent).toContain('<img src="x">');
  });
});
