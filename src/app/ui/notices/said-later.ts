import { type Signal, effect, signal } from '@angular/core';

/** Each letter that is typed, and a focus that comes with a page, cut off what is being said. Milliseconds. */
const SAID_AFTER = 800;
/** Whoever reads on does not meet it a second time. */
const GONE_AFTER = SAID_AFTER + 3000;

/**
 * Words for ears alone, to stand in a hidden element with `aria-live`. They come later than that element: not every
 * screen reader says both at once. They are said anew whenever something changes that `words` reads.
 */
export function saidLater(words: () => string | undefined): Signal<string> {
  const said = signal('');
  // Words that are the same as before are not said again; with a blank more they are.
  let blank = '';
  effect((onCleanup) => {
    const text = words();
    said.set('');
    if (!text) return;
    blank = blank ? '' : '\u00a0';
    const timers = [
      setTimeout(() => said.set(text + blank), SAID_AFTER),
      setTimeout(() => said.set(''), GONE_AFTER),
    ];
    onCleanup(() => timers.forEach(clearTimeout));
  });
  return said;
}
