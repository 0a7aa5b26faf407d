import { mkdirSync, readdirSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { programStep, root, type Step, step } from './steps';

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
  const name = platform === 'web' ? 'browser build' : 'Android bundle';
  const args = ['export', '--platform', platform, '--output-dir', folder, ...options];
  return step(name, 'expo', args, values);
}

/** Where an Android export keeps its scripts. */
export const SCRIPTS = '_expo/static/js/android';

/** The Android bundle as plain script, which Node can run too. */
export const exportAndroidScript = (folder: string, options: string[] = []): Step =>
  exportApp('android', folder, ANDROID_VALUES, ['--no-bytecode', '--no-minify', ...options]);

/** The same for one file that registers an app of its own. */
export function exportAndroidFile(file: string, folder: string): Step {
  const out = join(folder, SCRIPTS, 'index.js');
  mkdirSync(dirname(out), { recursive: true });
  const kind = [
    '--platform',
    'android',
    '--dev',
    'false',
    '--minify',
    'false',
    '--bytecode',
    'false',
  ];
  const args = ['export:embed', ...kind, '--entry-file', file, '--bundle-output', out];
  return step('smallest app', 'expo', args, ANDROID_VALUES);
}

/** Folder of the compiler by the machine's system. */
const COMPILERS: Partial<Record<NodeJS.Platform, string>> = {
  linux: 'linux64-bin/hermesc',
  darwin: 'osx-bin/hermesc',
  win32: 'win64-bin/hermesc.exe',
};

/** Makes of an exported script what the phone's engine runs, as the last step of a release. */
export function compileForPhone(folder: string): Step {
  const scripts = join(folder, SCRIPTS);
  const script = readdirSync(scripts).find((file) => file.endsWith('.js')) ?? '';
  const compiler = COMPILERS[process.platform] ?? '';
  const command = resolve(root, 'node_modules/hermes-compiler/hermesc', compiler);
  const out = join(folder, 'app.hbc');
  return programStep('bytecode', command, [
    '-w',
    '-O',
    '-emit-binary',
    '-out',
    out,
    join(scripts, script),
  ]);
}
