/*
 * Measures slowed starts of the sign-in screen and of the tabs, the longest block on first visits,
 * the slowest return to a tab, and the modules that ran before the first tab's content without
 * being needed for it. One signed-in page serves for the visits and then for the warm starts, so
 * the order of these steps matters.
 */
import type { Page } from '@playwright/test';
import type { Bench, Measure } from './kit/bench';
import { median } from './kit/inNode';
import { longestBlock, slowed, timeStart } from './kit/inPage';
import { TAB, visitTabs } from './kit/tabs';

const ROUNDS = 3;

/**
 * `open` decides what is measured: a new page each time gives cold starts, the same page again
 * gives starts with stored content.
 */
async function starts(open: () => Promise<Page>, shown: string) {
  const results = [];
  while (results.length < ROUNDS) {
    const page = await open();
    results.push(await slowed(page, 4, () => timeStart(page, '/', shown)));
    await page.goto('about:blank');
  }
  // Each median is taken by itself, so the three may come from different rounds. Starts of 900,
  // 1,400 and 1,000 ms give 1,000; one slow round does not shift it.
  return {
    ms: median(results.map(({ ms }) => ms)),
    fromRequest: median(results.map(({ fromRequest }) => fromRequest)),
    modules: median(results.map(({ modules }) => modules.length)),
  };
}

/** Views of the other tabs, and the code for paying, maps, cameras and strokes. */
const LATER = [
  /^\/src\/(chat|community|dates|discovery|profile|translation)\/.*(Screen|Page|View|Content)\.tsx$/,
  /^\/src\/wallet\/(?!screens\.ts)|paymentSdk|stripe/,
  /^\/src\/platform\/map\/|react-native-maps|camera/i,
  /^\/src\/(hanzi\/strokes|platform\/recogniser)\/|hanzi-writer/,
];

async function tooEarly(bench: Bench, as: 'xiaoyu' | 'manivanh'): Promise<string[]> {
  const page = await bench.start({ as, path: null });
  const { modules } = await timeStart(page, '/', { testId: 'daily-sentence-text' });
  await page.close();
  // A file such as `/src/chat/ChatScreen.tsx` is kept, while `/src/wallet/screens.ts` is let
  // through by the lookahead in the second pattern.
  return modules.filter((file) => LATER.some((pattern) => pattern.test(file)));
}

export const measure: Measure = async (bench) => {
  const cold = await starts(() => bench.start({ as: null, path: null }), 'input');
  const page = await bench.start();
  await page.locator(TAB).first().waitFor();
  // Has to come first: it makes the first visits, so that the next line finds every visited tab
  // seen before.
  const block = await longestBlock(page, () => visitTabs(page));
  const again = await visitTabs(page);
  const warm = await starts(async () => page, TAB);
  // A module that ran early for both accounts counts once.
  const early = [
    ...new Set([...(await tooEarly(bench, 'manivanh')), ...(await tooEarly(bench, 'xiaoyu'))]),
  ];
  return [
    { name: 'sign-in screen, cold, 4× slower', value: cold.ms, unit: 'ms', goal: 1000 },
    {
      name: 'the same with fetching and compiling the scripts',
      value: cold.fromRequest,
      unit: 'ms',
    },
    { name: 'modules run before it', value: cold.modules, unit: 'modules', goal: 781 },
    { name: 'tabs, stored content, 4× slower', value: warm.ms, unit: 'ms', goal: 1000 },
    { name: 'modules run before them', value: warm.modules, unit: 'modules' },
    {
      name: ["modules run before the first tab's content that it has no use for", ...early].join(
        ' ',
      ),
      value: early.length,
      unit: 'modules',
      goal: 1,
    },
    { name: 'longest block on first visits to the tabs', value: block, unit: 'ms', goal: 50 },
    { name: 'switch to a tab seen before, slowest', value: again, unit: 'ms', goal: 100 },
  ];
};
