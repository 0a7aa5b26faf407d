import type { Page } from '@playwright/test';
import type { Sandbox } from '../../sandbox/createSandbox';
import { RAILWAY_TRIP_ID } from '../../sandbox/world/chat/samples';
import { accounts, expect, signIn, test } from '../harness';
import { restartInTime, storedCopies, storedSnapshot } from '../kit/restart';
import { setTrial } from '../trial';
import { messageRows } from './conversationKit';
import { inboxRow, inboxRows, launchByPush, playPush } from './inboxKit';

const connected = (sandbox: Sandbox) =>
  expect.poll(() => sandbox.world.realtime.socketCount).toBe(1);

/** Xiaoyu writes, and it shows: long before the timed refresh, which the wait would not outlast. */
async function arrives(page: Page, sandbox: Sandbox, text: string): Promise<void> {
  sandbox.world.chat.act.say('xiaoyu', 'manivanh', text);
  await expect(inboxRow(page, '林晓雨')).toContainText(text);
}

test('the inbox follows the socket, and catches up after whatever interrupts it', async ({
  start,
  sandbox,
}) => {
  const { realtime, act } = sandbox.world.chat;
  const page = await start({ path: '/chats' });
  await connected(sandbox);
  await arrives(page, sandbox, '我上车了');
  await expect(inboxRow(page, '林晓雨').getByTestId('chat-unread-badge')).toHaveText('3');
  act.recallLast('xiaoyu', 'manivanh');
  await expect(inboxRow(page, '林晓雨')).toContainText('↩');

  realtime.closeSockets(3500);
  await arrives(page, sandbox, '过隧道了');
  await connected(sandbox);
  sandbox.sessions.expireAccess();
  await arrives(page, sandbox, '到磨丁了');

  await page.context().setOffline(true);
  await expect(page.getByTestId('chat-header-loading')).toHaveText('加载中');
  act.say('xiaoyu', 'manivanh', '没有信号');
  await expect(inboxRow(page, '林晓雨')).toContainText('到磨丁了');
  await page.context().setOffline(false);
  await expect(inboxRow(page, '林晓雨')).toContainText('没有信号');
  await expect(page.getByTestId('chat-header-loading')).toBeHidden();
});

test('started with no server in reach, the inbox shows what it has stored', async ({
  start,
  sandbox,
}) => {
  const page = await start();
  const tab = page.getByRole('tab', { name: '消息' });
  await tab.click();
  await inboxRow(page, '梁博洋').waitFor();
  await expect.poll(() => storedCopies(page)).toContain('很大的词典');
  // Without a server the app opens only with something to show, and the tab only if it is known to
  // be switched on.
  for (const needed of [/"key":\["(social|daily-sentence)"/, /"chat","android"/]) {
    await expect.poll(() => storedSnapshot(page)).toMatch(needed);
  }

  sandbox.switches.add({ path: '/api/*', drop: 'before' });
  await restartInTime(page, tab);
  await tab.click();
  await expect(inboxRow(page, '林晓雨')).toContainText('词典');
  await expect(page.getByTestId('chat-header-loading')).toBeVisible();
  await expect(page.getByTestId('chat-options-button')).toBeHidden();

  await inboxRow(page, '林晓雨').click();
  await expect(page).toHaveURL(new RegExp(RAILWAY_TRIP_ID));
  sandbox.switches.reset();
  await expect(messageRows(page).first()).toBeVisible();
});

test('a token that cannot be renewed on a bad network signs nobody out; a revoked session does', async ({
  start,
  sandbox,
}) => {
  const page = await start({ path: '/chats' });
  await connected(sandbox);
  await arrives(page, sandbox, '只给你看');

  const renewal = '/api/v1/identity/sessions/refresh';
  const failedRenewals = () =>
    sandbox.switches.calls.filter(({ path, status }) => path === renewal && status === 0);
  sandbox.switches.add({ path: renewal, times: 1, drop: 'before' });
  sandbox.sessions.expireAccess();
  await expect.poll(() => failedRenewals().length).toBe(1);
  await page.reload();
  await arrives(page, sandbox, '还在线');

  await connected(sandbox);
  sandbox.sessions.close(() => true);
  // The next account's inbox is held back, so that only a leftover could show.
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route('**/chat/conversations', (route) => released.then(() => route.continue()));
  await signIn(page, accounts.learnsLao);
  await page.getByRole('tab', { name: '消息' }).click();
  await expect(page.getByLabel('正在加载会话')).toBeVisible();
  release();
  await expect(inboxRows(page).first()).toContainText('ສົມພອນ');
  await expect(inboxRow(page, '陈宇航')).toHaveCount(0);
});

test('the phone is bound for notifications, and a tapped one opens its conversation', async ({
  start,
  sandbox,
}) => {
  const { pushes, act } = sandbox.world.chat;
  const page = await start({ language: 'lo', path: '/chats', trial: { notifications: 'refused' } });
  const bound = (binding: object) => expect.poll(() => pushes.bindings).toMatchObject([binding]);
  await bound({ token: 'permission-disabled', enabled: false, locale: 'lo' });
  await setTrial(page, { notifications: 'granted' });
  await playPush(page, { token: 'renewed' });
  await bound({ token: 'renewed', enabled: true });

  act.say('yuhan', 'manivanh', '这个会话是免打扰的');
  act.say('xiaoyu', 'manivanh', '我到了');
  const { id: other } = act.conversation('manivanh', 'yuhang');
  act.say('yuhang', 'manivanh', '面好了');
  expect(pushes.due.map(({ body }) => body)).toEqual(['我到了', '面好了']);
  const [tapped, launching] = pushes.due.map(({ data }) => data);
  await expect(inboxRow(page, '我到了')).toBeVisible();
  const path = `/api/v1/chat/conversations/${RAILWAY_TRIP_ID}/messages`;
  sandbox.switches.add({ path, drop: 'before' });
  await playPush(page, { tap: { ...tapped } });
  await expect(page).toHaveURL(new RegExp(RAILWAY_TRIP_ID));
  // Before any of its messages has come.
  await expect(page.getByTestId('chat-header-title')).toHaveText('林晓雨');
  await launchByPush(page, { ...launching });
  await expect(page).toHaveURL(new RegExp(other));
  await expect(page.getByTestId('chat-messages')).toContainText('面好了');
  // The other chats keep nobody waiting for this one.
  await expect(page.getByTestId('chat-list')).toHaveCount(0);
  await page.keyboard.press('Escape');
  await expect(inboxRow(page, '面好了')).toBeVisible();
});
