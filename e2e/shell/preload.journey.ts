import type { Page } from '@playwright/test';
import type { Sandbox } from '../../sandbox/createSandbox';
import { deckOf, expectCard, pass } from '../discovery/kit';
import { accounts, expect, signIn, test } from '../harness';
import { setVisibility } from '../kit/restart';
import { setTrial } from '../trial';
import { allowPreloading, CONTENT, OTHER_TABS, openSixTabs, untilPrepared } from './preloadKit';

const API = '/api/v1';
const FEED = '/social/feed';
const RENEWAL = `${API}/identity/sessions/refresh`;

const count = (sandbox: Sandbox, path: string) => sandbox.switches.callsOf(API + path).length;
const open = (page: Page, tab: string) => page.getByTestId(`tab-${tab}`).click();

/** Keeps the answers to a path from the page until the returned function is called. */
async function holdAnswers(page: Page, path: string) {
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route(
    ({ pathname }) => pathname === API + path,
    async (route) => {
      const response = await route.fetch();
      await released;
      await route.fulfill({ response });
    },
  );
  return release;
}

test('after a rest every tab is there at once, and nothing warm is read again', async ({
  start,
  sandbox,
}) => {
  const page = await openSixTabs(start, sandbox);
  // However slow the machine is, nothing grows old.
  await page.clock.setFixedTime(Date.now());
  const earlier = sandbox.switches.calls.length;
  await allowPreloading(page);
  await untilPrepared(page, sandbox);
  const seenByOthers = /impressions$|-position$/;
  expect(sandbox.switches.calls.filter(({ path }) => seenByOthers.test(path))).toEqual([]);

  for (const tab of OTHER_TABS) {
    const first = page.locator(CONTENT[tab]).first();
    const isDrawn = (image: HTMLImageElement) => image.complete && image.naturalWidth > 0;
    await expect.poll(() => first.locator('img').count()).toBeGreaterThan(0);
    await expect.poll(() => first.locator('img').first().evaluate(isDrawn)).toBe(true);
    await open(page, tab);
    await expect(first).toBeVisible();
  }
  await open(page, 'discover');
  await page.getByTestId('discovery-section-dates').click();
  await expect(page.getByTestId(/^meeting-card-/).first()).toBeVisible();

  // Not the inbox: it goes by its socket, which may ask for a refresh at any time.
  const social = 'feed me capabilities discovery me/posts me/partner-settings dates dates/settings';
  const once = [...social.split(' ').map((path) => `/social/${path}`), '/trust/verification'];
  const sent = sandbox.switches.calls.slice(earlier).map(({ path }) => path.slice(API.length));
  expect(once.filter((path) => sent.indexOf(path) !== sent.lastIndexOf(path))).toEqual([]);

  await open(page, 'community');
  const post = page.locator(CONTENT.community).first();
  await post.getByRole('button', { name: /^点赞/ }).click();
  await expect(post.getByRole('button', { name: /^取消点赞/ })).toBeVisible();
  expect(count(sandbox, FEED)).toBe(1);
});

test('it waits for the menu and the network, and hands a read over to its tab', async ({
  start,
  sandbox,
}) => {
  const page = await openSixTabs(start, sandbox, { clock: true });
  const release = await holdAnswers(page, FEED);
  async function expectNothingStarts(): Promise<void> {
    await page.clock.runFor(1000);
    await page.evaluate(() => fetch('/__sandbox/blank').catch(() => {}));
    expect(count(sandbox, '/social/capabilities')).toBe(0);
  }

  await expectNothingStarts();
  await page.getByTestId('tab-menu-button').click();
  await allowPreloading(page);
  await expectNothingStarts();
  await setTrial(page, { power: 'low' });
  await page.keyboard.press('Escape');
  await expect(page.getByTestId('profile-row-settings')).toBeHidden();
  await expectNothingStarts();
  await page.context().setOffline(true);
  await setTrial(page, { power: 'normal' });
  await expectNothingStarts();
  await page.context().setOffline(false);

  await expect.poll(() => count(sandbox, FEED)).toBe(1);
  await open(page, 'community');
  await expect(page.getByTestId('tab-community')).toHaveAttribute('aria-selected', 'true');
  release();
  await expect(page.locator(CONTENT.community).first()).toBeVisible();
  expect(count(sandbox, FEED)).toBe(1);
});

test('a feed that fails is tried four times in silence, and fills when it is back', async ({
  start,
  sandbox,
}) => {
  const page = await openSixTabs(start, sandbox, { clock: true });
  sandbox.switches.add({ path: API + FEED, answer: { status: 503 } });
  await allowPreloading(page);
  const triesAfter = (ms: number) => async () => {
    await page.clock.fastForward(ms);
    return count(sandbox, FEED);
  };
  await expect.poll(triesAfter(1000), { intervals: [100] }).toBe(4);
  for (const ms of [20_000, 20_000, 20_000]) expect(await triesAfter(ms)()).toBe(4);
  await expect(page.getByRole('alert')).toHaveCount(0);

  sandbox.switches.reset();
  await open(page, 'community');
  await expect(page.locator(CONTENT.community).first()).toBeVisible();
});

test('the deck keeps its place while the person is elsewhere', async ({
  start,
  sandbox,
  passTime,
}) => {
  const page = await openSixTabs(start, sandbox, { clock: true });
  const people = deckOf(sandbox);
  await open(page, 'discover');
  await pass(page, people, 0, 25);
  await open(page, 'learn-zh');
  await passTime(120_000);
  await setVisibility(page, 'hidden');
  await setVisibility(page, 'visible');
  await allowPreloading(page);
  await untilPrepared(page, sandbox);

  await open(page, 'discover');
  await expectCard(page, people[25]);
});

test('it outlasts a failed renewal, and a sign-out leaves nothing to the next account', async ({
  start,
  sandbox,
}) => {
  const page = await openSixTabs(start, sandbox, { clock: true });
  const release = await holdAnswers(page, '/social/dates');
  sandbox.switches.add({ path: RENEWAL, drop: 'before' });
  sandbox.sessions.expireAccess();
  await allowPreloading(page);
  await expect.poll(() => sandbox.switches.callsOf(RENEWAL).at(-1)?.status).toBe(0);
  sandbox.switches.reset();
  await page.clock.fastForward(15_000);
  await untilPrepared(page, sandbox);
  await page.getByTestId('chinese-learning-screen').getByTestId('tab-menu-button').click();
  await page.getByTestId('profile-row-settings').click();
  await setTrial(page, { network: 'lowData' });
  await page.getByTestId('settings-logout').click();
  await page.getByRole('dialog').getByRole('button', { name: /退出/ }).last().click();
  await signIn(page, accounts.learnsLao);
  release();

  await expect(page.getByTestId('tab-learn-lao')).toBeVisible();
  for (const tab of OTHER_TABS) await expect(page.locator(CONTENT[tab])).toHaveCount(0);
  const picture = `${API}/social/public-images/scene-noodles.feed`;
  sandbox.switches.reset();
  await open(page, 'community');
  await expect(page.locator(CONTENT.community).first()).toBeVisible();
  expect(count(sandbox, FEED)).toBe(1);
  // Several posts show it, and answers that are held back keep the browser from remembering it.
  await expect.poll(() => sandbox.switches.callsOf(picture).length).toBeGreaterThan(0);
});
