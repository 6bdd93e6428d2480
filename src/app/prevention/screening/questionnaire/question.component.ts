import {
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  afterNextRender,
  booleanAttribute,
  computed,
  input,
  output,
  viewChild,
} from '@angular/core';
import { goTo } from '@vylo/core/navigation/go-to';
import { injectTexts, textAt } from '@vylo/core/texts/texts';
import type { AnsweredQuestion } from '../../public/prevention-question';
import { PreventionAnswersComponent } from './answers.component';

/** One question with its answers. */
@Component({
  selector: 'vylo-prevention-question',
  imports: [PreventionAnswersComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h1 #heading [innerHTML]="text()"></h1>
    <vylo-prevention-answers
      [question]="question()"
      [forOther]="forOther()"
      (selectAnswer)="answerSelect.emit($event)"
    />
  `,
  styles: `
    :host {
      --time: 400ms;
    }

    h1 {
      font-size: 1.375rem;
      line-height: 1.3;
      letter-spacing: -0.01em;
    }

    vylo-prevention-answers {
      margin-top: var(--vylo-space-l);
    }
  `,
  host: { class: 'stack fade-in' },
})
export class PreventionQuestionComponent {
  private readonly heading = viewChild.required<ElementRef<HTMLElement>>('heading');
  private readonly texts = injectTexts();

  readonly question = input.required<AnsweredQuestion>();
  /** Asks about somebody else than the user. */
  readonly forOther = input(false, { transform: booleanAttribute });

  readonly answerSelect = output<AnsweredQuestion>();

  /** Markup. Some questions are the same for everybody. */
  protected readonly text = computed(() => {
    const { textKey } = this.question();
    const texts = this.texts().prevention.question;
    return (this.forOther() && textAt(texts, `${textKey}ForOther`)) || textAt(texts, textKey);
  });

  constructor() {
    // The answer that had the focus has just vanished. A field takes it by itself.
    afterNextRender(() => {
      if (this.question().answers) goTo(this.heading().nativeElement);
    });
  }
}
