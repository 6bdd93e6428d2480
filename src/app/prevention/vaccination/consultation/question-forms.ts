import { type Signal, effect, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type AbstractControl, FormControl, Validators } from '@angular/forms';
import type { QuestionnaireAnswer } from '../../public/vaccination-consultation';

/** A question that everybody answers who gets to see it. */
export const choice = () => new FormControl<QuestionnaireAnswer | null>(null, Validators.required);

/** Shows the answers that are kept, also when there are none any more. */
export function fillFrom(form: Pick<AbstractControl, 'reset'>, kept: Signal<unknown>): void {
  effect(() => {
    const answers = kept();
    untracked(() => form.reset(answers));
  });
}

/** A question that isn't asked is disabled: it neither blocks the page nor counts. */
export function ask(isAsked: boolean, ...questions: AbstractControl[]): void {
  for (const question of questions) {
    if (question.enabled === isAsked) continue;
    if (isAsked) question.enable();
    else question.disable();
  }
}

/** Some questions only make sense after certain answers to another. */
export function askAfter(
  previous: AbstractControl<QuestionnaireAnswer | null>,
  answers: readonly QuestionnaireAnswer[],
  ...questions: AbstractControl[]
): void {
  const update = () =>
    ask(previous.enabled && answers.some((answer) => answer === previous.value), ...questions);
  update();
  previous.valueChanges.pipe(takeUntilDestroyed()).subscribe(update);
}
