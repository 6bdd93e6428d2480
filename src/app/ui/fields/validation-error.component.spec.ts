import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, Validators } from '@angular/forms';
import { TEXTS, setUpApp } from '../../../testing/app';
import { ValidationErrorComponent } from './validation-error.component';

const { minlength, required, email } = TEXTS.common.form.error;
const tooShort = minlength.replace('#validation#', '8');

describe('validation error', () => {
  const show = (inputs: Record<string, unknown> = {}) => {
    setUpApp();
    const control = new FormControl('', [Validators.required, Validators.minLength(8), Validators.email]);
    const all = Object.entries({ control, ...inputs });
    const fixture = TestBed.createComponent(ValidationErrorComponent, {
      bindings: all.map(([name, value]) => inputBinding(name, () => value)),
    });
    const lines = async (): Promise<string[]> => {
      await fixture.whenStable();
      const items = (fixture.nativeElement as HTMLElement).querySelectorAll('li');
      return [...items].map((line) => `${line.className} ${line.textContent.trim()}`);
    };
    return { control, lines };
  };

  it('lists what is wrong once the control was touched, by key and without the required one', async () => {
    const { control, lines } = show();
    control.setValue('a');
    expect(await lines()).toEqual([]);
    control.markAsTouched();
    expect(await lines()).toEqual([`invalid ${email}`, `invalid ${tooShort}`]);
    control.setValue('');
    expect(await lines()).toEqual([]);
  });

  it('takes other texts, and the required line when asked', async () => {
    const { control, lines } = show({ showRequired: true, errorOverrides: { minlength: 'Zu kurz' } });
    control.markAsTouched();
    expect(await lines()).toEqual([`invalid ${required}`]);
    control.setValue('a@b.ch');
    expect(await lines()).toEqual(['invalid Zu kurz']);
  });

  it('ticks off what has become right', async () => {
    const { control, lines } = show({ mode: 'all' });
    control.setValue('a');
    control.markAsTouched();
    expect(await lines()).toEqual([`invalid ${tooShort}`, `invalid ${email}`]);
    control.setValue('abcdefgh');
    expect(await lines()).toEqual([`valid ${tooShort}`, `invalid ${email}`]);
  });
});
