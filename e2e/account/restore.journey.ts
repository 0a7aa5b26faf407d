import { accounts, expect, signIn, switchLanguage, test } from '../harness';

test('what was typed outlasts a renewal that fails', async ({ page, sandbox }) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await switchLanguage(page, 'zh');
  await signIn(page, accounts.learnsLao);
  await page.goto('/settings');
  await button('账号与安全').click();
  await page.getByRole('button', { name: /^登录密码/ }).click();
  const typed = page.getByRole('textbox').last();
  await typed.fill('half a new pass');

  sandbox.sessions.expireAccess();
  sandbox.switches.add({ path: '/api/v1/identity/sessions/refresh', drop: 'before' });
  // Back from another app, the screen reads its record again. Another request is quicker to find
  // the token too old, so the renewal has failed already when this one is refused.
  const record = /me\/password-credential$/;
  await page.route(
    record,
    (route) =>
      button('登录')
        .waitFor()
        .then(() => route.continue()),
    { times: 1 },
  );
  const refused = page.waitForResponse(record);
  await page.evaluate(() => {
    for (const value of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }
  });
  await expect(button('登录')).toBeVisible();
  await (await refused).finished();
  await expect(typed).toBeHidden();

  sandbox.switches.reset();
  await button('登录').click();
  await expect(typed).toHaveValue('half a new pass');
});
