import { topOverlay } from '../modals/modal.service';

/** Until screen readers know that what was pressed is gone. Milliseconds. */
const KNOWN_AFTER = 1000;

/**
 * Ears and keys go on from here, with what takes the place of what was pressed. Call it as soon as that is drawn.
 * A dialog above it keeps the focus.
 */
export function goTo(element: HTMLElement): void {
  const dialog = topOverlay();
  if (dialog && !dialog.contains(element)) return;
  const isControl = element.tabIndex >= 0;
  if (!isControl) element.tabIndex = -1;
  element.focus({ preventScroll: true });
  // Screen readers of phones follow no caret.
  if (!isControl && !matchMedia('(pointer: coarse)').matches) putCaretBefore(element);
}

/**
 * When the caret's place vanishes, some screen readers silently follow it to where it is next, and have nothing new to
 * say when the focus arrives there. So it is not at the words themselves, but in an empty place before them.
 */
function putCaretBefore(element: HTMLElement): void {
  const place = document.createElement('span');
  place.tabIndex = -1;
  place.style.position = 'absolute';
  element.prepend(place);
  getSelection()?.collapse(place);
  setTimeout(() => place.remove(), KNOWN_AFTER);
}
