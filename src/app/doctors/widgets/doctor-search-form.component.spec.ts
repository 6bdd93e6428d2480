import { importProvidersFrom, inputBinding, outputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { StoreModule } from '@ngrx/store';
import { citiesFeature } from '@vylo/core/places/cities.store';
import { defaultLayout } from '@vylo/home/public/default-layout';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { TEXTS, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import {
  DEFAULT_DOCTOR_SEARCH_FORM,
  type DoctorSearchFilterOptions,
  type DoctorSearchForm,
} from '../public/doctor-search';
import { DoctorSearchFormComponent } from './doctor-search-form.component';

const { fields } = TEXTS.doctor.search;
const paediatrics = { code: '1006', name: 'Kinder- und Jugendmedizin', priority: 60 };
const activeServices = ['APPOINTMENT_BOOKING_MEDICOSEARCH', 'DOCUMENT_SHARING_ONDAVIA', 'MEDICAL_MESSAGES'];
const form = (wanted: Partial<DoctorSearchForm>) => ({ ...DEFAULT_DOCTOR_SEARCH_FORM, ...wanted });

interface Inputs {
  preset?: Partial<DoctorSearchForm>;
  searchForm?: DoctorSearchForm;
  filterOptions?: DoctorSearchFilterOptions;
  allowEmptyFormSearch?: boolean;
}

async function open(inputs: Inputs = {}) {
  const { store } = setUpApp([importProvidersFrom(StoreModule.forFeature(citiesFeature))]);
  store.dispatch(
    LayoutActions.loadLayoutSucceeded({ layoutConfig: { ...defaultLayout(TEXTS), activeServices } }),
  );
  const sent: DoctorSearchForm[] = [];
  const fixture = TestBed.createComponent(DoctorSearchFormComponent, {
    bindings: [
      ...Object.entries(inputs).map(([name, value]) => inputBinding(name, () => value)),
      outputBinding<DoctorSearchForm>('searchSubmit', (value) => sent.push(value)),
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
  return {
    page,
    sent,
    box: (label: string) =>
      [...page.querySelectorAll('vylo-checkbox')]
        .find(({ textContent }) => textContent.trim() === label)
        ?.querySelector('input'),
    canSearch: () => isDisabled(button(TEXTS.doctor.actions.searchDoctor)) === false,
    name: (text: string) => after(() => typeInto(fieldByLabel(page, fields.doctorsOrClinic), text)),
    tap: (element: HTMLElement | null | undefined) => after(() => element?.click()),
    search: () => after(() => button(TEXTS.doctor.actions.searchDoctor)?.click()),
    reset: () => after(() => button(TEXTS.dossier.searchAndFilters.reset)?.click()),
  };
}

describe('search form for doctors', () => {
  it('is sent with everything it asks for, and not before it asks for anything', async () => {
    const { box, canSearch, name, search, sent, tap } = await open();
    expect(canSearch()).toBe(false);
    await name(' ab ');
    expect(canSearch()).toBe(false);
    await name('Müller');
    await tap(box(fields.appointmentsBookable));
    await search();
    expect(sent).toEqual([form({ name: 'Müller', bookable: true })]);
  });

  it('keeps what it was opened with, and wants more than that', async () => {
    const preset = { speciality: paediatrics, connectable: true };
    const { box, canSearch, name, reset, search, sent } = await open({ preset });
    expect([box(fields.connectable)?.checked, box(fields.connectable)?.disabled]).toEqual([true, true]);
    expect(canSearch()).toBe(false);
    await name('Kunz');
    await search();
    expect(sent).toEqual([form({ ...preset, name: 'Kunz' })]);
    await reset();
    expect(box(fields.connectable)?.checked).toBe(true);
    expect(canSearch()).toBe(false);
  });

  it('resets only what can be seen, and sends no search that runs already', async () => {
    const { canSearch, page, reset, search, sent } = await open({
      preset: { medicalMessage: true },
      searchForm: form({ name: 'Müller <3', bookable: true, medicalMessage: true }),
      filterOptions: { hideName: true },
      allowEmptyFormSearch: true,
    });
    expect(page.querySelector('vylo-input')).toBeNull();
    expect(canSearch()).toBe(false);
    await reset();
    await search();
    expect(sent).toEqual([form({ name: 'Müller <3', medicalMessage: true })]);
  });
});
