import type { Page } from '@playwright/test';
import { timeUntil } from './inPage';

export const TAB = '[role=tab]';

/** The test ids of the main tabs, the open one of a start last. */
export async function tabIds(page: Page): Promise<string[]> {
  const tabs = page.locator(`${TAB}[data-testid^="tab-"]`);
  await tabs.first().waitFor();
  const ids = await tabs.evaluateAll((all) =>
    all.map((tab) => tab.getAttribute('data-testid') ?? ''),
  );
  return [...ids.slice(1), ...ids.slice(0, 1)];
}

/** Goes through all tabs and tells the slowest switch. */
export async function visitTabs(page: Page, stay = 0): Promise<number> {
  let slowest = 0;
  for (const id of await tabIds(page)) {
    const chosen = `[data-testid="${id}"][aria-selected=true]`;
    slowest = Math.max(slowest, await timeUntil(page, () => page.getByTestId(id).click(), chosen));
    if (stay > 0) await page.waitForTimeout(stay);
  }
  return slowest;
}
