import type { Page } from '@playwright/test';
import type { PracticeSession } from '../../src/alphabet/round/session';
import { expect, picture, test } from '../harness';
import { button } from '../kit/locators';
import { missingGlyphs } from '../missingGlyphs';

const PRACTICE = '/learning/alphabet/practice';

const options = (page: Page) => page.getByTestId(/^alphabet-practice-option-[\da-f-]{36}$/);
const option = (page: Page, id: string) => page.getByTestId(`alphabet-practice-option-${id}`);

/** Hears the letter that is asked, and knows it by the request that this sends. */
async function listen(page: Page): Promise<string> {
  const asked = page.waitForRequest(/letters\/[^/]+\/audio/);
  await page.getByTestId('alphabet-practice-audio').click();
  await expect(page.getByText('点击可再听一次')).toBeVisible();
  return (await asked).url().split('/').at(-2) ?? '';
}

async function miss(page: Page): Promise<string> {
  const answer = await listen(page);
  await options(page)
    .and(page.locator(`:not([data-testid$="${answer}"])`))
    .first()
    .click();
  await expect(page.getByText(/^正确答案：/)).toBeVisible();
  return answer;
}

async function skip(page: Page, from: number, to: number): Promise<void> {
  for (let number = from; number <= to; number += 1) {
    await expect(page.getByText(`第 ${number} / 8 题`)).toBeVisible();
    await button(page, '暂时跳过').click();
  }
}

/** The stored round as the browser's key-value store holds it; `replacement` is put in its place. */
const storedRound = (page: Page, replacement?: string) =>
  page.evaluate(async (replacement) => {
    const done = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve) => {
        request.onsuccess = () => resolve(request.result);
      });
    for (const { name = '' } of await indexedDB.databases()) {
      const database = await done(indexedDB.open(name));
      for (const table of Array.from(database.objectStoreNames)) {
        const store = database.transaction(table, 'readwrite').objectStore(table);
        const keys = await done(store.getAllKeys());
        const key = keys.find((one) => String(one).includes('alphabet-practice'));
        if (key === undefined) continue;
        if (replacement) await done(store.put(replacement, key));
        return String(await done(store.get(key)));
      }
    }
    return '';
  }, replacement);

test('from the learning tab to the table, its sounds, and the course', async ({ start }) => {
  const page = await start({ as: 'xiaoyu' });
  await page.getByTestId('learning-entry-AlphabetLearning').click();
  await page.getByTestId('alphabet-hub-table').click();
  const sound = page.waitForResponse(/\/api\/v1\/media\//);
  await button(page, 'ກ 播放发音').click();
  expect((await sound).ok()).toBe(true);
  await picture(page, 'alphabet-table');

  await button(page, '元音').click();
  await expect(button(page, 'ກ 播放发音')).toHaveCount(0);
  await expect(button(page, 'ະ 播放发音')).toBeVisible();
  expect(await missingGlyphs(page)).toEqual([]);
  await button(page, '声调').click();
  await expect(button(page, '່ 暂无发音')).toBeDisabled();

  await page.keyboard.press('Escape');
  await page.getByTestId('alphabet-hub-course').click();
  await expect(page.getByText('老挝语字母').first()).toBeVisible();
  await expect(page.getByText('老挝谚语')).toHaveCount(0);
});

test('a round with a mistake and skips, then a round of vowels', async ({ start, sandbox }) => {
  const page = await start({ as: 'xiaoyu', path: PRACTICE });
  await expect(options(page).first()).toBeDisabled();
  const missed = await miss(page);
  await picture(page, 'alphabet-practice-missed');
  await button(page, '下一个').click();
  await option(page, await listen(page)).click();
  await skip(page, 3, 8);

  await expect(page.getByText('错题巩固 · 剩余 1 项')).toBeVisible();
  expect(await listen(page)).toBe(missed);
  await option(page, missed).click();
  await expect(page.getByText('练习 2 个字母 · 首次答对 1 个')).toBeVisible();
  await expect(page.getByText('巩固答对 1 · 待巩固 0 · 跳过 6')).toBeVisible();
  const replay = page.waitForRequest(new RegExp(`${missed}/audio`));
  await page.getByRole('button', { name: /巩固答对，播放发音/ }).click();
  await replay;
  await picture(page, 'alphabet-practice-results');

  await button(page, '选择下轮练习范围').click();
  await page.getByTestId('alphabet-practice-scope-vowel').click();
  await button(page, '再来一轮').click();
  await expect(page.getByText('第 1 / 8 题')).toBeVisible();
  expect(sandbox.world.alphabet.named(await listen(page)).classification).toMatch(/^vowel/);
});

test('a round survives a reload, a withdrawn letter and damage', async ({ start, sandbox }) => {
  const page = await start({ as: 'xiaoyu', path: PRACTICE });
  await miss(page);
  const feedback = page.getByTestId('alphabet-practice-feedback');
  const said = (await feedback.textContent()) ?? '';
  await expect.poll(() => storedRound(page)).toContain('"wrong"');
  const stored = await storedRound(page);
  expect(stored).not.toContain('http');
  await page.reload();
  await expect(feedback).toHaveText(said);

  for (const { answer } of (JSON.parse(stored) as PracticeSession).questions) {
    sandbox.world.alphabet.named(answer.id).audio = 'no_audio';
  }
  await page.reload();
  await expect(page.getByText('部分题目已不可用，已作答的结果仍会保留。')).toBeVisible();
  await expect(page.getByText('巩固答对 0 · 待巩固 1 · 跳过 0')).toBeVisible();

  await storedRound(page, '{"version":1');
  await page.reload();
  await expect(page.getByText('第 1 / 8 题')).toBeVisible();
  await expect(page.getByText(/部分题目已不可用/)).toHaveCount(0);
});
