import { setTimeout } from 'node:timers/promises';
import type { Page } from '@playwright/test';
import type { Sandbox } from '../../sandbox/createSandbox';
import { shanghaiDate, untilNextDailyDate } from '../../src/learning/data/learningDay';
import { expect, test } from '../harness';
import { button, heading } from '../kit/locators';
import { restartInTime, storedSnapshot } from '../kit/restart';
import { cutLaoMarks } from '../laoMarks';
import { missingGlyphs } from '../missingGlyphs';

const DAILY = '/api/v1/content/daily-sentence';
const TODAY = '/api/v1/learning/today';

const sentence = (page: Page) => page.getByTestId('daily-sentence-text');
const sounds = ({ switches }: Sandbox) =>
  switches.calls
    .filter(({ path }) => path.startsWith('/api/v1/media/'))
    .map(({ status }) => status);

function todaysSentence(sandbox: Sandbox) {
  const material = sandbox.world.content.daily.sentenceOf('lo');
  if (!material) throw new Error('Today has no sentence.');
  return material;
}

// A real midnight in the middle of a journey would change sentence, deck and streak under it.
test.beforeEach(async ({ sandbox }) => {
  const left = untilNextDailyDate();
  if (left > 90_000) return;
  test.info().setTimeout(test.info().timeout + left);
  await setTimeout(left + 100);
  // Samples are as old as the backend: one from before midnight has a streak that ended meanwhile.
  Object.assign(sandbox.clock, { startedAt: sandbox.now() });
});

test('a learner hears the sentence, steps down to a letter and back', async ({
  start,
  sandbox,
}) => {
  const page = await start({ as: 'xiaoyu' });
  await button(page, '播放发音').click();
  await expect(button(page, '重新播放')).toBeVisible();
  expect([DAILY, TODAY].map((path) => sandbox.switches.callsOf(path).length)).toEqual([1, 1]);

  await sentence(page).dblclick();
  await expect(heading(page, '句子拆解')).toBeVisible();
  expect(await page.evaluate(() => String(getSelection()))).toBe('');
  expect(await missingGlyphs(page)).toEqual([]);
  const part = (key: string) => page.getByTestId(`decomposition-part-${key}`).getByRole('button');
  await part('root.1').first().click();
  await expect(part('root.1').nth(1)).toHaveAccessibleName(/^重新播放/);

  await part('root.1').first().dblclick();
  await part('root.1.1').last().click();
  await part('root.1.1.1').first().click({ delay: 900 });
  await expect(page.getByText('已拆解到字母')).toBeVisible();
  for (const title of ['音节拆解', '单词拆解', '句子拆解']) {
    await page.keyboard.press('Escape');
    await expect(heading(page, title)).toBeVisible();
  }
  await page.keyboard.press('Escape');
  await expect(page.getByTestId('decomposition-sheet')).toBeHidden();
});

test('a bookmark joins the deck; lost answers count once', async ({ start, sandbox }) => {
  const { id, display } = todaysSentence(sandbox);
  sandbox.switches.add({ path: `/api/v1/learning/bookmarks/${id}`, drop: 'after' });
  const page = await start({ as: 'xiaoyu' });
  const wordbook = page.getByTestId('learning-tool-words-count');
  await expect(wordbook).toHaveText('28');
  await expect(page.getByTestId('learning-streak')).toHaveText('6');
  await button(page, '加入收藏').click();
  await expect(button(page, '取消收藏')).toBeEnabled();

  await button(page, '每日新词').click();
  const met: string[] = [];
  for (let left = 9; left > 0; left -= 1) {
    await expect(page.getByTestId('study-phase')).toContainText(`本批剩余 ${left}`);
    met.push(await page.getByTestId('study-display').innerText());
    const reveal = button(page, '查看答案');
    // The details appear under its lower edge, where a second tap would open them.
    const { width = 0, height = 0 } = (await reveal.boundingBox()) ?? {};
    await reveal.dblclick({ delay: 60, position: { x: width / 2, y: height * 0.9 } });
    if (left === 9) sandbox.switches.add({ path: `${TODAY}/results`, drop: 'after' });
    await button(page, '认识').click();
    if (left !== 9) continue;
    await expect(page.getByText('尚未确认保存，请重试；不会重复计数。')).toBeVisible();
    sandbox.switches.reset();
    await button(page, '重试').click();
  }
  await expect(page.getByText('当前学习任务已完成')).toBeVisible();
  await expect(page.getByText('今日新学 5 · 今日复习 4')).toBeVisible();
  expect(met).toContain(display);

  await button(page, '返回').click();
  await expect(page.getByTestId('learning-streak')).toHaveText('7');
  await expect(wordbook).toHaveText('29');
});

test('without the backend the tab shows what it showed last', async ({ start, sandbox }) => {
  const page = await start({ as: 'xiaoyu', language: 'lo', textSize: 2, clock: true });
  await expect(page.getByTestId('learning-streak')).toHaveText('6');
  await expect(sentence(page)).toBeVisible();
  expect(await cutLaoMarks(page)).toEqual([]);

  const { display } = todaysSentence(sandbox);
  for (const stored of [display, '"streakDays":6']) {
    await expect.poll(() => storedSnapshot(page)).toContain(stored);
  }

  sandbox.switches.add({ path: '/api/*', drop: 'before' });
  await restartInTime(page, sentence(page));
  await expect(page.getByTestId('learning-streak')).toHaveText('6');
  await expect(sentence(page)).toHaveText(display);
  await expect(page.getByTestId('learning-tool-words-count')).toHaveText('28');
  await expect(page.getByTestId('learning-entry-ReadingWorkbooks')).toBeVisible();
});

