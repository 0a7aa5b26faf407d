import { RAILWAY_TRIP_ID } from '../../sandbox/world/chat/samples';
import { action, deckOf, openDeck, pass } from '../discovery/kit';
import { expect, picture, test } from '../harness';
import { openRoute } from '../kit/openRoute';
import { cutLaoMarks } from '../laoMarks';
import { missingGlyphs } from '../missingGlyphs';
import {
  button,
  choosePictures,
  composerField,
  fromMore,
  messageRows,
  openChat,
  pendingRows,
  recordVoice,
  sendText,
} from './conversationKit';
import { inboxRow, playPush } from './inboxKit';

test('two people exchange all kinds of message as they happen', async ({ start, sandbox }) => {
  const her = await start({ path: '/chats', trial: { location: 'granted' } });
  const him = await start({ as: 'xiaoyu', language: 'lo' });
  await inboxRow(her, '林晓雨').click();
  await openChat(him, { conversationId: RAILWAY_TRIP_ID });
  await expect.poll(() => sandbox.world.realtime.socketCount).toBe(2);
  const [hers, his] = [messageRows(her).first(), messageRows(him).first()];

  await sendText(her, '明天几点出发？');
  await expect(his).toContainText('明天几点出发？');
  await expect(hers.getByLabel('已读')).toBeVisible();

  await his.getByRole('button').click();
  await button(him, 'ຕອບກັບ').click();
  await sendText(him, 'ສະບາຍດີ');
  await expect(hers).toContainText(/我.*明天几点出发？.*ສະບາຍດີ/);
  await hers.getByRole('button').click();
  await button(her, '翻译消息').click();
  await expect(hers).toContainText('老挝语 → 中文翻译');
  await picture(her, 'chat-conversation-zh');

  await his.getByRole('button').click();
  await button(him, 'ຖອນ').click();
  await expect(hers).toContainText('对方撤回了一条消息');

  await choosePictures(her, 3, () => fromMore(her, '相册'));
  await his.getByRole('button', { name: 'ເບິ່ງຮູບ 2/3' }).click();
  const viewer = him.getByTestId('chat-image-safe-area');
  await expect(viewer.getByRole('img').nth(1)).toBeInViewport({ ratio: 0.9 });
  await button(him, 'ຮູບຕໍ່ໄປ').click();
  await expect(viewer.getByRole('img').nth(2)).toBeInViewport({ ratio: 0.9 });
  await expect(viewer).toContainText('3 / 3');
  await expect(button(him, 'ຮູບຕໍ່ໄປ')).toBeDisabled();
  await picture(him, 'chat-viewer-lo');
  await him.keyboard.press('Escape');
  await expect(viewer).toBeHidden();

  await recordVoice(her);
  await button(her, '发送语音').click();
  await his.getByRole('button', { name: /^ຫຼິ້ນສຽງ · .*ຂໍ້ຄວາມສຽງ/ }).click();
  await expect(his.getByRole('button', { name: /^ຫຼິ້ນອີກ · / })).toBeVisible();
  await his.getByRole('button').click({ delay: 800 });
  await button(him, 'ຖອດສຽງພາສາຈີນ').click();
  await expect(his).toContainText('ຖອດສຽງແລ້ວ');
  await his.getByRole('button').click({ delay: 800 });
  await button(him, 'ແປຂໍ້ຄວາມ').click();
  await expect(his).toContainText('ພາສາລາວ：');

  // A click that had to wait has scrolled his list, and what is not seen is not read.
  await him.getByTestId('chat-messages').evaluate((list) => list.scrollBy(0, -list.scrollHeight));
  await fromMore(her, '位置');
  await button(her, '使用当前位置').click();
  await expect(her.getByLabel('地址（可选）', { exact: true }).last()).not.toHaveValue('');
  await her.getByRole('textbox', { name: '地点名称' }).fill('万象火车站');
  await button(her, '确认并发送').click();
  await expect(his.getByRole('button', { name: '万象火车站' })).toContainText('ເບິ່ງສະຖານທີ່');
  await expect(hers.getByLabel('已读')).toBeVisible();
  await picture(him, 'chat-conversation-lo');

  // At rest neither page sets the other off: a pause comes in which no conversation is read.
  const reads = () => sandbox.switches.calls.filter(({ path }) => /messages|position/.test(path));
  await expect(async () => {
    const before = reads().length;
    await her.waitForTimeout(2000);
    expect(reads()).toHaveLength(before);
  }).toPass();
});

