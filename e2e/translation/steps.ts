import type { Page } from '@playwright/test';
import type { Sandbox } from '../../sandbox/createSandbox';

export const LEARNING = '/api/v1/learning';
export const JOBS = `${LEARNING}/translation-jobs`;
export const BOOKMARKS = `${LEARNING}/translation-bookmarks`;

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

/** The next submit is applied, and its answer never arrives. */
export function loseNextAnswer(sandbox: Sandbox): void {
  sandbox.switches.add({ path: JOBS, method: 'POST', times: 1, drop: 'after' });
}
