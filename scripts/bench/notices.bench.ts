import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import type { Page } from '@playwright/test';
import { addImage } from '../../e2e/notices/kit';
import { sampleDecisionId } from '../../sandbox/world/trust/samples';
import type { Bench, Figure, Measure } from './kit/bench';
import { longestBlock, memoryOf } from './kit/inPage';

/** Long enough for a read to end before the next minute begins. */
const READ_MS = 500;

async function announcementReads({ sandbox, start }: Bench): Promise<Figure[]> {
  const page = await start({ path: '/announcements', clock: true });
  await page.getByText('社区公约').waitFor();

  async function tenMinutes(name: string, goal: number): Promise<Figure> {
    await pause(READ_MS);
    sandbox.switches.reset();
    for (let minute = 0; minute < 10; minute += 1) {
      sandbox.clock.advance(60_000);
      await page.context().clock.fastForward(60_000);
      await pause(READ_MS);
    }
    const { length } = sandbox.switches.callsOf('/api/v1/platform/announcements');
    return { name: `announcements, ten minutes ${name}`, value: length, unit: 'requests', goal };
  }

  const open = await tenMinutes('on the open list', 12);
  // Only the detail can lie over the list. It reads for itself, and the list must add nothing.
  await page.getByText('社区公约').click();
  await page.getByTestId('announcement-body').waitFor();
  const covered = await tenMinutes('on the detail over the list', 12);
  await page.evaluate(() => {
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
    document.dispatchEvent(new Event('visibilitychange'));
  });
  return [open, covered, await tenMinutes('in the background', 1)];
}

/** Noise does not compress; its square is fitted until the PNG is just under five megabytes. */
async function largePicture(page: Page): Promise<Buffer> {
  const base64 = await page.evaluate(() => {
    const canvas = document.createElement('canvas');
    let drawn = '';
    for (let side = 1000, tries = 0; tries < 2; tries += 1) {
      Object.assign(canvas, { width: side, height: side });
      const noise = new ImageData(side, side);
      noise.data.set(noise.data.map((_, index) => (index % 4 === 3 ? 255 : Math.random() * 256)));
      canvas.getContext('2d')?.putImageData(noise, 0, 0);
      drawn = canvas.toDataURL().split(',')[1] ?? '';
      side = Math.floor(side * Math.sqrt(4_900_000 / (drawn.length * 0.75)));
    }
    return drawn;
  });
  return Buffer.from(base64, 'base64');
}

async function largeImage({ start }: Bench): Promise<Figure[]> {
  const path = `/profile/appeals/decisions/${sampleDecisionId('fresh')}/submit`;
  const page = await start({ path });
  const reason = page.getByTestId('appeal-reason');
  await reason.fill('照片是我拍的');
  // From a file: bytes handed to the chooser would be decoded in the page, and counted.
  const folder = await mkdtemp(join(tmpdir(), 'appeal-'));
  const picture = join(folder, 'photo.png');
  await writeFile(picture, await largePicture(page));
  // Clears away what drawing the picture has left in the page.
  await memoryOf(page);
  const adding = await longestBlock(page, async () => {
    await addImage(page, picture);
    await page.getByText('图片 1 · 上传完成').waitFor();
  }).finally(() => rm(folder, { recursive: true }));
  await reason.focus();
  const typing = await longestBlock(page, () => page.keyboard.type('abcde', { delay: 80 }));
  return [
    { name: 'appeal, longest block adding a 5 MB image', value: adding, unit: 'ms', goal: 50 },
    { name: 'appeal, longest block typing afterwards', value: typing, unit: 'ms', goal: 50 },
  ];
}

export const measure: Measure = async (bench) => [
  ...(await announcementReads(bench)),
  ...(await largeImage(bench)),
];
