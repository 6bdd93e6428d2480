import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { logger } from '@vylo/core/logger/logger';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { resetApp } from '@vylo/core/store/core.actions';
import { of } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { RecentlyUsedService } from './recently-used.service';

const called = (name: string) => ({ de: name, fr: name, it: name, en: name });

describe('recently used items', () => {
  beforeEach(() => localStorage.clear());

  function setUp() {
    const { store } = setUpApp();
    const backend = TestBed.inject(HttpTestingController);
    return {
      store,
      backend,
      service: TestBed.inject(RecentlyUsedService),
      keep: (count: number) =>
        TestBed.inject(StorageService).setSecureJSON(
          StorageKey.RECENTLY_USED_ITEMS,
          Array.from({ length: count }, (_, index) => ({ type: `S${index}` })),
        ),
    };
  }

  it('are features and pages, newest first, none twice in a row', async () => {
    const { service } = setUp();
    for (const type of ['A', 'A', 'B', 'A']) service.setRecentlyUsedFeatureItem(type);
    service.setRecentlyUsedDetailItem('DOCTOR_SEARCH', 'x', called('Dr. X'));
    service.setRecentlyUsedDetailItem('DOCTOR_SEARCH', 'x', called('Dr. X'));
    service.setRecentlyUsedDetailItem('PHARMACY_SEARCH', 'y', called(''));
    service.setRecentlyUsedDetailItem('DOCTOR_SEARCH', 'z', called('Dr. Z'));
    expect(await service.getItems()).toEqual([
      { type: 'DOCTOR_SEARCH', resourceId: 'z', i18nTitles: called('Dr. Z') },
      { type: 'DOCTOR_SEARCH', resourceId: 'x', i18nTitles: called('Dr. X') },
      { type: 'A' },
      { type: 'B' },
      { type: 'A' },
    ]);
  });

  it('lose none when the list is cut to twenty at the same moment', async () => {
    const { service, keep } = setUp();
    await keep(23);
    service.cleanUp();
    service.setRecentlyUsedFeatureItem('NEW');
    const items = await service.getItems();
    expect(items).toHaveLength(21);
    expect(items[0]).toEqual({ type: 'NEW' });
  });

  it('bear the titles that come with them, or those of the content service', async () => {
    const { service, backend } = setUp();
    service.setRecentlyUsedDetailItem('MEDICATION', '42', of(called('Tablette')));
    service.setRecentlyUsedDetailItem('HOME_REMEDIES', 'tea');
    const titel = { 'de-CH': 'Tee', 'en-EU': 'Tea' };
    backend
      .expectOne(({ params }) => params.get('sys.id') === 'tea')
      .flush({ items: [{ sys: { id: 'tea', type: 'Entry' }, fields: { titel } }] });
    expect((await service.getItems()).map(({ i18nTitles }) => i18nTitles)).toEqual([
      { de: 'Tee', fr: '', it: '', en: 'Tea' },
      called('Tablette'),
    ]);
  });

  it('are not remembered without a title, nor once the user has left', async () => {
    vi.spyOn(logger, 'info').mockReturnValue();
    const { store, service, backend } = setUp();
    service.setRecentlyUsedDetailItem('MEDICAL_CONDITIONS', 'cold');
    backend.expectOne(({ params }) => params.get('sys.id') === 'cold').error(new ProgressEvent('offline'));
    service.setRecentlyUsedDetailItem('MEDICAL_CONDITIONS', 'flu');
    const running = backend.expectOne(({ params }) => params.get('sys.id') === 'flu');
    store.dispatch(resetApp({ isFullReset: false }));
    expect(running.cancelled).toBe(true);
    expect(await service.getItems()).toEqual([]);
  });
});
