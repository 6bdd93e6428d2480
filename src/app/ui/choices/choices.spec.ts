import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { TRACKING_EVENT, type UiTrackingEvent } from '@vylo/core/tracking/ui-event-tracking';
import { TEXTS, setUpApp } from '../../../testing/app';
import { fieldByLabel } from '../../../testing/fields';
import { CheckboxComponent } from './checkbox.component';
import { GenderComponent } from './gender.component';
import { RadioGroupComponent, type RadioOption } from './radio-group.component';
import { ToggleComponent } from './toggle.component';

@Component({
  imports: [CheckboxComponent, GenderComponent, RadioGroupComponent, ReactiveFormsModule, ToggleComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <form [formGroup]="form">
      <vylo-checkbox formControlName="consent" trackingLabel="consent">
        Ich akzeptiere die <a href="#terms">Bedingungen</a>.
      </vylo-checkbox>
      <vylo-radio-group formControlName="treatment" [options]="treatments()" />
      <div data-tracking-allowed><vylo-radio-group [options]="[{ label: 'Zufrieden', value: 1 }]" /></div>
      <vylo-gender formControlName="gender" />
    </form>
    <vylo-toggle label="Push" (vyloChange)="isPushOn.set($event.detail.checked)" />
    <vylo-toggle label="Biometrie" [checked]="isBiometricsOn()" (vyloClick)="taps.set(taps() + 1)" />
  `,
})
class FormComponent {
  readonly form = new FormGroup({
    consent: new FormControl(false),
    treatment: new FormControl<unknown>(null),
    gender: new FormControl<string | null>(null),
  });
  readonly treatments = signal<RadioOption[]>([
    { label: 'Kontrolle', value: 0 },
    { label: 'Impfung', value: false, description: 'Dauert 10 Minuten' },
  ]);
  readonly isPushOn = signal(false);
  readonly isBiometricsOn = signal(false);
  readonly taps = signal(0);
}

describe('choices', () => {
  let fixture: ComponentFixture<FormComponent>;
  let page: HTMLElement;
  let component: FormComponent;
  let events: string[];
  const listen = (event: Event) => {
    const { label, component_event, start_state, end_state } = (event as CustomEvent<UiTrackingEvent>).detail
      .schema;
    events.push([component_event, label, start_state, end_state].join(' '));
  };

  beforeEach(async () => {
    events = [];
    document.addEventListener(TRACKING_EVENT, listen);
    setUpApp();
    fixture = TestBed.createComponent(FormComponent);
    page = fixture.nativeElement as HTMLElement;
    component = fixture.componentInstance;
    await fixture.whenStable();
  });
  afterEach(() => document.removeEventListener(TRACKING_EVENT, listen));

  const tap = async (selector: string) => {
    page.querySelector<HTMLElement>(selector)?.click();
    await fixture.whenStable();
  };

  it('ticks a box by its row or itself, once for each tap, and never by a link', async () => {
    const { consent } = component.form.controls;
    await tap('vylo-checkbox');
    expect([consent.value, consent.touched]).toEqual([true, true]);
    await tap('vylo-checkbox a');
    expect(consent.value).toBe(true);
    await tap('vylo-checkbox input');
    expect(consent.value).toBe(false);
    expect(events).toEqual([
      'checkbox_select consent inactive active',
      'checkbox_select consent active inactive',
    ]);

    consent.disable();
    await fixture.whenStable();
    await tap('vylo-checkbox');
    await tap('vylo-checkbox input');
    expect([consent.value, events.length]).toEqual([false, 2]);
  });

  it('gives the value that belongs to the answer now, whatever it was before', async () => {
    const { treatment } = component.form.controls;
    fieldByLabel(page, 'Impfung').click();
    expect(treatment.value).toBe(false);
    component.treatments.set([
      { label: 'Kontrolle', value: 'new-1' },
      { label: 'Impfung', value: 'new-2' },
    ]);
    await fixture.whenStable();
    fieldByLabel(page, 'Impfung').click();
    expect(treatment.value).toBe('new-2');
    treatment.setValue('new-1');
    await fixture.whenStable();
    expect(fieldByLabel(page, 'Kontrolle').checked).toBe(true);

    fieldByLabel(page, 'Zufrieden').click();
    expect([events[0], events.at(-1)]).toEqual([
      'radio_select answer inactive active',
      'radio_select Zufrieden inactive active',
    ]);
  });

  it('knows neither gender until one is chosen', async () => {
    const pressed = () =>
      [...page.querySelectorAll('vylo-gender button')].map((button) => button.getAttribute('aria-pressed'));
    expect(pressed()).toEqual(['false', 'false']);
    await tap('vylo-gender button');
    expect([component.form.value.gender, ...pressed()]).toEqual(['f', 'true', 'false']);
    const chosen = page.querySelector('vylo-gender [aria-pressed=true]')?.textContent.trim();
    expect(chosen?.toLowerCase()).toBe('weiblich');
    expect(page.querySelector('vylo-gender')?.textContent).toContain(TEXTS.common.user.gender);
  });

  it('switches by itself, or leaves it to the one who listens to taps', async () => {
    const isOn = () =>
      [...page.querySelectorAll('[role=switch]')].map((button) => button.getAttribute('aria-checked'));
    await tap('vylo-toggle button');
    expect([component.isPushOn(), ...isOn()]).toEqual([true, 'true', 'false']);

    await tap('vylo-toggle:last-child button');
    expect([component.taps(), ...isOn()]).toEqual([1, 'true', 'false']);
    component.isBiometricsOn.set(true);
    await fixture.whenStable();
    expect(isOn()).toEqual(['true', 'true']);
    expect(events).toEqual(['toggle_select Push inactive active', 'toggle_select Biometrie inactive active']);
  });
});
