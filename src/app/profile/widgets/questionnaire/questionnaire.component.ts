import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  type OnInit,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { Store } from '@ngrx/store';
import { pointOutErrors } from '@vylo/core/forms/form-utils';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { RadioGroupComponent, type RadioOption } from '@vylo/ui/choices/radio-group.component';
import { DateComponent } from '@vylo/ui/dates/date.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import {
  type KnownAnswers,
  type OtherDataForm,
  type UserHealthForm,
  createOtherDataForm,
  createUserHealthForm,
  joinConditions,
  preExistingConditions,
} from './health-form';

/** Asks what a pharmacist has to know. The forms go to the host, which decides what becomes of them. */
@Component({
  selector: 'vylo-questionnaire',
  imports: [
    CheckboxComponent,
    DateComponent,
    InputComponent,
    PlaceholderPipe,
    RadioGroupComponent,
    ReactiveFormsModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './questionnaire.component.html',
  styleUrl: './questionnaire.component.scss',
})
export class HealthQuestionnaireComponent implements OnInit {
  private readonly destroyRef = inject(DestroyRef);
  private readonly profile = inject(Store).selectSignal(selectProfile);
  protected readonly texts = injectTexts();

  readonly showPregnancyQuestions = input(false, { transform: booleanAttribute });
  readonly questionnaireTextForTakingMedication = input.required<string>();
  /** What the answers begin with, if not with what the profile knows of the user. Later changes don't count. */
  readonly known = input<KnownAnswers>();

  /** The form at the start, and again after each of its changes. */
  readonly userFormOutput = output<UserHealthForm>();
  readonly otherDataFormOutput = output<OtherDataForm>();

  protected readonly conditions = preExistingConditions;
  protected userForm = createUserHealthForm();
  protected otherDataForm = createOtherDataForm();
  protected readonly noConditions = signal(true);
  protected readonly answers = computed((): RadioOption<boolean>[] => [
    { label: this.texts().common.actions.yes, value: true },
    { label: this.texts().common.actions.no, value: false },
  ]);

  ngOnInit(): void {
    const known = this.known() ?? this.profile();
    this.userForm = createUserHealthForm(known);
    this.otherDataForm = createOtherDataForm(known);
    pointOutErrors(this.userForm);
    this.changeCondition();
    this.handOver();
    this.userForm.valueChanges
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.userFormOutput.emit(this.userForm));
    this.otherDataForm.valueChanges
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.otherDataFormOutput.emit(this.otherDataForm));
  }

  protected changeNoConditions(hasNone: boolean): void {
    this.noConditions.set(hasNone);
    if (!hasNone) return;
    for (const condition of preExistingConditions) {
      const control = this.userForm.controls[condition];
      control.markAsDirty();
      control.setValue(false);
    }
  }

  protected changeCondition(): void {
    this.noConditions.set(joinConditions(this.userForm) === '');
  }

  private handOver(): void {
    this.userFormOutput.emit(this.userForm);
    this.otherDataFormOutput.emit(this.otherDataForm);
  }
}
