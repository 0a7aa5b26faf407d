import type { ChatListEntry, ChatListSnapshot } from '../api/records';
import {
  appendChatList,
  chatListWindow,
  conversationIds,
  refreshChatListWindow,
} from './inboxWindow';

const entry = (id: number, unread_count = 0) =>
  ({ conversation_id: String(id), unread_count }) as ChatListEntry;

/** Pages of two; a cursor is the number of the page that it leads to. */
const page = (index: number, sync_version = '1'): ChatListSnapshot => ({
  conversations: [entry(index * 2), entry(index * 2 + 1)],
  next_cursor: `p${index + 1}`,
  sync_version,
});

const fivePages = () => [0, 1, 2, 3, 4].map((index) => page(index)).reduce(appendChatList);
const stored = (list: ChatListSnapshot): ChatListSnapshot => JSON.parse(JSON.stringify(list));

test.each([
  [null, '012345', undefined, 'p3'],
  ['gone', '012345', undefined, 'p3'],
  ['3', '012345', undefined, 'p3'],
  ['6', '456789', 'p2', 'p5'],
  ['9', '6789', 'p3', 'p5'],
])(
  'the window around %s holds %s, also after a restart and a refresh',
  async (anchor, ids, start, next) => {
    const cut = chatListWindow(fivePages(), anchor);
    const read = async (cursor = 'p0') => page(Number(cursor.slice(1)), '2');
    for (const list of [cut, await refreshChatListWindow(stored(cut), read, anchor)]) {
      expect([conversationIds(list).join(''), list.__start_cursor, list.next_cursor]).toEqual([
        ids,
        start,
        next,
      ]);
    }
  },
);

test('a conversation that comes again keeps its place, takes the newer data and adds no page', () => {
  const again = { ...page(1), conversations: [entry(0, 7)] };
  expect(chatListWindow(appendChatList(page(0), again))).toMatchObject({
    conversations: [entry(0, 7), entry(1)],
    __page_boundaries: [{ end: 2, next: 'p2' }],
  });
});

test.each([[[2, 4, 6, 10]], [[2, 4]], [[4, 2, 10]], [[0, 10]]])(
  'stored page ends %j count as one page',
  (ends) => {
    const list = {
      ...stored(fivePages()),
      __page_boundaries: ends.map((end) => ({ end, next: 'x' })),
    };
    expect(chatListWindow(list, '9').__page_boundaries).toEqual([{ end: 10, next: 'p5' }]);
  },
);

test('pages of two versions are never mixed', async () => {
  const read = async (cursor?: string) => (cursor ? page(1, '3') : page(0, '2'));
  await expect(refreshChatListWindow(fivePages(), read)).rejects.toMatchObject({
    kind: 'network',
    code: 'CHAT_SNAPSHOT_CHANGED',
  });
});
