import type { Locator, Page } from '@playwright/test';
import { samplePostId } from '../../sandbox/world/community/samples';
import { expect } from '../harness';
import { button } from '../kit/locators';

export const SOCIAL = '/api/v1/social';

export const feedOf = (page: Page) => page.getByTestId('social-community-scroll').last();

export const cardOf = (page: Page, sample: string) =>
  page.getByTestId(`social-post-card-${samplePostId(sample)}`);

/** Scrolls the feed on until the target is drawn, and then into view. */
export async function scrollFeedTo(page: Page, target: Locator): Promise<void> {
  await feedOf(page).hover();
  await expect
    .poll(
      async () => {
        if ((await target.count()) > 0) return true;
        await page.mouse.wheel(0, 900);
        return false;
      },
      { intervals: [50], timeout: 60_000 },
    )
    .toBe(true);
  await target.scrollIntoViewIfNeeded();
}

export const libraryPhoto = (page: Page, number: number) =>
  page.getByRole('checkbox', { name: `IMG_${String(number).padStart(4, '0')}.jpg` });

export async function addPhotos(page: Page, numbers: number[]): Promise<void> {
  await page.getByTestId('social-compose-add-photos').click();
  for (const number of numbers) await libraryPhoto(page, number).click();
  await button(page, /完成选择|ເລືອກສຳເລັດ/).click();
  await expect(page.getByTestId('post-photo-library')).toHaveCount(0);
}

/** Fills the text editor that `opener` opens, and saves. */
export async function writeText(page: Page, opener: Locator, text: string): Promise<void> {
  await opener.click();
  await page.getByTestId('post-draft-text-input').fill(text);
  await button(page.getByTestId('post-draft-text-editor'), /完成|ສຳເລັດ/).click();
}
