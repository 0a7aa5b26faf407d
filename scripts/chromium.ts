import { execFileSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

function onPath(name: string): string | null {
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    const file = join(folder, name);
    try {
      accessSync(file, constants.X_OK);
      return file;
    } catch {
      // Not here; the next folder may have it.
    }
  }
  return null;
}

function find(): string | null {
  const chosen = process.env.CHROMIUM_PATH;
  if (chosen) return chosen;
  for (const name of NAMES) {
    const file = onPath(name);
    if (file) return file;
  }
  return null;
}

/** The browser that journeys and previews run in; installed from the system's packages if missing. */
export function chromiumPath(): string {
  const found = find();
  if (found) return found;
  const apt = onPath('apt-get');
  if (apt && process.getuid?.() === 0) {
    console.log('No Chromium found; installing it with apt-get …');
    try {
      execFileSync(apt, ['update'], { stdio: 'ignore' });
      execFileSync(apt, ['install', '-y', '--no-install-recommends', 'chromium'], {
        stdio: ['ignore', 'ignore', 'inherit'],
        env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
      });
    } catch {
      // The message below says what to do.
    }
    const installed = find();
    if (installed) return installed;
  }
  throw new Error(
    'Chromium is missing. Install it (for example: sudo apt install chromium) or set CHROMIUM_PATH to a Chrome or Chromium program.',
  );
}
