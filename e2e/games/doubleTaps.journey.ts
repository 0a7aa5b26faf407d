import type { Locator } from '@playwright/test';
import { sampleLesson } from '../courses/lessons';
import { expect, test } from '../harness';
import { button } from '../kit/locators';
import { onWorkbook } from '../reading/steps';
import { answer, gamesOf, learnWords } from './playing';

/** The second tap lands on whatever the first has brought. */
const tapTwice = (target: Locator) => target.dblclick({ delay: 60 });

test('a double tap skips nothing in a game', async ({ start, sandbox }) => {
  const games = gamesOf(sandbox, 'xiaoyu', { listeningMix: true });
  const page = await start({ as: 'xiaoyu', path: games.pathOf('你好吗') });
  await tapTwice(button(page, '记住了，学下一个词'));
  await expect(page.getByText('生词学习 2 / 7')).toBeVisible();
  await learnWords(page);
  const feedback = page.getByTestId('game-feedback');
  while (games.attempt().asked?.task.kind !== 'L01') {
    await answer(page, games);
    await tapTwice(feedback.getByRole('button', { name: /继续|下一/ }));
    await expect.poll(() => games.attempt().phase).toBe('question');
  }
  await expect(feedback).toBeHidden();
  expect(games.attempt().asked?.task.kind).toBe('L01');
  expect(games.attempt().view().excludedQuestionKinds).toEqual([]);
});

test('a double tap skips nothing in a reading round', async ({ start, sandbox }) => {
  const page = await start(onWorkbook('high'));
  await page.getByTestId('reading-entry-learn').click();
  await tapTwice(button(page, '跳过'));
  await expect(button(page, '查看读音')).toBeEnabled();
  const sent = () => sandbox.switches.calls.filter(({ path }) => path.endsWith('/feedback'));
  expect(sent()).toHaveLength(1);
  await tapTwice(button(page, '查看读音'));
  await expect(button(page, '会读')).toBeEnabled();
  expect(sent()).toHaveLength(1);
});

test('a double tap skips nothing in a lesson', async ({ start, sandbox }) => {
  const { path } = sampleLesson(sandbox, 'restaurant', 1);
  const page = await start({ path });
  const open = (to: string) => page.goto(new URL(to, page.url()).href);
  await expect(page.getByText('2/5 · 学习表达 1/2')).toBeVisible();
  await tapTwice(page.getByTestId('sentence-continue'));
  await expect(page.getByText('2/5 · 学习表达 2/2')).toBeVisible();
  await page.getByTestId('sentence-continue').click();
  await button(page, '开始练习').click();
  await page.getByTestId('sentence-option-2').click();
  await tapTwice(button(page, '提交答案'));
  await expect(button(page, '继续下一题')).toBeEnabled();
  await tapTwice(button(page, '继续下一题'));
  await expect(page.getByText('练习 2/2')).toBeVisible();

  await open(sampleLesson(sandbox, 'characters').path);
  await tapTwice(page.getByTestId('hanzi-next'));
  await expect(page.getByText(/认识汉字 2\/6/)).toBeVisible();
});

test('a double tap skips no letter', async ({ start }) => {
  const page = await start({ as: 'xiaoyu', path: '/learning/alphabet/practice' });
  await tapTwice(button(page, '暂时跳过'));
  await expect(page.getByText('第 2 / 8 题')).toBeVisible();
});
