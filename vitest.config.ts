import { defineConfig } from 'vitest/config';

// Neither Swiss nor UTC: a time that is read in the zone of the device turns a test red.
process.env['TZ'] = 'America/New_York';

export default defineConfig({
  test: {
    isolate: false,
    // From Node.js 25 on, its own storage would stand before that of the pretended browser.
    execArgv: 'localStorage' in globalThis ? ['--no-webstorage'] : [],
    // What passing tests report is expected, and would bury what matters.
    silent: 'passed-only',
    // Each worker loads the frameworks anew.
    maxWorkers: 4,
    // Frames are left alone: src/testing/setup.ts.
    fakeTimers: { toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] },
    testTimeout: 20_000,
    clearMocks: true,
    expect: { poll: { timeout: 10_000 } },
  },
});
