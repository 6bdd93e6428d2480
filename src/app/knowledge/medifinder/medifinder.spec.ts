import { Location } from '@angular/common';
import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom, inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import type { Store } from '@ngrx/store';
import { MediaService } from '@vylo/core/device/media.service';
import { environment } from '@vylo/core/settings/environment';
import { RecentlyUsedService } from '@vylo/home/public/recently-used.service';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { BehaviorSubject, of } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { typeInto } from '../../../testing/fields';
import { listenToTracking } from '../../../testing/tracking';
import type { MedicamentSearchPage } from '../public/medicament';
import { defaultMedicamentsFilter } from './medicaments-filter';
import { MedicamentCardComponent } from './medicament-card.component';
import { MedifinderDetailPage } from './medifinder-detail.page';
import { MedifinderActions } from './medifinder.actions';
import { MedifinderModule } from './medifinder.module';
import { MedifinderPackageinsertPage } from './medifinder-packageinsert.page';
import { MedifinderPage } from './medifinder.page';
import {
  selectFavoriteMedicaments,
  selectFilterCount,
  selectIsFavorite,
  selectMedicamentDetails,
  selectHasReachedEndOfResults,
  selectMedicaments,
} from './medifinder.selectors';

/** The open requests to an address below "lexicon/", such as "GET medicaments/pageable". */
const requests = (wanted: string) =>
  TestBed.inject(HttpTestingController).match(
    ({ method, url }) => `${method} ${url}` === wanted.replace(' ', ` ${environment.apiUrl}lexicon/`),
  );
function request(wanted: string) {
  const [found, ...others] = requests(wanted);
  if (!found || others.length > 0) throw new Error(`${others.length + (found ? 1 : 0)} times ${wanted}`);
  return found;
}

const found = (total: number, ...productNumbers: number[]): MedicamentSearchPage => ({
  content: productNumbers.map((productNumber) => ({
    productNumber,
    description: `Mittel${productNumber} 5 mg`,
  })),
  page: { number: 0, size: 20, totalElements: total },
  filters: { availableOTC: total },
});

function logIn(store: Store): void {
  const auth0ClientState = { idTokenClaims: { email: 'a@b.ch' }, user: null };
  store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
}

