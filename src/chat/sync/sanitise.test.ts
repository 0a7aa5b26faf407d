import { sanitiseConversation, sanitiseInbox } from './sanitise';

test.each([
  ['https://cdn.example/a@2x.png', true],
  ['http://localhost:8787/a', true],
  ['https://cdn.example/a?signature=1', false],
  ['https://cdn.example/a#b', false],
  ['https://me:secret@cdn.example/a', false],
  ['file:///a.png', false],
  ['/a.png', false],
])('the avatar %s is stored: %s', (avatar_url, kept) => {
  const conversations = [{ peer_online: true, peer: { avatar_url } }, { peer: null }, {}];
  expect(sanitiseInbox({ sync_version: '1', conversations }).conversations).toStrictEqual([
    { peer_online: null, peer: { avatar_url: kept ? avatar_url : null } },
    { peer_online: null, peer: null },
    { peer_online: null },
  ]);
});

test('nothing that was cleared or recalled is stored', () => {
  const secret = { text: 'secret', asset_ids: ['secret'] };
  const snapshot = {
    conversation_id: 'c',
    sync_version: '1',
    cleared_before_seq: '40',
    peer: { avatar_url: 'https://cdn.example/secret' },
    messages: [
      { seq: '9', status: 'normal', ...secret },
      { seq: '40', status: 'normal', ...secret },
      {
        seq: '41',
        status: 'recalled',
        ...secret,
        voice: secret,
        location: secret,
        transcription: secret,
        translations: [secret],
        reply: secret,
      },
      { seq: '100', status: 'normal', text: 'kept', reply: { status: 'recalled', ...secret } },
    ],
  };
  const copy = sanitiseConversation(snapshot, 'c');
  expect(copy.messages.map(({ seq, text }) => [seq, text])).toEqual([
    ['41', null],
    ['100', 'kept'],
  ]);
  expect(JSON.stringify(copy)).not.toContain('secret');
  expect(() => sanitiseConversation(snapshot, 'other')).toThrow('Invalid chat history');
  expect(() => sanitiseConversation({ ...snapshot, sync_version: 1 }, 'c')).toThrow(
    'Invalid chat cache',
  );
});
