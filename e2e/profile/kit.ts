import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import type { Locator, Page } from '@playwright/test';
import { accountOf, type Who } from '../../sandbox/backend';
import type { Sandbox } from '../../sandbox/createSandbox';
import { button } from '../kit/locators';

export const SOCIAL = '/api/v1/social';

const LANDSCAPE = {
  name: 'river.jpg',
  mimeType: 'image/jpeg',
  buffer: readFileSync(resolve(__dirname, '../../assets/main-tabs/profile-cover.jpg')),
};

/** Screens beneath the top one, and those mounted ahead of time, are in the page too. */
export const shown = (page: Page, testId: string) =>
  page.getByTestId(testId).filter({ visible: true });

export const row = (page: Page, field: string) => shown(page, `profile-editor-field-${field}`);

export function profileOf(sandbox: Sandbox, who: Who = 'manivanh') {
  const profile = sandbox.world.social.profiles.of(accountOf(sandbox, who).id);
  if (!profile) throw new Error('There is no profile.');
  return profile;
}

export function editElsewhere(sandbox: Sandbox, display_name: string): void {
  const { accountId, version } = profileOf(sandbox);
  sandbox.world.social.profiles.patch({ accountId, version }, { display_name });
}

/** Presses what opens the library, and chooses a file there. */
export async function pickFile(opener: Locator, file = LANDSCAPE): Promise<void> {
  const chooser = opener.page().waitForEvent('filechooser');
  await opener.click();
  await (await chooser).setFiles(file);
}

export async function uploadPhoto(page: Page): Promise<void> {
  await pickFile(button(page, '选择图片'));
  await button(page, '上传').click();
}

/** Ticks the first rows of the open sheet and confirms it. */
export async function tick(page: Page, count: number): Promise<void> {
  for (let index = 0; index < count; index += 1)
    await page.getByRole('checkbox').nth(index).click();
  await button(page, '确定').click();
  await page.getByTestId('profile-sheet').waitFor({ state: 'detached' });
}

export async function choose(page: Page, name: string): Promise<void> {
  const option = page.getByRole('radio', { name, exact: true });
  await option.click();
  await option.waitFor({ state: 'detached' });
}

/** All that the form for completing a profile asks, but the photo. */
export async function fillRequiredFields(page: Page, name: string, country: string): Promise<void> {
  await page.getByRole('textbox', { name: '社交显示名' }).fill(name);
  await button(page, '选择性别').click();
  await choose(page, '男');
  await button(page, '选择出生日期').click();
  await page.getByRole('slider', { name: '年' }).press('ArrowDown');
  await button(page, '确定').click();
  await button(page, '选择交友目标').click();
  await tick(page, 1);
  await button(page, '编辑兴趣').click();
  await tick(page, 3);
  await button(page, '选择国家').click();
  await choose(page, country);
}

export async function addMainPhoto(page: Page): Promise<void> {
  await button(page, '添加照片').click();
  await uploadPhoto(page);
  await page.getByText('主图 1').waitFor();
  await button(page, '关闭').last().click();
}
