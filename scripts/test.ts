// Everything CI runs or, given names, the tests of those features alone. Stops at the first kind of
// failure and says what went wrong.
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { findChromium } from './chromium';
import { compileForPhone, exportAndroidScript } from './exportApp';
import { ruleSteps } from './rules/steps';
import { ownFolder, root, runTogether, type Step, step } from './steps';
import { selectTests } from './testSelection';
import { ownWebBuild, planWebBuild } from './webBuild';

const HELP = `npm test                     everything
npm test -- chat social      the unit tests and journeys of these features
npm test -- chat/inbox       those whose path begins so; a journey may lie outside the repository
npm test -- phone            the Android bundle on a fake phone; phone/flows/voice for one flow
  --unit, --journeys         one kind only
  -g <text>                  only tests whose title matches
  --repeat <times>           each journey several times
  --trace                    keeps Playwright's trace of a journey that fails`;

/** Reports, and what a failed journey leaves to look at. Gone after a run where none did. */
const output = resolve(root, `e2e/output/run-${process.pid}`);
/**
 * The unit report lies inside the output folder like the other two, so it vanishes with that
 * folder and must be read before.
 */
const unitReport = resolve(output, 'unit.json');
const journeyReport = resolve(output, 'journeys.json');
const flowReport = resolve(output, 'flows.json');

interface Totals {
  passed: number;
  failed: number;
}

/**
 * Gives null for a file that is missing or is no valid JSON, so totals can be asked for at any
 * moment, even before a runner has started. The type is the caller's word; nothing checks the
 * shape.
 */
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
  // A test file that breaks before its tests run has no failed tests to count, so it adds one
  // failure itself: 2 failed tests and 1 such file make 3.
  return { passed: numPassedTests, failed: numFailedTests + numRuntimeErrorTestSuites };
}

/**
 * A flaky test failed first and passed on a retry. It counts as passed and is also given apart: 3
 * expected and 1 flaky make 4 passed, 0 failed, 1 flaky.
 */
function playwrightTotals(file: string): Totals & { flaky: number } {
  const report = read<{ stats: { expected: number; flaky: number; unexpected: number } }>(file);
  const { expected, flaky, unexpected } = report?.stats ?? { expected: 0, flaky: 0, unexpected: 0 };
  return { passed: expected + flaky, failed: unexpected, flaky };
}

/** Ends with the totals as the last line, after the reason if something went wrong. */
function finish(code: number, reason = ''): never {
  // All three reports are read before the folder that holds them is removed below.
  const unit = unitTotals();
  const journeys = playwrightTotals(journeyReport);
  const flows = playwrightTotals(flowReport);
  const failedTests = unit.failed + journeys.failed + flows.failed;
  // A failed check that is no test still counts as one failure.
  const failed = code === 0 ? failedTests : Math.max(failedTests, 1);
  const line = `${unit.passed + journeys.passed + flows.passed} passed, ${failed} failed`;
  // A flaky journey keeps the folder although the run may succeed. Failed unit tests alone do not
  // keep it.
  if (journeys.failed + journeys.flaky + flows.failed === 0)
    rmSync(output, { recursive: true, force: true });
  if (reason) console.error(`\n${reason}\n`);
  // With TOTALS_FILE set, the line goes to that file instead of the standard output; the reason is
  // printed either way.
  if (process.env.TOTALS_FILE) writeFileSync(process.env.TOTALS_FILE, `${line}\n`);
  else console.log(line);
  // Leaving the process here is what makes the return type never: callers need no return after
  // finish.
  process.exit(code);
}

/** Runs steps side by side. When one fails, nothing else is worth waiting for. */
async function pass(steps: Step[]): Promise<string> {
  const results = await runTogether(steps);
  // Only the first failure among the results is reported, and its exit code becomes that of the
  // whole run.
  const failure = results.find(({ code }) => code !== 0);
  if (failure) {
    // Hundreds of files that passed would hide the one that did not.
    const said = failure.output.replace(/^PASS .*\n/gm, '').trim();
    finish(failure.code, `${failure.step.name} failed:\n\n${said}`);
  }
  // Reached only when every step ended with 0, so code after a call of pass may rely on what its
  // steps built.
  return results.map((result) => result.output).join('\n');
}

/**
 * The report path given here is the one that unitTotals reads later.
 */
const unitStep = (...args: string[]) =>
  step('unit tests', 'jest', ['--json', `--outputFile=${unitReport}`, ...args]);

const journeyStep = (args: string[], env: Record<string, string>) =>
  step('journeys', 'playwright', ['test', '--config', 'e2e/playwright.config.ts', ...args], {
    JOURNEY_OUTPUT: output,
    ...env,
  });

/**
 * The build folder must already be filled by exportAndroidScript, so this step belongs in a later
 * pass than the export.
 */
const flowStep = (build: string, args: string[] = [], env: Record<string, string> = {}) =>
  step('phone', 'playwright', ['test', '--config', 'phone/playwright.config.ts', ...args], {
    PHONE_BUILD: build,
    PHONE_OUTPUT: output,
    ...env,
  });

/**
 * An empty list when Chromium is there, so that callers can spread the result among their steps.
 */
const chromiumSteps = () =>
  findChromium() ? [] : [step('Chromium', 'tsx', ['scripts/installChromium.ts'])];

