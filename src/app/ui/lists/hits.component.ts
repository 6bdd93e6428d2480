import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { saidLater } from '@vylo/ui/notices/said-later';

/** Tells ears how much was found. */
@Component({
  selector: 'vylo-hits',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '{{ said() }}',
  // As a status it would be met also while it is empty.
  host: { class: 'visually-hidden', 'aria-live': 'polite' },
})
export class HitsComponent {
  private readonly texts = injectTexts();

  /** None while nothing is searched, or the answer isn't known. */
  readonly count = input<number>();
  /** What was typed. The next letter may find as many, which is news, too. */
  readonly term = input('');

  protected readonly said = saidLater(() => {
    this.term();
    const hits = this.count();
    const { noSearchResults, numberOfHits, oneHit } = this.texts().common.messages;
    // A template's `?.` gives null.
    if (typeof hits !== 'number') return undefined;
    if (hits === 0) return noSearchResults;
    return hits === 1 ? oneHit : fillPlaceholders(numberOfHits, { hits });
  });
}
