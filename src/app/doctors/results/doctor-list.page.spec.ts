import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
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
      answer: async (path: string, id: string) => {
        const request = backend.expectOne(({ url }) => url.endsWith(`healthprovider/${path}/search`));
        request.flush({
          content: [doctor(id)],
          page: { number: 0, size: 25, totalElements: 1 },
          metadata: { totalIncludingOmitted: 1, omittedResults: 0 },
        });
        await fixture.whenStable();
        return request.request.body as unknown;
      },
    };
  }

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