describe('medicines in the store', () => {
  const setUp = () => {
    const { store } = setUpApp([importProvidersFrom(MedifinderModule)]);
    logIn(store);
    return store;
  };
  const search = (store: Store, term: string) => {
    store.dispatch(MedifinderActions.searchMedicaments({ term }));
    return request('GET medicaments/pageable');
  };
  const numbers = (store: Store) =>
    store
      .selectSignal(selectMedicaments)()
      .data?.content.map(({ productNumber }) => productNumber);

  it('further hits follow the first ones, each once, and never those of another search', () => {
    const store = setUp();
    search(store, 'ibuprofen').flush(found(45, 1, 2));
    store.dispatch(MedifinderActions.loadNextPage());
    const next = request('GET medicaments/pageable');
    expect(next.request.params.get('page')).toBe('1');
    next.flush({ ...found(45, 2, 3), page: { number: 1, size: 20, totalElements: 45 } });
    expect(numbers(store)).toEqual([1, 2, 3]);

    store.dispatch(MedifinderActions.loadNextPage());
    const late = request('GET medicaments/pageable');
    const other = search(store, 'paracetamol');
    expect(late.cancelled).toBe(true);
    store.dispatch(MedifinderActions.resetSearch());
    expect(other.cancelled).toBe(true);
    expect(numbers(store)).toBeUndefined();
  });

  it('an answer that does not count its hits holds all of them', () => {
    const store = setUp();
    const uncounted = { ...found(45, 1, 2), page: undefined };
    search(store, 'ibuprofen').flush(uncounted);
    expect(store.selectSignal(selectMedicaments)().data?.page.totalElements).toBe(2);
    expect(store.selectSignal(selectHasReachedEndOfResults)()).toBe(true);
  });

  it('the counts of a filter that was not applied are forgotten', () => {
    const store = setUp();
    const counts = store.selectSignal(selectFilterCount);
    search(store, 'ibuprofen').flush(found(12, 1));
    store.dispatch(
      MedifinderActions.getFilterCount({ filter: { ...defaultMedicamentsFilter, formIngest: true } }),
    );
    expect(counts()).toMatchObject({ loading: true, data: { total: 12 } });
    const asked = request('GET medicaments/filterCount');
    expect(asked.request.params.get('filter')).toBe('formIngest');
    asked.flush({ total: 3, filters: {} });
    expect(counts().data?.total).toBe(3);
    store.dispatch(MedifinderActions.filterClosed());
    expect(counts().data?.total).toBe(12);
  });

  it('each medicine waits for its own description', () => {
    const store = setUp();
    for (const productNr of [1, 2]) store.dispatch(MedifinderActions.loadMedicamentDetails({ productNr }));
    const of = (productNr: number) => store.selectSignal(selectMedicamentDetails(productNr))();
    request('GET medicaments/2').flush({ productNumber: 2, description: 'Zwei' });
    expect([of(1)?.data, of(2)?.data?.description]).toEqual([undefined, 'Zwei']);
    request('GET medicaments/1').flush(null, { status: 500, statusText: '' });
    expect([of(1)?.error, of(2)?.error]).toEqual([true, undefined]);
  });

  it('a medicine that was opened is remembered by its names', async () => {
    localStorage.clear();
    setUp().dispatch(MedifinderActions.loadMedicamentDetails({ productNr: 42 }));
    for (const [language, description] of Object.entries({ de: 'Tablette', fr: 'Comprimé' })) {
      TestBed.inject(HttpTestingController)
        .expectOne(({ urlWithParams }) => urlWithParams.endsWith(`/42/description?language=${language}`))
        .flush({ description });
    }
    const i18nTitles = { de: 'Tablette', fr: 'Comprimé', it: 'Tablette', en: 'Tablette' };
    expect(await TestBed.inject(RecentlyUsedService).getItems()).toEqual([
      { type: 'MEDICATION', resourceId: '42', i18nTitles },
    ]);
  });

  it('bookmarks count at once, reach the backend one after another, and go back when it refuses', () => {
    const store = setUp();
    const marked = () => [1, 2].map((number) => store.selectSignal(selectIsFavorite(number))());
    for (const productNumber of [1, 2])
      store.dispatch(MedifinderActions.addFavoriteMedicament({ productNumber }));
    expect(marked()).toEqual([true, true]);
    expect(requests('POST medicine/2/favorites')).toEqual([]);
    request('POST medicine/1/favorites').flush(null);
    request('POST medicine/2/favorites').flush(null, { status: 500, statusText: '' });
    request('GET medicine/favorites').flush(found(1, 1).content);
    expect(marked()).toEqual([true, false]);
    expect(store.selectSignal(selectFavoriteMedicaments)().data).toHaveLength(1);
  });
});

it('a medicine without a picture still shows what it costs, and that there is a cheaper one', async () => {
  const fetchImage = () => of({ isDefaultImage: true, imageUrl: 'placeholder.png' });
  setUpApp([{ provide: MediaService, useValue: { fetchImage } }]);
  const medicament = {
    productNumber: 1,
    description: 'Dolorivo 400 mg',
    tags: ['ORIGINAL'],
    priceOfSmallestArticle: 12,
    descriptionOfSmallestArticle: '20 Stück',
  };
  const fixture = TestBed.createComponent(MedicamentCardComponent, {
    bindings: [inputBinding('medicament', () => medicament)],
  });
  await fixture.whenStable();
  const { textContent } = fixture.nativeElement as HTMLElement;
  expect(textContent).toContain('12.00 / 20 Stück');
  expect(textContent).toContain(TEXTS.medifinder.tags.ORIGINAL);
});

it('the page of a medicine tells each thing under its own heading', async () => {
  const { store } = setUpApp([
    importProvidersFrom(MedifinderModule),
    { provide: ActivatedRoute, useValue: { snapshot: { params: { id: '1' } } } },
  ]);
  const fixture = TestBed.createComponent(MedifinderDetailPage);
  store.dispatch(MedifinderActions.loadMedicamentDetails({ productNr: 1 }));
  request('GET medicaments/1').flush({
    productNumber: 1,
    description: 'Dolorivo',
    indication: 'Fieber',
    substances: ['Ibuprofen', 'Coffein'],
    dosage: 'Nie mehr als drei',
    contraindication: 'Asthma',
  });
  await fixture.whenStable();
  const sections = [...(fixture.nativeElement as HTMLElement).querySelectorAll('section')];
  const { indication, substances, dosage, contraindication } = TEXTS.medifinder.detail;
  expect(
    sections.map((section) => [...section.children].map(({ textContent }) => textContent.trim())),
  ).toEqual([
    [indication, 'Fieber'],
    [substances, 'Ibuprofen, Coffein'],
    [dosage, 'Nie mehr als drei'],
    [contraindication, 'Asthma'],
  ]);
});

