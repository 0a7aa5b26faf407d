import { createHash } from 'node:crypto';
import { mkdirSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { root, type Step, step } from './steps';

type BuildValues = Record<string, string>;

/** For an Android bundle that is only checked or measured. */
export const ANDROID_VALUES = { EXPO_PUBLIC_API_URL: 'https://api.quorvelin.example' };

/** All that a build writes into the code: the given values and those of the environment. */
export function buildValues(values: BuildValues): string {
  const all = Object.entries({ ...process.env, ...values });
  return JSON.stringify(all.filter(([name]) => name.startsWith('EXPO_PUBLIC_')).sort());
}

/** The step that builds the app as it is released. */
export function exportApp(
  platform: 'android' | 'web',
  folder: string,
  values: BuildValues,
  options: string[] = [],
): Step {
  // Metro caches code with the values already in it, and would give it to a build with other ones.
  const key = createHash('sha256').update(root).update(buildValues(values)).digest('hex');
  const cache = join(tmpdir(), `quorvelin-${key.slice(0, 12)}`);
  mkdirSync(cache, { recursive: true });
  const name = platform === 'web' ? 'browser build' : 'Android bundle';
  const args = ['export', '--platform', platform, '--output-dir', folder, ...options];
  return step(name, 'expo', args, { ...values, TMPDIR: cache });
}
