import type { Locator, Page } from '@playwright/test';
import { expect, openCatalog, picture, test } from '../harness';
import { button, heading } from '../kit/locators';
import { swipe } from '../kit/swipe';
import { cutLaoMarks, setTextSize, TEXT_SIZES } from '../laoMarks';

const back = (page: Page) => page.keyboard.press('Escape');
const scrollTop = (page: Page, id: string) =>
  page.getByTestId(id).evaluate((element) => element.scrollTop);

/** A finger that moves `distance` down from the middle of something. */
async function pull(page: Page, target: Locator, distance: number): Promise<void> {
  // Waits until it stands still.
  await target.click({ trial: true });
  const box = await target.boundingBox();
  if (!box) throw new Error('Nothing to pull.');
  await swipe(page, { x: box.x + box.width / 2, y: box.y + box.height / 2 }, distance);
}

for (const language of ['zh', 'lo'] as const) {
  test(`every page opens, scrolls and closes without a complaint (${language})`, async ({
    page,
  }) => {
    test.slow();
    const complaints: string[] = [];
    page.on('console', (message) => {
      if (message.type() === 'error') complaints.push(message.text());
    });
    await openCatalog(page, language);
    const rows = page.getByTestId('components-screen').getByTestId(/^components-[a-z-]+$/);
    const index = rows.and(page.getByRole('button'));
    await expect(index).toHaveCount(11);
    const names = await index.evaluateAll((all) => all.map((row) => row.dataset.testid ?? ''));
    for (const name of names) {
      await page.getByTestId(name).click();
      // The index has no row to offer while a page lies over it.
      await expect(index).toHaveCount(0);
      await picture(page, `${name}-${language}`);
      for (const size of language === 'lo' ? TEXT_SIZES : []) {
        await setTextSize(page, size);
        for (const mark of await cutLaoMarks(page)) {
          complaints.push(`${name}, text at ${size}%: ${mark} is cut`);
        }
      }
      await setTextSize(page, 100);
      await page.mouse.move(180, 400);
      await page.mouse.wheel(0, 20_000);
      await picture(page, `${name}-${language}-end`);
      await back(page);
      await expect(index).toHaveCount(11);
    }
    expect(complaints).toEqual([]);
  });
}

test('nothing that was entered is lost by accident', async ({ page }) => {
  await openCatalog(page, 'zh', 'overlays');
  await page.getByTestId('overlay-open-signature').click();
  const signature = page.getByTestId('overlay-signature-input');
  await signature.fill('ສະບາຍດີ，万象！');
  await pull(page, heading(page, '编辑个人签名'), 160);
  await button(page, '继续编辑').click();
  await expect(signature).toHaveValue('ສະບາຍດີ，万象！');
  await button(page, '保存').click();
  await expect(page.getByTestId('overlay-saved-signature')).toHaveText('ສະບາຍດີ，万象！');

  await page.getByTestId('overlay-open-date').click();
  await page.getByTestId('overlay-date-select-day').click();
  await page.getByTestId('overlay-date-other').click();
  for (const place of ['选择其他日期', '完成']) {
    await back(page);
    await expect(button(page, place)).toBeVisible();
  }
  await back(page);
  await expect(page.getByTestId('overlay-open-date')).toBeFocused();
  await back(page);

  await page.getByTestId('components-all-forms').click();
  await page.getByTestId('form-date-other').click();
  const year = page.getByTestId('form-year');
  const before = Number(await year.getAttribute('aria-valuenow'));
  await pull(page, year, 70);
  await expect(year).toHaveAttribute('aria-valuenow', String(before - 1));
  await pull(page, heading(page, '选择日期'), 160);
  await expect(year).toHaveCount(0);
  await expect(page.getByTestId('form-date-other')).toContainText(String(before - 1));

  const applied = page.getByTestId('form-range-saved');
  const distance = page.getByRole('slider', { name: '距离上限' });
  await page.getByTestId('form-range-open').click();
  await page.getByTestId('form-distance-value').click();
  await expect(page.getByTestId('form-precise-20')).toBeInViewport();
  await page.getByTestId('form-precise-24').click();
  await distance.press('ArrowRight');
  await expect(distance).toHaveAttribute('aria-valuenow', '25');
  await back(page);
  await expect(applied).toContainText('20 km');

  const name = page.getByTestId('form-example-name');
  await page.getByTestId('form-example-save').click();
  await expect(name).toBeFocused();
  await name.fill('ນ້ອຍ');
  await back(page);
  await button(page, '继续编辑').click();
  await expect(name).toBeFocused();
  await back(page);
  await button(page, '放弃修改').click();
  await expect(page.getByTestId('components-all-forms')).toBeVisible();
});

test('back closes one thing at a time, and what lies under it is as it was left', async ({
  page,
}) => {
  await openCatalog(page, 'lo', 'lists');
  await page.getByTestId('list-open-interactions').click();
  const language = page.getByTestId('list-edit');
  await language.click();
  await page.getByTestId('list-language-sheet').getByRole('radio', { name: 'ພາສາລາວ' }).click();
  await expect(language).toBeFocused();
  await back(page);
  await page.getByTestId('list-scroll-example').click();
  await page.getByTestId('list-record-20').click();
  const place = await scrollTop(page, 'list-flat');
  expect(place).toBeGreaterThan(0);
  await back(page);
  await expect(page.getByTestId('list-record-detail')).toHaveCount(0);
  await back(page);
  await page.getByTestId('list-scroll-example').click();
  expect(await scrollTop(page, 'list-flat')).toBe(place);
  await back(page);
  await back(page);

  await page.getByTestId('components-navigation').click();
  for (const opener of ['navigation-more', 'tab-menu-button']) {
    const control = page.getByTestId('navigation-catalog').getByTestId(opener);
    await control.click();
    await expect(page.getByTestId('navigation-actions-example')).toBeVisible();
    await back(page);
    await expect(control).toBeFocused();
  }
  await page.getByTestId('navigation-search-input').fill('ເຂົ້າໜຽວ');
  await page.getByTestId('navigation-select-content').click();
  await page.getByTestId('navigation-open-detail').click();
  await back(page);
  await expect(page.getByTestId('navigation-search-input')).toHaveValue('ເຂົ້າໜຽວ');
  await expect(page.getByTestId('navigation-contextual-bar')).toBeVisible();
  await back(page);
  await expect(page.getByTestId('navigation-normal-bar')).toBeVisible();
  await back(page);

  await page.getByTestId('components-cards').click();
  await page.getByTestId('card-more').click();
  await button(page, 'ລຶບຕົວຢ່າງ').click();
  await expect(page.getByTestId('card-removed')).toBeFocused();
  await back(page);

  await page.getByTestId('components-layout').click();
  await page.setViewportSize({ width: 700, height: 740 });
  const column = page.getByTestId('layout-columns-cell-0');
  await expect.poll(async () => (await column.boundingBox())?.width).toBe(318);
  await page.getByTestId('layout-toggle-fixed').click();
  await expect(page.getByTestId('layout-catalog-footer')).toBeVisible();
  await page.setViewportSize({ width: 700, height: 400 });
  await expect(page.getByTestId('layout-end').getByTestId('layout-action')).toBeVisible();
});
