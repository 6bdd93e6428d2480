import { DestroyRef, inject } from '@angular/core';
import { topOverlay } from '@vylo/core/modals/modal.service';
import { goTo, headingOf, isVisible } from './headings';

/** A dialog that closes gives the focus back by itself, and a page that comes takes it. Milliseconds. */
const OTHERS_TAKE_IT_WITHIN = 400;

/** What was pressed may disappear by that: who goes by ears or keys is then at the heading above it. */
export function keepFocusNearby(): void {
  let focused: HTMLElement | undefined;
  let above: HTMLElement | undefined;
  let waiting = 0;

  const isLost = () => focused?.isConnected === false && document.activeElement === document.body;
  const remember = ({ target }: Event) => {
    focused = target as HTMLElement;
    const scope = topOverlay() ?? document.body;
    above = [...scope.querySelectorAll<HTMLElement>('h1, h2')]
      .filter(isVisible)
      .filter((heading) => heading.compareDocumentPosition(target as Node) & Node.DOCUMENT_POSITION_FOLLOWING)
      .at(-1);
  };
  const goOn = () => {
    waiting = 0;
    if (!isLost()) return;
    const heading = isVisible(above) ? above : headingOf(topOverlay() ?? document.body);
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
