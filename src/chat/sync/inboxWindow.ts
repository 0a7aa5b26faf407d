// However far the inbox was paged, a refresh reads and the cache keeps three pages: those around
// the row that the person has scrolled to.
import { NetworkError } from '../../core/errors/appError';
import { isRecord } from '../../core/http/envelope';
import type { ChatListSnapshot, PageBoundary } from '../api/records';

const WINDOW_PAGES = 3;

/** The pages of lists made by `appendChatList`, which may be more than a window has. */
const appendedPages = new WeakMap<ChatListSnapshot, readonly PageBoundary[]>();

/** The key under which the start-up cache remembers the inbox's first visible row. */
export const inboxAnchorKey = (account: string) => ['chat', account, 'list'] as const;

export const conversationIds = (list: ChatListSnapshot) =>
  list.conversations.map((entry) => entry.conversation_id);

function isBoundary(value: unknown): value is PageBoundary {
  if (!isRecord(value)) return false;
  return Number.isInteger(value.end) && (value.next === null || typeof value.next === 'string');
}

function storedPages(list: ChatListSnapshot): readonly PageBoundary[] | null {
  const pages: unknown = list.__page_boundaries;
  if (!Array.isArray(pages) || pages.length > WINDOW_PAGES || !pages.every(isBoundary)) return null;
  const isRising = pages.every(({ end }, index) => end > (pages[index - 1]?.end ?? 0));
  return isRising && pages.at(-1)?.end === list.conversations.length ? pages : null;
}

function pagesOf(list: ChatListSnapshot): readonly PageBoundary[] {
  const whole = { end: list.conversations.length, next: list.next_cursor ?? null };
  return appendedPages.get(list) ?? storedPages(list) ?? [whole];
}

function startingAt(list: ChatListSnapshot, cursor: unknown): ChatListSnapshot {
  const { __start_cursor: _former, ...rest } = list;
  return typeof cursor === 'string' ? { ...rest, __start_cursor: cursor } : rest;
}

/** A conversation that comes again keeps its place and takes the newer data. */
export function appendChatList(list: ChatListSnapshot, page: ChatListSnapshot): ChatListSnapshot {
  const byId = new Map(
    [...list.conversations, ...page.conversations].map((entry) => [entry.conversation_id, entry]),
  );
  const merged = startingAt({ ...page, conversations: [...byId.values()] }, list.__start_cursor);
  const before = pagesOf(list);
  const kept = byId.size > list.conversations.length ? before : before.slice(0, -1);
  appendedPages.set(merged, [...kept, { end: byId.size, next: page.next_cursor ?? null }]);
  return merged;
}

export function chatListWindow(list: ChatListSnapshot, anchor?: string | null): ChatListSnapshot {
  const pages = pagesOf(list);
  const position = list.conversations.findIndex((entry) => entry.conversation_id === anchor);
  const first = Math.max(0, pages.findIndex(({ end }) => end > position) - 1);
  const kept = pages.slice(first, first + WINDOW_PAGES);
  const before = pages[first - 1];
  const cutOff = before?.end ?? 0;
  const last = kept.at(-1);
  return startingAt(
    {
      ...list,
      conversations: list.conversations.slice(cutOff, last?.end),
      next_cursor: last?.next ?? null,
      __page_boundaries: kept.map(({ end, next }) => ({ end: end - cutOff, next })),
    },
    before ? before.next : list.__start_cursor,
  );
}

/** Reads the pages of the window again, as one consistent snapshot. */
export async function refreshChatListWindow(
  current: ChatListSnapshot | null,
  readPage: (cursor?: string) => Promise<ChatListSnapshot>,
  anchor?: string | null,
): Promise<ChatListSnapshot> {
  const held = current && chatListWindow(current, anchor);
  const start = held?.__start_cursor;
  const wanted = held?.__page_boundaries?.length ?? 1;
  let list = startingAt(await readPage(start), start);
  for (let read = 1; read < wanted && list.next_cursor; read += 1) {
    const page = await readPage(list.next_cursor);
    if (page.sync_version !== list.sync_version) {
      throw new NetworkError('Chat snapshot changed during window refresh', {
        code: 'CHAT_SNAPSHOT_CHANGED',
      });
    }
    const count = list.conversations.length;
    list = appendChatList(list, page);
    if (list.conversations.length === count) break;
  }
  return list;
}
