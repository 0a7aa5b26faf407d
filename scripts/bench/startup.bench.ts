import type { Page } from '@playwright/test';
import type { Measure } from './kit/bench';
import { median } from './kit/inNode';
import { longestBlock, slowed, timeStart, timeUntil } from './kit/inPage';

const ROUNDS = 3;
const TAB = '[role=tab]';

async function starts(open: () => Promise<Page>, shown: string) {
  const results = [];
  while (results.length < ROUNDS) {
    const page = await open();
    results.push(await slowed(page, 4, () => timeStart(page, '/', shown)));
    await page.goto('about:blank');
  }
  return {
    ms: median(results.map(({ ms }) => ms)),
    modules: median(results.map(({ modules }) => modules)),
  };
}

/** Goes through all tabs and tells the slowest switch. */
async function visitTabs(page: Page): Promise<number> {
  const ids = await page
    .locator(`${TAB}[data-testid^="tab-"]`)
    .evaluateAll((tabs) => tabs.map((tab) => tab.getAttribute('data-testid') ?? ''));
  if (ids.length === 0) throw new Error('There are no tabs.');
  let slowest = 0;
  for (const id of [...ids.slice(1), ...ids.slice(0, 1)]) {
    const chosen = `[data-testid="${id}"][aria-selected=true]`;
    slowest = Math.max(slowest, await timeUntil(page, () => page.getByTestId(id).click(), chosen));
  }
  return slowest;
}

export const measure: Measure = async (bench) => {
  const cold = await starts(() => bench.start({ as: null, path: null }), 'input');
  const page = await bench.start();
  await page.locator(TAB).first().waitFor();
  const block = await longestBlock(page, () => visitTabs(page));
  const again = await visitTabs(page);
  const warm = await starts(async () => page, TAB);
  return [
    { name: 'sign-in screen, cold, 4× slower', value: cold.ms, unit: 'ms', goal: 1000 },
    { name: 'modules run before it', value: cold.modules, unit: 'modules', goal: 781 },
    { name: 'tabs, stored content, 4× slower', value: warm.ms, unit: 'ms', goal: 1000 },
    { name: 'modules run before them', value: warm.modules, unit: 'modules' },
    { name: 'longest block on first visits to the tabs', value: block, unit: 'ms', goal: 50 },
    { name: 'switch to a tab seen before, slowest', value: again, unit: 'ms', goal: 100 },
  ];
};
