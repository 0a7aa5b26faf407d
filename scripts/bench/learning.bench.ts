import { offlineLesson } from '../../e2e/learning/offlineLesson';
import type { Bench, Measure } from './kit/bench';
import { medianOf } from './kit/inNode';
import { longestBlock, slowed, timeStart } from './kit/inPage';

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
  bench.sandbox.switches.reset();
  return time;
}

/** Each position is of a session of its own, so that the queue really grows to that length. */
async function blockWhileQueueing(bench: Bench, positions: number): Promise<number> {
  const page = await bench.start({ path: null });
  const finish = await offlineLesson(page, bench.sandbox);
  return longestBlock(page, async () => {
    const queued = await finish(positions);
    if (queued.length < positions) throw new Error(`Only ${queued.length} records were queued.`);
  });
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
  {
    name: 'longest block while 1,000 positions are queued',
    value: await blockWhileQueueing(bench, 1000),
    unit: 'ms',
    goal: 50,
  },
];
