import { Location } from '@angular/common';
import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import type { Store } from '@ngrx/store';
import { environment } from '@vylo/core/settings/environment';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { BehaviorSubject, EMPTY } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { listenToTracking } from '../../../testing/tracking';
import { MedicalConditionPageActions } from '../public/medical-condition.actions';
import { selectMedicalConditionDetailById } from './medical-condition-detail.store';
import { MedicalConditionDashboardPage } from './medical-condition-dashboard.page';
import { selectIsFavoriteMedicalCondition } from './medical-condition-item.store';
import { MedicalConditionActions } from './medical-condition.actions';
import { MedicalConditionModule } from './medical-condition.module';
import { MedicalConditionsService } from './medical-conditions.service';

const { dataLoadingError } = TEXTS.common.error;
const { noFavoritesTitle } = TEXTS.common.favorites;
const { noSearchResults } = TEXTS.common.messages;

const entry = (id: string, titel = id) => ({ sys: { id, type: 'Entry' }, fields: { titel, synonyme: [] } });

function logIn(store: Store): void {
  const auth0ClientState = { idTokenClaims: { email: 'a@b.ch' }, user: null };
  store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
}

/** The open request to an address of the backend, or to the content service with that parameter. */
function request(wanted: string, value?: string) {
  return TestBed.inject(HttpTestingController).expectOne(({ method, url, params }) =>
    value === undefined
      ? `${method} ${url}` === wanted.replace(' ', ` ${environment.apiUrl}lexicon/medical-conditions/`)
      : params.get(wanted) === value,
  );
}

describe('bookmarks of conditions', () => {
  const setUp = () => {
    const { store } = setUpApp([importProvidersFrom(MedicalConditionModule)]);
    logIn(store);
    const isMarked = (id: string) => {
      let result: boolean | undefined;
      store
        .select(selectIsFavoriteMedicalCondition(id))
        .subscribe((value) => (result = value))
        .unsubscribe();
      return result;
    };
    const tap = (medicalConditionId: string, isWanted = true) => {
      const { markedAsFavorite, unmarkedAsFavorite } = MedicalConditionActions;
      store.dispatch((isWanted ? markedAsFavorite : unmarkedAsFavorite)({ medicalConditionId }));
    };
    store.dispatch(MedicalConditionPageActions.detailComponentLoaded({ medicalConditionId: 'flu' }));
    return { isMarked, tap };
  };
  const list = (...ids: string[]) => ids.map((medicalConditionId) => ({ medicalConditionId }));

  it('count at once, reach the backend one after another, and bear a list that comes late', () => {
    const { isMarked, tap } = setUp();
    tap('flu');
    tap('cold');
    request('GET favorites').flush(list('asthma'));
    expect(['asthma', 'flu', 'cold'].map(isMarked)).toEqual([true, true, true]);
    request('POST flu/favorites').flush(null);
    const outdated = request('GET favorites');
    request('POST cold/favorites').flush(null);
    expect(outdated.cancelled).toBe(true);
    request('GET favorites').flush(list('asthma', 'flu', 'cold'));
    expect(['asthma', 'flu', 'cold'].map(isMarked)).toEqual([true, true, true]);
  });

  it('go back when the backend refuses, each for itself', () => {
    const { isMarked, tap } = setUp();
    request('GET favorites').flush(list('asthma'));
    tap('asthma', false);
    tap('flu');
    expect(['asthma', 'flu'].map(isMarked)).toEqual([false, true]);
    request('DELETE asthma/favorites').flush(null, { status: 500, statusText: '' });
    expect(['asthma', 'flu'].map(isMarked)).toEqual([true, true]);
    request('POST flu/favorites').flush(null);
    request('GET favorites').flush(null, { status: 500, statusText: '' });
    expect(['asthma', 'flu'].map(isMarked)).toEqual([true, true]);
  });

  it('do not look saved when the session was lost before the backend had them', () => {
    const { isMarked, tap } = setUp();
    const add = vi.spyOn(TestBed.inject(MedicalConditionsService), 'addFavoriteMedicalCondition');
    add.mockReturnValueOnce(EMPTY);
    tap('flu');
    expect(isMarked('flu')).toBe(false);
  });
});

