/*
 * Scrolls a long list in a page of its own and reports the most rows drawn at once and the memory
 * added.
 */
import { resolve } from 'node:path';
import type { Measure } from './kit/bench';
import { scrollThrough } from './kit/inPage';

export const measure: Measure = async (bench) => {
  const page = await bench.component(resolve(__dirname, 'LongList.tsx'));
  const rows = page.getByText(/^\d+ 你好/);
  // By default 40 steps of 1,200 pixels, with memory compared from step 20 on.
  const { mostRows, memoryGrowth } = await scrollThrough(page.getByTestId('list'), rows);
  return [
    // A list keeps 21 screens drawn, which is about 220 of these rows.
    { name: '2,000 rows, most drawn at once', value: mostRows, unit: 'rows', goal: 250 },
    { name: '2,000 rows, memory added by scrolling on', value: memoryGrowth, unit: 'MB', goal: 2 },
  ];
};
