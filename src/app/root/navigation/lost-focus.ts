import { DestroyRef, inject } from '@angular/core';
import { topOverlay } from '@vylo/core/modals/modal.service';
import { goTo } from '@vylo/core/navigation/go-to';
import { headingOf, isVisible } from './headings';

/** A dialog that closes gives the focus back by itself, and what comes takes it. Milliseconds. */
const OTHERS_TAKE_IT_WITHIN = 400;

/** What was pressed may disappear by that: who goes by ears or keys is then at the heading above it, or the nearest. */
export function keepFocusNearby(): void {
  let focused: HTMLElement | undefined;
  let around: EventTarget[] = [];
  let above: HTMLElement | undefined;
  let waiting = 0;

  const isLost = () => focused?.isConnected === false && document.activeElement === document.body;
  const remember = (event: Event) => {
    focused = event.target as HTMLElement;
    around = event.composedPath();
    const scope = topOverlay() ?? document.body;
    above = [...scope.querySelectorAll<HTMLElement>('h1, h2')]
      .filter(isVisible)
      .filter(
        (heading) => heading.compareDocumentPosition(focused as Node) & Node.DOCUMENT_POSITION_FOLLOWING,
      )
      .at(-1);
  };
  const goOn = () => {
    waiting = 0;
    if (!isLost()) return;
    const scope = topOverlay() ?? document.body;
    const left = around.filter(
      (part) => part instanceof HTMLElement && scope.contains(part),
    ) as HTMLElement[];
    const heading = [above, ...[...left, scope].map(headingOf)].find(isVisible);
    if (heading) goTo(heading);
  };
  const losses = new MutationObserver(() => {
    if (!waiting && isLost()) waiting = window.setTimeout(goOn, OTHERS_TAKE_IT_WITHIN);
  });

  document.addEventListener('focusin', remember);
  losses.observe(document.body, { childList: true, subtree: true });
  inject(DestroyRef).onDestroy(() => {
    document.removeEventListener('focusin', remember);
    losses.disconnect();
    clearTimeout(waiting);
  });
}
