import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom, inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { GeolocationService } from '@vylo/core/device/geolocation.service';
import { ModalService } from '@vylo/core/modals/modal.service';
import type { CachedStartState } from '@vylo/core/store/cached-start-state';
import { TEXTS, setUpApp } from '../../../testing/app';
import { typeInto } from '../../../testing/fields';
import { pharmaciesFound, pharmacy } from '../../../testing/pharmacies';
import { PharmacyStoreModule } from '../public/pharmacy-store.module';
import { PharmacySearchModalComponent } from './pharmacy-search-modal.component';

const words = TEXTS.pharmacy.selector;
const here = { lat: 47.4, lon: 8.5 };
const preset = { onlineBookable: true as const, services: { skinCheck: true } };

describe('search for a pharmacy to choose', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  async function open(known: Partial<CachedStartState> = {}) {
    const dismissSilently = vi.fn();
    const geolocation = {
      isAllowed: vi.fn(async () => true),
      requestPermission: vi.fn(async () => true),
      currentPosition: vi.fn<() => Promise<typeof here>>(),
    };
    let locate: (position: typeof here) => void = () => undefined;
    let refuse: () => void = () => undefined;
    geolocation.currentPosition.mockImplementation(
      () =>
        new Promise((resolve, reject) => {
          locate = resolve;
          refuse = () => reject(new Error('refused'));
        }),
    );
    setUpApp(
      [
        importProvidersFrom(PharmacyStoreModule),
        { provide: ModalService, useValue: { dismissSilently } },
        { provide: GeolocationService, useValue: geolocation },
      ],
      known,
    );
    const backend = TestBed.inject(HttpTestingController);
    const fixture = TestBed.createComponent(PharmacySearchModalComponent, {
      bindings: [inputBinding('preset', () => preset), inputBinding('prescriptionId', () => 'a/b')],
    });
    const page = fixture.nativeElement as HTMLElement;
    const settle = () => vi.advanceTimersByTimeAsync(400);
    await settle();
    return {
      backend,
      page,
      settle,
      locate: async () => {
        locate(here);
        await settle();
      },
      refuse: async () => {
        refuse();
        await settle();
      },
      close: () => fixture.destroy(),
      cards: () =>
        [...page.querySelectorAll('vylo-card strong')].map(({ textContent }) => textContent.trim()),
      chosen: () => dismissSilently.mock.calls.map(([, { id }]) => id),
      searches: () => backend.match(({ url }) => url.endsWith('/search')),
      type: async (name: string) => {
        typeInto(page.querySelector('input'), name);
        await settle();
      },
    };
  }

  it('offers the own pharmacies that fit, and those near the phone once it knows where it is', async () => {
    const { backend, cards, chosen, locate, page, searches, settle } = await open();
    const offering = { onlineBookable: true, onlineBookableServices: ['SKIN_CHECK' as const] };
    backend
      .expectOne(({ url }) => url.endsWith('/favorites'))
      .flush([pharmacy('without'), pharmacy('mine', offering)]);
    expect(searches()).toHaveLength(0);
    expect(page.querySelector('vylo-skeleton')).not.toBeNull();

    await locate();
    const [near] = searches();
    expect(near?.request.body).toMatchObject({
      geolocation: { radius: 30 },
      onlineBookable: true,
      serviceFilters: ['SKIN_CHECK'],
    });
    near?.flush(pharmaciesFound([pharmacy('near')]));
    await settle();
    expect(cards()).toEqual(['Apotheke without', 'Apotheke mine', 'Apotheke near']);
    const reasons = [...page.querySelectorAll('vylo-card')].map((card) =>
      card.textContent.includes(words.notBookable),
    );
    expect(reasons).toEqual([true, false, false]);
    page.querySelectorAll<HTMLElement>('vylo-card').forEach((card) => card.click());
    expect(chosen()).toEqual(['mine', 'near']);
  });

  it('explains how to share the position, and asks for it at a tap', async () => {
    const { locate, page, refuse, searches, settle } = await open();
    await refuse();
    expect(page.textContent).toContain(words.locationHint);
    page.querySelector<HTMLElement>('.text-link')?.click();
    await settle();
    await locate();
    expect(searches()).toHaveLength(1);
    expect(page.textContent).not.toContain(words.locationHint);
  });

  it('finds by name without the position, and says what else can be done with a prescription', async () => {
    const { page, searches, settle, type } = await open({ isPreviewMode: true });
    expect(page.querySelector('vylo-my-pharmacies-list')).toBeNull();
    await type('Bä');
    expect(searches()).toHaveLength(0);
    await type('Bär');
    const [byName] = searches();
    expect(byName?.request.body).toMatchObject({ name: 'Bär' });
    expect(byName?.request.body).not.toHaveProperty('geolocation');
    byName?.flush(pharmaciesFound([]));
    await settle();
    expect(page.querySelector('vylo-no-content')?.innerHTML).toContain('search-pharmacy/a%2Fb');
  });

  it('does not search any more after it was closed', async () => {
    const { close, locate, searches } = await open();
    close();
    await locate();
    expect(searches()).toHaveLength(0);
  });
});
