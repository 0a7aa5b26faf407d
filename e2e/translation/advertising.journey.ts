import type { Sandbox } from '../../sandbox/createSandbox';
import { ADVERTISED_ANNOUNCEMENT_ID } from '../../sandbox/world/translation/advertising';
import { expect, test } from '../harness';

const path = '/translate';
const EVENTS = '/api/v1/advertising/events';

const stored = (sandbox: Sandbox) => () => sandbox.world.advertising.events.map(({ kind }) => kind);

test('a second on the hub is one impression, and a tap opens each kind of target', async ({
  start,
  sandbox,
}) => {
  const ads = sandbox.world.advertising;
  ads.serving = 'course';
  const page = await start({ path });
  const banner = page.getByTestId('translation-ad-banner');
  await expect.poll(stored(sandbox)).toEqual(['impression']);

  await banner.click();
  await expect(page).toHaveURL(new RegExp(sandbox.world.content.courses.named('restaurant').id));
  await expect.poll(stored(sandbox)).toEqual(['impression', 'click', 'open_succeeded']);

  ads.serving = 'announcement';
  await page.keyboard.press('Escape');
  await expect(banner).toHaveAccessibleName('塔銮文化季双语导览');
  await banner.click();
  await expect(page).toHaveURL(new RegExp(ADVERTISED_ANNOUNCEMENT_ID));
  await expect(page.getByText('每周六上午九点')).toBeVisible();

  ads.serving = 'page';
  await page.context().route(ads.pageUrl, (route) => route.fulfill({ body: 'railway' }));
  await page.keyboard.press('Escape');
  await expect(banner).toHaveAccessibleName('坐中老铁路去旅行');
  const tab = page.context().waitForEvent('page');
  await banner.click();
  await expect(await tab).toHaveURL(ads.pageUrl);
  expect(new Set(ads.events.map(({ visit_id }) => visit_id)).size).toBe(1);
});

test('a revised campaign and an http target open nothing; a broken picture leaves our own', async ({
  start,
  sandbox,
}) => {
  const ads = sandbox.world.advertising;
  ads.serving = 'page';
  ads.pageUrl = 'http://example.com/';
  const page = await start({ path, language: 'lo' });
  const banner = page.getByTestId('translation-ad-banner');
  const feedback = page.getByTestId('translation-ad-feedback');
  await banner.waitFor();
  ads.revise('page');
  await banner.click();
  await expect(feedback).toHaveText('ໂຄສະນານີ້ໝົດເວລາ ຫຼື ປ່ຽນແປງແລ້ວ');

  await banner.waitFor();
  ads.brokenPicture = true;
  await banner.click();
  await expect(feedback).toHaveText('ຍັງເປີດບໍ່ໄດ້ ກະລຸນາລອງໃໝ່');
  await expect
    .poll(stored(sandbox))
    .toEqual(expect.arrayContaining(['open_failed', 'image_failed']));
  await expect(page.getByTestId('translation-ad-placeholder')).toBeVisible();
  expect(page.context().pages()).toHaveLength(1);
});

test('an impression that could not leave arrives later; another tab ends the visit', async ({
  start,
  sandbox,
}) => {
  sandbox.world.advertising.serving = 'course';
  sandbox.switches.add({ path: EVENTS, drop: 'before' });
  const page = await start({ path });
  await expect.poll(() => sandbox.switches.callsOf(EVENTS).length).toBeGreaterThan(0);
  await page.context().setOffline(true);
  await expect(page.getByTestId('translation-ad-placeholder')).toBeVisible();
  sandbox.switches.reset();
  expect(stored(sandbox)()).toEqual([]);
  await page.context().setOffline(false);
  await expect.poll(stored(sandbox)).toEqual(['impression']);

  await page.getByRole('tab', { name: '消息' }).click();
  await expect(page).not.toHaveURL(/translate$/);
  await page.getByRole('tab', { name: '翻译' }).click();
  await expect.poll(stored(sandbox)).toEqual(['impression', 'impression']);
});
