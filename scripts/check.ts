// Lint, format and types in a few seconds.
import { ruleSteps } from './rules/steps';
import { runTogether, step } from './steps';

async function main() {
  const results = await runTogether([
    step('lint and format', 'biome', ['check', '--max-diagnostics=40', ...process.argv.slice(2)]),
    step('types, phone', 'tsc', ['-p', 'tsconfig.json']),
    step('types, browser', 'tsc', ['-p', 'tsconfig.web.json']),
    ...ruleSteps(),
  ]);
  // Results are searched in their own order, so when several steps fail only the first one's
  // output and exit code are passed on; with none failed, the code is 0.
  const failed = results.find((result) => result.code !== 0);
  if (failed) console.error(failed.output);
  process.exit(failed?.code ?? 0);
}

void main();
