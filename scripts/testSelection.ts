import { readdirSync } from 'node:fs';
import { dirname, join, relative, resolve } from 'node:path';
import { root } from './steps';

export interface Selection {
  unitTests: string[];
  journeys: string[];
  /** What is tried on the fake phone. */
  flows: string[];
  /** Where journeys or flows from outside the repository lie. */
  outsideFolder?: string;
}

/**
 * Whether a test, named by its path in the repository, is asked for by a name: a feature such as
 * "chat", with its family in the sandbox; the beginning of a path inside one; or a path of its own.
 */
export function belongsTo(name: string, file: string): boolean {
  const wanted = name.replace(/\/$/, '');
  if (wanted.includes('/'))
    return ['', 'src/', 'e2e/'].some((top) => file.startsWith(top + wanted));
  const [top, ...inner] = file.split('/');
  if (top === wanted) return true;
  if (top !== 'sandbox') return inner[0] === wanted;
  return inner.some((part) => part.startsWith(wanted) && !/^[a-z]/.test(part.slice(wanted.length)));
}

function filesIn(folder: string): string[] {
  return readdirSync(join(root, folder), { withFileTypes: true }).flatMap((entry) => {
    const path = `${folder}/${entry.name}`;
    if (path === 'e2e/output') return [];
    return entry.isDirectory() ? filesIn(path) : [path];
  });
}

const isJourney = (file: string) => file.endsWith('.journey.ts');
const isFlow = (file: string) => file.endsWith('.flow.ts');
const isUnitTest = (file: string) => /\.test\.tsx?$/.test(file);

/** The tests of some names. A journey or flow outside the repository is run alone. */
export function selectTests(names: string[]): Selection {
  const paths = names.map((name) => relative(root, resolve(root, name)));
  const outside = paths.find((path) => path.startsWith('..') && (isJourney(path) || isFlow(path)));
  if (outside) {
    if (names.length > 1) throw new Error('A test outside the repository runs alone.');
    const file = resolve(root, outside);
    const [journeys, flows] = isFlow(file) ? [[], [file]] : [[file], []];
    return { unitTests: [], journeys, flows, outsideFolder: dirname(file) };
  }
  const all = ['src', 'sandbox', 'scripts', 'e2e', 'phone']
    .flatMap(filesIn)
    .filter((file) => isJourney(file) || isFlow(file) || isUnitTest(file));
  const unknown = paths.find((name) => !all.some((file) => belongsTo(name, file)));
  if (unknown !== undefined) throw new Error(`No test belongs to "${unknown}".`);
  const files = all
    .filter((file) => paths.some((name) => belongsTo(name, file)))
    .map((file) => join(root, file));
  return {
    unitTests: files.filter(isUnitTest),
    journeys: files.filter(isJourney),
    flows: files.filter(isFlow),
  };
}
