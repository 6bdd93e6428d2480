import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import {
  type ChatAnswer,
  type ChatItem,
  ChatItemCode,
  NO_EMERGENCY,
  SymptomStatus,
} from '../public/chat-item';
import { SymptomSearchComponent } from './symptom-search.component';

export interface SelectedAnswer {
  chatItem: ChatItem;
  /** null when ticked answers are confirmed. */
  selectedAnswer: ChatAnswer | null;
}

/** Answers to a question: one of a few, several, or one of many that has to be searched for. */
@Component({
  selector: 'vylo-symptomchecker-answer',
  imports: [ButtonComponent, CheckboxComponent, SymptomSearchComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './answer.component.html',
  styleUrl: './answer.component.scss',
})
export class AnswerComponent {
  protected readonly texts = injectTexts();
  protected readonly codes = ChatItemCode;
  /** Its button looks less important than those of the symptoms. */
  protected readonly noEmergency = NO_EMERGENCY;

  readonly chatItem = input.required<ChatItem>();

  readonly answerSelect = output<SelectedAnswer>();
  readonly answerToggle = output<{ answer: ChatAnswer }>();

  protected readonly hasTicked = computed(() => this.chatItem().answers.some(this.isTicked));

  protected readonly isTicked = ({ status }: ChatAnswer) => status === SymptomStatus.HAVE_SYMPTOM;

  protected select(selectedAnswer: ChatAnswer | null): void {
    this.answerSelect.emit({ chatItem: this.chatItem(), selectedAnswer });
  }
}
