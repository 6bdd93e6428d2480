/** `checkVisibility` would say so, too, but not before iOS 17.4. */
export const isVisible = (element: Element | null | undefined): element is HTMLElement =>
  Boolean(element?.getClientRects().length);

export const headingOf = (page: HTMLElement): HTMLElement | undefined =>
  ['h1', 'ion-title:not([aria-hidden=true])', 'h2']
    .flatMap((kind) => [...page.querySelectorAll<HTMLElement>(kind)])
    .find((heading) => isVisible(heading) && heading.textContent.trim());

/** Lets ears and keys go on from here. A heading that changes, since its page loads late, says so. */
export function goTo(element: HTMLElement): void {
  if (element.tabIndex < 0) element.tabIndex = -1;
  if (element.matches('h1, h2, ion-title')) element.setAttribute('aria-live', 'polite');
  element.focus({ preventScroll: true });
}
