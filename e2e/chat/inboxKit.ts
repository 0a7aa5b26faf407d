import type { Page } from '@playwright/test';
import { type PlayedPush, PUSH_EVENT, PUSH_LAUNCH_KEY } from '../../src/platform/pushTrial';

export const inboxRows = (page: Page) =>
  page.getByTestId('chat-conversation-row').filter({ visible: true });
export const inboxRow = (page: Page, name: string) => inboxRows(page).filter({ hasText: name });

/** Refreshes the push token, or taps a notification. */
export async function playPush(page: Page, detail: PlayedPush): Promise<void> {
  await page.evaluate(
    ({ type, detail }) => window.dispatchEvent(new CustomEvent(type, { detail })),
    { type: PUSH_EVENT, detail },
  );
}

/** Starts the app again by a tap on a notification. */
export async function launchByPush(page: Page, data: object): Promise<void> {
  await page.evaluate(({ key, value }) => sessionStorage.setItem(key, value), {
    key: PUSH_LAUNCH_KEY,
    value: JSON.stringify(data),
  });
  await page.goto('/');
}
