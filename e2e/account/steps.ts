// Coming and going, in the Chinese interface.
import { expect, type Page } from '@playwright/test';
import type { Sandbox } from '../../sandbox/createSandbox';
import { button, field } from '../kit/locators';

const DIRECTIONS = { zh: /^学中文/, lo: /^学老挝语/ };

/** From the page that an invitation's link opens to the sent registration. */
export async function registerAsInvited(
  page: Page,
  { codes }: Sandbox,
  email: string,
  learns: 'zh' | 'lo',
): Promise<void> {
  await button(page, '查看邀请').click();
  await button(page, '确认邀请来源').click();
  await expect(button(page, '移除邀请来源')).toBeVisible();
  await button(page, '继续注册').click();
  await field(page, '邮箱地址').fill(email);
  const sent = codes.outbox.length;
  await button(page, '获取验证码').click();
  await expect.poll(() => codes.outbox.length).toBe(sent + 1);
  await field(page, '验证码').fill(codes.outbox.at(-1)?.code ?? '');
  await field(page, '密码').fill('a long password');
  await page.getByRole('checkbox').click();
  await button(page, '下一步').click();
  await page.getByRole('radio', { name: DIRECTIONS[learns] }).click();
  await button(page, '确认方向并完成注册').click();
}

/** From a main tab, by its menu and the settings. */
export async function signOut(page: Page): Promise<void> {
  await button(page, '菜单').click();
  await page.getByTestId('profile-row-settings').filter({ visible: true }).click();
  await button(page, '退出登录').click();
  await button(page.getByRole('dialog'), '退出登录').click();
  await expect(button(page, '登录')).toBeVisible();
}
