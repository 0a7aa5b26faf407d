import { RAILWAY_TRIP_ID } from '../../sandbox/world/chat/samples';
import { messageRows, openChat, sendText } from '../chat/conversationKit';
import { expect, test } from '../harness';
import { button } from '../kit/locators';

const HOUR = 3_600_000;
const TEXT = '明天几点出发？';

test('with the phone an hour ahead, a message just sent can be taken back', async ({
  start,
  sandbox,
}) => {
  const page = await start({ clock: true, path: null });
  await page.clock.setSystemTime(sandbox.now() + HOUR);
  await page.goto('/');
  await openChat(page, { conversationId: RAILWAY_TRIP_ID });
  await sendText(page, TEXT);
  const own = messageRows(page).first();
  await expect(own).toContainText(TEXT);
  await own.getByRole('button').click();
  await button(page, '撤回').click();
  await expect(own).toContainText('撤回了一条消息');
});