/**
 * Works in three passes: checks and builds, then unit tests and the phone, then the journeys by
 * themselves. Steps within one pass run side by side and must not need each other's results.
 */
async function testEverything(): Promise<void> {
  const webBuild = planWebBuild();
  const androidBuild = ownFolder('android');
  await pass([
    step('lint and format', 'biome', ['ci', '--colors=off', '--max-diagnostics=40']),
    step('types, phone', 'tsc', ['-p', 'tsconfig.json', '--pretty', 'false']),
    step('types, browser', 'tsc', ['-p', 'tsconfig.web.json', '--pretty', 'false']),
    ...ruleSteps(),
    exportAndroidScript(androidBuild),
    ...(webBuild ? [webBuild.step] : []),
    ...chromiumSteps(),
  ]);
  // Comes after the pass because a failed build ends the process there and never gets this far.
  // Without a planned build there is nothing to finish.
  webBuild?.finish();

  const briefly = { JOURNEY_REPORTER: 'dot' };
  await pass([
    unitStep(`--maxWorkers=${Math.min(5, availableParallelism())}`),
    flowStep(androidBuild, [], briefly),
    compileForPhone(androidBuild),
  ]);
  // The output of the journeys is held back and shown only if one was flaky, as a success has
  // nothing more to tell than the totals.
  const said = await pass([journeyStep([], briefly)]);
  const journeys = playwrightTotals(journeyReport);
  if (journeys.flaky > 0) console.log(said);
  // Exit codes of 0 are not enough: a missing report reads as zero passes, so passes of 120, 0 and
  // 8 fail the run.
  const passed = [unitTotals(), journeys, playwrightTotals(flowReport)].map((kind) => kind.passed);
  if (passed.includes(0)) finish(1, 'A runner ended without its report.');
}

/**
 * A function rather than a constant, so that an unknown option throws inside main and is answered
 * with the help text.
 */
const readArguments = () =>
  parseArgs({
    allowPositionals: true,
    options: {
      unit: { type: 'boolean' },
      journeys: { type: 'boolean' },
      grep: { type: 'string', short: 'g' },
      repeat: { type: 'string' },
      trace: { type: 'boolean' },
    },
  });

/** What Playwright is told about some journeys or flows. */
const playwrightArgs = (files: string[], { grep, repeat }: { grep?: string; repeat?: string }) => [
  ...files.map((file) => file.replace(/[^\w/]/g, '\\$&')),
  '--workers=2',
  '--retries=0',
  '--pass-with-no-tests',
  ...(grep ? [`--grep=${grep}`] : []),
  ...(repeat ? [`--repeat-each=${repeat}`] : []),
];

/** Light enough for several people to run at once in one checkout. */
async function testSome({ positionals, values }: ReturnType<typeof readArguments>): Promise<void> {
  const selection = selectTests(positionals);
  // Each option empties the other kinds, and either one drops the flows. Both together leave
  // nothing to run, which the check at the end turns into a failure.
  const unitTests = values.journeys ? [] : selection.unitTests;
  const journeys = values.unit ? [] : selection.journeys;
  const flows = values.unit || values.journeys ? [] : selection.flows;
  const [webBuild, androidBuild] = [ownFolder('web'), ownFolder('android')];
  const title = values.grep ? ['--testNamePattern', values.grep] : [];
  await pass([
    ...(unitTests.length > 0
      ? [unitStep('--maxWorkers=2', ...title, '--runTestsByPath', ...unitTests)]
      : []),
    ...(journeys.length > 0 ? [ownWebBuild(webBuild), ...chromiumSteps()] : []),
    ...(flows.length > 0 ? [exportAndroidScript(androidBuild, ['--max-workers', '2'])] : []),
  ]);
  const outside = selection.outsideFolder;
  if (journeys.length > 0) {
    // Playwright reads file arguments as regular expressions, so playwrightArgs escapes them:
    // inbox.journey.ts becomes inbox\.journey\.ts.
    const args = playwrightArgs(journeys, values);
    if (values.trace) args.push('--trace=retain-on-failure');
    const env = { JOURNEY_BUILD: webBuild, ...(outside && { JOURNEY_FOLDER: outside }) };
    console.log(await pass([journeyStep(args, env)]));
  }
  if (flows.length > 0) {
    const env = outside ? { FLOW_FOLDER: outside } : {};
    console.log(await pass([flowStep(androidBuild, playwrightArgs(flows, values), env)]));
  }
  // Playwright may pass without tests here, since a title can match in one kind and not in
  // another. Passes of 0, 0 and 3 are fine; only three zeros fail.
  const ran = [unitTotals(), playwrightTotals(journeyReport), playwrightTotals(flowReport)];
  if (ran.every(({ passed }) => passed === 0)) finish(1, 'No such test has run.');
}

async function main() {
  // Process ids come round again, and an old report left under the same one would be counted in
  // the totals.
  rmSync(output, { recursive: true, force: true });
  mkdirSync(output, { recursive: true });
  const wishes = readArguments();
  if (wishes.positionals.length > 0) await testSome(wishes);
  else if (Object.keys(wishes.values).length > 0)
    throw new Error('Options need a name to go with.');
  else await testEverything();
  finish(0);
}

// Errors thrown on the way, such as a name that no test belongs to, end here with their message,
// the help text and the totals.
main().catch((error: Error) => finish(1, `${error.message}\n\n${HELP}`));
