import { DestroyRef, inject } from '@angular/core';
import { topOverlay } from '@vylo/core/modals/modal.service';
import { goTo } from '@vylo/core/navigation/go-to';
import { headingOf, isVisible } from './headings';

/** A dialog that closes gives the focus back by itself, and what comes takes it. Milliseconds. */
const OTHERS_TAKE_IT_WITHIN = 400;

/**
 * What was pressed may disappear by that. Who goes by ears or keys waits where it was for what takes its place; when
 * nothing does, they are at the heading above it.
 */
export function keepFocusNearby(): void {
  let focused: HTMLElement | undefined;
  let lost: HTMLElement | undefined;
  let around: EventTarget[] = [];
  let above: HTMLElement | undefined;
  let place: HTMLElement | undefined;
  let waiting = 0;

  const isLost = () =>
    focused?.isConnected === false && [document.body, place].includes(document.activeElement as HTMLElement);
  const remember = (event: Event) => {
    if (event.target === place) return;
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
  /** Left to the whole window, the focus would be told to those who listen, and what comes next might not be. */
  const rest = () => {
    const left = around.find(
      (element) => element instanceof HTMLElement && element.isConnected,
    ) as HTMLElement;
    // What closes as a whole, such as a dialog or a page, has nothing to wait for.
    if (!left.closest('ion-header, ion-content')) return;
    place = left;
    place.style.outline = 'none';
    place.addEventListener('blur', leave, { once: true });
    goTo(place);
  };
  const leave = () => {
    // Some take the focus for good, so that keys scroll.
    if (place?.tabIndex === -1) place.removeAttribute('tabindex');
    place?.style.removeProperty('outline');
    place = undefined;
  };
  const goOn = () => {
    lost = undefined;
    if (!isLost()) return;
    const heading = [above, place && headingOf(place), headingOf(topOverlay() ?? document.body)].find(
      isVisible,
    );
    if (heading) goTo(heading);
  };
  const losses = new MutationObserver(() => {
    if (lost === focused || !isLost()) return;
    lost = focused;
    rest();
    clearTimeout(waiting);
    waiting = window.setTimeout(goOn, OTHERS_TAKE_IT_WITHIN);
  });

  document.addEventListener('focusin', remember);
  losses.observe(document.body, { childList: true, subtree: true });
  inject(DestroyRef).onDestroy(() => {
    document.removeEventListener('focusin', remember);
    losses.disconnect();
    clearTimeout(waiting);
  });
}
