import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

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
  if (chosen) {
    if (isProgram(chosen)) return chosen;
    throw new Error(`CHROMIUM_PATH leads to no program: ${chosen}`);
  }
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
  for (const args of [['update'], ['install', '-y', '--no-install-recommends', 'chromium']]) {
    // A failure is told at the end; with an old list of packages the second may still succeed.
    spawnSync(apt, [...PATIENCE, ...args], {
      stdio: ['ignore', 'ignore', 'inherit'],
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
  }
}

/** The browser that journeys and previews run in; installed from the system's packages if missing. */
export function chromiumPath(): string {
  let found = findChromium();
  const apt = onPath('apt-get');
  if (!found && apt && process.getuid?.() === 0) {
    install(apt);
    found = findChromium();
  }
  if (found) return found;
  throw new Error(
    'Chromium is missing. Install it (for example: sudo apt install chromium) or set CHROMIUM_PATH to a Chrome or Chromium program.',
  );
}
