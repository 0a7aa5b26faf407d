/*
 * Checks how a saved learning item turns into row texts and audio, and how pages with a repeated
 * item are joined. A helper builds a complete record, and each case changes only the fields it is
 * about.
 */
import type { LearningBookmark } from '../../learning/data/learningRecords';
import { type CollectionItem, collectionAudio } from './collectionApi';
import { foldPages, rowTexts } from './collectionRows';

const playback = { url: 'https://example.com/a.wav', expiresAt: null, contentType: 'audio/wav' };

/**
 * The time is 17:30 UTC, which is already 01:30 of the next day in Shanghai. The expected texts
 * therefore name the next day and would fail if the row used UTC.
 */
const saved = (id: string, change: Partial<LearningBookmark> = {}): CollectionItem => ({
  kind: 'learning',
  id,
  value: {
    contentId: id,
    createdAt: '2026-03-01T17:30:00Z',
    availability: 'current',
    content: { id, language: 'lo', type: 'lo_word', display: 'ນ້ຳ' },
    presentation: {
      meaning: '水',
      pronunciation: null,
      topic: '饮食',
      audio: { status: 'available', playback },
    },
    ...change,
  },
});

// Each case gives a change, the texts expected and whether there is sound. A time that cannot be
// parsed only drops the saved note; missing content falls back to the 'knowledge' type.
test.each<[Partial<LearningBookmark>, object, boolean]>([
  [{}, { details: '单词 · 饮食 · 3/2 收藏', opens: true }, true],
  [{ createdAt: 'yesterday' }, { details: '单词 · 饮食' }, true],
  [
    { availability: 'archived' },
    { availability: '内容已归档 · 仍可取消收藏', opens: false },
    false,
  ],
  [
    { content: null, presentation: undefined },
    { label: '内容暂不可用', details: '知识点 · 3/2 收藏' },
    false,
  ],
])('a learning row with %j', (change, texts, plays) => {
  // Only the fields named in the case are compared.
  expect(rowTexts(saved('a', change), 'zh')).toMatchObject(texts);
  expect(collectionAudio(saved('a', change)) !== null).toBe(plays);
});

test('an item on two pages keeps its first place and its last record', () => {
  const again = saved('a', { availability: 'disabled' });
  const pages = [[saved('a'), saved('b')], [again]].map((items) => ({ items, nextCursor: null }));
  expect(foldPages(pages)).toEqual([again, saved('b')]);
});
