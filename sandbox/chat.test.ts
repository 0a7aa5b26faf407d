/*
 * Runs the chat of the sandbox through its API and checks both the answers and what is announced
 * to whom. `setUp` gives each test a fresh sandbox at a fixed time, with helpers around `call`.
 * Tests act either through requests or directly on the sandbox's world, move its clock by hand,
 * and read announcements through `heard`, which empties its list.
 */
import { randomUUID } from 'node:crypto';
import { dateChatAccess } from '../src/chat/api/dateChatAccess';
import type { ChatListEntry, ChatMessage } from '../src/chat/api/records';
import { accountOf } from './backend';
import { pictureOf } from './pictures/library';
import { connectSandbox, TEST_TIME } from './testing';
import { RAILWAY_TRIP_ID } from './world/chat/samples';

const CHAT = '/api/v1/chat';
const TRIP = `${CHAT}/conversations/${RAILWAY_TRIP_ID}`;
const PICTURE = Buffer.from(pictureOf('scene-tea.avatar') ?? []).toString('base64');

/**
 * A new key at each call. To repeat a request under the same key, keep the returned object and
 * send it again.
 */
const keyed = (body: object) => ({ client_message_id: randomUUID(), ...body });
const operation = (body = {}) => ({ client_operation_id: randomUUID(), ...body });

function setUp() {
  const connection = connectSandbox({ at: TEST_TIME });
  const { sandbox, call } = connection;
  const { chat } = sandbox.world;
  const heard: string[] = [];
  chat.realtime.publications.subscribe((id, { reason }) =>
    heard.push(`${sandbox.world.people.find((person) => person.id === id)?.key} ${reason}`),
  );
  return {
    ...connection,
    chat,
    // Taking the entries out means that a call reports what came since the one before; a bare
    // `heard()` discards what the preparation caused. Sorting makes the result independent of the
    // order in which people are told.
    heard: () => heard.splice(0).sort(),
    idOf: (key: string) => accountOf(sandbox, key).id,
    pathWith: (key: string) => `${CHAT}/conversations/${chat.act.conversation('manivanh', key).id}`,
    // Gives undefined when the reader's history is empty, which the clearing test relies on.
    last: async (path = TRIP, as = 'manivanh'): Promise<ChatMessage> =>
      (await call(`${path}/messages`, undefined, { as })).data.messages.at(-1),
    // An upload takes two steps: the conversation issues an asset id, then the content is sent
    // under `base`. Date conversations have a base of their own.
    async upload(path = TRIP, base = CHAT): Promise<string> {
      const { asset_id } = (await call(`${path}/uploads`, {})).data;
      await call(`${base}/uploads/${asset_id}`, { base64: PICTURE });
      return asset_id;
    },
  };
}

test.each(['manivanh', 'xiaoyu'])(
  '%s finds a row of every kind, and 120 messages in pages',
  async (as) => {
    const { call } = setUp();
    const { conversations, sync_version } = (await call(`${CHAT}/conversations`, undefined, { as }))
      .data;
    const rows: ChatListEntry[] = conversations;
    // The version exceeds what a JavaScript number holds exactly, so it travels as a string and
    // must be compared as a BigInt.
    expect(BigInt(sync_version) > 2n ** 53n).toBe(true);
    expect(rows.map((row) => row.is_pinned)).toEqual([true, ...Array(12).fill(false)]);
    expect(new Set(rows.map((row) => row.summary_type)).size).toBe(5);
    expect(
      rows.filter((row) => row.unread_count === 120 || row.is_muted || !row.peer),
    ).toHaveLength(4);

    const cursors = [];
    // On the first pass the list is empty and `at(-1)` is undefined, not null, so the loop starts.
    // A null cursor ends it.
    for (let query = ''; cursors.at(-1) !== null; query = `?before_seq=${cursors.at(-1)}`) {
      cursors.push(
        (await call(`${TRIP}/messages${query}`, undefined, { as })).data.next_before_seq,
      );
    }
    // With 30 messages a page, the first holds 120 to 91 and the cursor names its oldest; the
    // fourth holds 30 to 1 and has nothing before it.
    expect(cursors).toEqual(['91', '61', '31', null]);
  },
);

test('the inbox is worded in the language that the phone is bound with', async () => {
  const { call, chat, heard } = setUp();
  chat.act.say('xiaoyu', 'manivanh', { pictures: ['mekong'] });
  heard();
  const told: string[] = [];
  // The second `zh` binding changes nothing and so announces nothing, whereas the change to `lo`
  // does. The summary is read from row 1, below the pinned row.
  for (const locale of ['zh', 'zh', 'lo']) {
    const binding = { installation_id: randomUUID(), token: 'a token', enabled: true, locale };
    await call(`${CHAT}/push-binding`, binding);
    const { conversations } = (await call(`${CHAT}/conversations`)).data;
    told.push(...heard(), conversations[1].summary);
  }
  expect(told).toEqual(['manivanh change', '[图片]', '[图片]', 'manivanh change', '[ຮູບພາບ]']);
});

