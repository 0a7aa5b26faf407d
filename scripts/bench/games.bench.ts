import { gamesOf, learnWords, playOn } from '../../e2e/games/playing';
import { button } from '../../e2e/kit/locators';
import type { Bench, Measure } from './kit/bench';
import { longestBlock, timeUntil } from './kit/inPage';

async function firstLesson(bench: Bench) {
  const games = gamesOf(bench.sandbox, 'xiaoyu', {});
  const page = await bench.start({ as: 'xiaoyu', path: games.pathOf('你好吗') });
  await page.getByTestId('game-knowledge-card').waitFor();
  await page.waitForLoadState('networkidle');
  const block = await longestBlock(page, async () => {
    await learnWords(page);
    await playOn(page, games);
  });
  const fontBytes = await page.evaluate(() =>
    (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
      .filter(({ name }) => /\.(ttf|woff2)/.test(name))
      .reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0),
  );
  return { block, fontBytes };
}

async function timeFarJump(bench: Bench): Promise<number> {
  bench.sandbox.world.games.layout = 'long';
  const page = await bench.start({ as: 'xiaoyu', path: '/learning/games' });
  await button(page, '选择单元 · 第 1 阶段，第 1 单元').click();
  const last = button(page, /^第 40 单元/);
  await last.hover();
  return timeUntil(page, () => last.click(), '[aria-label="选择单元 · 第 1 阶段，第 40 单元"]');
}

export const measure: Measure = async (bench) => {
  const { block, fontBytes } = await firstLesson(bench);
  return [
    { name: 'longest block during a game lesson', value: block, unit: 'ms', goal: 50 },
    { name: 'fonts fetched for the first game lesson', value: fontBytes / 1000, unit: 'kB' },
    { name: 'jump to unit 40, until it is drawn', value: await timeFarJump(bench), unit: 'ms' },
  ];
};
