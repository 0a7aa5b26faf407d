import { randomBytes, randomUUID } from 'node:crypto';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { EXPLAINED } from '../../sandbox/world/explanation/explained';
import { samplePhoto } from '../../sandbox/world/explanation/samplePhotos';
import type { Measure } from './kit/bench';
import { longestBlock, scrollThrough } from './kit/inPage';

export const measure: Measure = async ({ sandbox, start }) => {
  // A file on disk: handing the page a buffer would itself block it.
  const folder = mkdtempSync(join(tmpdir(), 'photo-'));
  const file = join(folder, 'menu.png');
  writeFileSync(file, Buffer.concat([samplePhoto('menu').png(), randomBytes(5 * 1024 * 1024)]));
  const page = await start({ as: 'xiaoyu', path: '/translate/image' });
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId('image-translation-library').click();
  const block = await longestBlock(page, async () => {
    await (await chooser).setFiles(file);
    await page.getByTestId('image-translation-submit').click();
    await page
      .getByText('正在识别图片', { exact: true })
      .or(page.getByText('正在处理图片'))
      .waitFor();
  }).finally(() => rmSync(folder, { recursive: true }));

  // As one page, in place of a hundred.
  const items = Array.from({ length: 2000 }, (_, place) => ({
    ...EXPLAINED[place % EXPLAINED.length],
    id: randomUUID(),
    bookmarkId: randomUUID(),
  }));
  sandbox.switches.add({
    path: '/api/v1/learning/word-explanations/favorites',
    answer: { data: { items, nextCursor: null } },
  });
  await page.goto('/translate/explanation/favorites');
  const rows = page.getByTestId(/^collection-row-/);
  await rows.first().waitFor();
  const { mostRows, memoryGrowth } = await scrollThrough(page.getByTestId('collection-list'), rows);

  return [
    { name: 'a 5 MB photo from pick to upload, longest block', value: block, unit: 'ms', goal: 50 },
    { name: '2,000 saved items, most drawn at once', value: mostRows, unit: 'rows', goal: 40 },
    {
      name: '2,000 saved items, memory added by scrolling on',
      value: memoryGrowth,
      unit: 'MB',
      goal: 2,
    },
  ];
};
