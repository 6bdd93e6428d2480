import { ChangeDetectionStrategy, Component, booleanAttribute, computed, input } from '@angular/core';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { injectTexts } from '@vylo/core/texts/texts';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { RadioGroupComponent, type RadioOption } from '@vylo/ui/choices/radio-group.component';
import type { QuestionnaireAnswer } from '../../public/vaccination-consultation';

/** A question with two answers, and a third for those who can't tell. */
@Component({
  selector: 'vylo-choice-question',
  imports: [CardComponent, RadioGroupComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>{{ question() }}<span aria-hidden="true">&nbsp;*</span></h2>
    <vylo-card>
      <!-- The order of the questions is known: the collector must not hear the answers. -->
      <vylo-radio-group
        labelForTracking="answer"
        [attr.aria-label]="question()"
        [formControl]="control()"
        [options]="options()"
      />
    </vylo-card>
  `,
  host: { class: 'stack' },
})
export class ChoiceQuestionComponent {
  private readonly texts = injectTexts();

  readonly question = input.required<string>();
  readonly control = input.required<FormControl<QuestionnaireAnswer | null>>();
  readonly yesOrNo = input(false, { transform: booleanAttribute });

  protected readonly options = computed((): RadioOption<QuestionnaireAnswer>[] => {
    const { yes, no } = this.texts().common.actions;
    const { unclear } = this.texts().vaccination.consultation.questionnaire.answers;
    const options = [
      { label: yes, value: 'YES' },
      { label: no, value: 'NO' },
      { label: unclear, value: 'UNCLEAR' },
    ] as const;
    return options.slice(0, this.yesOrNo() ? 2 : 3);
  });
}
