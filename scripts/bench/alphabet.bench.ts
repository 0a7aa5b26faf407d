/*
 * Measures a long dialogue while it plays and then the start of a new round of letter practice.
 * Both run in one page: the counter of cache writes is installed and read during the dialogue,
 * before the page moves on.
 */
import { dialogueLesson } from '../../e2e/alphabet/dialogues';
import { button } from '../../e2e/kit/locators';
import type { Measure } from './kit/bench';
import { longestBlock } from './kit/inPage';

const PLAYING_MS = 30_000;

export const measure: Measure = async (bench) => {
  const page = await bench.start({
    as: 'xiaoyu',
    path: dialogueLesson(bench.sandbox, '整整一天').path,
  });
  await button(page, '播放整篇对话').click();
  // By the third line the lesson's first copy is stored.
  await page.getByText('03/60 句').waitFor();
  const writes = await page.evaluateHandle(() => {
    const keys: string[] = [];
    const { put } = IDBObjectStore.prototype;
    // An ordinary function, since put needs the store it was called on as this. It notes the key
    // and passes the call on, so storing works as before.
    IDBObjectStore.prototype.put = function counted(value, key) {
      keys.push(String(key));
      return put.call(this, value, key);
    };
    return keys;
  });
  const playing = await longestBlock(page, () => page.waitForTimeout(PLAYING_MS));
  // Read before the next goto, because leaving the page destroys the handle. The pattern takes the
  // snapshot with or without .recent and drops writes under other keys.
  const cacheWrites = (await writes.jsonValue()).filter((key) =>
    /durable\.cache\.v1(\.recent)?\.snapshot$/.test(key),
  ).length;

  await page.goto(new URL('/learning/alphabet/practice', page.url()).href);
  // Skips through a whole round to reach the button for another one. Waiting for each number keeps
  // a click from landing on the previous question.
  for (let number = 1; number <= 8; number += 1) {
    await page.getByText(`第 ${number} / 8 题`).waitFor();
    await button(page, '暂时跳过').click();
  }
  const preparing = await longestBlock(page, async () => {
    await button(page, '再来一轮').click();
    await page.getByText('第 1 / 8 题').waitFor();
  });

  return [
    { name: '60 lines played for 30 s, longest block', value: playing, unit: 'ms', goal: 50 },
    { name: '60 lines played for 30 s, writes to the account cache', value: cacheWrites, unit: '' },
    {
      name: 'a round of letters is prepared, longest block',
      value: preparing,
      unit: 'ms',
      goal: 50,
    },
  ];
};
