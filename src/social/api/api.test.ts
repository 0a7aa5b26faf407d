/*
 * Checks the social client at two levels. Request and answer tests connect a sandbox, register a
 * canned answer under a path, call `socialApi`, and then look at the recorded calls or at the
 * settled promise. The remaining tests call the profile, list, key and exposure helpers directly,
 * without a sandbox. Each test builds the state it needs, so their order does not matter.
 */
import { connectSandbox } from '../../../sandbox/testing';
import { places } from '../../../sandbox/world/social/places';
import { ExposureTracker } from './ExposureTracker';
import { activeItems, moveItem, primaryPhoto } from './items';
import { OperationKeys } from './OperationKeys';
import { profileInput, type SocialProfileInput, validateProfile } from './profileInput';
import type { SocialLanguage } from './profileRecords';
import { socialApi } from './socialApi';

// Each row holds the address below `/api/v1/social`, the call, and the body expected; reads expect
// null. The ids and the cursor contain `/`, a space and `+` to show that they are encoded.
test.each<[string, () => Promise<unknown>, unknown]>([
  ['/feed?limit=20', () => socialApi.feed(), null],
  ['/blocks?cursor=c%2B1&limit=20', () => socialApi.relationships('blocks', 'c+1'), null],
  [
    '/profiles/a%2Fb%20c/block/delete',
    () => socialApi.relationshipAction('a/b c', 'unblock', 'k'),
    {},
  ],
  ['/posts/p/like/delete', () => socialApi.like('p', false, 'k'), {}],
  ['/posts/p/comments', () => socialApi.comment('p', '好', null, 'k'), { content: '好' }],
  ['/profiles', () => socialApi.saveProfile(profileInput(), undefined, 'k'), profileInput()],
  [
    '/me/profile',
    () => socialApi.saveProfile(profileInput(), 0, 'k'),
    { ...profileInput(), expected_version: 0 },
  ],
  [
    '/reports',
    () => socialApi.report('social_post', 'p', 'spam', '  ', 'k'),
    { subject_type: 'social_post', subject_id: 'p', reason_code: 'spam' },
  ],
])('the request to %s', async (address, send, body) => {
  const { sandbox } = connectSandbox();
  // An empty page serves every row: the reads accept it as a page, and the writes listed here do
  // not check their answer.
  sandbox.switches.add({
    path: '/api/v1/social/*',
    answer: { data: { items: [], pagination: {} } },
  });
  await send();
  // Comparing the whole list also fails a row that sends a second request.
  expect(sandbox.switches.calls.map((call) => [call.path + call.query, call.body])).toEqual([
    [`/api/v1/social${address}`, body],
  ]);
});

test('an id that would lead to another address is never sent', async () => {
  const { sandbox } = connectSandbox();
  // `deletePost` is async, so the refusal of `..` while the path is built arrives as a rejection,
  // before anything is sent.
  await expect(socialApi.deletePost('..', 'k')).rejects.toMatchObject({ kind: 'validation' });
  expect(sandbox.switches.calls).toEqual([]);
});

test('a further page that holds only what cannot be read ends the feed, and leaves it there', async () => {
  // The only item has no id and cannot be read. Asked for with a cursor it is dropped and the page
  // is empty; as a first page the same answer is an error.
  const data = { items: [{ kind: 'poll' }], pagination: { has_more: false, next_cursor: null } };
  connectSandbox().sandbox.switches.add({ path: '/api/v1/social/feed', answer: { data } });
  await expect(socialApi.feed('next')).resolves.toEqual({ ...data, items: [] });
  await expect(socialApi.feed()).rejects.toMatchObject({ code: 'INVALID_RESPONSE_SHAPE' });
});

