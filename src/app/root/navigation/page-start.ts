import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { topOverlay } from '@vylo/core/modals/modal.service';
import { goTo } from '@vylo/core/navigation/go-to';
import { Subject, timer } from 'rxjs';
import { map, switchMap, take, takeWhile } from 'rxjs/operators';
import { headingOf, isVisible } from './headings';
import { injectWindowTitle } from './window-title';

/** For how long a page may load before it has a heading. Milliseconds, and how often to look. */
const LOOK_AGAIN_AFTER = 100;
const LOOKS = 100;

/** Not every browser scrolls by keys where nothing takes the focus. */
function letKeysScroll(page: HTMLElement): void {
  for (const column of page.querySelectorAll<HTMLElement>('ion-content > .flex-layout')) {
    if (!column.querySelector('a, button, input')) column.tabIndex = 0;
  }
}

/** A page begins at its heading, also for ears and keys, and who goes back is where they were. */
export function startPagesAtTheirHeading(): void {
  const nameWindow = injectWindowTitle();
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

  const start = (element: HTMLElement) => {
    const active = document.activeElement;
    // A page may begin elsewhere, such as in its field.
    const isTaken = active !== document.body && !left?.contains(active) && isVisible(active);
    if (isTaken) return;
    // A heading that changes, since its page loads late, says so.
    if (element.matches('h1, h2, ion-title')) element.setAttribute('aria-live', 'polite');
    goTo(element);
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
      nameWindow(page, heading);
      // A dialog keeps the focus.
      if (!heading || isCovered) return;
      letKeysScroll(page);
      const place = places.get(page);
      // The browser itself reads the first page from its top.
      if (left) start(isVisible(place) ? place : heading);
    });
}
