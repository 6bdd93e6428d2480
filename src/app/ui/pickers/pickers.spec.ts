import { HttpTestingController } from '@angular/common/http/testing';
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { versioned } from '@vylo/core/settings/versioned';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { setUpApp } from '../../../testing/app';
import { typeInto } from '../../../testing/fields';
import { CountrySelectorComponent } from './country-selector.component';
import { TypeaheadMultiselectComponent } from './typeahead-multiselect.component';
import { TypeaheadComponent } from './typeahead.component';

interface Speciality {
  name: string;
  isCommon?: boolean;
}

const EYES: Speciality = { name: 'Augenheilkunde' };
const FAMILY: Speciality = { name: 'Allgemeinmedizin', isCommon: true };
const WOMEN: Speciality = { name: 'Gynäkologie' };
const CHILDREN: Speciality = { name: 'Kindermedizin', isCommon: true };

@Component({
  imports: [CountrySelectorComponent, ReactiveFormsModule, TypeaheadComponent, TypeaheadMultiselectComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-typeahead
      label="Fach"
      itemNameKey="name"
      itemPriorityKey="isCommon"
      itemNotFoundText="Nichts gefunden"
      [formControl]="one"
      [items]="specialities"
      (vyloChange)="told.push($event?.name)"
    />
    <vylo-typeahead-multiselect
      label="Fächer"
      itemNameKey="name"
      [formControl]="many"
      [items]="specialities"
      (vyloChange)="told.push($event.length)"
    />
    <vylo-country-selector label="Länder" />
  `,
})
class HostComponent {
  readonly one = new FormControl<Speciality | null>(EYES);
  readonly many = new FormControl<readonly Speciality[] | null>([WOMEN]);
  readonly specialities = [EYES, FAMILY, WOMEN, CHILDREN];
  readonly told: unknown[] = [];
}

describe('pickers', () => {
  const setUp = async () => {
    setUpApp();
    const fixture = TestBed.createComponent(HostComponent);
    const page = fixture.nativeElement as HTMLElement;
    document.body.append(page);
    await fixture.whenStable();
    const field = (label: string) => page.querySelector<HTMLElement>(`[aria-label^="${label}"]`);
    const open = async (label: string) => {
      field(label)?.click();
      await expect.poll(sheet).toBeTruthy();
      await fixture.whenStable();
    };
    const clear = () => page.querySelector<HTMLElement>('[aria-label="Eingabe löschen"]')?.click();
    return { ...fixture.componentInstance, fixture, page, field, open, clear };
  };
  const sheet = () => document.querySelector('ion-modal.show-modal');
  const rows = () =>
    [...(sheet()?.querySelectorAll('.row, vylo-checkbox, vylo-no-content') ?? [])].map(
      (row) => (row.matches('.-apart') ? '— ' : '') + row.textContent.trim(),
    );
  const tap = (text: string) =>
    [...(sheet()?.querySelectorAll<HTMLElement>('button, vylo-checkbox') ?? [])]
      .find((element) => [element.textContent.trim(), element.ariaLabel].includes(text))
      ?.click();
  const search = (text: string) => typeInto(sheet()?.querySelector('input[type=search]') ?? null, text);
  const isClosed = () => expect.poll(() => document.querySelector('ion-modal')).toBeNull();

  it('take one item, found by any part of its name', async () => {
    const { one, told, fixture, field, open } = await setUp();
    expect(told).toEqual(['Augenheilkunde']);
    await open('Fach');
    expect(rows()).toEqual(['Allgemeinmedizin', 'Kindermedizin', '— Augenheilkunde', 'Gynäkologie']);

    search('xy');
    await fixture.whenStable();
    expect(rows()).toEqual(['Nichts gefunden']);
    search('NAKO ');
    await fixture.whenStable();
    tap('Schliessen');
    await isClosed();
    expect(one.value).toBe(EYES);

    await open('Fach');
    expect(rows()).toEqual(['Gynäkologie']);
    tap('Gynäkologie');
    await isClosed();
    expect(one).toMatchObject({ value: WOMEN, dirty: true, touched: true });
    expect(told).toEqual(['Augenheilkunde', 'Gynäkologie']);
    expect(field('Fach')?.ariaLabel).toBe('Fach, Gynäkologie');
    await open('Fach');
    expect(rows()).toHaveLength(4);
  });

  it('are cleared without being opened, and only while they are enabled', async () => {
    const { one, many, told, fixture, field, clear } = await setUp();
    one.disable();
    many.disable();
    await fixture.whenStable();
    clear();
    field('Fach')?.click();
    expect(one.value).toBe(EYES);

    one.enable();
    await fixture.whenStable();
    clear();
    await fixture.whenStable();
    expect(one).toMatchObject({ value: null, dirty: false, touched: false });
    expect(told).toEqual(['Augenheilkunde', null]);
    expect(sheet()).toBeNull();
  });

  it('take several items once they are confirmed, in the order of the ticks', async () => {
    const { many, told, fixture, page, field, open } = await setUp();
    await open('Fächer');
    tap('Kindermedizin');
    tap('Schliessen');
    await isClosed();
    expect(many.value).toEqual([WOMEN]);

    await open('Fächer');
    for (const name of ['Gynäkologie', 'Kindermedizin', 'Allgemeinmedizin']) tap(name);
    tap('Bestätigen');
    await isClosed();
    expect(many.value).toEqual([CHILDREN, FAMILY]);
    expect(field('Fächer')?.ariaLabel).toBe('Fächer, Kindermedizin; Allgemeinmedizin; ');

    page.querySelector<HTMLElement>('[aria-label="Entfernen: Kindermedizin"]')?.click();
    await fixture.whenStable();
    expect(many.value).toEqual([FAMILY]);
    expect(told.slice(1)).toEqual([2, 1]);
    many.setValue(null);
    await fixture.whenStable();
    expect(page.querySelector('vylo-chip')).toBeNull();
  });

  it('offer countries as soon as their names are there', async () => {
    const { fixture, open } = await setUp();
    await open('Länder');
    expect(rows()).toEqual([]);
    TestBed.inject(HttpTestingController)
      .expectOne(versioned('/assets/countries/de.json'))
      .flush({ locale: 'de', countries: { CH: 'Schweiz' } });
    await fixture.whenStable();
    expect(rows()).toEqual(['Schweiz']);
  });
});
