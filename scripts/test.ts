// Everything CI runs. Stops at the first kind of failure and says what went wrong.
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { chromiumPath } from './chromium';
import { root, runTogether, type StepResult, step } from './steps';
import { planWebBuild } from './webBuild';

const reports = resolve(root, 'dist/reports');
const unitReport = resolve(reports, 'unit.json');
const journeyReport = resolve(reports, 'journeys.json');

interface Totals {
  passed: number;
  failed: number;
}

function read<T>(file: string): T | null {
  try {
    return JSON.parse(readFileSync(file, 'utf8')) as T;
  } catch {
    return null;
  }
}

function unitTotals(): Totals {
  const report = read<{
    numPassedTests: number;
    numFailedTests: number;
    numRuntimeErrorTestSuites: number;
  }>(unitReport);
  return {
    passed: report?.numPassedTests ?? 0,
    failed: (report?.numFailedTests ?? 0) + (report?.numRuntimeErrorTestSuites ?? 0),
  };
}

function journeyTotals(): Totals {
  const stats = read<{ stats: { expected: number; flaky: number; unexpected: number } }>(
    journeyReport,
  )?.stats;
  return { passed: (stats?.expected ?? 0) + (stats?.flaky ?? 0), failed: stats?.unexpected ?? 0 };
}

function finish(failure: StepResult | Error | null): never {
  const unit = unitTotals();
  const journeys = journeyTotals();
  const passed = unit.passed + journeys.passed;
  let failed = unit.failed + journeys.failed;
  if (failure instanceof Error) console.error(`\n${failure.message}`);
  else if (failure) console.error(`\n${failure.step.name} failed:\n\n${failure.output.trim()}\n`);
  // A failed check that is no test still counts as one failure.
  if (failure && failed === 0) failed = 1;
  const line = `${passed} passed, ${failed} failed`;
  writeFileSync(resolve(reports, 'totals.txt'), `${line}\n`);
  console.log(line);
  process.exit(failure ? (failure instanceof Error ? 1 : failure.code) : 0);
}

async function main() {
  rmSync(reports, { recursive: true, force: true });
  mkdirSync(reports, { recursive: true });
  const webBuild = planWebBuild();
  const checks = [
    step('lint and format', 'biome', ['ci', '--colors=off', '--max-diagnostics=40']),
    step('types, phone', 'tsc', ['-p', 'tsconfig.json', '--pretty', 'false']),
    step('types, browser', 'tsc', ['-p', 'tsconfig.web.json', '--pretty', 'false']),
    step('unit tests', 'jest', ['--json', `--outputFile=${unitReport}`, '--maxWorkers=5']),
    step(
      'Android bundle',
      'expo',
      ['export', '--platform', 'android', '--output-dir', 'dist/android'],
      {
        EXPO_PUBLIC_API_URL: 'https://api.quorvelin.example',
      },
    ),
    ...(webBuild ? [webBuild.step] : []),
  ];
  // The browser may have to be installed; that goes on while the checks run.
  let browser = '';
  try {
    browser = chromiumPath();
  } catch (error) {
    finish(error as Error);
  }
  const failed = (await runTogether(checks)).find((result) => result.code !== 0);
  if (failed) finish(failed);
  webBuild?.finish();

  const journeys = step(
    'journeys',
    'playwright',
    ['test', '--config', 'e2e/playwright.config.ts'],
    {
      CHROMIUM_PATH: browser,
      JOURNEY_REPORT: journeyReport,
    },
  );
  const [result] = await runTogether([journeys]);
  finish(result && result.code !== 0 ? result : null);
}

void main();
