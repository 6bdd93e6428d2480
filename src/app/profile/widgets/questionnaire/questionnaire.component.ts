import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  type OnInit,
  booleanAttribute,
  computed,
  effect,
  inject,
  input,
  output,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { Store } from '@ngrx/store';
import { pointOutErrors } from '@vylo/core/forms/form-utils';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { RadioGroupComponent, type RadioOption } from '@vylo/ui/choices/radio-group.component';
import { DateComponent } from '@vylo/ui/dates/date.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import {
  type OtherDataForm,
  type TypedAnswers,
  type UserHealthForm,
  createOtherDataForm,
  createUserHealthForm,
  followProfile,
  preExistingConditions,
  typeAgain,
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
  private readonly store = inject(Store);
  private readonly profile = this.store.selectSignal(selectProfile);
  protected readonly texts = injectTexts();

  readonly showPregnancyQuestions = input(false, { transform: booleanAttribute });
  readonly questionnaireTextForTakingMedication = input.required<string>();
  /** The questions are about somebody else than who answers them. */
  readonly isForOther = input(false, { transform: booleanAttribute });
  /** What the answers follow, if not all that the profile knows of the user. */
  readonly known = input<Partial<UserProfile>>();
  /** What was answered here before. */
  readonly typed = input<TypedAnswers>({});

  /** The form at the start, and again after each of its changes. */
  readonly userFormOutput = output<UserHealthForm>();
  readonly otherDataFormOutput = output<OtherDataForm>();

  protected readonly conditions = preExistingConditions;
  protected readonly userForm = createUserHealthForm();
  protected readonly otherDataForm = createOtherDataForm();
  protected readonly questions = computed(() => {
    const { auth, wallet } = this.texts();
    const { conditions, questions, questionsForOther } = auth.healthInformation;
    return this.isForOther()
      ? questionsForOther
      : { ...questions, ...wallet.prescription.questions, ...conditions };
  });
  protected readonly answers = computed((): RadioOption<boolean>[] => [
    { label: this.texts().common.actions.yes, value: true },
    { label: this.texts().common.actions.no, value: false },
  ]);

  constructor() {
    effect(() => {
      const known = this.known() ?? this.profile() ?? {};
      untracked(() => {
        followProfile(this.userForm, known);
        pointOutErrors(this.userForm);
      });
    });
  }

  ngOnInit(): void {
    this.store.dispatch(ProfileActions.healthQuestionsShown());
    const { userForm, otherDataForm } = this;
    typeAgain(userForm, this.typed());
    typeAgain(otherDataForm, this.typed());
    this.userFormOutput.emit(userForm);
    this.otherDataFormOutput.emit(otherDataForm);
    userForm.valueChanges
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.userFormOutput.emit(userForm));
    otherDataForm.valueChanges
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.otherDataFormOutput.emit(otherDataForm));
  }

  /** Answers only for those that could be seen: one that the profile hears of later shows. */
  protected changeNoConditions(hasNone: boolean): void {
    if (!hasNone) return;
    const ticked = this.conditions.map((name) => this.userForm.controls[name]).filter(({ value }) => value);
    for (const control of ticked) {
      control.setValue(false);
      control.markAsDirty();
    }
  }

  /** Who unticks the last one has none. */
  protected changeCondition(): void {
    const { controls } = this.userForm;
    controls.noConditions.setValue(!this.conditions.some((condition) => controls[condition].value));
    controls.noConditions.markAsDirty();
  }
}
