import { importProvidersFrom, inputBinding, outputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { StoreModule } from '@ngrx/store';
import { citiesFeature } from '@vylo/core/places/cities.store';
import { TEXTS, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import type { PharmacySearchFilterOptions, PharmacySearchForm } from '../public/pharmacy-search';
import { toCompleteSearchForm } from '../public/pharmacy-search-form';
import { PharmacySearchFormComponent } from './pharmacy-search-form.component';

const { fields } = TEXTS.pharmacy.search;
const SKIN = TEXTS.pharmacy.services.SKIN_CHECK.title;
const ALLERGY = TEXTS.pharmacy.services.ALLERGY_CHECK.title;

interface Inputs {
  preset?: Partial<PharmacySearchForm>;
  filterOptions?: PharmacySearchFilterOptions;
}

async function open(begin: Partial<PharmacySearchForm> = {}, inputs: Inputs = {}) {
  setUpApp([importProvidersFrom(StoreModule.forFeature(citiesFeature))]);
  const sent: PharmacySearchForm[] = [];
  const searchForm = signal(begin);
  const fixture = TestBed.createComponent(PharmacySearchFormComponent, {
    bindings: [
      inputBinding('searchForm', searchForm),
      ...Object.entries(inputs).map(([name, value]) => inputBinding(name, () => value)),
      outputBinding<PharmacySearchForm>('searchSubmit', (value) => sent.push(value)),
    ],
  });
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const button = (name: string) =>
    [...page.querySelectorAll('button')].find(({ textContent }) => textContent.trim() === name);
  const after = async (act: () => void) => {
    act();
    await fixture.whenStable();
  };
  const box = (label: string) =>
    [...page.querySelectorAll('vylo-checkbox')]
      .find(({ textContent }) => textContent.trim() === label)
      ?.querySelector('input');
  return {
    sent,
    box,
    canSearch: () => isDisabled(button(TEXTS.common.actions.search)) === false,
    beginWith: (form: Partial<PharmacySearchForm>) => after(() => searchForm.set(form)),
    name: (text: string) => after(() => typeInto(fieldByLabel(page, fields.name), text)),
    tick: (label: string) => after(() => box(label)?.click()),
    search: () => after(() => button(TEXTS.common.actions.search)?.click()),
    reset: () => after(() => button(TEXTS.dossier.searchAndFilters.reset)?.click()),
  };
}

describe('search form for pharmacies', () => {
  it('is sent with everything it asks for, and not before it asks for anything', async () => {
    const { canSearch, name, search, sent, tick } = await open();
    expect(canSearch()).toBe(false);
    await name(' ab ');
    expect(canSearch()).toBe(false);
    await name('Bär');
    await tick(SKIN);
    await search();
    expect(sent).toEqual([toCompleteSearchForm({ name: 'Bär', services: { skinCheck: true } })]);
  });

  it('keeps what a booking asks for, and wants more than that', async () => {
    const preset = { onlineBookable: true as const, services: { skinCheck: true } };
    const { box, canSearch, reset, search, sent, tick } = await open({}, { preset });
    expect([box(SKIN)?.checked, box(SKIN)?.disabled, canSearch()]).toEqual([true, true, false]);
    await tick(fields.openNow);
    await search();
    expect(sent).toEqual([toCompleteSearchForm({ ...preset, openNow: true })]);
    await reset();
    expect([box(SKIN)?.checked, box(fields.openNow)?.checked, canSearch()]).toEqual([true, false, false]);
  });

  it('resets only what can be seen', async () => {
    const { reset, search, sent } = await open(
      { name: 'Bär', openNow: true },
      { filterOptions: { hideName: true } },
    );
    await reset();
    await search();
    expect(sent).toEqual([toCompleteSearchForm({ name: 'Bär' })]);
  });

  it('begins again when an address asks for something else, be it unknown', async () => {
    const { beginWith, box } = await open({ services: { skinCheck: true } });
    await beginWith({ services: { allergyCheck: true, astrology: true } });
    expect([box(SKIN)?.checked, box(ALLERGY)?.checked]).toEqual([false, true]);
  });
});
