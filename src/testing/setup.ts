import { vi } from 'vitest';

// What the logger only notes would bury the results.
const quiet = () => undefined;
Object.assign(console, { info: quiet, debug: quiet });

// jsdom has no layout: what asks for it gets a quiet answer.
globalThis.matchMedia ??= vi.fn((media: string) => new FakeMediaQuery(media) as unknown as MediaQueryList);
class FakeObserver {
  readonly observe = quiet;
  readonly unobserve = quiet;
  readonly disconnect = quiet;
}
globalThis.ResizeObserver ??= FakeObserver;
globalThis.IntersectionObserver ??= FakeObserver as unknown as typeof IntersectionObserver;
Element.prototype.scrollIntoView ??= quiet;
Element.prototype.scrollTo ??= quiet;
Object.defineProperty(HTMLElement.prototype, 'innerText', {
  configurable: true,
  get(this: HTMLElement) {
    return this.textContent;
  },
});

class FakeMediaQuery extends EventTarget {
  readonly matches = false;
  constructor(readonly media: string) {
    super();
  }
}