it('nobody hears which chapter of a leaflet is read', async () => {
  const { store } = setUpApp([
    importProvidersFrom(MedifinderModule),
    { provide: ActivatedRoute, useValue: { snapshot: { params: { id: '1' }, queryParams: {} } } },
  ]);
  const fixture = TestBed.createComponent(MedifinderPackageinsertPage);
  store.dispatch(MedifinderActions.loadMedicamentDetails({ productNr: 1 }));
  const packageInsert = [{ code: 'ss', title: 'Schwangerschaft', description: 'Nur mit Rat' }];
  request('GET medicaments/1').flush({ productNumber: 1, description: 'Dolorivo', packageInsert });
  await fixture.whenStable();
  const told = listenToTracking();
  (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('vylo-accordion button')?.click();
  expect(told()).toContain('card_state');
  expect(told()).not.toContain('Schwangerschaft');
});

describe('start of the lexicon of medicines', () => {
  async function open(queryParams: { search?: string; filter?: string } = {}) {
    const { store } = setUpApp([
      importProvidersFrom(MedifinderModule),
      {
        provide: ActivatedRoute,
        useValue: {
          snapshot: { params: { tab: 'top' }, queryParams },
          queryParams: new BehaviorSubject(queryParams),
        },
      },
    ]);
    const fixture = TestBed.createComponent(MedifinderPage);
    await fixture.whenStable();
    fixture.componentInstance.ionViewWillEnter();
    const page = fixture.nativeElement as HTMLElement;
    const type = (text: string) => typeInto(page.querySelector('input'), text);
    const says = async (text: string) => vi.waitFor(() => expect(page.textContent).toContain(text));
    return { store, fixture, page, type, says };
  }
  const nextSearch = async () => {
    const { request: asked, flush } = await vi.waitFor(() => {
      const sent = request('GET medicaments/pageable');
      return { request: sent.request, flush: sent.flush.bind(sent) };
    });
    return { asked: [asked.params.get('search'), asked.params.get('filter')], flush };
  };

  it('searches once for the text and the filter of the address, and without a filter for what is typed', async () => {
    const told = listenToTracking();
    const { type, says, page } = await open({ search: 'ibuprofen', filter: 'availableOTC' });
    expect(TestBed.inject(Location).path()).toBe('/medifinder/home/top?search=ibuprofen&filter=availableOTC');
    const first = await nextSearch();
    expect(first.asked).toEqual(['ibuprofen', 'availableOTC']);
    first.flush(found(1, 1));
    await says('1 Treffer für «ibuprofen»');
    expect(page.querySelector('vylo-chip')).not.toBeNull();

    type('ib');
    type('dolo 5 mg');
    await says('1 Treffer für «ibuprofen»');
    const second = await nextSearch();
    expect(second.asked).toEqual(['dolo', '']);
    second.flush({ ...found(12, 1), replacedSearchTerm: 'Dolorivo' });
    await says('0 Treffer für «dolo 5 mg»');
    await says('12 Treffer für «Dolorivo»');
    expect(page.querySelector('vylo-chip')).toBeNull();
    expect(told()).toContain('search_initiate');
    expect(told()).not.toMatch(/ibu|dolo/i);
  });

  it('says why it does not search for a word of two letters', async () => {
    const { type, says } = await open();
    type('D3');
    await says(TEXTS.medifinder.messages.wordTooShort);
  });

  it.each([
    [0, true],
    [1, false],
  ])('says whom to call when it finds %i medicines: %s', async (total, isNamed) => {
    const { type, says, page } = await open();
    type('Überdosis');
    (await nextSearch()).flush(found(total));
    await says(total ? '1 Treffer' : TEXTS.common.messages.noSearchResults);
    expect(page.querySelector('a[href="tel:144"]') !== null).toBe(isNamed);
  });

  it('searches again when the store has forgotten everything meanwhile', async () => {
    const { store, fixture, type, says } = await open();
    type('xyz');
    (await nextSearch()).flush(found(0));
    await says(TEXTS.common.messages.noSearchResults);
    store.dispatch(MedifinderActions.resetSearch());
    fixture.componentInstance.ionViewWillEnter();
    expect((await nextSearch()).asked).toEqual(['xyz', '']);
  });
});
