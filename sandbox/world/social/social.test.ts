/*
 * Checks the sandbox's social world mainly by sending requests to it and comparing the answers,
 * with some direct reads of its state. Tests start with setUp, except the one on ages, which
 * connects a sandbox for every date it tries. The helpers build on one another: call sends a
 * request, outcome reduces its answer to one word, and edit adds the version that a write must
 * name. Time moves when a test advances the sandbox's clock, so follow-backs and expiry come
 * without waiting.
 */
import { profileInput, validateProfile } from '../../../src/social/api/profileInput';
import { socialApi } from '../../../src/social/api/socialApi';
import { datePlaceSchema } from '../../../src/social/dates/datePlace';
import { accountOf } from '../../backend';
import { connectSandbox, TEST_TIME } from '../../testing';
import { places } from './places';

/**
 * Latin1 turns each character into one byte, so \x89 stays the single byte with which a PNG
 * signature starts; UTF-8 would make two of it. What follows the signature is no picture, so this
 * serves just where bytes are stored and compared.
 */
const PNG = Buffer.from('\x89PNG\r\n\x1a\nbytes', 'latin1');

function setUp() {
  const connection = connectSandbox({ at: TEST_TIME });
  const { sandbox, account } = connection;
  const { social } = sandbox.world;
  const idOf = (key: string) => accountOf(sandbox, key).id;
  // An account without a profile gives an empty id here instead of throwing.
  const profileOf = (key: string) => social.profiles.of(idOf(key))?.id ?? '';
  const call = (path: string, body?: object, as = 'manivanh') =>
    connection.call(`/api/v1/social${path}`, body, { as });
  /** The reason of a refusal, else the code. */
  const outcome = async (...request: Parameters<typeof call>) => {
    // A reason is narrower than its code, so tests that expect one name the exact rule that
    // refused them. An accepted request has no reason and gives its code, such as OK.
    const { reason, code } = await call(...request);
    return reason ?? code;
  };
  // The version is read anew at the time of each edit, so several edits can follow one another.
  // The body is spread last, which lets a test put in a wrong expected_version.
  const edit = (path: string, body = {}) =>
    outcome(`/me/${path}`, { expected_version: social.profiles.of(account.id)?.version, ...body });
  // Takes the two steps of an upload: a slot is asked for a purpose, then the bytes go to that
  // slot's id as base64. Both must be sent as the same person. The answer to the second step
  // carries the asset_id and the image addresses.
  async function uploaded(purpose: string, as = 'manivanh') {
    const slot = (await call('/uploads', { purpose }, as)).data;
    const content_base64 = PNG.toString('base64');
    return (await call(`/uploads/${slot.upload_id}`, { content_base64 }, as)).data;
  }
  const person = (key: string) => `/profiles/${profileOf(key)}`;
  return { ...connection, social, idOf, profileOf, person, call, outcome, edit, uploaded };
}

test('the samples are valid, and fill three pages in each direction', async () => {
  const { sandbox, social, call } = setUp();
  const { people } = sandbox.world;
  // The person's own view is turned back into form input and validated, so a sample counts as
  // valid when its owner could save it unchanged.
  const invalid = people.filter(({ id }) => !validateProfile(profileInput(social.view(id, id))));
  // Comparing a list of keys with an empty one makes a failure name the samples at fault, which a
  // bare count would not.
  expect(invalid.map(({ key }) => key)).toEqual([]);
  // A set drops duplicates, so its size equals the number of people when no two share a value.
  for (const field of ['key', 'accountNumber'] as const) {
    expect(new Set(people.map((person) => person[field])).size).toBe(people.length);
  }
  const found = people.filter(({ id }) => social.eligibility(id).discover);
  expect(found.filter(({ learns }) => learns === 'zh')).toHaveLength(45);
  expect(found.filter(({ learns }) => learns === 'lo')).toHaveLength(45);
  expect((await call('/relationships?kind=followers')).data.pagination.has_more).toBe(true);
  expect((await call('/blocks')).data.items).toHaveLength(2);
  expect((await call('/me/location')).data).toMatchObject({ enabled: false, eligible: true });
  expect(places.all().filter((place) => !datePlaceSchema.safeParse(place).success)).toEqual([]);
});

