/*
 * Measures one conversation of 2,000 messages: opening it, typing, an unchanged refresh, an
 * arriving message, sending, and scrolling with everything loaded. The steps share one page and
 * build on each other. The messages are planted before the page starts, and the older ones are
 * loaded last, so the earlier figures describe a conversation just opened.
 */
import { button, composerField, messageRows, openChat } from '../../e2e/chat/conversationKit';
import type { Measure } from './kit/bench';
import { redrawn, scrollThrough, timeUntil } from './kit/inPage';

const MESSAGES = 2000;
const PAGE = 30;

export const measure: Measure = async (bench) => {
  const { act, otherPeople, realtime } = bench.sandbox.world.chat;
  otherPeople.active = false;
  const conversation = act.conversation('manivanh', 'ruoxi');
  act.plantMessages('manivanh', conversation, MESSAGES);
  const page = await bench.start();
  const rows = messageRows(page);
  const list = page.getByTestId('chat-messages');
  // The app has to be up before the clock starts, or its start would count as opening.
  await page.getByRole('tab').first().waitFor();
  const open = () => openChat(page, { conversationId: conversation.id });
  const opening = await timeUntil(page, open, { testId: 'chat-message' });
  await page.waitForTimeout(1500);

  // The goal of 1 is met only by a value below it, so not a single row may be redrawn.
  const typed = await redrawn(rows, () => composerField(page).pressSequentially('sabaidee'));
  const unchanged = await redrawn(rows, async () => {
    // Listens before the change is announced; a quick answer could otherwise be missed. The pause
    // after it leaves time for a late redraw.
    const read = page.waitForResponse(/\/messages$/);
    realtime.announce(conversation.memberIds, 'change');
    await read;
    await page.waitForTimeout(500);
  });
  const write = async () => act.say('ruoxi', conversation, '我到万象了');
  const arrival = await timeUntil(page, write, { text: '我到万象了' });

  // A capturing listener on the window comes before the handlers of the button, so their work
  // falls within the measured time.
  await page.evaluate(() => addEventListener('click', () => performance.mark('tap'), true));
  await page.keyboard.type('x'.repeat(200));
  const answered = page.waitForResponse(/\/text-messages$/);
  await button(page, '发送').click();
  await answered;
  await page.waitForTimeout(2000);
  const toPost = await page.evaluate(() => {
    // Both times come from the page's own clock. Without a matching request the result is NaN,
    // which is never below a goal and so shows as ABOVE.
    const post = performance.getEntriesByType('resource').find((one) => /text-mess/.test(one.name));
    return (
      (post?.startTime ?? Number.NaN) - (performance.getEntriesByName('tap')[0]?.startTime ?? 0)
    );
  });

  const older = list.locator('[aria-label="加载更早的消息"]:enabled');
  // From 30 loaded messages it takes 66 rounds of 30 to pass 2,000.
  for (let loaded = PAGE; loaded < MESSAGES; loaded += PAGE) {
    const read = page.waitForResponse(/before_seq/);
    // Sends the click without scrolling to the button. The selector matches it only while enabled,
    // so a round waits until the button can be used again.
    await older.dispatchEvent('click');
    await read;
  }
  const { mostRows, memoryGrowth } = await scrollThrough(list, rows, { steps: 120 });

  return [
    { name: 'conversation, from opening to its rows', value: opening, unit: 'ms' },
    { name: 'conversation, rows redrawn by keystrokes', value: typed, unit: 'rows', goal: 1 },
    {
      name: 'conversation, rows redrawn by an unchanged refresh',
      value: unchanged,
      unit: 'rows',
      goal: 1,
    },
    { name: 'conversation, from a message to its row', value: arrival, unit: 'ms', goal: 1000 },
    {
      name: 'conversation, from send to its POST after 200 keystrokes',
      value: toPost,
      unit: 'ms',
      goal: 200,
    },
    {
      name: 'conversation, 2,000 messages, most drawn at once',
      value: mostRows,
      unit: 'rows',
      goal: 120,
    },
    {
      name: 'conversation, 2,000 messages, memory added by scrolling on',
      value: memoryGrowth,
      unit: 'MB',
      goal: 2,
    },
  ];
};
