import { defineConfig } from 'vitest/config';

/** More workers take longer: each starts a pretended browser of its own. */
export default defineConfig({ test: { maxWorkers: 4 } });
