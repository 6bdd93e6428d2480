import { availableParallelism } from 'node:os';
import { defineConfig } from '@playwright/test';
import { browserPath } from './e2e/browser.ts';
import { findFreePort } from './tools/ports.mjs';

// The workers read this file again, and must not look for another one.
const port = Number((process.env['E2E_PORT'] ??= String(await findFreePort())));

export default defineConfig({
  testDir: 'e2e',
  testMatch: '**/*.journey.ts',
  fullyParallel: true,
  forbidOnly: Boolean(process.env['CI']),
  // A container may have few of its machine's processors.
  workers: availableParallelism(),
  // A busy machine needs them. The app gives up a request after 30 seconds: what only then goes on is to fail here.
  timeout: 180_000,
  expect: { timeout: 25_000 },
  reporter: [['list']],
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 390, height: 844 },
    locale: 'de-CH',
    timezoneId: 'Europe/Zurich',
    contextOptions: { reducedMotion: 'reduce' },
    hasTouch: true,
    isMobile: true,
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: browserPath(),
      args: ['--no-sandbox', '--disable-gpu', '--disable-software-rasterizer'],
    },
  },
  webServer: {
    command: `node --import tsx local/main.ts --port ${port} --app dist/journeys/browser`,
    url: `http://localhost:${port}`,
    reuseExistingServer: false,
  },
});
