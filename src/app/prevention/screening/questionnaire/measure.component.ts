import {
  ChangeDetectionStrategy,
  Component,
  type OnInit,
  booleanAttribute,
  computed,
  input,
  output,
} from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import type { AnsweredQuestion } from '../../public/prevention-question';

const HEIGHT = {
  name: 'height',
  unit: 'cm',
  limits: FormValidators.height,
} as const;
const WEIGHT = {
  name: 'weight',
  unit: 'kg',
  limits: FormValidators.weight,
} as const;

/** Height or weight. */
@Component({
  selector: 'vylo-prevention-measure',
  imports: [ButtonComponent, CheckboxComponent, InputComponent, PlaceholderPipe, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let label = texts().common.user[measure().name];
    @let unit = texts().common.units[measure().unit];
    <form class="stack" [formGroup]="form" (ngSubmit)="submit()">
      <vylo-input
        type="number"
        inputmode="decimal"
        formControlName="value"
        autofocus
        [label]="label + ' (' + unit + ')'"
        [placeholder]="unit"
      />
      @if (!forOther()) {
        <vylo-checkbox
          formControlName="saveInProfile"
          trackingLabel="save_in_profile"
          [label]="texts().common.messages.saveInProfile | placeholder: { field: label }"
        />
      }
      <!-- Lets the keyboard's Enter submit. -->
      <button type="submit" hidden></button>
      <vylo-button
        [buttonText]="texts().common.actions.next"
        [disabled]="form.invalid"
        (buttonClick)="submit()"
      />
    </form>
  `,
})
export class MeasureComponent implements OnInit {
  protected readonly texts = injectTexts();

  readonly question = input.required<AnsweredQuestion>();
  readonly forOther = input(false, { transform: booleanAttribute });

  readonly selectAnswer = output<AnsweredQuestion>();

  protected readonly measure = computed(() => (this.question().id === 'HEIGHT' ? HEIGHT : WEIGHT));
  protected readonly form = new FormGroup({
    value: new FormControl<number | null>(null, Validators.required),
    saveInProfile: new FormControl(true, { nonNullable: true }),
  });

  /** Who comes back finds what they had entered. */
  ngOnInit(): void {
    const { providedAnswer, saveInProfile = true } = this.question();
    const { value } = this.form.controls;
    value.addValidators([...this.measure().limits]);
    value.setValue(typeof providedAnswer === 'number' ? providedAnswer : null);
    this.form.controls.saveInProfile.setValue(saveInProfile);
  }

  protected submit(): void {
    const { value, saveInProfile } = this.form.getRawValue();
    if (value === null || this.form.invalid) return;
    this.selectAnswer.emit({ ...this.question(), providedAnswer: value, saveInProfile });
  }
}
