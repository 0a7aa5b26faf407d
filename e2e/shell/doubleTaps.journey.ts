import { expect, signIn, switchLanguage, test } from '../harness';
import { button } from '../kit/locators';
import { tapTwice } from '../kit/tapTwice';

test('the second of two quick taps does not act on what the first has brought', async ({
  page,
}) => {
  await switchLanguage(page, 'zh');
  await signIn(page);
  await page.goto('/settings');
  await page.getByRole('button', { name: /^账号与安全/ }).click();
  await expect(page.getByText('登录密码')).toBeVisible();

  await tapTwice(button(page, '返回'), { appears: '界面语言' });
  await expect(button(page, '界面语言')).toBeVisible();

  await tapTwice(button(page, '退出登录'), { appears: '取消' });
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('button', { name: '退出登录' }).click();
  await expect(button(page, '登录')).toBeVisible();
});

test('an address with a doubled slash opens its screen', async ({ page, server }) => {
  await switchLanguage(page, 'zh');
  await signIn(page);
  await page.goto(`${server.url}//settings`);
  await expect(button(page, '界面语言')).toBeVisible();
  await expect(page).toHaveURL('/settings');
});
