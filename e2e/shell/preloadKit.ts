import { expect, type Page } from '@playwright/test';
import { accountOf } from '../../sandbox/backend';
import type { Sandbox } from '../../sandbox/createSandbox';
import type { StartOptions } from '../kit/startApp';
import { setTrial } from '../trial';

type Start = (options?: StartOptions) => Promise<Page>;

/** What each tab shows once it has its content. */
export const CONTENT = {
  community: '[data-testid="social-community-scroll"] [data-testid^="social-post-card-"]',
  discover: '[data-testid="discovery-front-card"]',
  chats: '[data-testid="chat-conversation-row"]',
  profile: '[data-testid="profile-activity"] [data-testid^="social-post-card-"]',
} as const;

export type OtherTab = keyof typeof CONTENT;
export const OTHER_TABS = Object.keys(CONTENT) as OtherTab[];

/** Rests on the first of six tabs, with the location shared and preloading still held back. */
export async function openSixTabs(start: Start, sandbox: Sandbox, options: StartOptions = {}) {
  const { platform, social } = sandbox.world;
  platform.setTabs({
    tabs: ['learning', 'translate', 'community', 'discover', 'chats', 'profile'],
    default_tab: 'learning',
  });
  const { id } = accountOf(sandbox, 'manivanh');
  if (!social.locations.positionOf(id)) social.locations.consent(id, true, 0);
  const page = await start({ ...options, trial: { location: 'granted' } });
  // New tabs come with the start after the one that heard of them.
  await page.waitForResponse(/app-navigation/);
  await expect(async () => {
    await page.reload();
    await page.getByTestId('tab-profile').waitFor();
    await expect(page.getByTestId('tab-community')).toBeVisible({ timeout: 1000 });
  }).toPass();
  await page.getByTestId('daily-sentence-text').waitFor();
  return page;
}

export const allowPreloading = (page: Page) => setTrial(page, { network: 'normal' });

/** The meet-ups are read last, when all other tabs have their data and pictures. */
export async function untilPrepared(page: Page, sandbox: Sandbox): Promise<void> {
  const listings = () => sandbox.switches.callsOf('/api/v1/social/dates').length;
  await expect.poll(listings, { timeout: 60_000 }).toBeGreaterThan(0);
  for (const content of Object.values(CONTENT)) {
    await page.locator(content).first().waitFor({ state: 'attached' });
  }
}
