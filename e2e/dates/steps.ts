// What the errands around a date have in common. The flow has no address: it is reached by the menu.
import type { Page } from '@playwright/test';
import { accountOf, type Who } from '../../sandbox/backend';
import type { Sandbox } from '../../sandbox/createSandbox';
import { button } from '../kit/locators';

/** Somebody without dates who shares their location, while the sample people keep still. Gives the id. */
export function freeToMeet(sandbox: Sandbox, who: Who): string {
  const { dates, social } = sandbox.world;
  const { id } = accountOf(sandbox, who);
  dates.otherPeople.active = false;
  dates.act.clear(id);
  social.locations.consent(id, true, 0);
  return id;
}

export async function openMyDates(page: Page): Promise<void> {
  await page.getByTestId('tab-menu-button').click();
  await page.getByTestId('profile-row-my-dates').click();
}

/** One of the person's coming dates, on the page that its card leads to. */
export async function openDate(page: Page, dateId: string): Promise<void> {
  await openMyDates(page);
  await page.getByTestId(`dates-my-item-${dateId}`).click();
}

export async function standAt(
  page: Page,
  position: { latitude: number; longitude: number },
): Promise<void> {
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation({ ...position, accuracy: 10 });
}

/** Fills the Chinese form with coffee at the offered time, ready to be published. */
export async function draftCoffee(page: Page): Promise<void> {
  await page.getByTestId('dates-flat-create-form').getByText('咖啡', { exact: true }).click();
  await button(page, '选择约会时间').click();
  await button(page, '确定').click();
  await button(page, '在地图上选点').click();
  await page.getByLabel('搜索公共地点').fill('占芭咖啡馆');
  await page.keyboard.press('Enter');
  await button(page.getByTestId('dates-place-sheet'), '占芭咖啡馆').click();
  await button(page, '使用此定位点').click();
}
