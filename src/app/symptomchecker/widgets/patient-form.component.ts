import { ChangeDetectionStrategy, Component, booleanAttribute, input, output } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import type { Gender } from '@vylo/core/forms/appointment-holder-value';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { GenderComponent } from '@vylo/ui/choices/gender.component';
import { DateComponent } from '@vylo/ui/dates/date.component';
import { InputComponent } from '@vylo/ui/fields/input.component';

export const createPatientForm = () =>
  new FormGroup({
    name: new FormControl('', { nonNullable: true, validators: FormValidators.name }),
    birthdate: new FormControl('', {
      nonNullable: true,
      validators: [Validators.required, ...FormValidators.validBirthdate],
    }),
    gender: new FormControl<Gender | null>(null, Validators.required),
    saveInProfile: new FormControl(true, { nonNullable: true }),
  });
export type PatientForm = ReturnType<typeof createPatientForm>;

/** What the backend must know of a patient. */
@Component({
  selector: 'vylo-patient-form',
  imports: [
    ButtonComponent,
    CheckboxComponent,
    DateComponent,
    GenderComponent,
    InputComponent,
    ReactiveFormsModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <form class="stack" [formGroup]="form()" (ngSubmit)="submitted.emit()">
      <p>{{ texts().common.form.label.mandatoryFieldHint }}</p>
      @if (isForOther()) {
        <vylo-input
          formControlName="name"
          autocapitalize="sentences"
          [label]="texts().common.user.name"
          [infoText]="texts().symptomchecker.nameInfoText"
        />
      }
      <vylo-date
        formControlName="birthdate"
        [autocomplete]="isForOther() ? 'off' : 'bday'"
        [label]="texts().common.user.birthdate"
        [placeholder]="texts().common.form.placeholder.birthdate"
      />
      <vylo-gender formControlName="gender" />
      @if (!isForOther()) {
        <vylo-checkbox
          formControlName="saveInProfile"
          [label]="texts().symptomchecker.actions.saveDataToProfile"
        />
      }
      <!-- Lets the keyboard's Enter submit, and once only. -->
      <button type="submit" hidden [disabled]="form().invalid || isBusy()"></button>
      <vylo-button
        [buttonText]="texts().common.actions.continue"
        [disabled]="form().invalid"
        [loading]="isBusy()"
        (buttonClick)="submitted.emit()"
      />
    </form>
  `,
})
export class PatientFormComponent {
  protected readonly texts = injectTexts();

  readonly form = input.required<PatientForm>();
  /** Somebody else than the user. */
  readonly isForOther = input(false, { transform: booleanAttribute });
  /** What was entered is on its way. */
  readonly isBusy = input(false, { transform: booleanAttribute });

  readonly submitted = output();
}
