/*
 * Times how soon the learning tab shows its sentence from stored content, once for each of two
 * people. Each run first loads the tab with the server answering, then drops the API's calls and
 * takes the median of three slowed starts. The runs follow one another because they share the
 * sandbox's switches.
 */
import type { Bench, Measure } from './kit/bench';
import { medianOf } from './kit/inNode';
import { slowed, timeStart } from './kit/inPage';

const SENTENCE = 'daily-sentence-text';

async function timeStoredTab(bench: Bench, as: 'xiaoyu' | 'manivanh'): Promise<number> {
  const page = await bench.start({ as });
  await page.getByTestId(SENTENCE).waitFor();
  // The snapshot is written a second after the last read.
  await page.waitForTimeout(2500);
  bench.sandbox.switches.add({ path: '/api/*', drop: 'before' });
  const time = await medianOf(3, async () => {
    const ms = await slowed(page, 4, () => timeStart(page, '/', { testId: SENTENCE }));
    await page.goto('about:blank');
    return ms;
  });
  // The next person's first load needs the server's answers again.
  bench.sandbox.switches.reset();
  return time;
}

export const measure: Measure = async (bench) => [
  {
    name: 'Lao learning tab, stored content, 4× slower',
    value: await timeStoredTab(bench, 'xiaoyu'),
    unit: 'ms',
    goal: 1000,
  },
  {
    name: 'Chinese learning tab, stored content, 4× slower',
    value: await timeStoredTab(bench, 'manivanh'),
    unit: 'ms',
    goal: 1000,
  },
];
