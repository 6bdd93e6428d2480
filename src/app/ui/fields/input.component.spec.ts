import { ChangeDetectionStrategy, Component } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { PLATFORM } from '@vylo/core/device/platform';
import { TRACKING_EVENT } from '@vylo/core/tracking/ui-event-tracking';
import { TEXTS, setUpApp } from '../../../testing/app';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import { InputComponent } from './input.component';

@Component({
  imports: [InputComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <form [formGroup]="form">
      <vylo-input
        formControlName="name"
        autocomplete="given-name"
        label="Vorname"
        trackingLabel="first_name"
      />
      <vylo-input formControlName="days" label="Tage" type="number" />
      <vylo-input formControlName="phone" label="Telefon" type="tel" />
      <vylo-input formControlName="password" label="Passwort" type="password" />
    </form>
  `,
})
class FormComponent {
  readonly form = new FormGroup({
    name: new FormControl('', Validators.required),
    days: new FormControl<number | null>(null, Validators.min(0)),
    phone: new FormControl(''),
    password: new FormControl(''),
  });
}

describe('input', () => {
  let fixture: ComponentFixture<FormComponent>;
  let page: HTMLElement;
  let form: FormComponent['form'];

  beforeEach(async () => {
    setUpApp();
    fixture = TestBed.createComponent(FormComponent);
    page = fixture.nativeElement as HTMLElement;
    form = fixture.componentInstance.form;
    await fixture.whenStable();
  });

  const errors = async (): Promise<string[]> => {
    await fixture.whenStable();
    return [...page.querySelectorAll('vylo-validation-error li')].map((line) => line.textContent.trim());
  };

  it('says what is wrong when Enter ends the visit', async () => {
    const name = fieldByLabel(page, 'Vorname');
    typeInto(name, 'L');
    typeInto(name, '');
    name.dispatchEvent(new KeyboardEvent('keyup', { key: 'Enter', bubbles: true }));
    expect(await errors()).toEqual([TEXTS.common.form.error.required]);
  });

  it('tells nobody off before the first visit is over, and follows every key after that', async () => {
    const name = fieldByLabel(page, 'Vorname');
    form.markAllAsTouched();
    expect(await errors()).toEqual([]);

    typeInto(name, 'L');
    typeInto(name, '');
    expect(await errors()).toEqual([]);
    name.dispatchEvent(new Event('blur'));
    expect(await errors()).toEqual([TEXTS.common.form.error.required]);
    typeInto(name, 'L');
    expect(await errors()).toEqual([]);
    typeInto(name, '');
    expect(await errors()).toEqual([TEXTS.common.form.error.required]);
  });

  it.each([
    ['12', 12, '12'],
    ['0', 0, '0'],
    ['', null, ''],
    ['72,5', 72.5, '72.5'],
    ['80 kg', 80, '80'],
    ['-', null, '-'],
    ['1-2', null, ''],
  ])('reads "%s" as the number %s and shows "%s"', (typed, value, shown) => {
    const days = fieldByLabel(page, 'Tage');
    typeInto(days, typed);
    expect([form.value.days, days.value]).toEqual([value, shown]);
  });

  it.each([
    '076 123 45 67',
    '+41 76 123 45 67',
    '+41076 123 45 67',
    '+41 (0)76 123 45 67',
    '+41+41 (0)76 123 45 67',
    '+410041 76-123-45-67',
  ])('reads "%s" as one phone number, and leaves it as it was typed', (typed) => {
    const phone = fieldByLabel(page, 'Telefon');
    typeInto(phone, typed);
    expect([form.value.phone, phone.value]).toEqual(['+41761234567', typed]);
  });

  it.each([
    ['+41+49 / (0)151 234 567 89', '+4915123456789'],
    ['0049 0151 234 567 89', '+4915123456789'],
    ['+39 06 1234 5678', '+390612345678'],
  ])('reads "%s" without the zero that is for calls within the country', (typed, number) => {
    typeInto(fieldByLabel(page, 'Telefon'), typed);
    expect(form.value.phone).toBe(number);
  });

  it('names the limit in an error, also when it is 0', async () => {
    const days = fieldByLabel(page, 'Tage');
    typeInto(days, '-5');
    days.dispatchEvent(new Event('blur'));
    expect(await errors()).toEqual([TEXTS.common.form.error.min.replace('#validation#', '0')]);
  });

  it('shows a password only while asked to', async () => {
    const password = fieldByLabel(page, 'Passwort');
    const toggle = () => page.querySelector<HTMLElement>('vylo-input[type=password] button');
    expect(password.type).toBe('password');
    toggle()?.click();
    await fixture.whenStable();
    expect(password.type).toBe('text');
    toggle()?.click();
    await fixture.whenStable();
    expect(password.type).toBe('password');
  });

  it('can be disabled and filled by the form', async () => {
    form.patchValue({ name: 'Luca', days: 3 });
    form.controls.name.disable();
    await fixture.whenStable();
    const name = fieldByLabel(page, 'Vorname');
    expect([name.value, name.disabled, fieldByLabel(page, 'Tage').value]).toEqual(['Luca', true, '3']);
    expect(form.dirty).toBe(false);
  });

  it('reports that it was left, by its label and never by its content', () => {
    const seen = vi.fn();
    document.addEventListener(TRACKING_EVENT, seen, { once: true });
    const name = fieldByLabel(page, 'Vorname');
    typeInto(name, 'Luca');
    name.dispatchEvent(new Event('blur'));
    const [{ detail }] = seen.mock.lastCall as [CustomEvent];
    expect(detail.schema).toEqual({
      trigger: 'select',
      label: 'first_name',
      component: 'input',
      component_event: 'input_exit',
    });
  });
});

it('a field that has just come takes the focus a moment later, and with the first key at once', async () => {
  setUpApp();
  const fixture = TestBed.createComponent(InputComponent);
  fixture.componentRef.setInput('autofocus', true);
  await fixture.whenStable();
  expect(document.activeElement).toBe(document.body);
  document.dispatchEvent(new KeyboardEvent('keydown', { key: '7' }));
  expect(document.activeElement).toBe((fixture.nativeElement as HTMLElement).querySelector('input'));
});

it.each([
  ['web', 'off'],
  ['ios', 'given-name'],
])(
  'on "%s" a first name is filled in by "%s", and password managers know the password',
  async (platform, name) => {
    setUpApp([{ provide: PLATFORM, useValue: platform }]);
    const fixture = TestBed.createComponent(FormComponent);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    const hints = ['Vorname', 'Telefon', 'Passwort'].map((label) => fieldByLabel(page, label).autocomplete);
    expect(hints).toEqual([name, 'off', 'current-password']);
  },
);
