import { readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { press } from '../../e2e/hanzi/kit';
import { readModel } from '../../src/platform/recogniser/inkModel';
import { matchInk } from '../../src/platform/recogniser/matchInk';
import { root } from '../steps';
import { everydayLetters } from '../symbols/chineseFont';
import type { Bench, Figure, Measure } from './kit/bench';
import { distortedInk, noise, type Slip } from './kit/distortedInk';
import { longestBlock } from './kit/inPage';

const STROKES = 'src/hanzi/strokes/generated';
const MODEL = 'src/platform/recogniser/generated/handwriting.bin';
const SLIPS: Slip[] = ['none', 'order', 'backwards', 'missing', 'extra'];

/** Every fourth everyday character, with the slips in turn. */
async function shareMissed(): Promise<number> {
  const model = readModel(readFileSync(join(root, MODEL)));
  const letters = everydayLetters().filter((_, index) => index % 4 === 0);
  const random = noise(1);
  let missed = 0;
  for (const [index, letter] of letters.entries()) {
    const found = await matchInk(model, distortedInk(letter, random, SLIPS[index % SLIPS.length]!));
    if (!found.slice(0, 5).includes(letter)) missed += 1;
  }
  return (100 * missed) / letters.length;
}

/** Eight zigzags of 512 points: as many strokes as the most characters have. */
async function blockOfFullInk(bench: Bench): Promise<number> {
  const page = await bench.start({ path: '/learning/hanzi/handwriting' });
  await press(page, 'ink-download');
  await page.getByTestId('hanzi-ink-recognize').waitFor();
  const pad = page.getByTestId('hanzi-handwriting-canvas');
  return longestBlock(page, async () => {
    await pad.evaluate(async (element) => {
      const { left, top } = element.getBoundingClientRect();
      for (let point = 0; point < 4096; point++) {
        const step = point % 512;
        const type = step === 0 ? 'mousedown' : step === 511 ? 'mouseup' : 'mousemove';
        const clientX = left + 30 + step / 2;
        const clientY = top + 30 + 34 * Math.floor(point / 512) + 6 * (step % 2);
        element.dispatchEvent(
          new MouseEvent(type, { bubbles: true, buttons: 1, clientX, clientY }),
        );
        if (point % 4 === 3) await new Promise((resolve) => setTimeout(resolve, 0));
      }
    });
    await press(page, 'ink-recognize');
    await page.getByTestId('hanzi-character-choices').waitFor();
  });
}

const size = (name: string, file: string): Figure => ({
  name: `${name} in the app`,
  value: statSync(join(root, file)).size / 1000,
  unit: 'kB',
});

export const measure: Measure = async (bench) => {
  const missed = await shareMissed();
  return [
    {
      name: 'longest block while 4,096 points are drawn and recognised',
      value: await blockOfFullInk(bench),
      unit: 'ms',
      goal: 50,
    },
    { name: 'distorted ink: right character among the first five', value: 100 - missed, unit: '%' },
    { name: 'distorted ink: not among them', value: missed, unit: '%', goal: 5 },
    size('stroke data', `${STROKES}/strokeRecords.ts`),
    size('stroke engine', `${STROKES}/engineSource.ts`),
    size('serif font', `${STROKES}/HanziCourseSerif.ttf`),
    size('handwriting model', MODEL),
  ];
};
