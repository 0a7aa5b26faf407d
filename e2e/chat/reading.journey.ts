import type { Locator, Page } from '@playwright/test';
import { RAILWAY_TRIP_ID } from '../../sandbox/world/chat/samples';
import { expect, test } from '../harness';
import { button, messageRows, openChat, recordVoice } from './conversationKit';

const TRIP = { conversationId: RAILWAY_TRIP_ID };
const BASE = `/api/v1/chat/conversations/${RAILWAY_TRIP_ID}`;

const topOf = async (row: Locator) => Math.round((await row.boundingBox())?.y ?? Number.NaN);

async function loadPages(page: Page, count: number): Promise<void> {
  const older = button(page, '加载更早的消息');
  for (let pages = 2; pages <= count; pages += 1) {
    await expect(async () => {
      const list = page.getByTestId('chat-messages');
      await list.evaluate((element) => element.scrollBy(0, element.scrollHeight));
      await expect(older).toBeInViewport({ timeout: 200 });
    }).toPass({ intervals: [50] });
    await older.click();
    await expect(older).toBeEnabled();
  }
}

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
  await loadPages(page, 3);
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

test('after a recall a fling may end between two messages taller than the screen', async ({
  start,
  sandbox,
}) => {
  const { act, realtime } = sandbox.world.chat;
  for (const word of ['上', '下']) act.say('xiaoyu', 'manivanh', `${word}\n`.repeat(60));
  act.plantMessages('xiaoyu', 'manivanh', 60);
  act.say('yuhang', 'manivanh', '发错了');
  const page = await start();
  await openChat(page, TRIP);
  await expect.poll(() => realtime.socketCount).toBe(1);
  await loadPages(page, 3);
  const list = page.getByTestId('chat-messages');
  await list.evaluate((element) => element.scrollBy(0, element.scrollHeight));
  await page.waitForTimeout(500);
  const top = await topOf(list);

  const path = `${BASE}/messages`;
  const reads = () => sandbox.switches.callsOf(path).length;
  const known = reads();
  act.recallLast('yuhang', 'manivanh');
  await expect.poll(reads).toBeGreaterThan(known + 1);
  await expect(messageRows(page).last()).toHaveCSS('opacity', '1');
  sandbox.switches.add({ path, delayMs: 1500 });
  const scrollToBorder = () =>
    list.evaluate((element) => {
      const { top, height } = element.getBoundingClientRect();
      const rows = [...element.querySelectorAll('[data-testid="chat-message"]')];
      const row = rows.find(({ textContent }) => textContent?.startsWith('下\n'));
      const distance = row ? top + height / 2 - row.getBoundingClientRect().top : -500;
      element.scrollBy(0, distance);
      return Math.abs(distance);
    });
  await expect(async () => {
    await scrollToBorder();
    // Rows that are drawn for the first time move the others.
    await page.waitForTimeout(60);
    expect(await scrollToBorder()).toBeLessThan(2);
  }).toPass({ intervals: [0] });
  const tall = messageRows(page).filter({ hasText: /^[上下]\n/ });
  const places = async () => Promise.all((await tall.all()).map(topOf));
  const before = await places();
  for (const row of await tall.all()) await expect(row).toHaveCSS('opacity', '0');
  await page.getByLabel('正在加载…').waitFor();
  expect(await topOf(list)).toBe(top);
  for (const row of await tall.all()) await expect(row).toHaveCSS('opacity', '1');
  expect(await places()).toEqual(before);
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