test('an expired link is renewed, never played', async ({ start, sandbox, passTime }) => {
  // Early in a day, so that only the link runs out.
  await passTime(untilNextDailyDate() + 1000);
  const page = await start({ as: 'xiaoyu', clock: true });
  const play = page.getByTestId('daily-sentence-play');
  await expect(play).toBeEnabled();
  await passTime(11 * 60_000);
  await play.click();
  await expect.poll(() => sandbox.switches.callsOf(DAILY).at(1)?.status).toBe(200);
  expect(sounds(sandbox)).toEqual([]);
  await expect(async () => {
    await play.click();
    expect(sounds(sandbox)).toContain(200);
  }).toPass();
  expect(sounds(sandbox)).not.toContain(403);
});

test('after a failed sound the sentence is loaded anew, and plays', async ({ start, sandbox }) => {
  const page = await start({ as: 'xiaoyu' });
  await expect(sentence(page)).toBeVisible();
  sandbox.switches.add({ path: '/api/v1/media/*', drop: 'before' });
  await button(page, '播放发音').click();
  const failure = page.getByText('播放失败，请重新加载后重试');
  await expect(failure).toBeVisible();
  sandbox.switches.reset();
  await button(page, '重新加载').click();
  await expect(failure).toBeHidden();
  await button(page, '播放发音').click();
  await expect(button(page, '重新播放')).toBeVisible();
});

test('a deck that could not be read comes with the next good moment, and no rated card before', async ({
  start,
  sandbox,
}) => {
  const { switches } = sandbox;
  const page = await start({ as: 'xiaoyu' });
  await expect(sentence(page)).toBeVisible();
  const notice = page.getByText('学习任务加载失败');
  switches.add({ path: TODAY, drop: 'before' });
  await button(page, '每日新词').click();
  await expect(notice).toBeVisible();
  switches.reset();
  await button(page, '查看答案').click();

  switches.add({ path: TODAY, delayMs: 1500, drop: 'before' });
  await button(page, '认识').click();
  await expect(notice).toBeVisible();
  const reads = switches.callsOf(TODAY).length;
  await expect.poll(() => switches.callsOf(TODAY).length).toBeGreaterThan(reads);
  await expect(notice).toBeVisible({ timeout: 1 });
  await expect(page.getByTestId('study-card')).toHaveCount(0, { timeout: 1 });
  switches.reset();
  await expect(page.getByText('今日复习 1')).toBeVisible();
});

test('a rating waits for a lost session, and nobody is asked to sign in', async ({
  start,
  sandbox,
}) => {
  const page = await start({ as: 'xiaoyu' });
  await button(page, '每日新词').click();
  await button(page, '查看答案').click();
  sandbox.sessions.expireAccess();
  sandbox.switches.add({ path: '/api/v1/identity/sessions/refresh', drop: 'before' });
  await button(page, '认识').click();
  await expect(page.getByText('尚未确认保存，请重试；不会重复计数。')).toBeVisible();
  const notice = page.getByText('暂时无法恢复登录，请检查网络后重试');
  await expect(notice).toBeVisible();
  await button(page, '重试').last().click();
  await expect(page.getByText('保存中…')).toBeVisible();

  sandbox.switches.reset();
  await button(page, '重试').click();
  await expect(notice).toBeHidden();
  await expect(page.getByText('今日复习 1')).toBeVisible();
  expect(sandbox.switches.callsOf(`${TODAY}/results`)).toHaveLength(1);
});

test('sentence and deck turn at midnight by themselves', async ({ start, sandbox, passTime }) => {
  const toMidnight = () => passTime(untilNextDailyDate(sandbox.now()) + 30_000);
  const page = await start({ as: 'xiaoyu', clock: true });
  const yesterday = todaysSentence(sandbox).display;
  await expect(sentence(page)).toHaveText(yesterday);

  // The old sentence stays for as long as the new one cannot be had.
  sandbox.switches.add({ path: DAILY, answer: { status: 503, code: 'UNAVAILABLE' } });
  await toMidnight();
  await expect.poll(() => sandbox.switches.callsOf(DAILY).length).toBeGreaterThan(2);
  await expect(sentence(page)).toHaveText(yesterday);
  sandbox.switches.reset();
  await passTime(60_000);
  await expect(sentence(page)).not.toHaveText(yesterday);
  await expect(sentence(page)).toHaveText(todaysSentence(sandbox).display);

  await button(page, '每日新词').click();
  const date = () => page.getByText(`${shanghaiDate(sandbox.now())} · 今日新学`);
  await expect(date()).toBeVisible();
  await toMidnight();
  await expect(date()).toBeVisible();
});

test('a revised sentence and a malformed deck say so', async ({ start, sandbox }) => {
  const page = await start({ as: 'xiaoyu' });
  await expect(sentence(page)).toBeVisible();
  sandbox.world.content.daily.revise('lo');
  await button(page, '句子详解').click();
  await button(page, '刷新每日一句').click();
  await expect(page.getByTestId('decomposition-sheet')).toBeHidden();
  await expect(page.getByTestId('daily-sentence-play')).toBeEnabled();
  await button(page, '句子详解').click();
  await expect(heading(page, '句子拆解')).toBeVisible();
  await button(page, '关闭拆解抽屉').click();
  await expect(page.getByTestId('decomposition-sheet')).toBeHidden();

  for (const path of [`${DAILY}/decomposition`, TODAY]) {
    sandbox.switches.add({ path, answer: { data: { items: 'none' } } });
  }
  await button(page, '句子详解').click();
  await expect(page.getByText('拆解内容加载失败或当前不可访问')).toBeVisible();
  await button(page, '关闭拆解抽屉').click();
  await button(page, '每日新词').click();
  await expect(page.getByText('学习任务加载失败')).toBeVisible();
});
