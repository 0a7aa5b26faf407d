import type { Measure } from './kit/bench';
import { longestBlock, scrollThrough, timeUntil } from './kit/inPage';

export const measure: Measure = async (bench) => {
  bench.sandbox.world.community.fill(2000);
  const page = await bench.start({ path: '/community' });
  const feed = page.getByTestId('social-community-scroll');
  const rows = page.getByTestId(/^social-post-card-/);
  await rows.first().waitFor();

  await page.getByRole('button', { name: '发布动态' }).click();
  const choose = page.getByTestId('social-compose-add-photos');
  await choose.click({ trial: true });
  const library = await timeUntil(page, () => choose.click(), '[role="checkbox"] img');
  await page.goto('/community');
  await rows.first().waitFor();

  const { mostRows, memoryGrowth } = await scrollThrough(feed, rows, { steps: 200, stride: 700 });
  await feed.hover();
  const block = await longestBlock(page, async () => {
    for (let turn = 0; turn < 40; turn += 1) await page.mouse.wheel(0, 600);
  });
  return [
    { name: 'feed of 2,000 posts, most drawn at once', value: mostRows, unit: 'rows', goal: 40 },
    { name: 'feed of 2,000 posts, memory added by scrolling on', value: memoryGrowth, unit: 'MB' },
    { name: 'feed, longest block in a fast scroll', value: block, unit: 'ms', goal: 50 },
    { name: "photo button to the library's first tiles", value: library, unit: 'ms' },
  ];
};
