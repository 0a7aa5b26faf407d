/*
 * Checks the taught content from two sides: directly on the materials of the sandbox's world, and
 * through requests as the app makes them, with the answers read by the app's own schemas. Each
 * test gets a fresh connection signed in as one learner at a fixed time, so it may move the clock,
 * withdraw courses or change a revision without touching the others.
 */
import { z } from 'zod';
import { lessonsOf } from '../../../src/courses/directory/directoryRules';
import { playbackOf } from '../../../src/learning/data/audioLink';
import {
  dictionaryPageSchema,
  knowledgeRecordSchema,
} from '../../../src/learning/data/contentRecords';
import { dailyApi } from '../../../src/learning/data/dailyApi';
import { material } from '../../../src/learning/data/material';
import { decompositionSchema } from '../../../src/learning/decomposition/decompositionTree';
import { LAO_FINAL_DESCRIPTIONS } from '../../../src/pinyin/table/pinyinDescription';
import { type Connection, connectSandbox, TEST_TIME } from '../../testing';
import { DAY } from './daily';
import { decompositionOf, knowledgeOf } from './knowledge';
import { laoSyllable } from './lao/syllables';

const CONTENT = '/api/v1/content';

let backend: Connection;
/**
 * A function, because the backend doesn't exist until beforeEach has run and is replaced for each
 * test.
 */
const content = () => backend.sandbox.world.content;

beforeEach(() => {
  backend = connectSandbox({ as: 'xiaoyu', at: TEST_TIME });
});

// The letters are expected as initial, vowel, final and tone mark, not in the order of writing:
// ແກ້ວ is written with its vowel first, but its parts begin with ກ.
test.each([
  ['ແກ້ວ', 'ກ ແ ວ ້', 'kɛːw⁵²'],
  ['ຂວາ', 'ຂ ວ າ', 'kʰwaː¹³'],
  ['ສວນ', 'ສ ົວ ນ', 'suːən¹³'],
  ['ຫຼວງ', 'ຫ ລ ົວ ງ', 'luːəŋ¹³'],
  ['ເມຍ', 'ມ ເຍ', 'miːə³⁵'],
  ['ເຈັບ', 'ຈ ເະ ບ', 'tɕep³⁵'],
  ['ຂອບ', 'ຂ ໍ ບ', 'kʰɔːp³¹'],
  ['ນ້ຳ', 'ນ ຳ ້', 'nam⁵²'],
])('%s is spelled %s and read %s', (display, letters, phonetic) => {
  const syllable = laoSyllable(content().materials, display);
  expect(syllable.parts.map((part) => part.material?.display).join(' ')).toBe(letters);
  expect(syllable.phonetic).toBe(phonetic);
});

// There is no expect here, since parse throws at the first record that doesn't fit.
test('every word and sentence passes the checks of the app', () => {
  const { materials } = content();
  for (const one of materials.ofType('lo_word', 'lo_sentence')) {
    decompositionSchema.parse(decompositionOf(backend.sandbox.media, one));
  }
  for (const one of materials.ofType('lo_word', 'zh_hanzi', 'zh_word', 'zh_sentence')) {
    knowledgeRecordSchema.parse(knowledgeOf(materials, one));
  }
});

test('every lesson of the catalog can be read, until its course is withdrawn', async () => {
  const { call } = backend;
  const { items } = (await call(`${CONTENT}/courses`, undefined, { as: null })).data;
  // The list is fetched once, without an account, before the loop withdraws anything, so it stays
  // whole while the courses disappear one by one.
  expect(items).toHaveLength(13);
  const item = z.object({ material: material.nullish() });
  const lesson = z.object({ sections: z.array(z.object({ items: z.array(item).min(1) })) });
  for (const { id } of items) {
    const lessons = lessonsOf((await call(`${CONTENT}/courses/${id}/structure`)).data);
    // Forbidden lessons are left out because their content can't be read even while the course is
    // current. The paths are collected before the withdrawal and used again after it.
    const paths = lessons
      .filter((one) => !backend.sandbox.world.content.courses.lesson(one.id).lesson.forbidden)
      .map((one) => `${CONTENT}/lessons/${one.id}/content`);
    for (const path of paths) lesson.parse((await call(`${path}?courseId=${id}`)).data);
    await call('/__sandbox/content/withdraw-course', { course: id });
    for (const path of paths) expect((await call(path)).code).toBe('NOT_FOUND');
  }
});

test('the daily sentence turns at midnight in UTC+8, and is taken apart until it is revised', async () => {
  const { sandbox, call, download } = backend;
  // One millisecond short of seven hours is still the same day and the next one is not, so the
  // test time is 17:00 in UTC+8.
  sandbox.clock.advance(7 * 3_600_000 - 1);
  const { date, sentence } = await dailyApi.today('lo');
  const sound = playbackOf(sentence?.material.audio)?.url ?? '';
  expect((await download(sound)).status).toBe(200);
  sandbox.clock.advance(1);
  expect((await dailyApi.today('lo')).sentence?.id).not.toBe(sentence?.id);

  // A day later the link that downloaded before is refused, yet the sentence can still be taken
  // apart by its old date and revision.
  sandbox.clock.advance(DAY);
  expect((await download(sound)).status).toBe(403);
  const query = `sentence_id=${sentence?.id}&revision_id=${sentence?.revisionId}&date=${date}`;
  const tree = () => call(`${CONTENT}/daily-sentence/decomposition?${query}`);
  expect((await tree()).data.children[0]).toHaveProperty('surface_form');
  // The lookup returns the stored material itself, so raising its revision here makes the revision
  // in the query outdated.
  content().published(sentence?.id ?? '').revision += 1;
  expect((await tree()).code).toBe('NOT_FOUND');

  await call('/__sandbox/content/empty-day', { empty: true });
  expect(await dailyApi.today('zh')).toMatchObject({ sentence: null });
});

test('the dictionary pages, and tells homographs apart', async () => {
  const search = async (q: string, direction: string) =>
    dictionaryPageSchema.parse(
      (await backend.call(`${CONTENT}/dictionary/search?q=${q}&direction=${direction}`)).data,
    );
  expect((await search('a', 'lo_zh')).next_cursor).not.toBeNull();
  // Relies on 花 being written twice in the word list. Further matches for hua may follow, so just
  // the first two are compared.
  expect((await search('hua', 'zh_lo')).items.slice(0, 2)).toMatchObject([
    { headword: '花', homograph_no: 1 },
    { headword: '花', homograph_no: 2 },
  ]);
});

// A final is reported when either of its two texts has no Lao. As the result must equal the list
// exactly, translating ê would fail this test as well.
test('the app has Lao for every description of a final but that of ê', () => {
  const { pinyin } = content();
  const untranslated = pinyin
    .finals()
    .map(({ contentId }) => pinyin.detail(contentId).final)
    .filter(({ mouthShape, pronunciationTips }) =>
      [mouthShape, pronunciationTips].some((text) => !LAO_FINAL_DESCRIPTIONS.has(text ?? '')),
    );
  expect(untranslated.map(({ value }) => value)).toEqual(['ê']);
});
