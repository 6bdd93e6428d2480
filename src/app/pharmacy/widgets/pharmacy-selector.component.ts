import { ChangeDetectionStrategy, Component, inject, input, output, signal } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { injectChoiceModal } from '@vylo/ui/pickers/choice-modal';
import { PickerFieldComponent } from '@vylo/ui/pickers/picker-field.component';
import type { Pharmacy } from '../public/pharmacy';
import type { PharmacySearchFilterOptions, PharmacySearchForm } from '../public/pharmacy-search';

/** Takes a pharmacy into a form, from a search over all of them. */
@Component({
  selector: 'vylo-pharmacy-selector',
  imports: [PickerFieldComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-picker-field
      [label]="texts().wallet.prescription.pharmacy.search.pharmacy"
      [placeholder]="texts().pharmacy.selector.select"
      [names]="pharmacy()?.name ?? ''"
      [isOpen]="modal.isOpen()"
      [isClearable]="pharmacy() !== null"
      (opened)="openModal()"
      (cleared)="choose(null)"
    />
  `,
  host: { class: 'stack' },
  hostDirectives: [{ directive: FieldControl, inputs: ['disabled'] }],
})
export class PharmacySelectorComponent {
  protected readonly modal = injectChoiceModal<Pharmacy>('modal_pharmacy_search', {
    load: async () => (await import('./pharmacy-search-modal.component')).PharmacySearchModalComponent,
  });
  private readonly field = inject<FieldControl<Pharmacy | null>>(FieldControl);
  protected readonly texts = injectTexts();

  /** What the search begins with and keeps. */
  readonly preset = input<Partial<PharmacySearchForm>>();
  readonly filterOptions = input<PharmacySearchFilterOptions>();
  /** With a prescription it can also be picked up, where no pharmacy has a free slot. */
  readonly extras = input<{ prescriptionId?: string }>();

  readonly vyloChange = output<Pharmacy | null>();

  protected readonly pharmacy = signal<Pharmacy | null>(null);

  constructor() {
    this.field.written.subscribe((pharmacy) => this.pharmacy.set(pharmacy));
  }

  protected openModal(): void {
    this.modal.open(
      {
        preset: this.preset(),
        filterOptions: this.filterOptions(),
        prescriptionId: this.extras()?.prescriptionId,
      },
      (pharmacy) => this.choose(pharmacy),
    );
  }

  protected choose(pharmacy: Pharmacy | null): void {
    this.pharmacy.set(pharmacy);
    this.field.touch();
    this.field.report(pharmacy);
    this.vyloChange.emit(pharmacy);
  }
}