test('the samples are as old on any day, also past midnight, and so may still meet each other', () => {
  // A day without a time is parsed as midnight UTC. Two days of 86,400,000 ms are then added, so a
  // birthday that falls within them would change an age and fail the check inside.
  const agesOn = (day: string) => {
    const { clock, world } = connectSandbox({ at: Date.parse(day) }).sandbox;
    const ages = () => world.people.map(({ id }) => world.social.view(id, id).age);
    const before = ages();
    clock.advance(2 * 86_400_000);
    expect(ages()).toEqual(before);
    return before;
  };
  // The ages found here are the measure for the later starts, compared person by person. They can
  // hold in 2035 too when birth dates are reckoned from the sandbox's start; fixed ones would add
  // years.
  const ages = agesOn('2026-12-28');
  // The first is the eve of a birthday.
  for (const day of ['2027-02-10', '2027-02-28', '2028-02-29', '2035-01-01']) {
    expect(agesOn(day)).toEqual(ages);
  }
});

test('others are sent nothing private, and nothing of who is closed or blocks them', async () => {
  const { call, outcome, person } = setUp();
  const { data } = await call(person('yutong'));
  expect(data).toMatchObject({ age: null, region: null, city: null });
  // The pattern also matches parts of names: "itude" covers both latitude and longitude. It looks
  // at the top-level keys of the answer, not at nested ones.
  expect(Object.keys(data).filter((key) => /user_id|birth|version|itude/.test(key))).toEqual([]);
  expect(await outcome(person('yunduo'))).toBe('NOT_FOUND');
  // Here the blocked person asks for the one who blocked him and gets the answer of a missing
  // profile. The next check shows the other side: the blocker still sees him, marked as blocked.
  expect(await outcome(person('manivanh'), undefined, 'dawei')).toBe('NOT_FOUND');
  expect((await call(person('dawei'))).data.relationship.blocked_by_me).toBe(true);
});

// A profile starts at version 1, so 9 is stale. 2001-02-30 has the form of a date but is no day of
// the calendar. Fifty of these emoji have a string length of 100, as each takes two UTF-16 units,
// and are still accepted as a name.
test.each<[string, object, string]>([
  ['profile', { bio: 'ok', expected_version: 9 }, 'STALE_VERSION_CONFLICT'],
  ['profile', { birth_date: '2001-02-30' }, 'VALIDATION_ERROR'],
  ['profile', { interest_codes: ['unknown'] }, 'VALIDATION_ERROR'],
  ['profile', { interest_codes: ['pen_pals'], display_name: '😀'.repeat(50) }, 'OK'],
  ['profile/resume', {}, 'CONFLICT'],
  ['photos/order', { photo_ids: [] }, 'VALIDATION_ERROR'],
  ['prompts/can_teach', { answer: 'x', position: 1 }, 'VALIDATION_ERROR'],
  ['prompts/can_teach', { answer: 'x', position: 3 }, 'OK'],
])('writing %s with %j is %s', async (path, body, code) => {
  const { edit, call } = setUp();
  expect(await edit(path, body)).toBe(code);
  // A successful write raises the version from 1 to 2. A refused one must leave it at 1, which
  // shows that a refusal does not count as a change.
  expect((await call('/me')).data.profile.version).toBe(code === 'OK' ? 2 : 1);
});

test('an upload is served, attached once by its owner for its purpose, and photos close ranks', async () => {
  const { edit, call, uploaded, download } = setUp();
  const own = await uploaded('profile_photo');
  expect(Buffer.from(await (await download(own.image_urls.feed)).arrayBuffer())).toEqual(PNG);
  // This slot never gets its bytes, so there is nothing to attach.
  const unfinished = (await call('/uploads', { purpose: 'profile_photo' })).data;
  // Three reasons to refuse an asset: no content, another purpose, another owner.
  const unusable = [
    unfinished,
    await uploaded('post_image'),
    await uploaded('profile_photo', 'xiaoyu'),
  ];
  expect(await edit('photos', { asset_id: own.asset_id })).toBe('OK');
  // The own asset comes first in this loop although it was just accepted: its second use must be
  // refused like the rest.
  for (const { asset_id } of [own, ...unusable]) {
    expect(await edit('photos', { asset_id })).toBe('VALIDATION_ERROR');
  }

  const photos = async () => (await socialApi.me()).profile?.photos ?? [];
  await edit(`photos/${(await photos())[0]?.id}/delete`);
  // A deleted photo stays in its owner's list with a mark, so five entries come back. The four
  // that are left are numbered 1 to 4 without a gap.
  const places = (await photos()).map(({ position, deleted }) => (deleted ? 'gone' : position));
  expect(places).toEqual(['gone', 1, 2, 3, 4]);
});

