import { availableParallelism } from 'node:os';
import { resolve } from 'node:path';
import { defineConfig } from '@playwright/test';

const output = process.env.PHONE_OUTPUT ?? resolve(__dirname, '../e2e/output/phone');

export default defineConfig({
  testDir: process.env.FLOW_FOLDER ?? 'flows',
  testMatch: '*.flow.ts',
  outputDir: resolve(output, 'flows'),
  globalSetup: './prepare.ts',
  fullyParallel: true,
  workers: Math.min(2, availableParallelism()),
  timeout: 180_000,
  reporter: [
    [process.env.JOURNEY_REPORTER ?? 'list'],
    ['json', { outputFile: resolve(output, 'flows.json') }],
  ],
});
