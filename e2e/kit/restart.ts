import { resolve } from 'node:path';
import { expect, type Locator, type Page } from '@playwright/test';
import { bundleForPage } from './startApp';

let reader: Promise<string> | undefined;

/** The text that the next start would find, opened by the app's own storage code. */
export async function storedSnapshot(page: Page, namespace = ''): Promise<string> {
  reader ??= bundleForPage(resolve(__dirname, 'readSnapshot.ts'), 'stored');
  const script = `${await reader}; stored.readSnapshot(${JSON.stringify(namespace)})`;
  return (await page.evaluate<string | null>(script)) ?? '';
}

/** With what has changed since the whole was stored. */
export const storedCopies = async (page: Page) =>
  (await storedSnapshot(page, 'pivra.durable.cache.v1')) +
  (await storedSnapshot(page, 'pivra.durable.cache.v1.recent'));

/** What the app does when somebody leaves it: it stores what waits. */
export const setVisibility = (page: Page, state: 'hidden' | 'visible') =>
  page.evaluate((value) => {
    Object.defineProperty(document, 'visibilityState', { value, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, state);

/** Leaves the app, which is started anew by the next reload, once it has a copy with the text. */
export async function leaveWithCopy(page: Page, text: string): Promise<void> {
  await setVisibility(page, 'hidden');
  await expect.poll(() => storedCopies(page)).toContain(text);
}

export const storedDrafts = (page: Page) => storedSnapshot(page, 'pivra.durable.recovery.v1');

/**
 * A start that takes too long to read its snapshot erases it, as on a busy machine. So time stands
 * still until `restored` is drawn. The page needs no `clock` before, which makes its timers late.
 */
export async function restartInTime(page: Page, restored: Locator): Promise<void> {
  const address = page.url();
  await page.goto('/__sandbox/blank');
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000);
  await page.goto(address);
  await restored.waitFor({ state: 'attached' });
  await page.clock.resume();
}
