import { accountOf } from '../../sandbox/backend';
import { expect, test } from '../harness';
import { button, heading, shown } from '../kit/locators';
import { LEARNING, loseNextAnswer, submits, withRaisedRules } from './steps';

test('a person sends, saves one side, deletes a selection and reads back to the beginning', async ({
  start,
  sandbox,
}) => {
  const page = await start({ path: '/translate' });
  await page.getByTestId('translation-conversation').click();
  const pair = (text: string) => page.getByTestId('conversation-pair').filter({ hasText: text });
  const { translations } = sandbox.world;
  const { id } = accountOf(sandbox, 'manivanh');

  await page.getByTestId('conversation-input').fill('明天见');
  await button(page, '发送并翻译').click();
  await button(pair('明天见'), '播放音频 · 译文语音').click();
  await expect(button(pair('明天见'), '重新播放 · 译文语音')).toBeVisible();
  await button(page, '加入收藏：ພົບກັນມື້ອື່ນ!').click();
  await expect(button(page, '取消收藏：ພົບກັນມື້ອື່ນ!')).toBeVisible();
  await expect(button(page, '加入收藏：明天见')).toBeVisible();
  expect(translations.bookmarksOf(id, '明天见')).toMatchObject([{ side: 'target' }]);

  const stuck = translations
    .history(id, 'conversation')
    .find(({ source }) => source === '今晚夜市见！');
  sandbox.switches.add({
    path: `${LEARNING}/translations/${stuck?.id}/remove`,
    answer: { status: 500 },
  });
  await page.getByText('明天见', { exact: true }).hover();
  await page.mouse.down();
  await expect(page.getByText('已选 1 项')).toBeVisible();
  await page.mouse.up();
  await page.getByRole('checkbox', { name: '今晚夜市见！' }).click();
  await button(page, '删除选中的 2 条记录').click();
  await button(page, '删除').click();
  await expect(page.getByText('已删除 1 条，1 条删除失败，请重试')).toBeVisible();
  await expect(pair('明天见')).toHaveCount(0);
  await expect(page.getByRole('checkbox', { name: '今晚夜市见！' })).toBeChecked();
  await expect(page.getByTestId('confirm-dialog')).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(button(page, '交换语言')).toBeVisible();

  const older = button(page, '加载更早翻译');
  await expect(async () => {
    await page.getByTestId('conversation-history').evaluate((list) => {
      list.scrollTop = list.scrollHeight;
    });
    if (await older.isVisible()) await older.click({ timeout: 500 });
    await expect(pair('这趟火车去琅勃拉邦吗')).toBeInViewport({ timeout: 200 });
  }).toPass({ intervals: [100] });

  await page.getByTestId('conversation-input').fill('再见');
  await button(page, '发送并翻译').click();
  await expect(pair('ລາກ່ອນ!')).toBeInViewport();
});

test('typed text waits offline, and gets through old rules and a lost answer as one job', async ({
  start,
  sandbox,
}) => {
  const page = await start({ path: '/translate', language: 'lo', textSize: 2 });
  await page.setViewportSize({ width: 320, height: 568 });
  await page.getByTestId('translation-conversation').waitFor();
  await page.context().setOffline(true);
  await page.getByTestId('translation-conversation').click();
  for (const name of ['ພາສາຈີນ', 'ພາສາລາວ']) {
    const missing = heading(page, name).evaluate((text) => text.scrollWidth - text.clientWidth);
    expect(await missing, `of ${name}`).toBe(0);
  }
  const input = page.getByTestId('conversation-input');
  const send = page.getByRole('button', { name: 'ແປຂໍ້ຄວາມ', exact: true });
  await input.fill('好'.repeat(501));
  await expect(page.getByTestId('network-read-waiting').first()).toBeVisible();
  await page.context().setOffline(false);
  await expect(page.getByText('501 / 500')).toBeVisible();
  await expect(send).toBeDisabled();
  await input.fill('\n ');
  await expect(send).toBeDisabled();

  await input.fill('我头疼');
  await withRaisedRules(page, sandbox, () => send.click());
  loseNextAnswer(sandbox);
  await button(page, 'ລອງແປໃໝ່').click();
  await expect(page.getByText('ເຊື່ອມຕໍ່ບໍ່ໄດ້')).toBeVisible();
  await page.keyboard.press('Escape');
  await page.getByTestId('translation-conversation').click();
  await button(page, 'ລອງແປໃໝ່').click();
  await expect(page.getByText('ຂ້ອຍເຈັບຫົວ.')).toBeVisible();
  await expect(page.getByText('我头疼', { exact: true })).toHaveCount(1);
  expect(submits(sandbox).map(({ status }) => status)).toEqual([409, 200, 200]);
  expect(sandbox.world.translationJobs.all).toHaveLength(1);
});

test('a text whose page was left is there on return, and once', async ({ start, sandbox }) => {
  const jobs = sandbox.world.translationJobs;
  const page = await start({ path: '/translate' });
  const entry = page.getByTestId('translation-conversation');
  const input = page.getByTestId('conversation-input');
  await entry.click();
  await input.fill('医院在哪里？');
  jobs.next = { text: 'held' };
  const accepted = page.waitForResponse(/translation-jobs$/);
  await button(page, '发送并翻译').click();
  await (await accepted).finished();
  await input.fill('我头');
  await page.keyboard.press('Escape');
  await expect(input).toBeHidden();

  await entry.click();
  await expect(input).toHaveValue('我头');
  await expect(shown(page, '医院在哪里？')).toBeVisible();
  jobs.release();
  await expect(shown(page, 'ໂຮງໝໍຢູ່ໃສ?')).toBeVisible();
  await expect(shown(page, '医院在哪里？')).toHaveCount(1);
});
