import type { Page } from '@playwright/test';
import {
  TRIAL_CHANGE_EVENT,
  TRIAL_COOKIE_PREFIX,
  type TrialSwitches,
} from '../src/platform/trialSwitches';

/** Sets switches of the browser twins, before the page is opened or while it runs. */
export async function setTrial(page: Page, switches: Partial<TrialSwitches>): Promise<void> {
  const cookies = Object.entries(switches).flatMap(([name, value]) =>
    ['localhost', '127.0.0.1'].map((domain) => ({
      name: TRIAL_COOKIE_PREFIX + name,
      value,
      domain,
      path: '/',
    })),
  );
  await page.context().addCookies(cookies);
  if (!page.url().startsWith('http')) return;
  // The page keeps a copy of its cookies and hears of the new ones a moment later.
  await page.waitForFunction(
    (pairs) => pairs.every((pair) => document.cookie.split('; ').includes(pair)),
    cookies.map(({ name, value }) => `${name}=${value}`),
  );
  await page.evaluate((type) => window.dispatchEvent(new Event(type)), TRIAL_CHANGE_EVENT);
}
