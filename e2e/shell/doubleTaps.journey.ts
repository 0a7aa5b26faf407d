import type { Locator } from '@playwright/test';
import { expect, signIn, switchLanguage, test } from '../harness';
import { button } from '../kit/locators';

/**
 * Taps twice on one spot; the second tap goes to whatever lies there as soon as `appears` is on the
 * page. The page does the tapping itself, so that a busy machine puts no pause between the two.
 */
async function tapTwice(target: Locator, appears: string): Promise<void> {
  await target.click({ trial: true });
  await target.evaluate(async (element, text) => {
    const { x, y, width, height } = element.getBoundingClientRect();
    const at = { clientX: x + width / 2, clientY: y + height / 2, bubbles: true };
    const tap = () => {
      const under = document.elementFromPoint(at.clientX, at.clientY);
      under?.dispatchEvent(new PointerEvent('pointerdown', at));
      under?.dispatchEvent(new PointerEvent('pointerup', at));
      under?.dispatchEvent(new MouseEvent('click', at));
    };
    // biome-ignore lint/performance/useDomNodeTextContent: covered screens must not count.
    const isShown = () => document.body.innerText.includes(text);
    tap();
    do await new Promise(requestAnimationFrame);
    while (!isShown());
    tap();
  }, appears);
}

test('the second of two quick taps does not act on what the first has brought', async ({
  page,
}) => {
  await switchLanguage(page, 'zh');
  await signIn(page);
  await page.goto('/settings');
  await page.getByRole('button', { name: /^账号与安全/ }).click();
  await expect(page.getByText('登录密码')).toBeVisible();

  await tapTwice(button(page, '返回'), '界面语言');
  await expect(button(page, '界面语言')).toBeVisible();

  await tapTwice(button(page, '退出登录'), '取消');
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
