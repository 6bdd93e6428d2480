import { ChangeDetectionStrategy, Component, booleanAttribute, computed, input, output } from '@angular/core';
import { injectTexts, textAt } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import type { AnsweredQuestion } from '../../public/prevention-question';
import { MeasureComponent } from './measure.component';

/** The ways to answer a question: by one of a few buttons, or by a number. */
@Component({
  selector: 'vylo-prevention-answers',
  imports: [ButtonComponent, MeasureComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (option of options(); track option.textKey) {
      <!-- The order of questions would tell analytics what a "yes" means. -->
      <vylo-button
        type="secondary"
        trackingLabel="answer"
        [buttonText]="option.text"
        (buttonClick)="selectAnswer.emit({ ...question(), providedAnswer: option.value })"
      />
    } @empty {
      <vylo-prevention-measure
        [question]="question()"
        [forOther]="forOther()"
        (selectAnswer)="selectAnswer.emit($event)"
      />
    }
  `,
  styles: `
    /* The second of two quick taps must not answer the next question unseen. */
    :host {
      display: block;
      animation: wait 1ms 400ms backwards;
    }
  `,
})
export class PreventionAnswersComponent {
  private readonly texts = injectTexts();

  readonly question = input.required<AnsweredQuestion>();
  readonly forOther = input(false, { transform: booleanAttribute });

  readonly selectAnswer = output<AnsweredQuestion>();

  protected readonly options = computed(() =>
    this.question().answers?.map((option) => ({ ...option, text: textAt(this.texts(), option.textKey) })),
  );
}
