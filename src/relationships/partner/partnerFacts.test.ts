/*
 * Checks the chips and the viewer's meta line against Chinese texts. Each table row overrides or
 * supplies a few fields of a record and gives the expected output.
 */
import { textsFor } from '../../core/i18n/useText';
import type { SocialPostRecord } from '../../social/api/postRecords';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { factTexts, metaLine } from './partnerFacts';

const { text: t } = textsFor('zh');

// Each row is laid over one full base profile. In the fourth, 'JP' has no label among the options
// and the region is empty, so the city stands alone.
test.each<[Partial<SocialProfileRecord>, string[]]>([
  [{}, ['31 岁', '女性', '老挝，占巴塞，巴色']],
  [{ privacy: { age_hidden: true } }, ['女性', '老挝，占巴塞，巴色']],
  [{ privacy: { location_hidden: true } }, ['31 岁', '女性']],
  [{ age: null, gender: null, country_code: 'JP', region: '' }, ['巴色']],
  [{ country_code: null, region: null, city: null }, ['31 岁', '女性']],
])('the chips of a profile with %j', (fields, chips) => {
  const place = { country_code: 'LA', region: '占巴塞', city: '巴色' };
  const profile = { id: 'p', display_name: '', age: 31, gender: 'female', ...place } as const;
  expect(factTexts({ ...profile, ...fields }, t)).toEqual(chips);
});

const pictures = (count: number) =>
  Array.from({ length: count }, (_, n) => ({ asset_id: `a${n}`, position: n + 1 }));
/**
 * Months count from zero, so 4 is May. Half past eleven at night, local time, catches a date taken
 * from UTC in zones behind it, where it is already the fourth.
 */
const THIRD_OF_MAY = new Date(2026, 4, 3, 23, 30).toISOString();

test.each<[Omit<SocialPostRecord, 'id'>, string]>([
  [
    { published_at: THIRD_OF_MAY, visibility: 'public', media: pictures(4) },
    '2026/5/3 · 公开 · 3/4',
  ],
  [{ visibility: 'followers', media: pictures(1) }, '关注者可见'],
  [{ published_at: 'soon' }, '关注者可见'],
])('the line under picture three of post %#', (post, line) => {
  // Index 2 is the third picture, hence "3/4" for four pictures and no counter for one.
  expect(metaLine({ id: 'post', ...post }, 2, t)).toBe(line);
});
