import { mkdirSync } from 'node:fs';
import { resolve } from 'node:path';
import { root, type Step, step } from './steps';

// Metro caches code in the system's temporary folder with the build values already written into it.
// Whoever built there before would lend us theirs, so these builds keep a cache of their own.
const cache = resolve(root, 'dist/cache');

/** The step that builds the app as it is released. */
export function exportApp(
  platform: 'android' | 'web',
  folder: string,
  values: Record<string, string>,
): Step {
  mkdirSync(cache, { recursive: true });
  const name = platform === 'web' ? 'browser build' : 'Android bundle';
  const args = ['export', '--platform', platform, '--output-dir', folder];
  return step(name, 'expo', args, { ...values, TMPDIR: cache });
}
