import { ChangeDetectionStrategy, Component } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { setUpApp } from '../../../testing/app';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import { DateComponent } from './date.component';

@Component({
  imports: [DateComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<vylo-date label="Geburtsdatum" [formControl]="control" />`,
})
class FormComponent {
  readonly control = new FormControl<string | null>(null, Validators.required);
}

describe('date', () => {
  let fixture: ComponentFixture<FormComponent>;
  let control: FormComponent['control'];
  let field: HTMLInputElement;

  beforeEach(async () => {
    setUpApp();
    fixture = TestBed.createComponent(FormComponent);
    control = fixture.componentInstance.control;
    await fixture.whenStable();
    field = fieldByLabel(fixture.nativeElement as HTMLElement, 'Geburtsdatum');
  });

  /** "<" stands for the key that deletes the last character. */
  const press = (keys: string): void =>
    [...keys].forEach((key) => typeInto(field, key === '<' ? field.value.slice(0, -1) : field.value + key));

  it.each([
    ['12051990', '12.05.1990', '1990-05-12'],
    ['5,3,85', '5.3.85', '1985-03-05'],
    ['12/04/1988', '12.04.1988', '1988-04-12'],
    ['12. 4. 1988', '12.4.1988', '1988-04-12'],
    ['12<', '12', 'invalid'],
    ['12<<', '1', 'invalid'],
    ['1205<<<<<<', '', ''],
    ['12<051990', '12.05.1990', '1990-05-12'],
    ['31022020', '31.02.2020', 'invalid'],
  ])('typing %s shows "%s" and gives "%s"', (keys, shown, value) => {
    press(keys);
    expect([field.value, control.value]).toEqual([shown, value]);
  });

  it('keeps the year of a date that is pasted with blanks', () => {
    const clipboardData = { getData: () => '12. 04. 1988 ' };
    field.dispatchEvent(Object.assign(new Event('paste', { cancelable: true }), { clipboardData }));
    expect([field.value, control.value]).toEqual(['12.04.1988', '1988-04-12']);
  });

  it('writes a date out when it is left, and keeps the day at every visit', async () => {
    press('1.7.80');
    for (let visit = 0; visit < 3; visit++) {
      field.dispatchEvent(new Event('blur'));
      await fixture.whenStable();
    }
    expect([field.value, control.value]).toEqual(['01.07.1980', '1980-07-01']);
  });

  it.each([
    ['1990-05-12', '12.05.1990', '1990-05-12'],
    ['1990-5-2', '02.05.1990', '1990-05-02'],
    ['invalid', '', 'invalid'],
    [null, '', null],
  ])('shows the written value %s as "%s" and gives back "%s"', async (written, shown, value) => {
    control.setValue(written);
    await fixture.whenStable();
    expect([field.value, control.value]).toEqual([shown, value]);
    // What nobody has typed must not be saved.
    expect(control.dirty).toBe(value !== written);
  });
});
