import { posix } from 'node:path';
import { IMPORT_TABLE } from './importTable';

const IMPORT = /\b(?:from|import|require)\s*\(?\s*['"](\.[^'"]*)['"]/g;
const COMMENT = /^[ \t]*(?:\/\/.*|\/\*[\s\S]*?\*\/)/gm;
const TEST_CODE = /\.test\.tsx?$|\/testing(\.tsx?$|\/)|Testing\.tsx?$/;
const BROWSER_TWIN = /\.web\.tsx?$/;

/**
 * What Hermes lacks and has a name of its own. Iterator helpers share theirs with arrays, so only
 * types can tell: tsconfig.hermes.json leaves them out, with everything else after ES2023.
 */
const MISSING_ON_HERMES =
  /\btoSorted\b|\b(?:Object|Map)\.groupBy\b|\bArray\.fromAsync\b|\bIntl\.Segmenter\b|\bWebAssembly\./g;

/** What is wrong with a file of src/, given by its path from the root; one line for each fault. */
export function sourceFaults(file: string, source: string): string[] {
  const folder = file.split('/')[1] ?? '';
  const allowed = IMPORT_TABLE.get(folder);
  if (!allowed) return [`${file}: src/${folder} is not in scripts/rules/importTable.ts`];

  const code = source.replace(COMMENT, (comment) => comment.replace(/.+/g, ''));
  const isTest = TEST_CODE.test(file);
  const faults: string[] = [];
  const report = (index: number, fault: string) =>
    faults.push(`${file}:${code.slice(0, index).split('\n').length}: ${fault}`);

  for (const { 1: path = '', index } of code.matchAll(IMPORT)) {
    const [top = '', other = ''] = posix.join(posix.dirname(file), path).split('/');
    if (top === 'src') {
      if (other === folder || allowed.includes(other)) continue;
      report(index, `${folder} may not import ${other} (scripts/rules/importTable.ts)`);
    } else if (top !== 'assets' && !isTest) {
      report(index, `the app may not import ${top}`);
    }
  }
  if (!isTest && !BROWSER_TWIN.test(file)) {
    for (const { 0: name, index } of code.matchAll(MISSING_ON_HERMES)) {
      report(index, `Hermes, the phone's engine, lacks ${name.replace(/\.$/, '')}`);
    }
  }
  return faults;
}
