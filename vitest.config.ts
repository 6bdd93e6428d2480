import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    // Modals and messages live in the document, which files would otherwise share.
    isolate: true,
    // More workers take longer: each starts a pretended browser of its own.
    maxWorkers: 4,
    // A busy machine is no fault.
    retry: 2,
    testTimeout: 20_000,
    expect: { poll: { timeout: 10_000 } },
  },
});