test('a place that cannot be read hides no other, and another than the one asked for is refused', async () => {
  const { sandbox } = connectSandbox();
  const answer = (data: unknown) =>
    sandbox.switches.add({ path: '/api/v1/social/partners/*', times: 1, answer: { data } });
  const all = places.all();
  // Null bounds make this place unreadable. One readable neighbour is enough for a result; alone,
  // it fails the search.
  const odd = { ...all[0], bounds: null };
  answer({ items: [odd, { ...all[1], category: 'cafe' }] });
  await expect(socialApi.partnerPlaces('x', 'zh')).resolves.toEqual([all[1]]);
  answer({ items: [odd] });
  await expect(socialApi.partnerPlaces('x', 'zh')).rejects.toMatchObject({
    code: 'INVALID_RESPONSE_SHAPE',
    message: '地点结果暂不可用，请重试。',
  });
  // The record itself is readable, but its id is not the `other` that was asked for.
  answer({ place: all[0] });
  await expect(socialApi.partnerPlace('other', 'zh')).rejects.toThrow('地点资料暂不可用，请重试。');
});

/**
 * By default a language being learned at beginner level; `rest` overrides single members.
 */
const speaks = (language_code: string, rest: Partial<SocialLanguage> = {}): SocialLanguage => ({
  language_code,
  is_native: false,
  is_learning: true,
  proficiency_level: 'beginner',
  ...rest,
});
const native = { is_native: true, is_learning: false, proficiency_level: null };

// Fifty emoji are 100 UTF-16 units but 50 code points, and the outer spaces are trimmed, so that
// name just fits. Month 13 passes because the date is checked for its digits alone.
test.each<[Partial<SocialProfileInput>, boolean]>([
  [{}, true],
  [{ display_name: ` ${'😀'.repeat(50)} ` }, true],
  [{ display_name: 'a\u2028b' }, false],
  [{ bio: 'ກ'.repeat(201) }, false],
  [{ birth_date: '2000-13-01' }, true],
  [{ birth_date: '2000-1-01' }, false],
  [{ country_code: 'la' }, false],
  [{ interest_codes: ['tea', 'tea'] }, false],
  [{ languages: [speaks('lo', native), speaks('zh')] }, true],
  [{ languages: [speaks('lo', native), speaks('zh', native)] }, false],
  [{ languages: [speaks('lo', { ...native, proficiency_level: 'fluent' })] }, false],
  [{ languages: [speaks('zh', { proficiency_level: null })] }, false],
  [{ languages: [speaks('zh-CN')] }, false],
])('a profile with %j may be saved: %s', (fields, isValid) => {
  expect(validateProfile({ ...profileInput(), ...fields })).toBe(isValid);
});

test('older and partly removed records are read as they are meant', () => {
  const photos = [
    { id: 'gone', position: 1, deleted: false, deleted_at: '2026-01-01T00:00:00Z' },
    { id: 'second', position: 2 },
    { id: 'first', position: 1 },
  ];
  // `gone` counts as removed through its `deleted_at`, although `deleted` is false, so `first` is
  // the primary photo.
  const profile = { id: 'p', display_name: '', relationship_goal: 'dating', photos };
  expect(profileInput(profile).relationship_goals).toEqual(['dating']);
  expect(primaryPhoto(profile)?.id).toBe('first');
  const active = activeItems(photos);
  // The active list is `second`, `first`. Moving index 1 by -1 swaps them; moving it by 1 aims at
  // index 2, past the end, and returns the same array.
  expect(moveItem(active, 1, -1).map(({ id }) => id)).toEqual(['first', 'second']);
  expect(moveItem(active, 1, 1)).toBe(active);
});

test('a key lasts until its write succeeds or changes', () => {
  const keys = new OperationKeys();
  const first = keys.get('like', { on: true });
  expect(keys.get('like', { on: true })).toBe(first);
  // The changed input replaces the first key of `like`. Once that write succeeds, even the same
  // input gets a new key, which makes four.
  const others = [keys.get('other', { on: true }), keys.get('like', { on: false })];
  keys.succeeded('like');
  expect(new Set([first, ...others, keys.get('like', { on: false })]).size).toBe(4);
});

test('the confirmation of an earlier view does not count for the present one', () => {
  const tracker = new ExposureTracker();
  const earlier = tracker.enter('run', 'p');
  expect(tracker.enter('run', 'p')).toBe(earlier);
  tracker.leave();
  // The same card and profile get a new id after `leave`, so confirming the earlier id finds no
  // match.
  const present = tracker.enter('run', 'p');
  tracker.recorded(earlier.id);
  expect(present.recorded).toBe(false);
  tracker.recorded(present.id);
  expect(tracker.enter('run', 'p').recorded).toBe(true);
});
