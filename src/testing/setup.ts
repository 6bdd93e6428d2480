import { afterAll, afterEach, vi } from 'vitest';

// By itself it gives up after a second, which a busy machine needs for less.
const { waitFor } = vi;
vi.waitFor = (callback, options = 10_000) => waitFor(callback, options);

// Test files share a document and the modules that they load: a pretended browser for each takes five times as long.
afterEach(() => {
  vi.useRealTimers();
  localStorage.clear();
  sessionStorage.clear();
});
afterAll(async () => {
  // Some components fetch ahead what they may need.
  await vi.dynamicImportSettled();
  isOver = true;
  vi.waitFor = waitFor;
  document.body.replaceChildren();
});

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

// The kit waits for one frame after the other. A test with a clock of its own would stop the frames for all that
// follow; while two always wait for the next one, it cannot.
let isOver = false;
const keepDrawing = () => void (isOver || requestAnimationFrame(keepDrawing));
keepDrawing();
keepDrawing();

class FakeMediaQuery extends EventTarget {
  readonly matches = false;
  constructor(readonly media: string) {
    super();
  }
}
