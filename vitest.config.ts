import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    isolate: false,
    // Each worker loads the frameworks anew.
    maxWorkers: 4,
    // Frames are left alone: src/testing/setup.ts.
    fakeTimers: { toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] },
    testTimeout: 20_000,
    expect: { poll: { timeout: 10_000 } },
  },
});
