import type { Page } from '@playwright/test';
import { accountOf } from '../../sandbox/backend';
import type { Sandbox } from '../../sandbox/createSandbox';
import { workbookId } from '../../sandbox/world/reading/workbooks';
import { button } from '../kit/locators';

export const REVIEW_ROUNDS = '/api/v1/learning/reading-review-rounds';

export const entry = (page: Page, name: 'learn' | 'review') =>
  page.getByTestId(`reading-entry-${name}`).filter({ visible: true });

export const onWorkbook = (key: string) =>
  ({ as: 'xiaoyu', path: `/learning/reading-workbooks/${workbookId(key)}` }) as const;

export const readerOf = (sandbox: Sandbox) =>
  sandbox.world.reading.of(accountOf(sandbox, 'xiaoyu'));

export async function rate(page: Page, rating: '会读' | '不熟' | '不会'): Promise<void> {
  await button(page, '查看读音').click();
  await button(page, rating).click();
}
