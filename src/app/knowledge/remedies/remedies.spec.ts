import { Location } from '@angular/common';
import { HttpTestingController } from '@angular/common/http/testing';
import { type Type, importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { environment } from '@vylo/core/settings/environment';
import { go } from '@vylo/core/store/core.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { of } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { listenToTracking } from '../../../testing/tracking';
import { HausmittelDetailPage } from './hausmittel-detail.page';
import { HausmittelListPage } from './hausmittel-list.page';
import { HausmittelSelectionPage } from './hausmittel-selection.page';
import { HausmittelPage } from './hausmittel.page';
import { LexikonActions } from './lexikon.actions';
import { LexikonModule } from './lexikon.module';

const { dataLoadingError } = TEXTS.common.error;
const { noFavoritesTitle } = TEXTS.common.favorites;
const { noSearchResults } = TEXTS.common.messages;

const favorites = `${environment.apiUrl}profile/remedies/favorites`;

const document = (value: string) => ({
  nodeType: 'document',
  data: {},
  content: [{ nodeType: 'paragraph', data: {}, content: [{ nodeType: 'text', value, marks: [], data: {} }] }],
});
const remedy = (id: string, titel: string, against = '') => ({
  sys: { id, type: 'Entry' },
  fields: { titel, synonyme: [], wirkt_gegen: document(against) },
});

async function open<Page extends { ionViewWillEnter(): void }>(page: Type<Page>, params = {}, state = {}) {
  const route = { snapshot: { params }, queryParams: of({}) };
  const { store } = setUpApp([
    importProvidersFrom(LexikonModule),
    { provide: ActivatedRoute, useValue: route },
  ]);
  const auth0ClientState = { idTokenClaims: { email: 'a@b.ch' }, user: null };
  store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
  vi.spyOn(TestBed.inject(Location), 'getState').mockReturnValue(state);
  const dispatch = vi.spyOn(store, 'dispatch');
  const fixture = TestBed.createComponent(page);
  await fixture.whenStable();
  fixture.componentInstance.ionViewWillEnter();
  const element = fixture.nativeElement as HTMLElement;
  const says = async (text: string) => vi.waitFor(() => expect(element.textContent).toContain(text));
  const backend = TestBed.inject(HttpTestingController);
  const list = () => backend.expectOne(({ params: query }) => query.get('order') === 'fields.titel');
  return { element, says, backend, list, dispatch, store };
}

it('nothing is marked only when both lists are there', async () => {
  const { element, says, backend, list } = await open(HausmittelPage, { tab: 'favorites' });
  backend.expectOne(favorites).flush([]);
  expect(element.textContent).not.toContain(noFavoritesTitle);
  list().error(new ProgressEvent('offline'));
  await says(dataLoadingError);
  element.querySelector<HTMLElement>('[role=alert] vylo-button button')?.click();
  backend.expectOne(favorites).flush([]);
  list().flush({ items: [remedy('tea', 'Tee')] });
  await says(noFavoritesTitle);
});

it('a remedy is found by the complaint that it helps against, and nothing is missing before the list is there', async () => {
  const told = listenToTracking();
  const { element, says, list } = await open(HausmittelListPage);
  const field = element.querySelector('input');
  const type = (text: string) => {
    if (field) field.value = text;
    field?.dispatchEvent(new Event('input'));
  };
  type('huste');
  expect(element.textContent).not.toContain(noSearchResults);
  list().flush({ items: [remedy('tea', 'Tee', 'Fieber, Husten'), remedy('wrap', 'Wickel', 'Fieber')] });
  await says('Fieber, Husten');
  expect(element.querySelectorAll('vylo-card')).toHaveLength(1);
  await vi.waitFor(() => expect(told()).toContain('search_initiate'));
  type('xyz');
  await says(noSearchResults);
  expect(element.querySelector('a[href="tel:144"]')).not.toBeNull();
  expect(told()).not.toMatch(/huste|xyz/);
});

it('the remedies of a complaint need to be told which', async () => {
  const { dispatch } = await open(HausmittelSelectionPage);
  const start = go({ path: ['/lexikon/hausmittel/home/top'], extras: { replaceUrl: true } });
  expect(dispatch).toHaveBeenCalledExactlyOnceWith(start);
});

it('a complaint without a text of its own goes by the name from the backend', async () => {
  const complaint = { hausmittel: ['tea'], key: 'new', name: 'Schluckauf' };
  const { element, says, list } = await open(HausmittelSelectionPage, {}, complaint);
  list().flush({ items: [remedy('tea', 'Tee'), remedy('wrap', 'Wickel')] });
  await says('Hausmittel bei «Schluckauf»');
  expect(element.querySelectorAll('vylo-card')).toHaveLength(1);
});

describe('page of a remedy', () => {
  const article = ({ params }: { params: { get(name: string): string | null } }) =>
    params.get('sys.id') === 'tea' && params.get('locale') === 'de-CH';

  it('shows only what there is to say', async () => {
    const { element, says, backend, store } = await open(HausmittelDetailPage, { id: 'tea' });
    const asked = backend.expectOne(article);
    // The page of another one may have opened above it.
    store.dispatch(LexikonActions.loadHausmittel({ id: 'wrap' }));
    asked.flush({ items: [remedy('tea', 'Tee', 'Husten')] });
    await says('Husten');
    expect(element.querySelectorAll('vylo-accordion')).toHaveLength(1);
    expect(element.querySelector('img')).toBeNull();
  });

  it('says so when there is no such remedy', async () => {
    const { says, backend } = await open(HausmittelDetailPage, { id: 'tea' });
    backend.expectOne(article).flush({ items: [] });
    await says(TEXTS.common.error.gone);
  });
});
