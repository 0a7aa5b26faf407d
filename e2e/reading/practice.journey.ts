import { expect, picture, test } from '../harness';
import { button, shown } from '../kit/locators';
import { missingGlyphs } from '../missingGlyphs';
import { entry, onWorkbook, REVIEW_ROUNDS, rate, readerOf } from './steps';

const LIST = '/learning/reading-workbooks';

test('a learner pages the list, learns a round and goes straight into the next', async ({
  start,
  sandbox,
}) => {
  test.slow();
  const page = await start({ as: 'xiaoyu', path: LIST });
  await expect(button(page, '中辅音')).toContainText('已练过 8');
  await picture(page, 'reading-list-zh');
  expect(sandbox.switches.callsOf(`${REVIEW_ROUNDS}/workbooks`)).toHaveLength(1);
  await page.mouse.move(180, 400);
  await page.mouse.wheel(0, 3000);
  await button(page, '下一页').click();
  await expect(button(page, '句子 · 出行')).toBeVisible();
  await expect(button(page, '下一页')).toBeHidden();
  await button(page, '上一页').click();
  await button(page, '特殊元音').click();
  await expect(entry(page, 'learn')).toContainText('还有4项未练 · 本轮4项');
  await expect(entry(page, 'review')).toBeDisabled();
  await picture(page, 'reading-workbook-zh');

  await entry(page, 'learn').click();
  const heard = page.waitForResponse(/\/api\/v1\/media\//);
  await button(page, '查看读音').click();
  await heard;
  await picture(page, 'reading-revealed-zh');
  expect(await missingGlyphs(page)).toEqual([]);
  await button(page, '不会').click();
  await rate(page, '会读');
  await rate(page, '会读');
  await expect(shown(page, '本轮通过 2 / 4')).toBeVisible();
  await button(page, '跳过').click();
  await expect(shown(page, '再次认读')).toBeVisible();
  await picture(page, 'reading-repeat-zh');
  await rate(page, '不熟');
  await button(page, '再练一次').click();
  await rate(page, '不熟');
  await expect(button(page, '留待复习')).toBeEnabled();
  await picture(page, 'reading-tail-zh');
  await button(page, '留待复习').click();

  await expect(shown(page, '本轮学习完成')).toBeVisible();
  await expect(entry(page, 'learn')).toContainText('还有1项未练');
  await picture(page, 'reading-summary-zh');
  await entry(page, 'learn').click();
  await expect(shown(page, '本轮通过 0 / 1')).toBeVisible();
  await button(page, '结束本轮').click();
  await expect(shown(page, '本轮学习已结束')).toBeVisible();

  readerOf(sandbox).passDays(2);
  await button(page, '返回').click();
  await expect(shown(page, '已练过 3 / 4')).toBeVisible();
  await expect(entry(page, 'review')).toContainText('到期优先3项待复习 · 本轮3项');
});

test('a first-version round is continued to its summary', async ({ start }) => {
  const page = await start(onWorkbook('health'));
  await expect(entry(page, 'learn')).toContainText('本轮已完成2/5项');
  await entry(page, 'learn').click();
  await button(page, '查看读音').click();
  await expect(button(page, '会读')).toBeEnabled();
  await picture(page, 'reading-first-version-zh');
  await button(page, '会读').click();
  await rate(page, '不会');
  await expect(shown(page, '5 / 5')).toBeVisible();
  await button(page, '跳过').click();
  await expect(shown(page, '本轮学习完成')).toBeVisible();
  await expect(shown(page, '会读').locator('..')).toHaveText('会读2');
  await expect(entry(page, 'learn')).toContainText('继续学习');
  await picture(page, 'reading-first-version-summary-zh');
});

test('a long sentence is revealed and rated in large Lao text', async ({ start }) => {
  const page = await start({ ...onWorkbook('introduction'), language: 'lo', textSize: 2 });
  await expect(entry(page, 'learn')).toBeEnabled();
  await picture(page, 'reading-workbook-lo-2');
  await entry(page, 'learn').click();
  await expect(button(page, 'ເບິ່ງຄຳອ່ານ')).toBeEnabled();
  await picture(page, 'reading-long-lo-2');
  await button(page, 'ເບິ່ງຄຳອ່ານ').click();
  await button(page, 'ແຈ້ງບັນຫາ').click();
  await page.getByRole('radio').last().click();
  await picture(page, 'reading-issue-lo-2');
  await button(page, 'ຍົກເລີກ').click();
  await expect(page.getByRole('radio')).toHaveCount(0);
  await picture(page, 'reading-ratings-lo-2');
  await button(page, 'ອ່ານໄດ້').click();
  await expect(shown(page, 'ຮຽນຮອບນີ້ສຳເລັດ')).toBeVisible();
  await picture(page, 'reading-summary-lo-2');
  await button(page, 'ເລືອກຊຸດອື່ນ').click();
  await expect(button(page, '中辅音')).toBeVisible();
  await picture(page, 'reading-list-lo-2');
});

test('a recording that fails can be skipped, and one that is gone is passed over', async ({
  start,
  sandbox,
}) => {
  const page = await start(onWorkbook('recordings'));
  await entry(page, 'learn').click();
  await button(page, '查看读音').click();
  await button(page, '因播放失败跳过').click();
  await button(page, '查看读音').click();
  await expect(page.getByTestId('reading-prompt')).toHaveText('ຮຽນ', { timeout: 15_000 });
  const bodies = (step: string) =>
    sandbox.switches.calls.filter(({ path }) => path.endsWith(step)).map(({ body }) => body);
  expect(bodies('/playback-report')).toMatchObject([
    { stage: 'authorization', error_kind: 'unknown' },
  ]);
  expect(bodies('/feedback')).toMatchObject([{ skip_reason: 'playback_failure' }]);
});

test('nothing is shown for a bad address, a strange answer or a learner of Chinese', async ({
  start,
  sandbox,
}) => {
  test.slow();
  const calls = () => sandbox.switches.calls.filter(({ path }) => path.includes('/reading-'));
  const other = await start({ as: 'manivanh', path: LIST });
  await expect(shown(other, '认读练习仅支持老挝语学习方向')).toBeVisible();
  const page = await start({ as: 'xiaoyu', path: '/learning/reading-rounds/42?protocol=2' });
  await expect(shown(page, '练习内容不存在')).toBeVisible();
  expect(calls()).toEqual([]);

  const data = { items: [] };
  sandbox.switches.add({ path: `${REVIEW_ROUNDS}/workbooks`, answer: { data } });
  await page.goto(LIST);
  await expect(shown(page, '内容暂时无法加载')).toBeVisible();
  sandbox.switches.reset();
  await button(page, '重试').click();
  await expect(button(page, '中辅音')).toBeVisible();
});
