import {
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  afterNextRender,
  computed,
  input,
  output,
  viewChild,
} from '@angular/core';
import { goTo } from '@vylo/core/navigation/go-to';
import { normalizeForSearch } from '@vylo/core/texts/string-utils';
import type { ChatAnswer, ChatItem } from '../public/chat-item';
import { AnswerComponent, type SelectedAnswer } from './answer.component';

/** One question with its answers. It takes the focus when it comes: the answer before it has just vanished. */
@Component({
  selector: 'vylo-symptomchecker-question',
  imports: [AnswerComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let data = chatItem().data;
    @if (symptomName()) {
      <p id="question-symptom">{{ symptomName() }}</p>
    }
    @if (data?.emergencyHint) {
      <p id="question-hint" [innerHTML]="data?.emergencyHint"></p>
    }
    <h1 #heading aria-describedby="question-symptom question-hint question-label">{{ chatItem().text }}</h1>
    @if (data?.label) {
      <p id="question-label">{{ data?.label }}</p>
    }
    <vylo-symptomchecker-answer
      [chatItem]="chatItem()"
      (answerSelect)="answerSelect.emit($event)"
      (answerToggle)="answerToggle.emit($event)"
    />
  `,
  styles: `
    h1 {
      font-size: 1.375rem;
      line-height: 1.3;
      letter-spacing: -0.01em;
    }

    p {
      color: var(--vylo-color-neutral-80);
    }

    vylo-symptomchecker-answer {
      margin-top: var(--vylo-space-l);
    }
  `,
  host: { class: 'stack fade-in' },
})
export class QuestionComponent {
  private readonly heading = viewChild.required<ElementRef<HTMLElement>>('heading');

  readonly chatItem = input.required<ChatItem>();

  readonly answerSelect = output<SelectedAnswer>();
  readonly answerToggle = output<{ answer: ChatAnswer }>();

  /** Most questions name it themselves. */
  protected readonly symptomName = computed(() => {
    const { text, data } = this.chatItem();
    const name = data?.symptomName ?? '';
    return normalizeForSearch(text).includes(normalizeForSearch(name)) ? undefined : name;
  });

  constructor() {
    afterNextRender(() => goTo(this.heading().nativeElement));
  }
}
