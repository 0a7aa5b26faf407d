import { resolve } from 'node:path';
import type { BrowserContextOptions, LaunchOptions } from '@playwright/test';
import { chromiumPath } from '../../scripts/chromium';

/** The phone that journeys and the bench hold. */
export const PHONE = {
  viewport: { width: 360, height: 740 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
  permissions: ['microphone', 'clipboard-read', 'clipboard-write'],
} satisfies BrowserContextOptions;

export function launchOptions(): LaunchOptions {
  return {
    executablePath: chromiumPath(),
    // Journeys see what a fresh machine sees, whatever fonts this one has.
    env: { ...process.env, FONTCONFIG_FILE: resolve(__dirname, 'fonts.conf') },
    args: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      '--autoplay-policy=no-user-gesture-required',
      '--disable-background-networking',
      '--disable-component-update',
    ],
  };
}
