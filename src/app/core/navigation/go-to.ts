import { topOverlay } from '../modals/modal.service';

/**
 * Ears and keys go on from here, with what takes the place of what was pressed. Call it as soon as that is drawn.
 * A dialog above it keeps the focus.
 */
export function goTo(element: HTMLElement): void {
  const dialog = topOverlay();
  if (dialog && !dialog.contains(element)) return;
  if (element.tabIndex < 0) element.tabIndex = -1;
  // The caret of what vanished has fallen to what comes after. Screen readers would silently follow it there, and then
  // have nothing new to say when the focus arrives.
  getSelection()?.removeAllRanges();
  element.focus({ preventScroll: true });
}
