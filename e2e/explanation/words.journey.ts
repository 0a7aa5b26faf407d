import { expect, test } from '../harness';
import { button, shown } from '../kit/locators';
import { LEARNING } from './steps';

const SOURCE = 'ບໍ່ໄດ້ພົບກັນດົນແລ້ວ';

test('a sentence is explained, heard, saved, reported and found again', async ({
  start,
  sandbox,
}) => {
  const page = await start({ path: '/translate/explanation' });
  const from = page.getByTestId('word-explanation-swap').locator('xpath=preceding-sibling::*');
  for (const [sample, language] of [
    ['中文例句', '中文'],
    ['老挝语示例', '老挝语'],
  ] as const) {
    await button(page, sample).click();
    await expect(from).toHaveText(language);
  }
  await page.getByTestId('word-explanation-submit').click();
  await expect(shown(page, '也可以理解为「很久没见面了」')).toBeVisible();

  await page.getByTestId('word-explanation-play').click();
  await expect(page.getByTestId('word-explanation-play')).toHaveAccessibleName(/^暂停/);
  const star = page.getByTestId('word-explanation-favorite');
  await star.click();
  await expect(star).toHaveAccessibleName(/取消收藏/);

  await page.getByTestId('word-explanation-report').click();
  await page.getByLabel('问题描述').fill(' 拼读不对 ');
  await page.keyboard.press('Escape');

  // The same explanation on another page still has what was typed.
  await page.getByTestId('word-explanation-open-history-header').click();
  await button(page, `${SOURCE}，好久不见`).click();
  await page.getByTestId('word-explanation-report').filter({ visible: true }).click();
  await expect(page.getByLabel('问题描述')).toHaveValue(' 拼读不对 ');
  await button(page, '提交').click();
  await expect(shown(page, '反馈已提交')).toBeVisible();
  expect(sandbox.world.explanations.reports).toMatchObject([{ detail: '拼读不对' }]);
  await button(page, '返回').click();
  await button(page, '返回').click();

  await page.getByTestId('word-explanation-open-favorites').click();
  const row = page.getByTestId(/^collection-row-/).filter({ hasText: SOURCE });
  await row.getByRole('button', { name: /取消收藏/ }).click();
  await expect(row).toHaveCount(0);
  await button(page, '返回').click();
  await expect(star).not.toHaveAccessibleName(/取消收藏/);
});

test('a job is left running and reopened, another cancelled, a lost one told', async ({
  start,
  sandbox,
}) => {
  const { explanations } = sandbox.world;
  const page = await start({ path: '/translate/explanation' });
  async function ask(text: string) {
    explanations.next = 'held';
    await page.getByTestId('word-explanation-input').fill(text);
    await page.getByTestId('word-explanation-submit').click();
    await expect(page.getByTestId('word-explanation-cancel')).toBeVisible();
  }
  await ask('ຂອບໃຈ');
  await page.getByTestId('word-explanation-cancel').click();
  await expect(page.getByTestId('word-explanation-input')).toBeEditable();
  expect(explanations.all.at(-1)?.fate).toBe('cancelled');

  await ask('ລົດໄຟ');
  await page.goto('/translate/explanation/history');
  const { id } = explanations.all.at(-1) ?? {};
  sandbox.switches.add({
    path: `${LEARNING}/word-explanations/jobs/${id}`,
    times: 1,
    delayMs: 2500,
  });
  await page.getByTestId(`word-explanation-job-${id}`).click();
  const input = page.getByTestId('word-explanation-input');
  await expect(input).toBeVisible();
  await expect(input).not.toBeEditable({ timeout: 1500 });
  await expect(page.getByTestId('word-explanation-cancel')).toBeVisible();
  explanations.release();
  sandbox.clock.advance(3000);
  await expect(shown(page, '逐词拆解')).toBeVisible();

  await page.getByTestId('word-explanation-edit').click();
  await ask('ແຊບ');
  sandbox.switches.add({
    path: `${LEARNING}/word-explanations/jobs/*`,
    answer: { status: 404, code: 'NOT_FOUND' },
  });
  await expect(shown(page, '生成失败')).toBeVisible();
});

test('offline, explanations and photos say why nothing can be done', async ({ start }) => {
  const page = await start({ path: '/translate' });
  await expect(page.getByTestId('translation-entry-image')).toBeVisible();
  await page.context().setOffline(true);
  for (const [entry, history] of [
    ['translation-entry-explanation', 'word-explanation-open-history-header'],
    ['translation-entry-image', 'image-translation-history'],
  ] as const) {
    await page.getByTestId(entry).click();
    await expect(shown(page, '网络连接不可用')).toBeVisible();
    await page.getByTestId(history).click();
    await expect(page.getByTestId(history)).toBeHidden();
    await expect(shown(page, '网络连接不可用')).toBeVisible();
    for (const screen of [history, entry]) {
      await page.keyboard.press('Escape');
      await expect(page.getByTestId(screen)).toBeVisible();
    }
  }
});
