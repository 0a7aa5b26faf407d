import type { Page } from '@playwright/test';
import { action, deckOf, frontCard, openDeck, pass, SOCIAL } from '../../e2e/discovery/kit';
import { accountOf } from '../../sandbox/backend';
import type { Measure } from './kit/bench';
import { longestBlock, memoryOf, scrollThrough } from './kit/inPage';

const MOVES = 60;

interface Fiber {
  flags: number;
  memoizedProps: { testID?: string } | null;
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
}

/** In the page: counts the components that render, by the hook of React's developer tools. */
function countRenders(): void {
  const notes = Object.assign(globalThis, { benchRenders: 0 });
  function count(first: Fiber | null): void {
    for (let fiber = first; fiber; fiber = fiber.sibling) {
      // A browser has no animation thread: there the two moving layers themselves must render.
      const isLayer = /^discovery-(front|rear)-card$/.test(fiber.memoizedProps?.testID ?? '');
      if (!isLayer) notes.benchRenders += fiber.flags & 1;
      if (fiber.child !== fiber.alternate?.child) count(fiber.child);
    }
  }
  Object.assign(globalThis, {
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot: (_: number, root: { current: Fiber }) => count(root.current),
    },
  });
}

const rendersOf = (page: Page) =>
  page.evaluate(() => (globalThis as unknown as { benchRenders: number }).benchRenders);

export const measure: Measure = async (bench) => {
  const { sandbox } = bench;
  const people = deckOf(sandbox);
  const page = await openDeck(async (options) => {
    const started = await bench.start({ ...options, path: null });
    await started.addInitScript(countRenders);
    await started.goto('/social/discover');
    return started;
  });
  await frontCard(page).hover({ position: { x: 200, y: 200 } });
  await page.mouse.down();
  await page.mouse.move(190, 250, { steps: 4 });
  await page.waitForTimeout(500);
  const before = await rendersOf(page);
  const dragBlock = await longestBlock(page, () => page.mouse.move(130, 250, { steps: MOVES }));
  const perMove = ((await rendersOf(page)) - before) / MOVES;
  await page.mouse.move(210, 250, { steps: 4 });
  await page.waitForTimeout(200);
  await page.mouse.move(211, 250);
  await page.mouse.up();
  await action(page, 'skip').hover();

  const start = await rendersOf(page);
  const firstBlock = await longestBlock(page, () => pass(page, people, 0, 20));
  const halfway = await memoryOf(page);
  const secondBlock = await longestBlock(page, () => pass(page, people, 20, 40));
  const growth = (await memoryOf(page)) - halfway;
  const perCard = ((await rendersOf(page)) - start) / 40;

  const viewer = accountOf(sandbox, 'manivanh').id;
  const views = people.map(({ accountId }) => sandbox.world.social.view(viewer, accountId));
  const items = Array.from({ length: 2000 }, (_, n) => ({
    ...views[n % views.length],
    id: `p${n}`,
  }));
  const data = { items, pagination: { has_more: false }, recommendation_key: 'crowd' };
  sandbox.switches.add({ path: `${SOCIAL}/discovery`, answer: { status: 200, code: 'OK', data } });
  await page.goto('/social/people');
  const list = page.getByTestId('social-candidates');
  const rows = list.locator('[role="button"]');
  await rows.first().waitFor();
  const { mostRows, memoryGrowth } = await scrollThrough(list, rows, { steps: 80 });

  return [
    { name: 'card drag, components rendered per move', value: perMove, unit: 'renders', goal: 1 },
    { name: 'card drag, longest block', value: dragBlock, unit: 'ms', goal: 50 },
    { name: '40 cards, components rendered per card', value: perCard, unit: 'renders' },
    {
      name: '40 cards, longest block',
      value: Math.max(firstBlock, secondBlock),
      unit: 'ms',
      goal: 50,
    },
    { name: '40 cards, memory added by the last 20', value: growth, unit: 'MB', goal: 2 },
    { name: '2,000 people, most rows drawn at once', value: mostRows, unit: 'rows', goal: 60 },
    {
      name: '2,000 people, memory added by scrolling on',
      value: memoryGrowth,
      unit: 'MB',
      goal: 2,
    },
  ];
};
