import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { TextareaComponent } from '@vylo/ui/fields/textarea.component';
import { VaccinationConsultationActions } from '../../public/vaccination-consultation.actions';
import { selectTolerance } from '../../public/vaccination-consultation.store';
import { ChoiceQuestionComponent } from './choice-question.component';
import { ConsultationPageComponent } from './consultation-page.component';
import { askAfter, choice, fillFrom } from './question-forms';
import { QuestionsIntroComponent } from './questions-intro.component';

/** Whether a vaccination could do harm. */
@Component({
  selector: 'vylo-vaccination-consultation-tolerance',
  imports: [
    ChoiceQuestionComponent,
    ConsultationPageComponent,
    QuestionsIntroComponent,
    ReactiveFormsModule,
    TextareaComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let words = texts().vaccination.consultation.questionnaire.tolerance;
    @let questions = form.controls;
    <vylo-consultation-page
      [heading]="words.title"
      defaultHref="/vaccination/consultation/life-situation"
      [isIncomplete]="form.invalid"
      (next)="goOn()"
    >
      <form class="stack" [formGroup]="form">
        <vylo-questions-intro />
        <vylo-choice-question
          [question]="words.doYouHaveAllergies"
          [control]="questions.doYouHaveAllergies"
        />
        @if (questions.medicationOrVaccines.enabled) {
          <vylo-textarea
            formControlName="medicationOrVaccines"
            [label]="words.medicationOrVaccines"
            [placeholder]="words.medicationOrVaccinesPlaceholder"
            [rows]="4"
            [textAreaMaxLength]="500"
            [forbiddenChars]="[]"
          />
        }
        <vylo-choice-question
          [question]="words.didYouHaveSideEffects"
          [control]="questions.didYouHaveSideEffects"
        />
      </form>
    </vylo-consultation-page>
  `,
})
export class VaccinationTolerancePage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly form = new FormGroup({
    doYouHaveAllergies: choice(),
    medicationOrVaccines: new FormControl('', { nonNullable: true }),
    didYouHaveSideEffects: choice(),
  });

  constructor() {
    const { doYouHaveAllergies, medicationOrVaccines } = this.form.controls;
    askAfter(doYouHaveAllergies, ['YES', 'UNCLEAR'], medicationOrVaccines);
    fillFrom(this.form, this.store.selectSignal(selectTolerance));
  }

  protected goOn(): void {
    const medicationOrVaccines = this.form.value.medicationOrVaccines ?? null;
    this.store.dispatch(
      VaccinationConsultationActions.setTolerance({
        tolerance: { ...this.form.getRawValue(), medicationOrVaccines },
      }),
    );
  }
}