test('the composer edits by whole characters, and the conversation is managed from its menu', async ({
  start,
  sandbox,
}) => {
  const page = await start({ path: '/chats' });
  await inboxRow(page, '林晓雨').click();
  const field = composerField(page);
  await field.pressSequentially('你好');
  await field.press('ArrowLeft');
  await button(page, '选择表情').click();
  await button(page, '🇱🇦').click();
  await button(page, '🍜').click();
  await expect(field).toHaveValue('你🇱🇦🍜好');
  await button(page, '删除表情').click();
  await button(page, '删除表情').click();
  await page.keyboard.press('Escape');
  await expect(button(page, '删除表情')).toHaveCount(0);
  await button(page, '选择表情').click();
  await button(page, '切换键盘').click();
  await page.keyboard.type('们');
  await expect(field).toHaveValue('你们好');
  await button(page, '发送').dblclick({ delay: 30 });
  await expect(messageRows(page).first()).toContainText('你们好');
  await expect(pendingRows(page)).toHaveCount(0);
  // On a busy machine the second tap may come late enough to open the more panel.
  await field.click();
  const base = `/api/v1/chat/conversations/${RAILWAY_TRIP_ID}`;
  expect(sandbox.switches.callsOf(`${base}/text-messages`)).toHaveLength(1);

  sandbox.switches.add({ path: `${base}/clear-history`, times: 1, drop: 'before' });
  await button(page, '更多操作').click();
  await button(page, '清空聊天记录').click();
  await button(page, '确认').click();
  await button(page, '重试').click();
  await expect(page.getByText('从打个招呼开始吧')).toBeVisible();
  await button(page, '更多操作').click();
  await button(page, '删除会话').click();
  await expect(inboxRow(page, '陈宇航')).toBeVisible();
  await expect(inboxRow(page, '林晓雨')).toHaveCount(0);
});

test("a date's conversation goes from its questions through pictures to its cancellation", async ({
  start,
  sandbox,
}) => {
  const { act } = sandbox.world.chat;
  const { applicationId, conversation } = act.openDate('manivanh', 'xiaoyu');
  sandbox.world.platform.features.chat = false;
  const page = await start();
  await openChat(page, {
    conversationId: conversation.id,
    dateApplicationId: applicationId,
    dateListingId: 'listing',
    dateViewerIsHost: true,
    datePreview: {
      title: '湄公河边喝咖啡',
      startAt: sandbox.now() + 3 * 86_400_000,
      timeZone: 'Asia/Vientiane',
      venue: '河畔咖啡馆',
    },
  });
  await expect(page.getByTestId('chat-header-title')).toHaveText('申请问答');
  await expect(button(page, '查看申请并接受')).toBeVisible();
  for (const left of [2, 1, 0]) {
    await sendText(page, `还剩 ${left} 个问题`);
    await expect(page.getByText(`简短问答 · 剩余 ${left} 条`)).toBeVisible();
  }
  await expect(page.getByText('问答条数已用完')).toBeVisible();
  await expect(composerField(page)).toHaveCount(0);

  const data = { opens_at: '2027-01-01T11:30:00Z', closes_at: '2027-01-01T13:00:00Z' };
  sandbox.switches.add({ path: '/api/v1/social/dates/listing/check-in', answer: { data } });
  act.moveDate(applicationId, { application_status: 'confirmed', date_status: 'confirmed' });
  await expect(page.getByText('双方已确认赴约')).toBeVisible();
  await expect(page.getByText('签到 18:30 开放 · 20:00 关闭')).toBeVisible();
  await choosePictures(page, 1, () => button(page, '选择图片').click());
  await expect(button(page, '查看图片 1/1').getByRole('img')).toBeVisible();
  await picture(page, 'chat-date-confirmed-zh');
  const path = `/api/v1/date-chat/applications/${applicationId}/text-messages`;
  sandbox.switches.add({ path, times: 1, drop: 'before' });
  await sendText(page, '到了吗？');
  await expect(pendingRows(page).getByRole('button')).toBeVisible();

  act.moveDate(applicationId, { date_status: 'cancelled' });
  await expect(page.getByTestId('chat-header-title')).toHaveText('林晓雨 · 历史会话');
  await expect(button(page, '请求继续聊天 · 暂未开放')).toBeDisabled();
  await expect(messageRows(page)).toHaveCount(4);
  await expect(pendingRows(page)).toContainText('未发送');
  await expect(pendingRows(page).getByRole('button')).toHaveCount(0);
  await button(page, '更多操作').click();
  await button(page, '返回约会').click();
  await expect(page.getByTestId('chat-header-title')).toHaveCount(0);
});

