// Everything CI runs. Stops at the first kind of failure and says what went wrong.
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { resolve } from 'node:path';
import { findChromium } from './chromium';
import { exportApp } from './exportApp';
import { root, runTogether, type Step, step } from './steps';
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
  if (!report) return { passed: 0, failed: 0 };
  const { numPassedTests, numFailedTests, numRuntimeErrorTestSuites } = report;
  return { passed: numPassedTests, failed: numFailedTests + numRuntimeErrorTestSuites };
}

function journeyTotals(): Totals & { flaky: number } {
  const report = read<{ stats: { expected: number; flaky: number; unexpected: number } }>(
    journeyReport,
  );
  const { expected, flaky, unexpected } = report?.stats ?? { expected: 0, flaky: 0, unexpected: 0 };
  return { passed: expected + flaky, failed: unexpected, flaky };
}

/** Ends with the totals as the last line, after the reason if something went wrong. */
function finish(code: number, reason = ''): never {
  const unit = unitTotals();
  const journeys = journeyTotals();
  const failedTests = unit.failed + journeys.failed;
  // A failed check that is no test still counts as one failure.
  const failed = code === 0 ? failedTests : Math.max(failedTests, 1);
  const line = `${unit.passed + journeys.passed} passed, ${failed} failed`;
  if (reason) console.error(`\n${reason}\n`);
  if (process.env.TOTALS_FILE) writeFileSync(process.env.TOTALS_FILE, `${line}\n`);
  else console.log(line);
  process.exit(code);
}

/** Runs steps side by side. When one fails, nothing else is worth waiting for. */
async function pass(steps: Step[]): Promise<string> {
  const results = await runTogether(steps);
  const failure = results.find(({ code }) => code !== 0);
  if (failure) {
    // Hundreds of files that passed would hide the one that did not.
    const output = failure.output.replace(/^PASS .*\n/gm, '').trim();
    finish(failure.code, `${failure.step.name} failed:\n\n${output}`);
  }
  return results.map(({ output }) => output).join('\n');
}

async function main() {
  rmSync(reports, { recursive: true, force: true });
  mkdirSync(reports, { recursive: true });
  const workers = Math.min(5, availableParallelism());
  const webBuild = planWebBuild();
  await pass([
    step('lint and format', 'biome', ['ci', '--colors=off', '--max-diagnostics=40']),
    step('types, phone', 'tsc', ['-p', 'tsconfig.json', '--pretty', 'false']),
    step('types, browser', 'tsc', ['-p', 'tsconfig.web.json', '--pretty', 'false']),
    step('unit tests', 'jest', ['--json', `--outputFile=${unitReport}`, `--maxWorkers=${workers}`]),
    exportApp('android', 'dist/android', { EXPO_PUBLIC_API_URL: 'https://api.quorvelin.example' }),
    ...(webBuild ? [webBuild.step] : []),
    ...(findChromium() ? [] : [step('Chromium', 'tsx', ['scripts/installChromium.ts'])]),
  ]);
  webBuild?.finish();

  const output = await pass([
    step('journeys', 'playwright', ['test', '--config', 'e2e/playwright.config.ts'], {
      JOURNEY_REPORT: journeyReport,
    }),
  ]);
  const { passed, flaky } = journeyTotals();
  if (flaky > 0) console.log(output);
  if (unitTotals().passed === 0 || passed === 0) finish(1, 'A runner ended without its report.');
  finish(0);
}

main().catch((error: Error) => finish(1, error.stack));
