import type { Page } from '@playwright/test';
import { RAILWAY_TRIP_ID } from '../../sandbox/world/chat/samples';
import { messageRows, openChat, sendText } from '../chat/conversationKit';
import { inboxRow } from '../chat/inboxKit';
import { expect, test } from '../harness';
import { leaveAndReturn } from '../kit/leaveAndReturn';
import { button } from '../kit/locators';
import { press } from '../wallet/kit';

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

/** The phone's engine reads its zone at the start and keeps to it; only `Intl` hears of a new one. */
function keepFirstZone(): void {
  const behind = new Date().getTimezoneOffset();
  const here = (date: Date) => new Date(date.getTime() - behind * 60_000);
  Object.assign(Date.prototype, {
    getTimezoneOffset: () => behind,
    getHours(this: Date) {
      return here(this).getUTCHours();
    },
    getDate(this: Date) {
      return here(this).getUTCDate();
    },
    getDay(this: Date) {
      return here(this).getUTCDay();
    },
  });
}

async function zoneOf(page: Page) {
  const devtools = await page.context().newCDPSession(page);
  return (timezoneId: string) => devtools.send('Emulation.setTimezoneOverride', { timezoneId });
}

const clockIn = (timeZone: string, moment: number) =>
  new Date(moment).toLocaleTimeString('en-GB', { timeZone, hour: '2-digit', minute: '2-digit' });

test('on the train from Kunming to Vientiane the times of open pages change with the phone’s', async ({
  start,
  sandbox,
}) => {
  sandbox.world.chat.otherPeople.active = false;
  const page = await start({ path: null });
  const enter = await zoneOf(page);
  await enter('Asia/Shanghai');
  await page.addInitScript(keepFirstZone);
  await page.goto('/');
  sandbox.world.chat.act.say('xiaoyu', 'manivanh', '到磨憨了');
  const sentAt = sandbox.now();
  await press(page, 'tab-chats');
  await inboxRow(page, '到磨憨了').click();
  const message = messageRows(page).filter({ hasText: '到磨憨了' });
  await expect(message).toContainText(clockIn('Asia/Shanghai', sentAt));

  await enter('Asia/Vientiane');
  await leaveAndReturn(page);
  await expect(message).toContainText(clockIn('Asia/Vientiane', sentAt));
  await page.goBack();
  await expect(inboxRow(page, '到磨憨了')).toContainText(clockIn('Asia/Vientiane', sentAt));
});
