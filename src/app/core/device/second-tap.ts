/**
 * Milliseconds. Who taps twice out of habit is quicker, who has seen what came is not.
 * The events themselves do not tell: phones count no taps.
 */
export const DOUBLE_TAP = 500;

let lastTap = -Infinity;

/** Whether a tap is the second half of a double tap, for buttons in whose place the next one comes. */
export function isSecondTap({ timeStamp }: Event): boolean {
  if (timeStamp - lastTap < DOUBLE_TAP) return true;
  lastTap = timeStamp;
  return false;
}
