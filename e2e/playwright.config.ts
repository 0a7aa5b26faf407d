import { availableParallelism } from 'node:os';
import { resolve } from 'node:path';
import { defineConfig } from '@playwright/test';
import { launchOptions, PHONE } from './kit/phone';

// Playwright empties its output folder first, so runs side by side each name their own.
const output = process.env.JOURNEY_OUTPUT ?? resolve(__dirname, 'output/latest');

export default defineConfig({
  testDir: process.env.JOURNEY_FOLDER ?? '.',
  testMatch: '*.journey.ts',
  outputDir: resolve(output, 'failures'),
  // Or what a journey that passed has made for itself would lie there too.
  preserveOutput: 'failures-only',
  fullyParallel: true,
  workers: Math.min(process.env.CI ? 7 : 4, availableParallelism()),
  // Whoever waits this long waits for nothing; a busy machine needs a good part of it.
  timeout: 180_000,
  expect: { timeout: 30_000 },
  retries: process.env.CI ? 2 : 0,
  reporter: [
    [process.env.JOURNEY_REPORTER ?? 'list'],
    ['json', { outputFile: resolve(output, 'journeys.json') }],
  ],
  use: {
    ...PHONE,
    // A quarter of the pixels to paint; marks are measured, not seen.
    deviceScaleFactor: 1,
    actionTimeout: 30_000,
    screenshot: 'only-on-failure',
    launchOptions: launchOptions(),
  },
});
