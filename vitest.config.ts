import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    // More workers take longer: each starts a pretended browser of its own.
    maxWorkers: 4,
    // A busy machine is no fault.
    testTimeout: 20_000,
    expect: { poll: { timeout: 10_000 } },
  },
});
