import { DestroyRef, inject } from '@angular/core';

const ignoreRepeated = (event: KeyboardEvent): void => {
  if (event.key !== 'Enter' || !event.repeat || event.target instanceof HTMLTextAreaElement) return;
  event.preventDefault();
  event.stopPropagation();
};

/** Who holds Enter for long has not pressed what gets the focus meanwhile. */
export function pressEnterOnce(): void {
  // Before whatever has the focus hears of it.
  document.addEventListener('keydown', ignoreRepeated, true);
  inject(DestroyRef).onDestroy(() => document.removeEventListener('keydown', ignoreRepeated, true));
}
