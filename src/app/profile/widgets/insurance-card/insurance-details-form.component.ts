import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  type OnInit,
  afterNextRender,
  booleanAttribute,
  inject,
  input,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, type FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { injectTexts } from '@vylo/core/texts/texts';
import { findInsurers } from '../../public/find-insurers';
import { type InsurerOption, insurerOptions } from '../../public/insurer-registry';
import { DateComponent } from '@vylo/ui/dates/date.component';
import { TypeaheadComponent } from '@vylo/ui/pickers/typeahead.component';
import type { CardImportResult } from './card-import.service';
import { InsuranceCardNumberComponent } from './insurance-card-number.component';

/** Texts, empty where nothing is known. The page sets the rules. */
export type InsuranceDetailsForm = FormGroup<{
  insurerId: FormControl<string>;
  insuranceCardNumber: FormControl<string>;
  birthdate: FormControl<string>;
}>;

/** The fields for insurer, card number and birth date. */
@Component({
  selector: 'vylo-insurance-details-form',
  imports: [DateComponent, InsuranceCardNumberComponent, ReactiveFormsModule, TypeaheadComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let common = texts().common;
    <!-- The card of the next year comes weeks before it counts. -->
    <p>{{ texts().vyloPlus.insuranceSelect.infoText }}</p>
    <vylo-typeahead
      itemNameKey="name"
      itemPriorityKey="priority"
      [items]="insurers"
      [filterFunction]="findInsurers"
      [title]="common.user.insurance"
      [label]="common.user.insurance"
      [placeholder]="common.form.placeholder.typeOrSelect"
      [itemNotFoundText]="common.form.error.insuranceNotFound"
      [isResetIconVisible]="false"
      [formControl]="insurer"
    />
    <vylo-insurance-card-number
      [label]="common.user.basicInsuranceCardNumber"
      [insurerId]="insurerId()"
      [highlighted]="highlighted()"
      [formControl]="form().controls.insuranceCardNumber"
      (importInsurerChange)="takeOver($event)"
    />
    <vylo-date
      autocomplete="bday"
      [label]="common.user.birthdate"
      [placeholder]="common.form.placeholder.birthdate"
      [formControl]="form().controls.birthdate"
    />
  `,
  host: { class: 'stack' },
})
export class InsuranceDetailsFormComponent implements OnInit {
  private readonly destroyRef = inject(DestroyRef);

  readonly form = input.required<InsuranceDetailsForm>();
  /** The card number is what the user should look at again. */
  readonly highlighted = input(false, { transform: booleanAttribute });

  protected readonly texts = injectTexts();
  protected readonly insurers = insurerOptions;
  protected readonly findInsurers = findInsurers;
  protected readonly insurer = new FormControl<InsurerOption | null>(null, Validators.required);
  protected readonly insurerId = signal('');

  constructor() {
    // The card field brings a rule of its own, and the form tells nobody when it takes that over.
    afterNextRender(() => this.form().controls.insuranceCardNumber.updateValueAndValidity());
  }

  ngOnInit(): void {
    const { insurerId } = this.form().controls;
    this.showInsurer(insurerId.value);
    insurerId.valueChanges.pipe(takeUntilDestroyed(this.destroyRef)).subscribe((id) => this.showInsurer(id));
    this.insurer.valueChanges.pipe(takeUntilDestroyed(this.destroyRef)).subscribe((insurer) => {
      insurerId.markAsTouched();
      insurerId.markAsDirty();
      insurerId.setValue(insurer?.id ?? '');
    });
  }

  /** The user says that the card's insurer is the right one. */
  protected takeOver({ newInsurerId, insuranceCardNumber }: CardImportResult): void {
    // Touched fields are the user's own: a profile that arrives later leaves them alone.
    this.form().markAllAsTouched();
    this.form().controls.insurerId.markAsDirty();
    this.form().patchValue({ insurerId: newInsurerId, insuranceCardNumber });
  }

  private showInsurer(id: string): void {
    this.insurerId.set(id);
    this.insurer.setValue(insurerOptions.find((option) => option.id === id) ?? null, { emitEvent: false });
  }
}
