import { JsonPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { DateComponent } from '@vylo/ui/dates/date.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { SearchbarComponent } from '@vylo/ui/fields/searchbar.component';
import { TextareaComponent } from '@vylo/ui/fields/textarea.component';
import { ValidationErrorComponent } from '@vylo/ui/fields/validation-error.component';

@Component({
  selector: 'vylo-debug-fields',
  imports: [
    ButtonComponent,
    DateComponent,
    InputComponent,
    JsonPipe,
    ReactiveFormsModule,
    SearchbarComponent,
    TextareaComponent,
    ValidationErrorComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './debug-fields.component.html',
  styleUrl: './debug-section.scss',
  host: { class: 'stack' },
})
export class DebugFieldsComponent {
  protected readonly texts = injectTexts();
  protected readonly form = inject(NonNullableFormBuilder).group({
    firstName: ['', [Validators.required, ...FormValidators.name]],
    birthdate: ['', [Validators.required, ...FormValidators.validBirthdate]],
    weight: [null as number | null, FormValidators.weight],
    email: ['', FormValidators.email],
    password: ['', FormValidators.password],
    comment: ['', Validators.maxLength(100)],
    search: [''],
  });

  protected toggleDisabled(): void {
    if (this.form.disabled) this.form.enable();
    else this.form.disable();
  }
}
