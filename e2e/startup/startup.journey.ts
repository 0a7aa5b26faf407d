/*
 * Follows the app through first starts, restarts, returns and version decisions, with the
 * sandbox's switches dropping calls and recording those made. The record grows until
 * `switches.reset()`, which empties it and lifts the drops, so what a check on `callsOf` means
 * depends on the last reset before it.
 */
import { accounts, expect, signIn, switchLanguage, test } from '../harness';
import { leaveAndReturn } from '../kit/leaveAndReturn';
import { button, tab } from '../kit/locators';
import { hasStoredPlace } from '../kit/storedPlace';

const REFRESH = '/api/v1/identity/sessions/refresh';
const VERSION_CHECK = '/api/v1/platform/app-version/check';

test.describe(() => {
  test.use({ opened: false });

  test('the first start waits for the version, then asks who is there', async ({
    page,
    sandbox,
  }) => {
    // The promise's executor runs at once, so by the time the route handler waits on `seen`, this
    // already holds its resolver.
    let answer = () => {};
    const seen = new Promise<void>((resolve) => {
      answer = resolve;
    });
    await page.route(`**${VERSION_CHECK}`, (route) => seen.then(() => route.continue()));
    await page.goto('/');
    await expect(page.getByRole('progressbar', { name: '正在检查版本' })).toBeVisible();
    answer();
    await expect(button(page, '登录')).toBeVisible();
    // Nobody has signed in yet, so there is no session to renew.
    expect(sandbox.switches.callsOf(REFRESH)).toEqual([]);
  });
});

test('a sign-in outlives restarts, also those without a network', async ({ page, sandbox }) => {
  const renewals = () => sandbox.switches.callsOf(REFRESH).map(({ status }) => status);
  await signIn(page, accounts.learnsLao);
  await page.reload();
  await expect(tab(page, '学老挝语')).toBeVisible();
  await expect.poll(renewals).toEqual([200]);
  // Whoever leaves the app has their place stored; a page that is closed at once does not get to it.
  await leaveAndReturn(page);
  await expect.poll(() => hasStoredPlace(page)).toBe(true);

  sandbox.switches.add({ path: '/api/*', drop: 'before' });
  await page.reload();
  // The 200 is still there from the reload before, as nothing was reset; 0 is the status of a call
  // that got no answer.
  await expect.poll(renewals).toEqual([200, 0]);
  await expect(button(page, '登录')).toBeHidden();

  // The version is known again, the session is not: the person's own app is there to look at.
  sandbox.switches.reset();
  sandbox.switches.add({ path: '/api/v1/identity/*', drop: 'before' });
  await leaveAndReturn(page);
  await expect(tab(page, '学老挝语')).toBeVisible();
  // The record was emptied above, so a 200 here would mean that a renewal got past the drop.
  expect(renewals()).not.toContain(200);

  sandbox.switches.reset();
  await leaveAndReturn(page);
  await expect.poll(renewals).toEqual([200]);
  await expect(tab(page, '学老挝语')).toBeVisible();
});

test('an old token is renewed unnoticed, a revoked session ends', async ({ page, sandbox }) => {
  await signIn(page, accounts.learnsLao);
  await page.goto('/settings');
  await button(page, '账号与安全').waitFor();
  await expect.poll(() => sandbox.switches.callsOf(REFRESH)).toHaveLength(1);
  // Clears the renewal made by loading the settings page, so the one counted below can come only
  // from the expired token.
  sandbox.switches.reset();

  sandbox.sessions.expireAccess();
  await button(page, '账号与安全').click();
  await expect(page.getByTestId('security-number')).toContainText(accounts.learnsLao.accountNumber);
  expect(sandbox.switches.callsOf(REFRESH)).toHaveLength(1);

  sandbox.sessions.close(() => true, 'SESSION_REVOKED');
  await leaveAndReturn(page);
  await expect(button(page, '登录')).toBeVisible();
  await expect(page.getByText('登录状态已失效，请重新登录。')).toBeVisible();
  // A second start shows that the ended session is not picked up again from what the browser has
  // stored.
  await page.reload();
  await expect(button(page, '登录')).toBeVisible();
});

for (const [language, copy] of [
  [
    'zh',
    {
      learning: '学老挝语',
      required: '需要升级才能继续',
      upgrade: '立即升级',
      recommended: '建议升级应用',
      later: '暂不升级',
    },
  ],
  [
    'lo',
    {
      learning: 'ຮຽນພາສາລາວ',
      required: 'ຕ້ອງອັບເດດກ່ອນ',
      upgrade: 'ອັບເດດດຽວນີ້',
      recommended: 'ແນະນຳໃຫ້ອັບເດດ',
      later: 'ໄວ້ກ່ອນ',
    },
  ],
] as const) {
  test(`a barred version is taken out of use until it is allowed again (${language})`, async ({
    page,
    sandbox,
  }) => {
    const { platform } = sandbox.world;
    await switchLanguage(page, language);
    await signIn(page, accounts.learnsLao);
    await expect(tab(page, copy.learning)).toBeVisible();

    platform.version = { decision: 'required' };
    await leaveAndReturn(page);
    await expect(page.getByText(copy.required)).toBeVisible();
    // Neither the Escape key nor a fresh start may lead past the notice.
    await page.keyboard.press('Escape');
    await page.reload();
    await expect(button(page, copy.upgrade)).toBeVisible();
    await expect(tab(page, copy.learning)).toBeHidden();

    platform.version = { decision: 'supported' };
    await leaveAndReturn(page);
    await expect(tab(page, copy.learning)).toBeVisible();
  });

  test(`a recommended version can wait until the next start (${language})`, async ({
    page,
    sandbox,
  }) => {
    await switchLanguage(page, language);
    await signIn(page, accounts.learnsLao);
    sandbox.world.platform.version = { decision: 'recommended' };
    await page.reload();
    await expect(page.getByText(copy.recommended)).toBeVisible();
    await button(page, copy.later).click();
    await expect(tab(page, copy.learning)).toBeVisible();

    // Without this, the first call found below would be the check made by the reload, which was
    // answered long ago.
    sandbox.switches.reset();
    await leaveAndReturn(page);
    // The tab is visible before the answer arrives as well, so only after it does the next line
    // prove that the notice stays away.
    await expect.poll(() => sandbox.switches.callsOf(VERSION_CHECK)[0]?.status).toBe(200);
    await expect(tab(page, copy.learning)).toBeVisible();
    // Putting it off holds for a return to the app, not for a new start.
    await page.reload();
    await expect(page.getByText(copy.recommended)).toBeVisible();
  });
}
