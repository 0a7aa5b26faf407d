import type { Page } from '@playwright/test';

/** A finger that moves `distance` down from a point. */
export async function swipe(
  page: Page,
  { x, y }: { readonly x: number; readonly y: number },
  distance: number,
): Promise<void> {
  const finger = await page.context().newCDPSession(page);
  const at = (moved: number) => [{ x, y: y + moved }];
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) });
  for (let step = 1; step <= 10; step += 1) {
    await finger.send('Input.dispatchTouchEvent', {
      type: 'touchMove',
      touchPoints: at((distance * step) / 10),
    });
  }
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}
