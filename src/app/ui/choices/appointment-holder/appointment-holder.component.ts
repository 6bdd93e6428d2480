import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  computed,
  forwardRef,
  inject,
  input,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import {
  type ControlValueAccessor,
  NG_VALIDATORS,
  NG_VALUE_ACCESSOR,
  NonNullableFormBuilder,
  ReactiveFormsModule,
  type ValidationErrors,
  type Validator,
  Validators,
} from '@angular/forms';
import type { AppointmentHolderValue } from '@vylo/core/forms/appointment-holder-value';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { injectTexts } from '@vylo/core/texts/texts';
import { DateComponent } from '@vylo/ui/dates/date.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { GenderComponent } from '../gender.component';
import { RadioGroupComponent, type RadioOption } from '../radio-group.component';

const EMPTY: AppointmentHolderValue = {
  someoneElse: false,
  firstName: '',
  lastName: '',
  dateOfBirth: '',
  gender: '',
};

/** For another person. */
const RULES = {
  name: [Validators.required, ...FormValidators.name],
  dateOfBirth: [Validators.required, ...FormValidators.validBirthdate],
};

/** Whom a call is about. The user is called in any case, so nobody is asked for whom it is. */
@Component({
  selector: 'vylo-appointment-holder',
  imports: [
    DateComponent,
    GenderComponent,
    InputComponent,
    NoticeComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './appointment-holder.component.html',
  styleUrl: './appointment-holder.component.scss',
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => AppointmentHolderComponent), multi: true },
    { provide: NG_VALIDATORS, useExisting: forwardRef(() => AppointmentHolderComponent), multi: true },
  ],
})
export class AppointmentHolderComponent implements ControlValueAccessor, Validator {
  protected readonly texts = injectTexts();

  readonly showGender = input(false, { transform: booleanAttribute });

  protected readonly form = inject(NonNullableFormBuilder).group<AppointmentHolderValue>(EMPTY);
  protected readonly isSomeoneElse = toSignal(this.form.controls.someoneElse.valueChanges);
  protected readonly holders = computed((): RadioOption<boolean>[] => {
    const { me, otherPerson } = this.texts().common.appointments.about;
    return [
      { label: me, value: false },
      { label: otherPerson, value: true },
    ];
  });
  private isWriting = false;
  private tellValue: (value: AppointmentHolderValue) => void = () => undefined;
  private tellTouched: () => void = () => undefined;
  private tellValidity: () => void = () => undefined;

  constructor() {
    const { someoneElse } = this.form.controls;
    someoneElse.addValidators(Validators.required);
    someoneElse.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => this.switchRules());
    this.form.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => {
      if (this.isWriting) return;
      this.tellTouched();
      this.tellValue(this.form.getRawValue());
    });
  }

  validate(): ValidationErrors | null {
    return this.form.invalid ? { invalidForm: { valid: false, message: 'Form is invalid' } } : null;
  }

  /** The fields inside answer to what is written; none of that goes back to the caller. */
  writeValue(value: Partial<AppointmentHolderValue> | null): void {
    this.isWriting = true;
    this.form.patchValue({ ...EMPTY, ...value });
    this.isWriting = false;
  }

  registerOnChange(tell: (value: AppointmentHolderValue) => void): void {
    this.tellValue = tell;
  }

  registerOnTouched(tell: () => void): void {
    this.tellTouched = tell;
  }

  registerOnValidatorChange(tell: () => void): void {
    this.tellValidity = tell;
  }

  /** The caller's control checks itself before it enables the form here, and has to do it again. */
  setDisabledState(isDisabled: boolean): void {
    if (isDisabled === this.form.disabled) return;
    this.isWriting = true;
    if (isDisabled) this.form.disable();
    else this.form.enable();
    this.isWriting = false;
    if (!isDisabled) this.tellValidity();
  }

  private switchRules(): void {
    const { someoneElse, firstName, lastName, dateOfBirth, gender } = this.form.controls;
    const rules = someoneElse.value ? RULES : undefined;
    firstName.setValidators(rules?.name ?? null);
    lastName.setValidators(rules?.name ?? null);
    dateOfBirth.setValidators(rules?.dateOfBirth ?? null);
    gender.setValidators(rules && this.showGender() ? Validators.required : null);
    for (const control of [firstName, lastName, dateOfBirth, gender]) {
      control.updateValueAndValidity({ emitEvent: false });
    }
  }
}
