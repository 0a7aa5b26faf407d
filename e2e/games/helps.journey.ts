import { expect, picture, test } from '../harness';
import { button } from '../kit/locators';
import { missingGlyphs } from '../missingGlyphs';
import { gamesOf } from './playing';

test('a learner asks for every help there is', async ({ start, sandbox }) => {
  const games = gamesOf(sandbox, 'xiaoyu', {});
  const practice = (kind: string) => games.pathOf('你好吗', `?mode=practice&questionKind=${kind}`);
  const page = await start({ as: 'xiaoyu', path: practice('R05') });
  const open = (kind: string) => page.goto(new URL(practice(kind), page.url()).href);
  await button(page, '查词：ຂອບໃຈ').click();
  await expect(button(page, '播放词语发音').locator('..')).toContainText('谢谢');
  await picture(page, 'games-lookup');
  await button(page, '回看知识').click();
  await expect(page.getByTestId('game-knowledge-card')).toHaveCount(1);
  await expect(button(page, '检查答案')).toBeHidden();
  expect(await missingGlyphs(page)).toEqual([]);
  await button(page, '返回练习').click();
  await expect(button(page, '检查答案')).toBeVisible();

  await open('R04');
  await button(page, '试听整句语调').click();
  await expect.poll(() => games.attempt().asked?.helps.cloze).toBe(true);

  await open('L03');
  const option = page.getByTestId('game-options').getByRole('button').first();
  await expect(option).toBeDisabled();
  await button(page, '播放对话录音').click();
  await expect(option).toBeEnabled();
  await button(page, '听不清？展开老挝语字幕辅助').click();
  await expect(button(page, '收起对话原文')).toBeVisible();
  await expect(option).toBeEnabled();

  await open('W01');
  await button(page, '提示下一字').click();
  await expect(button(page, '输入 ເ')).toHaveCSS('background-color', 'rgb(18, 161, 121)');
  await picture(page, 'games-hint');
});

test('lessons that are not ready say why, and another can be begun anew', async ({
  start,
  sandbox,
}) => {
  const games = gamesOf(sandbox, 'manivanh', {});
  const page = await start({ path: games.pathOf('不舒服') });
  const open = (path: string) => page.goto(new URL(path, page.url()).href);
  await expect(page.getByText('本课的拼写、听力巩固练习尚未准备好')).toBeVisible();
  await picture(page, 'games-unprepared');
  await open(games.pathOf('聊天气'));
  await expect(page.getByText('当前账号暂时无法学习这份内容。')).toBeVisible();

  await open(games.pathOf('你好吗', '?mode=practice&questionKind=W03'));
  await button(page, '查看笔顺示范').click();
  await expect(button(page, '常速')).toBeEnabled();

  await open(games.pathOf('问路'));
  await button(page, '学好了，继续').click();
  await expect.poll(() => games.attempt().version).toBe(2);
  const first = games.attempt().setting.id;
  await button(page, '从头重新学习').click();
  await button(page, '重新开始').click();
  await expect(page).toHaveURL(/attemptId=/);
  await open(games.pathOf('问路', `?attemptId=${first}`));
  await expect(button(page, '继续新一轮')).toBeVisible();
  await expect(button(page, '学好了，继续')).toBeHidden();
  await picture(page, 'games-replaced');

  sandbox.world.games.layout = 'flat';
  await open('/learning/games');
  await expect(page.getByText('开始课时 3！')).toBeVisible();
  await picture(page, 'games-path');
  await button(page, /选择学习阶段/).click();
  await expect(page.getByText('A1.1 入门')).toBeVisible();
  await picture(page, 'games-ten-stages');
});
