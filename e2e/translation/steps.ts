import type { Locator, Page } from '@playwright/test';
import type { Sandbox } from '../../sandbox/createSandbox';

export const LEARNING = '/api/v1/learning';
export const JOBS = `${LEARNING}/translation-jobs`;

export const submits = (sandbox: Sandbox) =>
  sandbox.switches.callsOf(JOBS).filter(({ method }) => method === 'POST');

/** Does what will be refused for its old rules, and waits until the app has the new ones. */
export async function withRaisedRules(page: Page, sandbox: Sandbox, act: () => Promise<void>) {
  sandbox.world.translationJobs.raiseRulesVersion();
  const reread = page.waitForResponse(`**${LEARNING}/translation-rules`);
  await act();
  await (await reread).finished();
  await page.evaluate(() => new Promise(requestAnimationFrame));
}

/**
 * Taps twice on what removes a row, the second time as soon as the row has gone. The page does the
 * tapping itself, so that a busy machine puts no pause between the two.
 */
export async function removeTappingTwice(row: Locator, remove: Locator): Promise<void> {
  await remove.click({ trial: true });
  await remove.evaluate(
    async (target, gone) => {
      const { x, y, width, height } = target.getBoundingClientRect();
      const at = { clientX: x + width / 2, clientY: y + height / 2, bubbles: true };
      const tap = () => {
        const under = document.elementFromPoint(at.clientX, at.clientY);
        under?.dispatchEvent(new PointerEvent('pointerdown', at));
        under?.dispatchEvent(new PointerEvent('pointerup', at));
        under?.dispatchEvent(new MouseEvent('click', at));
      };
      tap();
      while (gone?.isConnected) await new Promise(requestAnimationFrame);
      tap();
    },
    await row.elementHandle(),
  );
}

/** The next submit is applied, and its answer never arrives. */
export function loseNextAnswer(sandbox: Sandbox): void {
  sandbox.switches.add({ path: JOBS, method: 'POST', times: 1, drop: 'after' });
}
