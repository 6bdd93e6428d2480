/*
 * Tests the card number field inside a small host form, as a parent would use it. The user sees
 * and types the last ten digits in groups, while the form holds the whole number, so many tests
 * compare both. The import service is a mock: the tests set its answer and check when the field
 * calls it and what it does with the result.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { setUpApp } from '../../../../testing/app';
import { typeInto } from '../../../../testing/fields';
import { type CardImportResult, CardImportService } from './card-import.service';
import { InsuranceCardNumberComponent } from './insurance-card-number.component';

/**
 * Belongs to insurer 8, and the other sample to insurer 1580; the insurer stands in digits six to
 * ten.
 */
const TESSAN = '80756000080000000055';
const DUROMEL = '80756015800000000111';

/**
 * Records what the field reports but does not act on it, so a new insurer does not find its way
 * back into the field.
 */
@Component({
  selector: 'vylo-host',
  imports: [InsuranceCardNumberComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<vylo-insurance-card-number
    label="Card"
    [formControl]="card"
    [insurerId]="insurerId()"
    (importInsurerChange)="imported.push($event)"
  />`,
})
class HostComponent {
  readonly card = new FormControl('');
  readonly insurerId = signal('');
  readonly imported: CardImportResult[] = [];
}

describe('card number field', () => {
  const importFromString = vi.fn();

  // Sets number and insurer before the first rendering, so that the field meets both together, as
  // with a stored profile.
  async function show(cardNumber = '', insurerId = '8') {
    setUpApp([{ provide: CardImportService, useValue: { importFromString } }]);
    const fixture = TestBed.createComponent(HostComponent);
    const host = fixture.componentInstance;
    host.card.setValue(cardNumber);
    host.insurerId.set(insurerId);
    await fixture.whenStable();
    const page: HTMLElement = fixture.nativeElement;
    const field = page.querySelector('input') as HTMLInputElement;
    // A plain event with clipboardData added does for a paste. It is cancelable so that the field
    // can keep the browser from inserting the text itself.
    const paste = async (text: string) => {
      const clipboardData = { getData: () => text };
      field.dispatchEvent(Object.assign(new Event('paste', { cancelable: true }), { clipboardData }));
      await fixture.whenStable();
    };
    return { fixture, host, page, field, paste };
  }

  it('asks for the end of the number, in groups', async () => {
    const { host, page, field } = await show();
    expect(page.textContent).toContain('80756 00008');
    // The letter is dropped and of the eleven digits left the first ten stay: 0000000055. The form
    // gets them behind 80756 00008.
    typeInto(field, '0000a0000559');
    expect(field.value).toBe('00000 00055');
    expect(host.card.value).toBe(TESSAN);
    expect(host.card.errors).toBeNull();
    // Has the right length but a wrong last digit, so it fails the other check than the single
    // digit below.
    typeInto(field, '00000 00056');
    expect(host.card.errors).toEqual({ insuranceCardNumberCheck: { valid: false } });
    typeInto(field, '0');
    expect(host.card.errors).toEqual({ insuranceCardNumberLength: { valid: false } });
    typeInto(field, '');
    // An emptied field gives an empty value, not the bare beginning 80756 00008.
    expect(host.card.value).toBe('');
    // Ten digits, but they are the beginning that the page already shows and not an end, so
    // nothing is taken over.
    typeInto(field, '80756 00008');
    expect([field.value, host.card.value]).toEqual(['', '']);
  });

  it('shows what the form holds, and forgets it with the insurer', async () => {
    const { fixture, host, field } = await show(TESSAN);
    expect(field.value).toBe('00000 00055');
    // Only the insurer changes, so the number in the form belongs to the one before and goes.
    host.insurerId.set('1580');
    await fixture.whenStable();
    expect([field.value, host.card.value]).toEqual(['', '']);

    // Both at once, as from the profile or from a card.
    host.card.setValue(TESSAN);
    // This time the number arrives along with the new insurer and must survive the change.
    host.insurerId.set('8');
    await fixture.whenStable();
    expect([field.value, host.card.value]).toEqual(['00000 00055', TESSAN]);

    host.insurerId.set('');
    await fixture.whenStable();
    // Without an insurer the beginning of the number is unknown, so nothing can be typed.
    expect([field.value, field.disabled]).toEqual(['', true]);
  });

  it('keeps a stored number that does not go with the insurer, and shows all of it', async () => {
    const { host, page, field } = await show(TESSAN, '1580');
    // Showing a number must not alter it or mark the form as touched by the user, even when the
    // insurer does not match.
    expect([host.card.value, host.card.dirty]).toEqual([TESSAN, false]);
    expect(page.textContent).toContain('80756 00008');
    // Once the user types, the beginning comes from the chosen insurer 1580 and no longer from the
    // stored number.
    typeInto(field, DUROMEL.slice(10));
    expect(host.card.value).toBe(DUROMEL);
  });

  it('takes the whole number, filled in at once or typed, as if it were pasted', async () => {
    const { fixture, host, field } = await show(TESSAN);
    importFromString.mockResolvedValue({ newInsurerId: '1580', insuranceCardNumber: DUROMEL });
    // Fourteen digits that begin like a whole number: too many for the end and too few for the
    // whole, so the field reports the length.
    typeInto(field, '80756 01580 0000');
    expect(host.card.errors).toEqual({ insuranceCardNumberLength: { valid: false } });
    host.card.setValue(TESSAN);
    await fixture.whenStable();
    typeInto(field, '80756 01580 00000 00111');
    await fixture.whenStable();
    // The import gets the twenty digits without spaces, together with the insurer chosen so far.
    expect(importFromString).toHaveBeenLastCalledWith(DUROMEL, '8');
    expect(host.imported).toEqual([{ newInsurerId: '1580', insuranceCardNumber: DUROMEL }]);
    // A number of another insurer is only reported. The field goes back to what the form holds
    // until the parent changes the insurer.
    expect([field.value, host.card.value]).toEqual(['00000 00055', TESSAN]);
  });

  it('takes what is pasted: a few digits as typed, more as a number, and maybe another insurer', async () => {
    const { host, field, paste } = await show();
    typeInto(field, '123456');
    // Three digits are too few for an import, so they join the six already there.
    await paste('7 8 9');
    expect(field.value).toBe('12345 6789');

    importFromString.mockResolvedValue({ insuranceCardNumber: TESSAN });
    await paste('80756 00008 00000 00055');
    expect(importFromString).toHaveBeenCalledWith(TESSAN, '8');
    expect(host.card.value).toBe(TESSAN);

    importFromString.mockResolvedValue({ newInsurerId: '1580', insuranceCardNumber: DUROMEL });
    await paste(DUROMEL);
    // The list holds one entry, so the paste before, which brought no new insurer, reported
    // nothing.
    expect(host.imported).toEqual([{ newInsurerId: '1580', insuranceCardNumber: DUROMEL }]);

    // An empty result, as when the user turns the other insurer down, leaves the number as it was.
    importFromString.mockResolvedValue({});
    await paste(DUROMEL);
    expect(host.card.value).toBe(TESSAN);
  });
});
