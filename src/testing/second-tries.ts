import { ASK_AGAIN_AFTER } from '@vylo/core/request/ask-again';
import { onTestFinished, vi } from 'vitest';

/** What is asked again after a lost answer waits for the returned function, and not for the clock. */
export function holdSecondTries(): () => void {
  // Angular's own timers go on.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  onTestFinished(() => void vi.useRealTimers());
  return () => void vi.advanceTimersByTime(ASK_AGAIN_AFTER);
}
