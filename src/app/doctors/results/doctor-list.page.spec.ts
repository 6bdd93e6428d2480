import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { logger } from '@vylo/core/logger/logger';
import { TEXTS, setUpApp } from '../../../testing/app';
import { doctor } from '../../../testing/health-providers';
import { DoctorItemActions } from '../public/doctor-item.actions';
import { DEFAULT_DOCTOR_SEARCH_FORM, DoctorSearchType } from '../public/doctor-search';
import { mapSearchFormToSearchParams } from '../public/doctor-search-form';
import { DoctorStoreModule } from '../public/doctor-store.module';
import { DoctorListPage } from './doctor-list.page';

describe('results of a search for doctors', () => {
  async function open() {
    const { store } = setUpApp([importProvidersFrom(DoctorStoreModule)]);
    const search = (name: string, searchType: DoctorSearchType) =>
      store.dispatch(
        DoctorItemActions.searchDoctors({
          searchParams: mapSearchFormToSearchParams({ ...DEFAULT_DOCTOR_SEARCH_FORM, name }),
          searchType,
          redirect: false,
        }),
      );
    search('Müller', DoctorSearchType.ORGANIZATION);
    const backend = TestBed.inject(HttpTestingController);
    const fixture = TestBed.createComponent(DoctorListPage);
    const list = fixture.nativeElement as HTMLElement;
    return {
      backend,
      list,
      page: fixture.componentInstance,
      search,
      names: () =>
        [...list.querySelectorAll('vylo-card strong')].map(({ textContent }) => textContent.trim()),
      fail: async () => {
        backend
          .expectOne(({ url }) => url.endsWith('/search'))
          .flush('', { status: 500, statusText: 'Broken' });
        await fixture.whenStable();
      },
      loadMore: () => store.dispatch(DoctorItemActions.searchDoctorsNextPage()),
      answer: async (path: string, id: string, totalElements = 1) => {
        const request = backend.expectOne(({ url }) => url.endsWith(`healthprovider/${path}/search`));
        request.flush({
          content: [doctor(id)],
          page: { number: 0, size: 25, totalElements },
          metadata: { totalIncludingOmitted: 1, omittedResults: 0 },
        });
        await fixture.whenStable();
        return request.request.body as unknown;
      },
    };
  }

  it('stay when the next page fails, which can be asked for again', async () => {
    vi.spyOn(logger, 'error').mockReturnValue();
    const { answer, fail, list, loadMore, names } = await open();
    await answer('providers', 'first', 26);
    loadMore();
    await fail();
    expect(names()).toEqual(['Dr. first']);
    list.querySelector<HTMLElement>('vylo-loading-container-error button')?.click();
    await answer('providers', 'second', 26);
    expect(names()).toEqual(['Dr. first', 'Dr. second']);
  });

  it('are there again after a doctor was searched for in a form above them', async () => {
    const { answer, backend, list, names, page, search } = await open();
    await answer('providers', 'own');
    expect(names()).toEqual(['Dr. own']);
    expect(list.textContent).toContain(TEXTS.common.messages.oneHit);

    page.ionViewWillLeave();
    page.ionViewWillEnter();
    backend.verify();

    page.ionViewWillLeave();
    search('Meier', DoctorSearchType.DOCTOR);
    await answer('providers/doctors', 'other');
    page.ionViewWillEnter();
    expect(await answer('providers', 'own')).toMatchObject({ name: 'Müller' });
    expect(names()).toEqual(['Dr. own']);
  });
});
