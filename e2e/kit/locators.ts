import type { Locator, Page } from '@playwright/test';

const named =
  (role: Parameters<Page['getByRole']>[0]) => (within: Page | Locator, name: string | RegExp) =>
    within.getByRole(role, { name, exact: true });

export const button = named('button');
export const field = named('textbox');
export const heading = named('heading');
export const tab = named('tab');

/** Screens below the top one stay in the page, hidden, with texts of their own. */
export const shown = (page: Page, text: string | RegExp) =>
  page.getByText(text, { exact: true }).filter({ visible: true });
