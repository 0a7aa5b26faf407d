import { accountOf } from '../../sandbox/backend';
import { expect, picture, test } from '../harness';
import { button, shown } from '../kit/locators';
import { restartInTime, storedSnapshot } from '../kit/restart';
import { setTrial } from '../trial';
import { deckOf, expectCard, frontCard, openDeck, pass, SOCIAL } from './kit';

const CONSENT = `${SOCIAL}/me/location/consent`;

test('the location is allowed once, and a withdrawal is sent until it arrives', async ({
  start,
  sandbox,
}) => {
  const { switches, world } = sandbox;
  const people = deckOf(sandbox);
  const own = accountOf(sandbox, 'manivanh').id;
  const page = await openDeck(start);
  await pass(page, people, 0, 1);
  await expect(frontCard(page)).toContainText(/约 \d+ 公里/);
  const uploads = switches
    .callsOf(`${SOCIAL}/me/location`)
    .filter(({ method }) => method === 'POST');
  expect([switches.callsOf(CONSENT).length, uploads.length]).toEqual([1, 1]);

  await page.reload();
  await expect(frontCard(page)).toBeVisible();
  expect(switches.callsOf(CONSENT)).toHaveLength(1);

  switches.add({ path: CONSENT, answer: { status: 503 } });
  await setTrial(page, { location: 'refused' });
  await page.reload();
  await expect(page.getByText('定位授权正在同步…')).toBeVisible();
  await expect(page.getByTestId('partner-location-enable')).toBeDisabled();
  await expect.poll(() => switches.callsOf(CONSENT).length).toBeGreaterThan(1);
  const key = switches.callsOf(CONSENT)[1]?.idempotencyKey;
  expect(world.social.locations.positionOf(own)).not.toBeNull();

  switches.reset();
  await page.reload();
  await expect.poll(() => world.social.locations.positionOf(own)).toBeNull();
  expect(switches.callsOf(CONSENT)[0]).toMatchObject({
    idempotencyKey: key,
    body: { enabled: false },
  });
});

test('a blocked permission leads to the settings, and back leaves the gate', async ({
  start,
  sandbox,
}) => {
  const page = await start({ path: '/social/discover', trial: { location: 'blocked' } });
  const enable = page.getByTestId('partner-location-enable');
  await expect(page.getByTestId('partner-location-preview-card')).toBeVisible();
  await expect(page.getByTestId('discovery-filter')).toBeDisabled();
  await enable.click();
  await expect(enable).toHaveText('前往系统设置');
  await picture(page, 'discovery-gate');
  await enable.click();
  await expect(page.getByText('无法打开系统设置')).toBeVisible();

  await page.keyboard.press('Escape');
  await expect(page).not.toHaveURL(/discover/);
  await page.getByRole('tab', { name: '发现' }).click();
  await setTrial(page, { location: 'granted' });
  await page.getByTestId('partner-location-continue').click();
  await expectCard(page, deckOf(sandbox)[0]);
});

test('when access lapses under a profile opened from the list, back returns to the list', async ({
  start,
}) => {
  const page = await openDeck(start, { path: '/social/people' });
  await page.getByTestId('social-candidates').getByRole('button', { name: '李若曦' }).click();
  await expect(page).not.toHaveURL(/people/);
  await setTrial(page, { location: 'refused' });
  for (const state of ['hidden', 'visible']) {
    await page.evaluate((value) => {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, state);
  }
  await page.getByTestId('partner-location-gate').waitFor({ state: 'attached' });
  await page.keyboard.press('Escape');
  await expect(page).toHaveURL(/people/);
  await expect(page.getByTestId('partner-location-modal')).toBeVisible();
});

test('the gate says that the session cannot be restored, and tries again', async ({
  start,
  sandbox,
}) => {
  const page = await start({ path: '/social/people' });
  const enable = page.getByTestId('partner-location-enable');
  await enable.waitFor();
  await expect.poll(() => storedSnapshot(page)).toContain('"discover":true');
  sandbox.switches.add({ path: '/api/v1/identity/sessions/refresh', drop: 'before' });
  await restartInTime(page, page.getByTestId('partner-location-gate'));
  const notice = shown(page, '暂时无法恢复登录，请检查网络后重试');
  await expect(notice).toBeVisible();
  await expect(enable).toBeHidden();

  sandbox.switches.reset();
  await button(page, '重试').click();
  await expect(enable).toBeVisible();
  await expect(notice).toHaveCount(0);
});
