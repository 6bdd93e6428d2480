import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { type Prescription, medicinesOf, patientOf } from '../public/prescription';

/** What was ordered, and for whom: siblings may have the same medicine, and each order is made once. */
@Component({
  selector: 'vylo-ordered-medicines',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (medicine of medicines(); track $index) {
      <p class="medicine">{{ medicine.name }}</p>
    }
    @if (patient(); as patient) {
      <p>{{ texts().common.form.label.for }} {{ patient }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
      text-align: center;
    }

    .medicine {
      font: var(--vylo-text-answer);
      overflow-wrap: anywhere;
    }
  `,
})
export class OrderedMedicinesComponent {
  protected readonly texts = injectTexts();

  readonly prescription = input.required<Prescription>();

  protected readonly medicines = computed(() => medicinesOf(this.prescription()));
  protected readonly patient = computed(() => patientOf(this.prescription()));
}
