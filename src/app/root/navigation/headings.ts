/** `checkVisibility` would say so, too, but not before iOS 17.4. */
export const isVisible = (element: Element | null | undefined): element is HTMLElement =>
  Boolean(element?.getClientRects().length);

export const headingOf = (page: HTMLElement): HTMLElement | undefined =>
  ['h1', 'ion-title:not([aria-hidden=true])', 'h2']
    .flatMap((kind) => [...page.querySelectorAll<HTMLElement>(kind)])
    .find((heading) => isVisible(heading) && heading.textContent.trim());
