import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup } from '@angular/forms';
import { TypeaheadComponent } from '@vylo/ui/pickers/typeahead.component';
import { By } from '@angular/platform-browser';
import { insurerOptions } from '../../public/insurer-registry';
import { TEXTS, setUpApp } from '../../../../testing/app';
import { CardImportService } from './card-import.service';
import { InsuranceDetailsFormComponent } from './insurance-details-form.component';

const TESSAN = '80756000080000000055';
const DUROMEL = '80756015800000000111';

describe('insurance details form', () => {
  async function show(insurerId: string) {
    const imported = { newInsurerId: '1580', insuranceCardNumber: DUROMEL };
    setUpApp([{ provide: CardImportService, useValue: { importFromCamera: async () => imported } }]);
    const text = (value: string) => new FormControl(value, { nonNullable: true });
    const form = new FormGroup({
      insurerId: text(insurerId),
      insuranceCardNumber: text(TESSAN),
      birthdate: text('1990-05-12'),
    });
    const bindings = [inputBinding('form', () => form)];
    const fixture = TestBed.createComponent(InsuranceDetailsFormComponent, { bindings });
    await fixture.whenStable();
    const page: HTMLElement = fixture.nativeElement;
    return { fixture, form, page, chosen: () => page.querySelector('vylo-typeahead button')?.ariaLabel };
  }

  it('takes the card’s insurer over together with its number', async () => {
    const { fixture, form, page, chosen } = await show('8');
    expect(chosen()).toContain('Tessan');
    page.querySelector<HTMLElement>('button.scan')?.click();
    await fixture.whenStable();
    expect(form.value).toEqual({ insurerId: '1580', insuranceCardNumber: DUROMEL, birthdate: '1990-05-12' });
    expect(chosen()).toContain('Duromel');
    // The user's own: a profile that arrives later leaves them alone.
    expect(form.controls.insurerId.dirty).toBe(true);
  });

  it('forgets the card when the user chooses another insurer', async () => {
    const { fixture, form } = await show('8');
    const picker = fixture.debugElement.query(By.directive(TypeaheadComponent));
    const helsana = insurerOptions.find(({ name }) => name === 'Helsana');
    (picker.componentInstance as TypeaheadComponent<object>).onSelectItem(helsana ?? {});
    await fixture.whenStable();
    expect(form.value).toMatchObject({ insurerId: '1562', insuranceCardNumber: '' });
  });

  it('keeps an insurer that it does not know', async () => {
    const { form, chosen } = await show('0');
    expect([form.value.insurerId, chosen()]).toEqual([
      '0',
      `Krankenkasse, ${TEXTS.common.form.placeholder.typeOrSelect}`,
    ]);
  });
});
