/*
 * Times the way from rating one item to the next prompt in the food workbook, over several items,
 * and counts the reading and media requests each one took.
 */
import { button } from '../../e2e/kit/locators';
import { entry, onWorkbook } from '../../e2e/reading/steps';
import type { Measure } from './kit/bench';
import { medianOf } from './kit/inNode';
import { timeUntil } from './kit/inPage';

const ITEMS = 7;

export const measure: Measure = async (bench) => {
  const page = await bench.start(onWorkbook('food'));
  await entry(page, 'learn').click();
  await button(page, '查看读音').waitFor();
  // Forgets the requests that opening the entry made.
  bench.sandbox.switches.reset();
  let rated = 0;
  const time = await medianOf(ITEMS, async () => {
    // Listening starts before the click, or a quick response could be missed.
    const heard = page.waitForResponse(/\/api\/v1\/media\//);
    await button(page, '查看读音').click();
    await heard;
    rated += 1;
    // The reveal button is enabled only after the second storage write.
    const ready = '[aria-label="查看读音"]:not([aria-disabled="true"])';
    return timeUntil(page, () => button(page, '会读').click(), ready);
  });
  // With 7 items rated, 21 matching calls would give 3 requests per item.
  const calls = bench.sandbox.switches.calls.filter(({ path }) => /reading-|\/media\//.test(path));
  return [
    { name: 'rating to the next prompt, with both storage writes', value: time, unit: 'ms' },
    {
      name: 'requests per item, its recording included',
      value: calls.length / rated,
      unit: 'requests',
    },
  ];
};
