import { expect, type Page } from '@playwright/test';

/** A sheet leaves the tabs in sight, but not within reach. */
const areTabsInReach = (page: Page) =>
  page.evaluate(() => {
    const { x = 0, y = 0 } =
      document.querySelector('[data-testid="tab-chats-icon"]')?.getBoundingClientRect() ?? {};
    return Boolean(document.elementFromPoint(x, y)?.closest('[data-testid="tab-chats"]'));
  });

/** Presses the system's back until the main tabs are there. */
export async function backToTabs(page: Page): Promise<void> {
  await expect
    .poll(
      async () => {
        if (!(await areTabsInReach(page))) await page.keyboard.press('Escape');
        return areTabsInReach(page);
      },
      { intervals: [100, 250] },
    )
    .toBe(true);
}

export async function openTab(page: Page, name: string): Promise<void> {
  await backToTabs(page);
  await page.getByTestId(`tab-${name}`).click();
}

/** A row of the account menu, from a main tab. */
export async function fromMenu(page: Page, row: string): Promise<void> {
  await page.getByRole('button', { name: /^(菜单|ເມນູ)$/ }).click();
  await page.getByTestId(`profile-row-${row}`).filter({ visible: true }).click();
}