test('a follow back makes a match that outlasts an unfollow but not a block or a closing', async () => {
  const { call, edit, outcome, person, sandbox } = setUp();
  const act = async (path: string) => (await call(`${person('ruoxi')}/${path}`, {})).data;
  expect(await act('follow')).toMatchObject({ following: true, matched: false });
  // The other person follows back within these five seconds of sandbox time. Without the step
  // there would be no match to outlast the unfollow.
  sandbox.clock.advance(5000);
  expect(await act('follow/delete')).toMatchObject({ matched: true, can_message: false });
  await act('block');
  // Lifting the block does not bring back what it ended: neither the follow nor the match returns.
  expect(await act('block/delete')).toMatchObject({ followed_by: false, matched: false });

  await edit('profile/close');
  expect(await outcome(`${person('ruoxi')}/follow`, {})).toBe('social_closed');
  await edit('profile/reopen');
  // Reopening leaves the profile unpublished, so it has to be published before the matches are
  // asked for.
  expect((await call('/me')).data.profile.eligibility.reasons).toEqual(['profile_unpublished']);
  await edit('profile/publish');
  expect((await call('/relationships?kind=matches')).data.items).toEqual([]);
});

// The expected words are of two sorts: OK is a code, the others are reasons, and outcome gives
// whichever applies.
test.each([
  ['zimo', 'OK'],
  ['yuhang', 'OK'],
  ['somphone', 'learning_direction_mismatch'],
  ['siyuan', 'awaiting_reply'],
  ['wanqing', 'policy_unavailable'],
])('greeting %s is %s', async (key, result) => {
  const { outcome, person } = setUp();
  expect(await outcome(`${person(key)}/greeting`, {})).toBe(result);
});

test('distances are whole kilometres, for an hour, and only where they may be told', async () => {
  const { call, outcome, profileOf, sandbox, social, idOf } = setUp();
  const centre = { latitude: 17.9757, longitude: 102.6331 };
  const upload = (consent_version: number) =>
    outcome('/me/location', {
      ...centre,
      accuracy_m: 9,
      sampled_at: sandbox.clock.iso(),
      consent_version,
    });
  expect(await upload(0)).toBe('FORBIDDEN');
  await call('/me/location/consent', { enabled: true, expected_version: 0 });
  // Giving consent moved its version from 0 to 1. The array awaits its entries in order, so the
  // outdated version is tried before the right one.
  expect([await upload(0), await upload(1)]).toEqual(['STALE_VERSION_CONFLICT', 'OK']);

  // One degree of latitude is about 111 km, which gives the first distance expected below.
  social.locations.place(idOf('zimo'), { ...centre, latitude: centre.latitude + 1 });
  const profile_ids = ['zimo', 'haoran', 'dawei', 'mengyao'].map(profileOf);
  const distances = async () =>
    (await call('/distances', { profile_ids })).data.items.map(
      ({ distance }: { distance: { approximate_km?: number; status: string } }) =>
        distance.approximate_km ?? distance.status,
    );
  // The results stand in the order in which the profiles were asked for. An entry without a number
  // shows its status instead.
  expect(await distances()).toEqual([111, 'hidden', 'hidden', 'unavailable']);
  sandbox.clock.advance(3_600_000);
  expect((await distances())[0]).toBe('unavailable');
});

test('places are found by any of their names, regions also by their id', async () => {
  // Called for its effect alone: socialApi is used directly below and is not handed the
  // connection.
  setUp();
  for (const name of ['塔銮', 'ທາດຫຼວງ', 'that luang']) {
    expect((await socialApi.partnerPlaces(name, 'zh'))[0]?.id).toBe('vte-that-luang');
  }
  expect(await socialApi.partnerRegions(null)).toMatchObject({ has_more: true, next_offset: 100 });
  // Matching against an array also compares its length, so the id must find exactly one city.
  expect((await socialApi.partnerRegions('CN-YN', 'CN-YN-dali')).items).toMatchObject([
    { kind: 'city', name_zh: '大理' },
  ]);
});
