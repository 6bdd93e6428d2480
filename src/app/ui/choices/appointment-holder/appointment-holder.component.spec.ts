import { ChangeDetectionStrategy, Component } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import type { AppointmentHolderValue } from '@vylo/core/forms/appointment-holder-value';
import { TEXTS, setUpApp } from '../../../../testing/app';
import { fieldByLabel, typeInto } from '../../../../testing/fields';
import { AppointmentHolderComponent } from './appointment-holder.component';

const { me, otherPerson } = TEXTS.common.appointments.about;
const someone = { someoneElse: true, firstName: 'Zoë', lastName: "D'Souza-Müller", gender: '' } as const;

@Component({
  imports: [AppointmentHolderComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<vylo-appointment-holder [formControl]="control" [showGender]="true" />`,
})
class FormComponent {
  readonly control = new FormControl<Partial<AppointmentHolderValue> | null>(null);
}

describe('appointment holder', () => {
  let fixture: ComponentFixture<FormComponent>;
  let page: HTMLElement;
  let control: FormComponent['control'];

  beforeEach(async () => {
    setUpApp();
    fixture = TestBed.createComponent(FormComponent);
    page = fixture.nativeElement as HTMLElement;
    control = fixture.componentInstance.control;
    await fixture.whenStable();
  });

  const choose = async (label: string) => {
    fieldByLabel(page, label).click();
    await fixture.whenStable();
  };

  it('asks for everything about another person, and for nothing about the user', async () => {
    expect(control.valid).toBe(true);
    await choose(otherPerson);
    expect(control.errors).toEqual({ invalidForm: { valid: false, message: 'Form is invalid' } });

    typeInto(fieldByLabel(page, TEXTS.common.user.firstName), someone.firstName);
    typeInto(fieldByLabel(page, TEXTS.common.user.lastName), someone.lastName);
    typeInto(fieldByLabel(page, TEXTS.common.user.birthdate), '12.05.1990');
    expect(control.valid).toBe(false);
    page.querySelector<HTMLElement>('vylo-option button')?.click();
    expect(control.valid).toBe(true);
    expect(control.value).toEqual({ ...someone, dateOfBirth: '1990-05-12', gender: 'f' });

    typeInto(fieldByLabel(page, TEXTS.common.user.firstName), 'R2');
    expect(control.valid).toBe(false);
    await choose(me);
    expect(control.valid).toBe(true);
  });

  it('takes what the form writes without answering', async () => {
    const seen = vi.fn();
    control.valueChanges.subscribe(seen);
    control.setValue({ ...someone, dateOfBirth: '12.5.1990' });
    await fixture.whenStable();
    expect(fieldByLabel(page, TEXTS.common.user.firstName).value).toBe('Zoë');
    expect([seen.mock.calls.length, control.dirty, control.valid]).toEqual([1, false, false]);

    control.setValue({ ...someone, dateOfBirth: '1990-05-12', gender: 'm' });
    expect(control.valid).toBe(true);
    control.setValue(null);
    await fixture.whenStable();
    expect([seen.mock.calls.length, control.dirty, control.valid]).toEqual([3, false, true]);
    expect(page.querySelector('vylo-date')).toBeNull();
  });

  it('checks again when it is enabled', async () => {
    control.setValue(someone);
    control.disable();
    await fixture.whenStable();
    expect(fieldByLabel(page, TEXTS.common.user.firstName).disabled).toBe(true);
    control.enable();
    expect(control.valid).toBe(false);
    control.setValue({ ...someone, dateOfBirth: '1990-05-12', gender: 'm' });
    control.disable();
    control.enable();
    expect(control.valid).toBe(true);
  });

  it('forgets an unreadable date when its field comes back', async () => {
    control.setValue({ ...someone, dateOfBirth: 'invalid' });
    await fixture.whenStable();
    expect([fieldByLabel(page, TEXTS.common.user.birthdate).value, control.valid]).toEqual(['', false]);
  });
});
