/*
 * Checks the pure rules behind the lists with tables of cases: which badge and action a row gets,
 * how its subtitle is put together, and when the list area shows rows, a skeleton or emptiness.
 * Nothing is rendered and no request is sent.
 */
import { textsFor } from '../../core/i18n/useText';
import type { RelationshipKind } from '../../social/api/profileRecords';
import { type ListRead, listArea, type SettledList } from './listArea';
import type { RelationshipListEntry } from './listKinds';
import { formatProfileSubtitle, rowFacts } from './rowFacts';

/**
 * The expected texts below are the Chinese ones, which also come first in each text pair.
 */
const { text: t } = textsFor('zh');
/**
 * The cast lets a case give only the fields it is about and leave the others undefined.
 */
const person = (fields: object = {}) =>
  ({ id: 'p', display_name: '何静', ...fields }) as RelationshipListEntry;

// The last cases show that the list outranks the entry: a match is offered a message even with
// following: false, and a blocked person stays blocked even with matched: true.
test.each<[RelationshipKind, object | undefined, string | undefined, string]>([
  ['following', undefined, undefined, 'unfollow'],
  ['following', { followed_by: true }, '互相关注', 'unfollow'],
  ['followers', undefined, '关注了你', 'follow'],
  ['followers', { following: true }, '互相关注', 'unfollow'],
  ['followers', { matched: true }, '互相关注', 'follow'],
  ['matches', { following: false }, '已匹配', 'message'],
  ['blocks', { matched: true }, '已屏蔽', 'unblock'],
])('a row of %s with %j is marked %s and offers to %s', (kind, relationship, badge, action) => {
  const facts = rowFacts(person({ relationship }), kind);
  expect([facts.badge?.[0], facts.action]).toEqual([badge, action]);
});

// An age of 0 is still printed, so it must not be treated as missing. An unlisted gender and the
// code FR yield no label, which lets the bio through, and a bio of mere white space counts as
// none.
test.each<[object, RelationshipKind, string]>([
  [
    { gender: 'female', age: 0, country_code: 'LA', city: '万象' },
    'following',
    '女性 · 0 岁 · 老挝 · 万象',
  ],
  [{ gender: 'unlisted', country_code: 'FR', bio: '你好' }, 'following', '你好'],
  [{ bio: ' 你好\n\n  世界 ' }, 'matches', '你好 世界'],
  [{ bio: ' \n' }, 'matches', '互相关注语伴 · 点击查看主页'],
  [{}, 'followers', '点击查看语伴主页'],
])('%j among %s reads "%s"', (fields, kind, subtitle) => {
  expect(formatProfileSubtitle(person(fields), kind, t)).toBe(subtitle);
});

/**
 * A first read with nothing arrived, no error and too little time gone for a skeleton. Each case
 * below overrides only what it is about.
 */
const WAITING: ListRead = {
  kind: 'following',
  items: [],
  hasArrived: false,
  isSlow: false,
  error: null,
};
const SAME: SettledList = { kind: 'following', items: [person()] };
const REFUSED = new Error('Refused');

// The last two columns are the number of rows and the placeholder. Old rows bridge a reset only
// for the same kind, without a refusal and until the read is slow. Known emptiness is carried over
// even from 'following' to 'blocks', and an error keeps an empty answer from being shown as an
// empty list.
test.each<[string, Partial<ListRead>, SettledList | null, number, string | null]>([
  ['a first read', {}, null, 0, null],
  ['a reset keeps the old rows', {}, SAME, 1, null],
  ['but not for long', { isSlow: true }, SAME, 0, 'skeleton'],
  ['nor past a refusal', { error: REFUSED }, SAME, 0, null],
  ['nor for another kind', { kind: 'blocks' }, SAME, 0, null],
  ['an empty list is carried over', { kind: 'blocks' }, { ...SAME, items: [] }, 0, 'empty'],
  ['an empty answer wins', { hasArrived: true }, SAME, 0, 'empty'],
  ['a failure is not emptiness', { hasArrived: true, error: REFUSED }, SAME, 0, null],
])('the list area: %s', (_, read, last, rows, placeholder) => {
  const area = listArea({ ...WAITING, ...read }, last);
  expect([area.rows.length, area.placeholder]).toEqual([rows, placeholder]);
});
