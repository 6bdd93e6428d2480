import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import {
  type AbstractControl,
  FormControl,
  FormGroup,
  ReactiveFormsModule,
  Validators,
} from '@angular/forms';
import { Store } from '@ngrx/store';
import { parseSwissDate } from '@vylo/core/dates/date-utils';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { injectTexts } from '@vylo/core/texts/texts';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { CountrySelectorComponent } from '@vylo/ui/pickers/country-selector.component';
import type { Country } from '../../public/vaccination-consultation';
import { VaccinationConsultationActions } from '../../public/vaccination-consultation.actions';
import { selectMigration } from '../../public/vaccination-consultation.store';
import { ChoiceQuestionComponent } from './choice-question.component';
import { ConsultationPageComponent } from './consultation-page.component';
import { selectPatient } from './patient';
import { askAfter, choice, fillFrom } from './question-forms';
import { QuestionsIntroComponent } from './questions-intro.component';

const NOT_ASKED = { countriesOfResidence: [], inSwitzerlandSince: null, vaccinatedAbroad: null };

/** Other countries vaccinate differently. */
@Component({
  selector: 'vylo-vaccination-consultation-migration',
  imports: [
    ChoiceQuestionComponent,
    ConsultationPageComponent,
    CountrySelectorComponent,
    InputComponent,
    QuestionsIntroComponent,
    ReactiveFormsModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let words = texts().vaccination.consultation.questionnaire.migration;
    @let questions = form.controls;
    <vylo-consultation-page
      [heading]="words.title"
      defaultHref="/vaccination/consultation/tolerance"
      [isIncomplete]="form.invalid"
      (next)="goOn()"
    >
      <form class="stack" [formGroup]="form">
        <vylo-questions-intro />
        <vylo-choice-question
          yesOrNo
          [question]="words.haveYouLivedAbroad"
          [control]="questions.livedAbroad"
        />
        @if (questions.vaccinationCheck.enabled) {
          <vylo-choice-question
            [question]="words.haveYouHadVaccinationCheck"
            [control]="questions.vaccinationCheck"
          />
        }
        @if (questions.vaccinatedAbroad.enabled) {
          <vylo-country-selector
            formControlName="countriesOfResidence"
            [title]="words.countriesOfResidence"
            [label]="words.countriesOfResidence"
            [placeholder]="texts().common.form.placeholder.typeOrSelect"
          />
          <vylo-input
            type="number"
            formControlName="inSwitzerlandSince"
            [label]="words.inSwitzerlandSince"
            [placeholder]="words.inSwitzerlandSincePlaceholder"
          />
          <vylo-choice-question
            yesOrNo
            [question]="words.haveYouBeenVaccinatedAbroad"
            [control]="questions.vaccinatedAbroad"
          />
        }
      </form>
    </vylo-consultation-page>
  `,
})
export class VaccinationMigrationPage {
  private readonly store = inject(Store);
  private readonly patient = this.store.selectSignal(selectPatient);
  private readonly birthYear = computed(
    () => parseSwissDate(this.patient().birthdate)?.getFullYear() ?? 1900,
  );

  protected readonly texts = injectTexts();
  protected readonly form = new FormGroup({
    livedAbroad: choice(),
    vaccinationCheck: choice(),
    countriesOfResidence: new FormControl<readonly Country[]>([], {
      nonNullable: true,
      validators: Validators.required,
    }),
    inSwitzerlandSince: new FormControl<number | null>(null, [
      Validators.required,
      FormValidators.isYearInPast,
      FormValidators.isWholeNumber,
      (control: AbstractControl) => Validators.min(this.birthYear())(control),
    ]),
    vaccinatedAbroad: choice(),
  });

  constructor() {
    const { livedAbroad, vaccinationCheck, countriesOfResidence, inSwitzerlandSince, vaccinatedAbroad } =
      this.form.controls;
    askAfter(livedAbroad, ['YES'], vaccinationCheck);
    askAfter(vaccinationCheck, ['NO', 'UNCLEAR'], countriesOfResidence, inSwitzerlandSince, vaccinatedAbroad);
    fillFrom(this.form, this.store.selectSignal(selectMigration));
  }

  protected goOn(): void {
    const migration = { ...this.form.getRawValue(), ...NOT_ASKED, ...this.form.value };
    this.store.dispatch(VaccinationConsultationActions.setMigration({ migration }));
  }
}