test('a key is kept for good and looked up before every rule; a refusal is not kept', async () => {
  const { sandbox, call, chat, heard, idOf, last } = setUp();
  const body = keyed({ text: '你好' });
  // The same body is refused here and accepted later, which shows that the refusal was not stored
  // under its key.
  sandbox.world.platform.setFeatures({ chat: false });
  expect((await call(`${TRIP}/text-messages`, body)).code).toBe('FORBIDDEN');
  sandbox.world.platform.setFeatures({ chat: true });
  // The request is carried out and its answer then lost once, so the message exists although the
  // sender sees a failure.
  sandbox.switches.add({ path: `${TRIP}/text-messages`, times: 1, drop: 'after' });
  expect((await call(`${TRIP}/text-messages`, body)).code).toBe('LOST');
  expect(heard()).toEqual(['manivanh message', 'xiaoyu message']);
  expect((await last()).client_message_id).toBe(body.client_message_id);
  // The key is shown to the sender, not to the other person.
  expect(await last(TRIP, 'xiaoyu')).not.toHaveProperty('client_message_id');

  // Recalling and blocking would now forbid a new message, yet the repeated body is answered OK
  // because its key is found first. Other text under that key is a conflict. The sequence stays at
  // 121, one past the 120 samples, and nobody is told again.
  chat.act.recallLast('manivanh', 'xiaoyu');
  sandbox.world.social.relationships.block(idOf('xiaoyu'), idOf('manivanh'));
  heard();
  expect((await call(`${TRIP}/text-messages`, body)).code).toBe('OK');
  expect((await call(`${TRIP}/text-messages`, { ...body, text: '再见' })).code).toBe('CONFLICT');
  expect([(await last()).seq, heard()]).toEqual(['121', []]);
});

// The limit of 1000 counts visible characters: a flag is two code points and four UTF-16 units, so
// 1000 flags pass at 4000 units, while 1001 plain characters fail.
test.each([
  ['xiaoyu', 'text', { text: '🇱🇦'.repeat(1000) }, 'OK'],
  ['xiaoyu', 'text', { text: '好'.repeat(1001) }, 'VALIDATION_ERROR'],
  ['xiaoyu', 'text', { text: ' \n' }, 'VALIDATION_ERROR'],
  ['xiaoyu', 'text', { text: '好', reply_to_message_id: randomUUID() }, 'VALIDATION_ERROR'],
  ['xiaoyu', 'image', { asset_ids: [] }, 'VALIDATION_ERROR'],
  ['xiaoyu', 'image', { asset_ids: [randomUUID()] }, 'VALIDATION_ERROR'],
  [
    'xiaoyu',
    'location',
    { latitude: 91, longitude: 0, place_name: '北', address: null },
    'VALIDATION_ERROR',
  ],
  ['siyuan', 'text', { text: '在吗' }, 'awaiting_reply'],
  ['yunduo', 'text', { text: '在吗' }, 'conversation_closed'],
])('to %s, the %s message %#', async (peer, type, body, outcome) => {
  const { call, pathWith } = setUp();
  const { code, reason } = await call(`${pathWith(peer)}/${type}-messages`, keyed(body));
  expect(reason ?? code).toBe(outcome);
});

test('a recall, within two minutes, takes the content out of every answer and address', async () => {
  const { sandbox, call, download, heard, last, pathWith, upload } = setUp();
  // A picture uploaded for one conversation cannot be sent in another.
  const foreign = await upload(pathWith('yuhang'));
  expect((await call(`${TRIP}/image-messages`, keyed({ asset_ids: [foreign] }))).code).toBe(
    'VALIDATION_ERROR',
  );
  const asset = await upload();
  const { message_id } = (await call(`${TRIP}/image-messages`, keyed({ asset_ids: [asset] }))).data;
  const message = `${TRIP}/messages/${message_id}`;
  const read = (as: string) => call(`${message}/images/${asset}/read`, {}, { as });
  const { url } = (await read('xiaoyu')).data;
  // An outsider gets NOT_FOUND, which does not reveal that the message exists.
  expect([(await download(url)).status, (await read('yuhang')).code]).toEqual([200, 'NOT_FOUND']);
  expect((await call(`${message}/recall`, {}, { as: 'xiaoyu' })).code).toBe('FORBIDDEN');

  heard();
  await call(`${message}/recall`, {});
  expect(heard()).toEqual(['manivanh recall', 'xiaoyu recall']);
  // A recalled message can still be quoted, but the quote shows its status.
  const quote = await call(
    `${TRIP}/text-messages`,
    keyed({ text: '发错了', reply_to_message_id: message_id }),
  );
  expect((await last()).reply).toMatchObject({ status: 'recalled' });
  expect(JSON.stringify(await call(`${TRIP}/messages`))).not.toContain(asset);
  // This address was handed out before the recall and must stop working too.
  expect((await download(url)).status).toBe(404);
  // One millisecond more than two minutes, counted for the quoting message just sent.
  sandbox.clock.advance(120_001);
  expect((await call(`${TRIP}/messages/${quote.data.message_id}/recall`, {})).code).toBe(
    'CONFLICT',
  );
});

