import { ChangeDetectionStrategy, Component, effect, input, signal } from '@angular/core';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';

/** Each letter that is typed cuts off what is being said. Milliseconds. */
const SAID_AFTER = 800;
/** Whoever reads on does not meet it a second time. */
const GONE_AFTER = SAID_AFTER + 3000;

/** Tells ears how much was found. The words come later than the element: not every screen reader says both at once. */
@Component({
  selector: 'vylo-hits',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '{{ said() }}',
  // As a status it would be met also while it is empty.
  host: { class: 'visually-hidden', 'aria-live': 'polite' },
})
export class HitsComponent {
  private readonly texts = injectTexts();
  protected readonly said = signal('');
  /** Words that are the same as before are not said again; with a blank more they are. */
  private blank = '';

  /** None while nothing is searched, or the answer isn't known. */
  readonly count = input<number>();
  /** What was typed. The next letter may find as many, which is news, too. */
  readonly term = input('');

  constructor() {
    effect((onCleanup) => {
      this.term();
      const count = this.count();
      this.said.set('');
      if (typeof count !== 'number') return;
      const timers = [
        setTimeout(() => this.said.set(this.wordsFor(count)), SAID_AFTER),
        setTimeout(() => this.said.set(''), GONE_AFTER),
      ];
      onCleanup(() => timers.forEach(clearTimeout));
    });
  }

  private wordsFor(hits: number): string {
    const { noSearchResults, numberOfHits, oneHit } = this.texts().common.messages;
    this.blank = this.blank ? '' : '\u00a0';
    if (hits === 0) return noSearchResults + this.blank;
    return (hits === 1 ? oneHit : fillPlaceholders(numberOfHits, { hits })) + this.blank;
  }
}
