import type { Locator } from '@playwright/test';
import { RAILWAY_TRIP_ID } from '../../sandbox/world/chat/samples';
import { expect, test } from '../harness';
import { button, messageRows, openChat, recordVoice } from './conversationKit';

const TRIP = { conversationId: RAILWAY_TRIP_ID };
const BASE = `/api/v1/chat/conversations/${RAILWAY_TRIP_ID}`;

const topOf = async (row: Locator) => Math.round((await row.boundingBox())?.y ?? Number.NaN);

test('who reads an old message keeps it before their eyes, whatever arrives', async ({
  start,
  sandbox,
}) => {
  const { act, realtime } = sandbox.world.chat;
  act.say('yuhang', 'manivanh', '发错了');
  const page = await start();
  await openChat(page, TRIP);
  await expect(messageRows(page).first()).toBeVisible();
  await expect.poll(() => realtime.socketCount).toBe(1);
  const list = page.getByTestId('chat-messages');
  const older = button(page, '加载更早的消息');
  for (let pages = 2; pages <= 3; pages += 1) {
    await expect(async () => {
      await list.evaluate((element) => element.scrollBy(0, element.scrollHeight));
      await expect(older).toBeInViewport({ timeout: 200 });
    }).toPass({ intervals: [50] });
    await older.click();
    await expect(older).toBeEnabled();
  }
  await list.evaluate((element) => element.scrollBy(0, -900));
  await page.waitForTimeout(500);
  const [words = ''] = await messageRows(page).evaluateAll((rows) =>
    rows
      .filter((row) => row.getBoundingClientRect().top > 250)
      .map((row) => row.textContent ?? '')
      .slice(-1),
  );
  const read = messageRows(page).filter({ hasText: words }).first();
  const before = await topOf(read);

  const news = [
    () => act.say('yuhang', 'manivanh', '别的会话'),
    () => act.say('xiaoyu', 'manivanh', '这个会话'),
    () => act.plantMessages('xiaoyu', 'manivanh', 5),
    () => act.recallLast('yuhang', 'manivanh'),
  ];
  const reads = () => sandbox.switches.callsOf(`${BASE}/messages`).length;
  for (const happen of news) {
    const known = reads();
    happen();
    await expect.poll(reads).toBeGreaterThan(known);
    await page.waitForTimeout(500);
    await expect(read).toHaveCSS('opacity', '1');
    await expect.poll(() => topOf(read)).toBe(before);
  }
});

/** Paused; or to be begun anew, where it was still buffering. */
const QUIET = /^(继续)?播放/;

test('one voice message sounds at a time, and none while recording', async ({ start, sandbox }) => {
  const long = '明天早上我们在火车站门口见面，然后一起去吃早饭。'.repeat(3);
  const [early, late] = [long, `${long}好吗？`].map((voice) =>
    sandbox.world.chat.act.say('xiaoyu', 'manivanh', { voice }),
  );
  const page = await start();
  await openChat(page, TRIP);
  const playButton = (message = early) => page.getByTestId(`chat-voice-play-${message?.id}`);

  // The address of the sound that was wanted first comes last.
  const path = `${BASE}/messages/${early?.id}/*`;
  sandbox.switches.add({ path, times: 1, delayMs: 1500 });
  await playButton(early).click();
  await playButton(late).click();
  await expect(playButton(late)).toHaveAccessibleName(/^暂停播放/);
  await expect
    .poll(
      () => sandbox.switches.calls.find((call) => call.path.startsWith(path.slice(0, -1)))?.status,
    )
    .toBe(200);
  await expect(playButton(early)).toHaveAccessibleName(/^播放/);
  await expect(playButton(late)).toHaveAccessibleName(/^暂停播放/);

  await playButton(early).click();
  await expect(playButton(early)).toHaveAccessibleName(/^暂停播放/);
  await expect(playButton(late)).toHaveAccessibleName(QUIET);
  await recordVoice(page);
  await expect(playButton(early)).toHaveAccessibleName(QUIET);
});
