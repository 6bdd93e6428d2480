import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom, inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { logger } from '@vylo/core/logger/logger';
import { ModalService } from '@vylo/core/modals/modal.service';
import { TEXTS, setUpApp } from '../../../testing/app';
import { typeInto } from '../../../testing/fields';
import { doctor, practice } from '../../../testing/health-providers';
import type { DoctorSearchForm } from '../public/doctor-search';
import { DoctorStoreModule } from '../public/doctor-store.module';
import type { HealthProvider } from '../public/health-provider';
import { DoctorSearchModalComponent } from './doctor-search-modal.component';

const answer = (content: HealthProvider[]) => ({
  content,
  page: { number: 0, size: 25, totalElements: content.length },
  metadata: { totalIncludingOmitted: content.length, omittedResults: 0 },
});

describe('search for a doctor to choose', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  async function open(preset?: Partial<DoctorSearchForm>) {
    const dismissSilently = vi.fn();
    setUpApp([
      importProvidersFrom(DoctorStoreModule),
      { provide: ModalService, useValue: { dismissSilently } },
    ]);
    const backend = TestBed.inject(HttpTestingController);
    const fixture = TestBed.createComponent(DoctorSearchModalComponent, {
      bindings: [inputBinding('preset', () => preset)],
    });
    const page = fixture.nativeElement as HTMLElement;
    const settle = () => vi.advanceTimersByTimeAsync(400);
    await settle();
    return {
      backend,
      page,
      settle,
      cards: () =>
        [...page.querySelectorAll('vylo-card strong')].map(({ textContent }) => textContent.trim()),
      chosen: () => dismissSilently.mock.calls.map(([, { id }]) => id),
      mine: (doctors: HealthProvider[]) =>
        backend.expectOne(({ url }) => url.endsWith('healthprovider/doctors')).flush({ data: doctors }),
      type: async (name: string) => {
        typeInto(page.querySelector('input'), name);
        await settle();
      },
      searches: () => backend.match(({ url }) => url.endsWith('/search')),
    };
  }

  it('begins with the own doctors, of whom only those can be chosen who fit', async () => {
    const { cards, chosen, mine, page, settle } = await open({ medicalMessage: true });
    mine([practice('silent'), practice('open', { organization: { medicalMessageEnabled: true } })]);
    await settle();
    expect(cards()).toEqual(['Praxis open', 'Praxis silent']);
    page.querySelectorAll<HTMLElement>('vylo-card').forEach((card) => card.click());
    expect(chosen()).toEqual(['open']);
  });

  it('asks once a name has settled, and goes back to the own doctors without one', async () => {
    const { cards, chosen, mine, page, searches, type } = await open();
    mine([doctor('mine')]);
    await type('Mü');
    expect(searches()).toHaveLength(0);
    await type('Mül');
    const [search] = searches();
    expect(search?.request.body).toMatchObject({ name: 'Mül' });
    search?.flush(answer([doctor('found')]));
    await vi.advanceTimersByTimeAsync(0);
    expect(cards()).toEqual(['Dr. found']);
    page.querySelector<HTMLElement>('vylo-card')?.click();
    expect(chosen()).toEqual(['found']);
    await type('');
    expect([cards(), searches()]).toEqual([['Dr. mine'], []]);
  });

  it('never says that there is nobody when the search has failed', async () => {
    vi.spyOn(logger, 'error').mockReturnValue();
    const { page, searches, settle, type } = await open();
    await type('Müller');
    searches()[0]?.flush('', { status: 500, statusText: 'Broken' });
    await settle();
    expect(page.textContent).toContain(TEXTS.common.error.dataLoadingError);
    expect(page.textContent).not.toContain(TEXTS.common.messages.noSearchResults);
    [...page.querySelectorAll('button')]
      .find(({ textContent }) => textContent.includes(TEXTS.common.actions.retry))
      ?.click();
    searches()[0]?.flush(answer([]));
    await settle();
    expect(page.textContent).toContain(TEXTS.common.messages.noSearchResults);
  });
});
