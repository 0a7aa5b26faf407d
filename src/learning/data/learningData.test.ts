import { connectSandbox } from '../../../sandbox/testing';
import { studyApi } from '../today/studyApi';
import { isLinkExpired } from './audioLink';
import { dailyApi, dailyFromWire } from './dailyApi';
import { learningApi } from './learningApi';
import { learningContentApi } from './learningContentApi';
import { shanghaiDate, untilNextDailyDate } from './learningDay';
import type { LearningMaterial } from './material';
import { answerLines, mainTranslation } from './materialTexts';

test.each([
  ['2026-04-14T15:59:59.999Z', '2026-04-14', 1],
  ['2026-04-14T16:00:00.000Z', '2026-04-15', 86_400_000],
  ['2026-04-14T16:00:00.001Z', '2026-04-15', 86_399_999],
])('at %s the learning day is %s', (time, day, left) => {
  const now = Date.parse(time);
  expect([shanghaiDate(now), untilNextDailyDate(now)]).toEqual([day, left]);
});

test.each([
  [null, { unreadableExpires: true }, false],
  ['2026-04-14T09:00:00Z', {}, true],
  ['2026-04-14T09:00:05Z', {}, false],
  ['2026-04-14T09:00:05Z', { marginMs: 5000 }, true],
  ['soon', {}, false],
  ['soon', { unreadableExpires: true }, true],
])('a link until %s with %j has expired at nine: %s', (expiresAt, options, expired) => {
  expect(isLinkExpired({ expiresAt }, options, Date.UTC(2026, 3, 14, 9))).toBe(expired);
});

test('keys turn into camelCase at every depth, and values stay', () => {
  expect(dailyFromWire({ time_zone: 'a_b', words: [{ revision_id: null, mp_3: 1 }] })).toEqual({
    timeZone: 'a_b',
    words: [{ revisionId: null, mp_3: 1 }],
  });
});

const zh = (text: string, isPrimary = false) => ({ language: 'zh' as const, text, isPrimary });

test.each([
  [[zh('您好'), zh('你好', true)], '你好', ['您好', '你好']],
  [[{ ...zh('ດີ', true), language: 'lo' as const }, zh('您好')], '您好', ['您好']],
  [undefined, '问候语', ['问候语']],
])('a Lao word with the translations %j is explained as %s', (translations, line, answers) => {
  const meanings = [{ language: 'zh', definition: '问候语' }];
  const word = { language: 'lo', translations, meanings } as LearningMaterial;
  expect([mainTranslation(word), answerLines(word)]).toEqual([line, answers]);
});

test('the clients read what the backend gives, page by page', async () => {
  const { sandbox } = connectSandbox({ as: 'xiaoyu' });
  const first = await learningApi.collectionBookmarks({ q: '' });
  const second = await learningApi.bookmarks(first.nextCursor);
  expect(sandbox.switches.calls[0]?.query).toMatch(/^\??limit=20$/);
  expect(first.items.length + second.items.length).toBe(first.total);
  expect(second.nextCursor).toBeNull();

  const hits = await learningContentApi.search('a', 'lo_zh');
  const entryId = hits.items[0]?.entry_id ?? '';
  expect(hits.nextCursor).not.toBeNull();
  expect(await learningContentApi.entry(entryId)).toEqual(hits.items[0]);

  const id = (await dailyApi.today('lo')).sentence?.id ?? '';
  expect(await learningContentApi.knowledge(id)).toMatchObject({ type: 'lo_sentence' });
});

test('bookmarks that are asked for at one time go out as one request', async () => {
  const { sandbox } = connectSandbox({ as: 'xiaoyu' });
  const { items } = await learningApi.bookmarks();
  const asked = [ID, ...items.map(({ contentId }) => contentId)];
  const states = await Promise.all(asked.map(learningApi.bookmarked));
  expect(states).toEqual(asked.map((id) => id !== ID));
  expect(sandbox.switches.callsOf('/api/v1/learning/bookmarks/resolve')).toHaveLength(1);
});

const ID = '00000000-0000-4000-8000-000000000001';

test.each([
  ['Invalid bookmark response', { items: [] }, () => learningApi.bookmarked(ID)],
  [
    'Invalid learning response',
    { items: [], nextCursor: null },
    () => learningContentApi.search('a', 'zh_lo'),
  ],
])('%s: %j', async (message, data, read) => {
  connectSandbox().sandbox.switches.add({ path: '/api/v1/*', answer: { data } });
  await expect(read()).rejects.toMatchObject({ message, code: 'INVALID_RESPONSE_SHAPE' });
});

const meaning = (language: string) => ({ language, definition: '好' });
const material = {
  type: 'zh_word',
  language: 'zh',
  display: '好',
  phonetic: null,
  romanization: 'hǎo',
  meanings: [meaning('en'), meaning('lo')],
  audio: { status: 'members_only' },
};
const card = { contentId: ID, phase: 'new', expectedUpdatedAt: null, material };
const stats = { newRemaining: 2, dueCount: 0, learnedNew: 0, reviewed: 0, streakDays: 0 };
const bookmark = { contentId: ID, createdAt: '2026-04-14', content: null };
const entry = {
  entry_id: ID,
  headword: '好',
  homograph_no: 1,
  dictionary: { dictionary_id: ID, name: '汉老词典', direction: 'zh_lo' },
};
const sense = { sense_id: ID, order: 1, translations: [{ text: 'good', language: 'en' }] };

test.each<[string, () => Promise<unknown>, object, object]>([
  [
    'a meaning in another language and a new state of its sound',
    () => dailyApi.today('zh'),
    { date: '2026-04-14', sentence: { id: ID, revisionId: ID, material, words: [{ id: 1 }] } },
    {
      sentence: {
        material: { meanings: [meaning('lo')], audio: { status: 'unavailable' } },
        words: [],
      },
    },
  ],
  [
    'a card of a new phase',
    () => studyApi.today('zh'),
    {
      date: '2026-04-14',
      language: 'zh',
      stats: { ...stats, bookTotal: 2 },
      items: [{ ...card, phase: 'relearn' }, card],
    },
    { items: [{ phase: 'new' }] },
  ],
  [
    'a new state of a bookmark',
    () => learningApi.bookmarks(),
    { items: [{ ...bookmark, availability: 'members_only' }, {}], nextCursor: null },
    { items: [{ contentId: ID, availability: 'unavailable' }] },
  ],
  [
    'a translation into another language',
    () => learningContentApi.search('好', 'zh_lo'),
    { items: [{ ...entry, snapshot: { senses: [sense] } }], next_cursor: null },
    { items: [{ snapshot: { senses: [{ translations: [] }] } }] },
  ],
])('%s hides nothing else', async (_, read, data, expected) => {
  connectSandbox().sandbox.switches.add({ path: '/api/v1/*', answer: { data } });
  await expect(read()).resolves.toMatchObject(expected);
});
