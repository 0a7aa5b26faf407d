import { createHash } from 'node:crypto';
import {
  existsSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { join, relative, resolve } from 'node:path';
import { buildValues, exportApp } from './exportApp';
import { ownFolder, root, type Step } from './steps';

/** The address that the browser build is compiled with; the sandbox puts its own in when it serves the files. */
export const API_PLACEHOLDER = 'http://quorvelin-api.invalid';

export const WEB_FOLDER = resolve(root, 'dist/web');

const stampFile = resolve(root, 'dist/web.stamp');
const sources = [
  'src',
  'assets',
  'index.ts',
  'app.config.ts',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
];

const values = { EXPO_PUBLIC_API_URL: API_PLACEHOLDER, EXPO_PUBLIC_APP_ENV: 'staging' };

function files(path: string): string[] {
  if (!existsSync(path)) return [];
  if (statSync(path).isFile()) return [path];
  return readdirSync(path)
    .sort()
    .flatMap((name) => files(join(path, name)));
}

function fingerprint(): string {
  const hash = createHash('sha256').update(buildValues(values));
  for (const file of sources.flatMap((source) => files(resolve(root, source)))) {
    if (/\.test\.tsx?$/.test(file)) continue;
    hash.update(relative(root, file)).update(readFileSync(file));
  }
  return hash.digest('hex');
}

/** A build that no other run touches, and that leaves most of the machine to the others. */
export function ownWebBuild(folder: string): Step {
  return exportApp('web', folder, values, ['--max-workers', '2']);
}

export interface WebBuild {
  step: Step;
  /** Puts the finished build in place of the old one. */
  finish(): void;
}

/** What there is to build, or null while the last build still fits the sources. */
export function planWebBuild(): WebBuild | null {
  const wanted = fingerprint();
  const built = existsSync(join(WEB_FOLDER, 'index.html')) && existsSync(stampFile);
  if (built && readFileSync(stampFile, 'utf8') === wanted) return null;
  // Built aside, so that a server that runs meanwhile keeps its files.
  const aside = ownFolder('web');
  return {
    step: exportApp('web', aside, values),
    finish() {
      rmSync(WEB_FOLDER, { recursive: true, force: true });
      renameSync(aside, WEB_FOLDER);
      writeFileSync(stampFile, wanted);
    },
  };
}
