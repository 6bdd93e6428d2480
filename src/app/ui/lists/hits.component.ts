import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { concat, of, timer } from 'rxjs';
import { map, switchMap } from 'rxjs/operators';

/** Each letter that is typed cuts off what is being said. Milliseconds. */
const SAID_AFTER = 800;
/** Whoever reads on does not meet it a second time. */
const GONE_AFTER = 3000;

/** Tells ears how much was found. It has to be there before: not every screen reader says what comes with its words. */
@Component({
  selector: 'vylo-hits',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '{{ text() }}',
  host: { class: 'visually-hidden', role: 'status' },
})
export class HitsComponent {
  private readonly texts = injectTexts();

  /** None while nothing is searched. */
  readonly count = input<number>();
  /** What was typed. The next letter may find as many, which is news, too. */
  readonly term = input('');
  private readonly said = toSignal(
    toObservable(computed(() => ({ count: this.count(), term: this.term() }))).pipe(
      switchMap(({ count }) =>
        concat(
          of(undefined),
          timer(SAID_AFTER).pipe(map(() => count)),
          timer(GONE_AFTER).pipe(map(() => undefined)),
        ),
      ),
    ),
  );

  protected readonly text = computed(() => {
    const { noSearchResults, numberOfHits, oneHit } = this.texts().common.messages;
    // A template's `?.` gives null.
    const hits = this.said() ?? undefined;
    if (hits === undefined) return '';
    if (hits === 0) return noSearchResults;
    return hits === 1 ? oneHit : fillPlaceholders(numberOfHits, { hits });
  });
}
