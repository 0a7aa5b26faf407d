import type { Measure } from './kit/bench';
import { redrawn, scrollThrough, timeUntil } from './kit/inPage';

export const measure: Measure = async (bench) => {
  const { act } = bench.sandbox.world.chat;
  act.plantConversations('manivanh', 1987);
  const page = await bench.start({ path: '/chats' });
  const rows = page.getByTestId('chat-conversation-row').filter({ visible: true });
  await page.getByText('加载更早的消息').waitFor({ state: 'attached' });
  await page.waitForTimeout(1000);

  const unchanged = await redrawn(rows, async () => {
    const read = page.waitForResponse(/\/chat\/conversations$/);
    bench.sandbox.world.realtime.announce(
      [act.conversation('manivanh', 'xiaoyu').memberIds[0]],
      'change',
    );
    await read;
    await page.waitForTimeout(500);
  });
  let arrival = 0;
  const changed = await redrawn(rows, async () => {
    const write = async () => act.say('xiaoyu', 'manivanh', '我到万象了');
    arrival = await timeUntil(page, write, { text: '我到万象了' });
  });

  // A refresh holds three pages; only a search holds them all.
  await page.getByLabel('搜索会话昵称').click();
  await page.getByRole('textbox').fill('语伴');
  await page.getByText('匹配的会话 (1987)').waitFor({ timeout: 120_000 });
  const list = page.getByTestId('chat-list').filter({ visible: true });
  const { mostRows, memoryGrowth } = await scrollThrough(list, rows);

  return [
    {
      name: 'inbox, rows redrawn by an unchanged refresh',
      value: unchanged,
      unit: 'rows',
      goal: 1,
    },
    { name: 'inbox, rows redrawn by one new message', value: changed, unit: 'rows', goal: 2 },
    { name: 'inbox, from a message to its row', value: arrival, unit: 'ms', goal: 1000 },
    { name: 'inbox, 2,000 rows, most drawn at once', value: mostRows, unit: 'rows', goal: 120 },
    {
      name: 'inbox, 2,000 rows, memory added by scrolling on',
      value: memoryGrowth,
      unit: 'MB',
      goal: 2,
    },
  ];
};
