/*
 * Runs the notification list against the sandbox with chosen requests made to fail, and checks
 * paging, read marks and the rule of one operation at a time. Each test starts from a freshly
 * connected sandbox and a first page that has already loaded.
 */
import { connectSandbox, TEST_TIME } from '../../../sandbox/testing';
import { datesApi } from '../../social/dates/datesApi';
import { createNotificationList, isRead } from './notificationList';

const LIST = '/api/v1/social/dates/notifications';

async function openList() {
  const { switches } = connectSandbox({ at: TEST_TIME }).sandbox;
  const list = createNotificationList({
    api: datesApi,
    isCurrentAccount: () => true,
    isReadable: () => true,
    // Opening a date rejects here, so an `open` that really runs shows up as the error "open".
    openDate: () => Promise.reject(new Error('gone')),
  });
  await list.refresh();
  const unread = list.getSnapshot().items.find(({ readAt }) => readAt === null);
  if (!unread) throw new Error('The samples hold nothing unread.');
  // `state` is the getter itself, so each call gives the snapshot of that moment.
  return { switches, list, unread, state: list.getSnapshot };
}

it('recovers a failed further page by its cursor; a refresh starts over', async () => {
  const { switches, list, state } = await openList();
  switches.add({ path: LIST, answer: { status: 500 }, times: 1 });
  await list.more();
  // The failed page leaves the 20 loaded entries in place.
  expect([state().error, state().items.length]).toEqual(['more', 20]);
  await list.recover();
  // Recovery adds the remaining 5 to the 20, and the null cursor says that no page follows.
  expect([state().error, state().items.length, state().nextCursor]).toEqual([undefined, 25, null]);
  await list.refresh();
  expect(state().items).toHaveLength(20);
});

it('resends a read mark under its key, and tells a failed mark from a failed count', async () => {
  const { switches, list, unread, state } = await openList();
  const before = state().unreadCount ?? 0;
  const path = `${LIST}/${unread.id}/read`;
  // The first mark fails and is not acknowledged, so the second call has to send it again.
  switches.add({ path, drop: 'after', times: 1 });
  await list.markRead(unread);
  expect([state().error, isRead(unread, state().acknowledged)]).toEqual(['read', false]);

  // Now the mark succeeds and only the list read after it fails, which must not undo the
  // acknowledgement.
  switches.add({ path: LIST, drop: 'before', times: 1 });
  await list.markRead(unread);
  expect([state().error, isRead(unread, state().acknowledged)]).toEqual(['count', true]);
  expect(state().unreadCount).toBeUndefined();
  const [first, second] = switches.callsOf(path);
  expect(second?.idempotencyKey).toBe(first?.idempotencyKey);

  await list.refresh();
  // Two sends under one key lower the count by one, not by two.
  expect(state().unreadCount).toBe(before - 1);
});

it('does one thing at a time, and drops what arrives after it was left', async () => {
  const { list, unread, state } = await openList();
  const more = list.more();
  // Ignored because `more` is still running; had it run, the error would be "open".
  await list.open(unread);
  expect(state()).toMatchObject({ busy: true, error: undefined });
  list.leave();
  await more;
  // The page that arrives after leaving is dropped, so 20 entries remain and not 25.
  expect([state().busy, state().items.length]).toEqual([false, 20]);
  await list.open(unread);
  expect(state().error).toBe('open');
});