it('each article waits for its own answer', () => {
  const { store } = setUpApp([importProvidersFrom(MedicalConditionModule)]);
  const seen: Record<string, unknown> = {};
  for (const id of ['flu', 'cold']) {
    store.dispatch(MedicalConditionPageActions.detailComponentLoaded({ medicalConditionId: id }));
    store
      .select(selectMedicalConditionDetailById(id))
      .subscribe((article) => (seen[id] = article?.error ? 'failed' : article?.data?.title));
  }
  const article = (id: string) =>
    TestBed.inject(HttpTestingController).expectOne(
      ({ params }) => params.get('sys.id') === id && params.get('locale') === 'de-CH',
    );
  article('cold').flush({ items: [] });
  article('flu').flush({ items: [entry('flu', ' Grippe ')] });
  expect(seen).toEqual({ flu: 'Grippe', cold: 'failed' });
});

it('an article can be read after a logout: nothing is asked that needs an account', () => {
  const { store } = setUpApp([importProvidersFrom(MedicalConditionModule)]);
  store.dispatch(MedicalConditionPageActions.detailComponentLoaded({ medicalConditionId: 'flu' }));
  const asked = TestBed.inject(HttpTestingController).match(() => true);
  expect(asked.filter(({ request: { url } }) => url.startsWith(environment.apiUrl))).toEqual([]);
});

describe('start of the lexicon of conditions', () => {
  async function open(tab: string, search?: string) {
    const queryParams = new BehaviorSubject({ search });
    const { store } = setUpApp([
      importProvidersFrom(MedicalConditionModule),
      {
        provide: ActivatedRoute,
        useValue: { snapshot: { params: { tab }, queryParams: { search } }, queryParams },
      },
    ]);
    logIn(store);
    const fixture = TestBed.createComponent(MedicalConditionDashboardPage);
    await fixture.whenStable();
    fixture.componentInstance.ionViewWillEnter();
    const page = fixture.nativeElement as HTMLElement;
    const field = page.querySelector('input');
    const type = (text: string) => {
      if (field) field.value = text;
      field?.dispatchEvent(new Event('input'));
    };
    const says = async (text: string) => vi.waitFor(() => expect(page.textContent).toContain(text));
    return { page, field, type, says, queryParams };
  }
  const search = (term: string) => vi.waitFor(() => request('fields.synonyme[match]', term));

  it('says that nothing is marked only when it knows', async () => {
    const { page, says } = await open('favorites');
    request('GET favorites').flush([]);
    expect(page.textContent).not.toContain(noFavoritesTitle);
    request('select', 'sys.id,fields.titel,fields.synonyme').error(new ProgressEvent('offline'));
    await says(dataLoadingError);
    page.querySelector<HTMLElement>('[role=alert] vylo-button button')?.click();
    request('GET favorites').flush([]);
    request('select', 'sys.id,fields.titel,fields.synonyme').flush({ items: [entry('flu')] });
    await says(noFavoritesTitle);
  });

  it('takes a search over from the address once, and finds nothing only after it has asked', async () => {
    const told = listenToTracking();
    const { page, field, type, says, queryParams } = await open('common', 'husten');
    expect(field?.value).toBe('husten');
    expect(TestBed.inject(Location).path()).toBe('/medical-condition/dashboard/common?search=husten');
    (await search('husten')).flush({ items: [entry('cold', 'Erkältung')] });
    await says('Erkältung');
    type('xy');
    expect(TestBed.inject(Location).path()).toBe('/medical-condition/dashboard/common');
    const asked = await search('xy');
    expect(page.textContent).not.toContain(noSearchResults);
    asked.flush({ items: [] });
    await says(noSearchResults);
    expect(page.querySelector('a[href="tel:144"]')).not.toBeNull();
    queryParams.next({ search: 'husten' });
    expect(field?.value).toBe('xy');
    expect(told()).toContain('search_initiate');
    expect(told()).not.toMatch(/husten|xy/);
  });
});
