/*
 * Runs the handwriting recogniser on the generated model file and checks how a word's box is
 * shared among its letters. The store handed to the recogniser lives in memory, so download,
 * keeping and recognition run without a device or a network. Ink is found only after the model has
 * been downloaded into that store.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { distortedInk, noise } from '../../../scripts/bench/kit/distortedInk';
import { createHandwriting } from './handwriting';
import { symbolsOfWord } from './photoSymbols';

const MODEL = new Uint8Array(readFileSync(join(__dirname, 'generated/handwriting.bin')));

/**
 * Each call starts with an empty store. The expected size is the whole model's, whatever `fetched`
 * holds, so the cut bytes can be told from a full model.
 */
function recogniserFetching(fetched: Uint8Array) {
  let kept: Uint8Array | null = null;
  const keep = async (bytes: Uint8Array) => {
    kept = bytes;
  };
  return createHandwriting(
    { fetch: async () => fetched, keep, kept: async () => kept },
    MODEL.length,
  );
}

test.each(['none', 'order', 'backwards', 'missing', 'extra'] as const)(
  'hasty ink with the slip "%s" is found among the first five',
  async (slip) => {
    const recogniser = recogniserFetching(MODEL);
    await recogniser.downloadHandwritingModelAsync();
    const random = noise(7);
    for (const character of '大水我国茶谢') {
      const ink = distortedInk(character, random, slip).map((line) =>
        line.map(([x, y]) => ({ x, y, t: 0 })),
      );
      const { candidates } = await recogniser.recognizeHandwritingAsync(ink, 320, 320);
      expect(candidates.slice(0, 5)).toContain(character);
    }
  },
);

test('a model that arrives cut short is not kept', async () => {
  const recogniser = recogniserFetching(MODEL.subarray(0, 1000));
  await expect(recogniser.downloadHandwritingModelAsync()).rejects.toThrow();
  expect(await recogniser.isHandwritingModelDownloadedAsync()).toBe(false);
});

test.each([
  [
    { x: 10, y: 0, width: 40, height: 20 },
    { x: 30, y: 0, width: 20, height: 20 },
  ],
  [
    { x: 10, y: 0, width: 20, height: 40 },
    { x: 10, y: 20, width: 20, height: 20 },
  ],
])('the letters of a word share its box %j', (box, bounds) => {
  // The first letter takes two UTF-16 units but counts as one letter, so a box 40 wide gives each
  // 20 and the second begins at 10 + 20 = 30.
  expect(symbolsOfWord('𠮷林', box)[1]).toEqual({ text: '林', bounds });
});
