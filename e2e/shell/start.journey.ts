/*
 * Watches a start from inside the page, with an observer and a replaced XMLHttpRequest set up
 * before the app's own scripts run, then reads back what they recorded.
 */
import { expect, test } from '../harness';

const VERSION_CHECK = '/api/v1/platform/app-version/check';

test.use({ opened: false });

test('the start draws one loading screen and has asked for the version by then', async ({
  page,
  sandbox,
}) => {
  await page.addInitScript((path) => {
    // A set of elements: a bar that stays counts once, one that is taken out and drawn anew counts
    // twice.
    const bars = new Set<Element>();
    const asked = { bars, barsBeforeVersion: -1 };
    Object.assign(window, { asked });
    new MutationObserver(() => {
      for (const bar of document.querySelectorAll('[role=progressbar]')) bars.add(bar);
    }).observe(document, { childList: true, subtree: true });
    window.XMLHttpRequest = class extends XMLHttpRequest {
      override open(method: string, address: string) {
        if (address.endsWith(path)) asked.barsBeforeVersion = bars.size;
        super.open(method, address);
      }
    };
  }, VERSION_CHECK);
  sandbox.switches.add({ path: VERSION_CHECK, times: 1, delayMs: 500 });
  await page.goto('/');
  await expect(page.getByRole('button', { name: '登录', exact: true })).toBeVisible();
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  // One bar in all, and none seen when the version was asked for; -1 would mean it never was.
  expect(await page.evaluate('[asked.bars.size, asked.barsBeforeVersion]')).toEqual([1, 0]);
  expect(sandbox.switches.callsOf(VERSION_CHECK)).toHaveLength(1);
});
