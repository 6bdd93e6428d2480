import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Title } from '@angular/platform-browser';
import { topOverlay } from '@vylo/core/modals/modal.service';
import { environment } from '@vylo/core/settings/environment';
import { Subject, timer } from 'rxjs';
import { map, switchMap, take, takeWhile } from 'rxjs/operators';
import { injectWindowName } from './window-name';

const APP = environment.name === 'production' ? 'Vylo' : `Vylo App [${environment.name}]`;

/** For how long a page may load before it has a heading. Milliseconds, and how often to look. */
const LOOK_AGAIN_AFTER = 100;
const LOOKS = 100;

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

/** Not every browser scrolls by keys where nothing takes the focus. */
function letKeysScroll(page: HTMLElement): void {
  for (const column of page.querySelectorAll<HTMLElement>('ion-content > .flex-layout')) {
    if (!column.querySelector('a, button, input')) column.tabIndex = 0;
  }
}

/**
 * A page begins at its heading, also for ears and keys, and who goes back is where they were.
 * The title of the window names the page, or its service.
 */
export function startPagesAtTheirHeading(): void {
  const title = inject(Title);
  const windowName = injectWindowName();
  const destroyRef = inject(DestroyRef);
  /** What was pressed last on each page. Not every browser gives it the focus. */
  const places = new WeakMap<HTMLElement, HTMLElement>();
  const entered = new Subject<HTMLElement>();
  let pressed: HTMLElement | undefined;
  let left: HTMLElement | undefined;

  // These events do not bubble.
  const listen = <E extends Event>(type: string, listener: (event: E) => void) => {
    document.addEventListener(type, listener as EventListener, true);
    destroyRef.onDestroy(() => document.removeEventListener(type, listener as EventListener, true));
  };
  listen<MouseEvent>('click', ({ target }) => {
    pressed = (target as Element).closest<HTMLElement>('button, a, [tabindex]') ?? undefined;
  });
  const isPage = (target: EventTarget | null): target is HTMLElement =>
    target instanceof HTMLElement && !target.closest('ion-modal, ion-popover');
  listen('ionViewWillLeave', ({ target }) => {
    if (!isPage(target)) return;
    left = target;
    if (pressed && left.contains(pressed)) places.set(left, pressed);
  });
  listen('ionViewDidEnter', ({ target }) => {
    if (isPage(target)) entered.next(target);
  });

  let shown: { page: HTMLElement; heading: HTMLElement | undefined } | undefined;
  let name: string | undefined;
  const nameWindow = () => {
    if (!shown) return;
    // What came of a request has a heading of its own.
    if (!shown.heading?.isConnected) shown.heading = headingOf(shown.page);
    const newName = windowName(shown.heading?.textContent.trim());
    // Most of what changes on a page is something else.
    if (newName === name) return;
    name = newName;
    title.setTitle(name ? `${name} · ${APP}` : APP);
  };
  /** A heading may say first that its page is loading, and then follows the language. */
  const changes = new MutationObserver(nameWindow);
  destroyRef.onDestroy(() => changes.disconnect());

  const start = (element: HTMLElement) => {
    const active = document.activeElement;
    // A page may begin elsewhere, such as in its field.
    const isTaken = active !== document.body && !left?.contains(active) && isVisible(active);
    if (!isTaken) goTo(element);
  };
  entered
    .pipe(
      switchMap((page) =>
        timer(0, LOOK_AGAIN_AFTER).pipe(
          take(LOOKS),
          map(() => ({ page, heading: headingOf(page), isCovered: Boolean(topOverlay()) })),
          takeWhile(({ heading, isCovered }) => !heading || isCovered, true),
        ),
      ),
      takeUntilDestroyed(),
    )
    .subscribe(({ page, heading, isCovered }) => {
      shown = { page, heading };
      nameWindow();
      changes.disconnect();
      changes.observe(page, { characterData: true, childList: true, subtree: true });
      // A dialog keeps the focus.
      if (!heading || isCovered) return;
      letKeysScroll(page);
      const place = places.get(page);
      // The browser itself reads the first page from its top.
      if (left) start(isVisible(place) ? place : heading);
    });
}
