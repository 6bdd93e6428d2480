import { ChangeDetectionStrategy, Component, effect, inject, untracked } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { Store } from '@ngrx/store';
import { ageInYears } from '@vylo/core/dates/date-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { isAgeOfPregnancy } from '@vylo/profile/public/can-be-pregnant';
import { TextareaComponent } from '@vylo/ui/fields/textarea.component';
import { VaccinationConsultationActions } from '../../public/vaccination-consultation.actions';
import { selectLifeSituation } from '../../public/vaccination-consultation.store';
import { ChoiceQuestionComponent } from './choice-question.component';
import { ConsultationPageComponent } from './consultation-page.component';
import { selectPatient } from './patient';
import { ask, askAfter, choice, fillFrom } from './question-forms';
import { QuestionsIntroComponent } from './questions-intro.component';

const NOT_ASKED = {
  pregnant: null,
  planningPregnancy: null,
  breastfeeding: null,
  chronicDiseases: '',
  profession: null,
};

/** In years. Children are not asked about a job. */
const CAN_HAVE_A_JOB = 14;
/** Who has given no date of birth is asked everything. */
const UNKNOWN_AGE = 18;

/** What makes some vaccinations important, and others unwise. */
@Component({
  selector: 'vylo-vaccination-consultation-life-situation',
  imports: [
    ChoiceQuestionComponent,
    ConsultationPageComponent,
    QuestionsIntroComponent,
    ReactiveFormsModule,
    TextareaComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './life-situation.page.html',
})
export class VaccinationLifeSituationPage {
  private readonly store = inject(Store);
  private readonly patient = this.store.selectSignal(selectPatient);

  protected readonly texts = injectTexts();
  protected readonly form = new FormGroup({
    pregnant: choice(),
    planningPregnancy: choice(),
    breastfeeding: choice(),
    riskGroup: choice(),
    chronicDiseases: new FormControl('', { nonNullable: true }),
    profession: choice(),
    information: new FormControl('', { nonNullable: true }),
  });

  constructor() {
    const { pregnant, planningPregnancy, breastfeeding, riskGroup, chronicDiseases, profession } =
      this.form.controls;
    askAfter(pregnant, ['NO', 'UNCLEAR'], planningPregnancy);
    askAfter(riskGroup, ['YES', 'UNCLEAR'], chronicDiseases);
    effect(() => {
      const { gender, birthdate } = this.patient();
      const age = birthdate ? ageInYears(birthdate) : UNKNOWN_AGE;
      untracked(() => {
        ask(gender === 'f' && isAgeOfPregnancy(birthdate), pregnant, breastfeeding);
        ask(age >= CAN_HAVE_A_JOB, profession);
      });
    });
    fillFrom(this.form, this.store.selectSignal(selectLifeSituation));
  }

  protected goOn(): void {
    const answers = { ...this.form.getRawValue(), ...NOT_ASKED, ...this.form.value };
    const planningPregnancy = answers.pregnant === 'YES' ? 'NO' : answers.planningPregnancy;
    this.store.dispatch(
      VaccinationConsultationActions.setLifeSituation({ lifeSituation: { ...answers, planningPregnancy } }),
    );
  }
}