test('a greeting slides into the chat, and its second message is told to wait', async ({
  start,
  sandbox,
}) => {
  const { act, otherPeople, pushes } = sandbox.world.chat;
  otherPeople.active = false;
  const people = deckOf(sandbox);
  const at = people.findIndex(
    ({ accountId }) => act.conversation('manivanh', accountId).messages.length === 0,
  );
  const { accountId: stranger = '', name = '' } = people[at] ?? {};
  const page = await openDeck(start);
  await pass(page, people, 0, at);
  await action(page, 'greeting').click();
  const surface = page.getByTestId('discovery-chat-surface');
  await expect(surface).toBeInViewport({ ratio: 1 });
  await expect(surface.getByTestId('chat-header-title')).toHaveText(name);
  await sendText(page, '你好！');
  await expect(messageRows(page)).toHaveCount(1);
  await sendText(page, '在吗？');
  await expect(page.getByTestId('chat-notice')).toContainText('请等待对方回复后再发送消息。');

  act.say(stranger, 'manivanh', '在的');
  await pendingRows(page).getByRole('button', { name: '重试' }).click();
  await expect(messageRows(page).first()).toContainText('在吗？');
  await surface.getByRole('button', { name: '返回' }).click();
  await expect(surface).toHaveCount(0);

  // The surface holds back every way out, but not a notification of another conversation.
  await action(page, 'greeting').click();
  await expect(surface).toBeInViewport({ ratio: 1 });
  act.say('xiaoyu', 'manivanh', '我到了');
  await playPush(page, { tap: { ...pushes.due.at(-1)?.data } });
  await expect(messageRows(page).first()).toContainText('我到了');
  await button(page, '返回').click();
  await expect(page.getByTestId('chat-header-title')).toHaveCount(0);

  // Nor one that is tapped on a screen over it.
  await page.getByTestId('tab-discover').click();
  await action(page, 'greeting').click();
  await expect(surface).toBeInViewport({ ratio: 1 });
  await openRoute(page, 'DatesFlow', { page: 'myDates' });
  await playPush(page, { tap: { ...pushes.due.at(-1)?.data } });
  await expect(surface).toHaveCount(0);
  await expect(messageRows(page).first()).toContainText('我到了');
});

test('the conversation in large Lao cuts no mark, back to its first message', async ({
  start,
  sandbox,
}) => {
  const [first] = sandbox.world.chat.act.conversation('manivanh', 'xiaoyu').messages;
  const firstWords = first?.content.type === 'text' ? first.content.text : 'a first text';
  const page = await start({ language: 'lo', textSize: 2 });
  await openChat(page, { conversationId: RAILWAY_TRIP_ID });
  await composerField(page).fill('ປຶ້ມຫົວນີ້');
  const list = page.getByTestId('chat-messages');
  const older = button(page, 'ໂຫຼດຂໍ້ຄວາມເກົ່າ');
  await expect(messageRows(page).first()).toBeVisible();
  expect([await cutLaoMarks(page), await missingGlyphs(page)]).toEqual([[], []]);
  await picture(page, 'chat-conversation-lo-large');

  await expect(async () => {
    await list.evaluate((element) => element.scrollBy(0, element.scrollHeight));
    if (await older.isVisible()) await older.dispatchEvent('click', {}, { timeout: 2000 });
    await expect(messageRows(page).last()).toContainText(firstWords, { timeout: 300 });
  }).toPass({ intervals: [100] });
});
