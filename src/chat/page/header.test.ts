import type { ChatConversationSnapshot } from '../api/records';
import { shownPeer } from './header';

const person = (id: string, name: string) => ({
  user_id: id,
  display_name: name,
  avatar_url: null,
});
const HINT = person('1', 'hint');

test.each([
  ['nothing is loaded', null, false, HINT, 'hint'],
  ['nothing is known', null, false, undefined, 'title'],
  ['a stored copy has the same peer', { peer: person('1', 'stored') }, true, HINT, 'hint'],
  ['a stored copy has another', { peer: person('2', 'stored') }, true, HINT, 'stored'],
  ['the peer is loaded', { peer: person('1', 'loaded') }, false, HINT, 'loaded'],
  ['the server names no peer', {}, false, HINT, 'title'],
  ['the server withholds the peer', { peer: null }, false, HINT, '消息'],
])('the name when %s', (_, value, fromCache, hint, expected) => {
  const snapshot = value as ChatConversationSnapshot | null;
  expect(shownPeer({ snapshot, fromCache, hint, title: 'title', lao: false }).name).toBe(expected);
});
