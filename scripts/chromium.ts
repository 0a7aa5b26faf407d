import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

// The same engine without a window. The whole browser draws an address bar for every journey's
// phone, which nobody sees and which takes about a third of the processor.
const WINDOWLESS = 'chromium-headless-shell';

const NAMES = [
  WINDOWLESS,
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
];

function isProgram(file: string): boolean {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

function onPath(name: string): string | undefined {
  const path: string = process.env.PATH ?? '';
  return path
    .split(delimiter)
    .map((folder) => join(folder, name))
    .find(isProgram);
}

/** A browser that is there already. */
export function findChromium(): string | null {
  const chosen = process.env.CHROMIUM_PATH;
  if (chosen) return isProgram(chosen) ? chosen : null;
  for (const name of NAMES) {
    const file = onPath(name);
    if (file) return file;
  }
  return null;
}

/** Other installations may be under way, and a mirror may stumble. */
const PATIENCE = ['-o', 'DPkg::Lock::Timeout=600', '-o', 'Acquire::Retries=5'];

function install(apt: string): void {
  console.log('No Chromium found; installing it with apt-get …');
  const options = ['-y', '--no-upgrade', '--no-install-recommends'];
  const run = (...args: string[]) =>
    spawnSync(apt, [...PATIENCE, ...args], {
      stdio: ['ignore', 'ignore', 'inherit'],
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
  // A failure is told at the end; with an old list of packages the rest may still succeed.
  run('update');
  run('install', ...options, WINDOWLESS);
  if (!findChromium()) run('install', ...options, 'chromium');
}

/**
 * The browser that journeys and pictures need, installed from the system's packages if it is missing.
 * Without one the process ends, and says what to do.
 */
export function chromiumPath(): string {
  const chosen = process.env.CHROMIUM_PATH;
  const apt = onPath('apt-get');
  if (!findChromium() && !chosen && apt && process.getuid?.() === 0) install(apt);
  const found = findChromium();
  if (found) return found;
  console.error(
    chosen
      ? `CHROMIUM_PATH leads to no program: ${chosen}`
      : 'Chromium is missing. Install it (for example: sudo apt install chromium) or set CHROMIUM_PATH to a Chrome or Chromium program.',
  );
  process.exit(1);
}