test('only what changes something is announced, and hiding and clearing to the actor alone', async () => {
  const { call, chat, heard, last } = setUp();
  const listed = async () =>
    (await call(`${CHAT}/conversations`)).data.conversations.some(
      (row: ChatListEntry) => row.conversation_id === RAILWAY_TRIP_ID,
    );
  // Of the three, one moves the position: 120 is the last message, 999 lies beyond it and 5 lies
  // behind. The heartbeat is silent as well.
  for (const last_read_seq of ['999', '120', '5'])
    await call(`${TRIP}/read-position`, { last_read_seq });
  await call(`${CHAT}/presence-heartbeat`, { foreground: true });
  expect(heard()).toEqual(['manivanh position', 'xiaoyu position']);

  const clearing = operation();
  await call(`${TRIP}/clear-history`, clearing);
  await call(`${TRIP}/hide`, operation());
  expect(heard()).toEqual(['manivanh clear_history', 'manivanh hide']);
  expect([await last(), await listed(), (await last(TRIP, 'xiaoyu')).seq]).toEqual([
    undefined,
    false,
    '120',
  ]);
  // A new message brings the hidden conversation back. Repeating the old clearing under its stored
  // key must not remove that message.
  chat.act.say('xiaoyu', 'manivanh', '还在吗？');
  await call(`${TRIP}/clear-history`, clearing);
  expect([(await last()).receipt_status, await listed()]).toEqual(['accepted', true]);
});

test('a greeted person reads, answers and may then be written to', async () => {
  const { sandbox, call, idOf, last } = setUp();
  const direct = () => call(`${CHAT}/conversations/direct`, { peer_user_id: idOf('ruoxi') });
  expect((await direct()).code).toBe('FORBIDDEN');
  sandbox.world.social.relationships.greet(idOf('manivanh'), idOf('ruoxi'));
  const path = `${CHAT}/conversations/${(await direct()).data.conversation_id}`;
  const send = () => call(`${path}/text-messages`, keyed({ text: '你好！' }));
  // The array is evaluated in order, so the first message is accepted and the second must wait for
  // a reply.
  expect([(await send()).code, (await send()).reason]).toEqual(['OK', 'awaiting_reply']);
  sandbox.clock.advance(2000);
  expect((await last(path)).receipt_status).toBe('read');
  // Five seconds after the greeting's message in total, the answer has come, and with it the limit
  // is lifted.
  sandbox.clock.advance(3000);
  const answer = await last(path);
  const wish = { source_language: 'zh', target_language: 'lo', source_kind: 'message_text' };
  await call(`${path}/messages/${answer.message_id}/translation`, operation(wish));
  expect(await last(path)).toMatchObject({ text: '你好！', translations: [{ text: 'ສະບາຍດີ!' }] });
  expect((await send()).code).toBe('OK');
});

test('a date conversation goes from three questions through pictures to reading only', async () => {
  const { sandbox, call, chat, heard, upload } = setUp();
  const { applicationId, conversation } = chat.act.openDate('xiaoyu', 'manivanh');
  const path = `/api/v1/date-chat/applications/${applicationId}`;
  const access = async (as = 'manivanh') =>
    dateChatAccess((await call(`${path}/messages`, undefined, { as })).data);
  const say = async (text: string) => (await call(`${path}/text-messages`, keyed({ text }))).code;
  // One body is used twice below: refused during the questions and accepted after confirmation,
  // again because refusals are not kept.
  const picture = keyed({ asset_ids: [await upload(path, '/api/v1/date-chat')] });
  expect((await call(`${CHAT}/conversations/${conversation.id}/messages`)).code).toBe('NOT_FOUND');
  // Chat stays off from here on, so the later successes show that date conversations do not depend
  // on that switch.
  sandbox.world.platform.setFeatures({ chat: false });

  const codes = [];
  // The text of 101 characters is refused without using up a question, so three more pass and the
  // fourth is forbidden.
  for (const text of ['问'.repeat(101), '一', '二', '三', '四']) codes.push(await say(text));
  codes.push((await call(`${path}/image-messages`, picture)).code);
  expect(codes).toEqual(['VALIDATION_ERROR', 'OK', 'OK', 'OK', 'FORBIDDEN', 'FORBIDDEN']);
  // Questions are counted per person: the other side still has three.
  expect(await access('xiaoyu')).toMatchObject({ text: true, qa: { remaining_messages: 3 } });
  heard();
  // A full day passes. Both people are told of the expiry although nobody sent a request.
  sandbox.clock.advance(86_400_000);
  expect([heard().length, await access('xiaoyu')]).toMatchObject([
    2,
    { expired: true, readOnly: true },
  ]);

  // Confirmation reopens the expired conversation and ends the question limit, hence `qa: null`.
  chat.act.moveDate(applicationId, { application_status: 'confirmed', date_status: 'confirmed' });
  expect([heard().length, await access()]).toMatchObject([
    2,
    { text: true, images: true, qa: null },
  ]);
  expect((await call(`${path}/image-messages`, picture)).code).toBe('OK');
  chat.act.moveDate(applicationId, { date_status: 'cancelled' });
  expect(await say('好吧')).toBe('FORBIDDEN');
});
