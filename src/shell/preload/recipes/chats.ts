/*
 * Prepares the chat tab: it takes the shared inbox's list, lengthens it page by page until the
 * estimated rows are there, then hands the avatars to the task. With inspectOnly set it works from
 * the list the inbox already holds and reports a gap instead of reading on.
 */
import { chatApi } from '../../../chat/api/chatApi';
import type { ChatListSnapshot } from '../../../chat/api/records';
import { appendChatList, conversationIds, inboxAnchorKey } from '../../../chat/sync/inboxWindow';
import type { PreloadTask } from '../task/PreloadTask';
import { chatRows, onlineAvatars } from './geometry';
import type { PreloadContext } from './PreloadContext';
import { requireFeature } from './steps';

type Inbox = NonNullable<PreloadContext['chat']>;

async function extendTo(rows: number, task: PreloadTask, inbox: Inbox, first: ChatListSnapshot) {
  const cursors = new Set<string>();
  let list = first;
  // A repeated cursor ends the loop, which could otherwise go round for ever on the same pages.
  while (list.conversations.length < rows && list.next_cursor && !cursors.has(list.next_cursor)) {
    if (task.inspectOnly) {
      task.partial('missing-chat-page');
      break;
    }
    const cursor = list.next_cursor;
    cursors.add(cursor);
    const longer = await task.resource(() =>
      inbox.extendPrefetch(task, (signal) => chatApi.list(cursor, signal), appendChatList),
    );
    // A page that adds no conversation counts as a gap, and the shorter list is kept.
    if (!longer || longer.conversations.length <= list.conversations.length) {
      task.partial('chat-pagination-no-progress');
      break;
    }
    list = longer;
  }
  return list;
}

/** The inbox's first rows and the strip of people online. */
export async function prepareChats(task: PreloadTask, context: PreloadContext): Promise<void> {
  const { chat: inbox, account, viewport } = context;
  if (!inbox) return task.skip('chat-resource-unavailable');
  await requireFeature(task, 'chat');
  const first = task.inspectOnly ? inbox.value : await task.resource(() => inbox.prefetch(task));
  if (!first) return task.partial('missing-chat-snapshot');

  const rows = chatRows(viewport);
  const list = await extendTo(rows, task, inbox, first);
  // Compares by identity, so any replacement of the inbox's list makes this false, even one with
  // equal contents.
  task.watch(() => inbox.value === list);

  const ids = conversationIds(list);
  // A missing or unknown anchor gives -1, which becomes 0: the top of the list.
  const start = Math.max(0, ids.indexOf(context.anchor(inboxAnchorKey(account), ids) ?? ''));
  const shown = list.conversations.slice(start, start + rows);
  // Drawn from the whole loaded list, not just the rows shown; an unknown presence does not count
  // as online.
  const online = list.conversations.filter(({ peer_online }) => peer_online === true);
  for (const { peer } of [...shown, ...online.slice(0, onlineAvatars(viewport))]) {
    task.image(peer?.avatar_url);
  }
}
