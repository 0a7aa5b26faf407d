/*
 * Drives the sandbox's dates from both sides: through the app's own `datesApi` client, and through
 * raw calls whose answer code or data is checked. A test first connects a fresh sandbox, which
 * `datesApi` then talks to, and plants a date at some stage with `act`. After that it moves the
 * sandbox clock and looks at what has followed. The time spans used here are those of the figures
 * in `policy.ts`, often to the exact second, so a changed figure there breaks tests here.
 */
import { randomUUID } from 'node:crypto';
import { decodeCheckInQr } from '../../../src/dates/attend/checkInQr';
import { canFinallyConfirm } from '../../../src/social/dates/confirmation';
import type { DateListing } from '../../../src/social/dates/dateRecords';
import type { DateFilters, DateSettings } from '../../../src/social/dates/dateSettings';
import { datesApi } from '../../../src/social/dates/datesApi';
import { connectSandbox, TEST_TIME } from '../../testing';
import { positionNear } from '../social/geography';
import type { Planting } from './Acting';
import { draftOf } from './drafts';
import { DAY, HOUR, MINUTE, SECOND } from './policy';
import { sampleDateId } from './samples';

function setUp({ othersAct = false } = {}) {
  const { sandbox, call, signInAs, account } = connectSandbox({ at: TEST_TIME });
  const { clock, world } = sandbox;
  const { dates } = world;
  // Off unless a test asks for it, so that nobody else answers in the middle of a test that counts
  // its own steps.
  dates.otherPeople.active = othersAct;
  // A path from `/api` on is used as it stands; any other is put under the dates, so `/history`
  // becomes `/api/v1/social/dates/history` and an empty path the collection itself.
  const ask = (path: string, body?: object, as?: string) =>
    call(path.startsWith('/api') ? path : `/api/v1/social/dates${path}`, body, as ? { as } : {});
  return {
    clock,
    world,
    dates,
    act: dates.act,
    me: account.id,
    signInAs,
    // Gives the data without looking at the code, so a refusal shows only as missing data;
    // `outcome` is the one to use where a refusal is expected.
    read: async (path: string, as?: string) => (await ask(path, undefined, as)).data,
    outcome: async (path: string, body?: object, as?: string) => (await ask(path, body, as)).code,
    plant: (stage: Planting['stage'], more: Partial<Planting> = {}) =>
      dates.act.plant('manivanh', { role: 'applicant', stage, ...more }),
  };
}

async function listed(filters: DateFilters, sort: DateSettings['sort'] = 'upcoming') {
  const items: DateListing[] = [];
  let cursor: string | null = null;
  // The first page is asked for with a null cursor, and a null cursor in an answer ends the walk,
  // hence the test at the bottom.
  do {
    const page = await datesApi.discoverPage({ filters, sort }, cursor);
    items.push(...page.items);
    cursor = page.next_cursor;
  } while (cursor);
  return items;
}

const CASES = '/api/v1/trust/dates/cases';
const events = async () => (await datesApi.notifications()).items.map((each) => each.eventType);
const kindsIn = ({ items }: { items: { kind: string }[] }) => items.map(({ kind }) => kind);
/**
 * Takes day and time without the month: `15T00:00` becomes 2026-04-15T00:00+07:00, which is 17:00
 * UTC on the 14th.
 */
const laoTime = (text: string) => Date.parse(`2026-04-${text}+07:00`);

describe('the list', () => {
  // The test's day is Tuesday the 14th.
  const on = (from: string, to: string) => (date: DateListing) =>
    date.startAt >= laoTime(`${from}T00:00`) && date.startAt < laoTime(`${to}T00:00`);

  // Each row pairs a filter with the same rule written over a listing. The second day given to
  // `on` is excluded, so a range up to and including the 17th is `on('16', '18')`. A date for two
  // has no guest, so the age rule checks its host twice; a hidden age turns into a number that
  // fails the comparison, and such a date must be left out.
  test.each<[DateFilters, (date: DateListing) => boolean]>([
    [{ when: 'today' }, on('14', '15')],
    [{ when: 'tomorrow' }, on('15', '16')],
    [{ when: 'weekend' }, on('18', '20')],
    [{ when: 'range', date_from: '2026-04-16', date_to: '2026-04-17' }, on('16', '18')],
    [{ format: '2v2' }, ({ hostGuest }) => hostGuest !== undefined],
    [{ activities: ['movie'] }, ({ activity }) => activity === 'movie'],
    [{ bills: ['host_pays'] }, ({ bill }) => bill === '发起方请客'],
    [{ gender: 'male' }, ({ format, host }) => format === '2v2' || host.gender === 'male'],
    [
      { format: '2v2', pair_gender: 'twoWomen' },
      ({ host, hostGuest }) => host.gender === 'female' && hostGuest?.gender === 'female',
    ],
    [
      { age_min: 27, age_max: 40 },
      ({ host, hostGuest = host }) =>
        [host, hostGuest].every(({ age }) => Number(age) >= 27 && Number(age) <= 40),
    ],
    [{ place_id: 'lpq-city' }, ({ venueLatitude }) => Math.floor(Number(venueLatitude)) === 19],
    [{ region: { country: 'CN' } }, ({ venueLatitude }) => Number(venueLatitude) > 24],
  ])('applies %j', async (filters, isWanted) => {
    setUp();
    const wanted = (await listed({})).filter(isWanted).map(({ id }) => id);
    // Without this, a filter that finds nothing would pass as soon as the samples held nothing to
    // find.
    expect(wanted.length).toBeGreaterThan(0);
    // The order is compared as well: a filter may drop dates but not rearrange them.
    expect((await listed(filters)).map(({ id }) => id)).toEqual(wanted);
  });

  test('refuses a filter that it does not know, in the list and among the settings', async () => {
    setUp();
    const settings = { sort: 'upcoming', filters: { when: 'holidays' } } as unknown as DateSettings;
    await expect(datesApi.discoverPage(settings)).rejects.toMatchObject({ kind: 'validation' });
    // Version 0 is the right one for an account without saved settings, so only the filter can be
    // the reason for the refusal.
    const body = { ...settings, expected_version: 0 };
    await expect(datesApi.saveSettings(body, 'key')).rejects.toMatchObject({ kind: 'validation' });
  });

  test('measures from the shared position, and says so when there is none', async () => {
    const { world, me } = setUp();
    const nearest = await datesApi.discoverPage({ filters: {}, sort: 'nearest' });
    expect(nearest).toMatchObject({ items: [], location_status: 'unavailable' });
    world.social.locations.place(me, { latitude: 25.0487, longitude: 102.7034 });
    const all = await listed({}, 'nearest');
    // The coordinates lie by the lake where the `shanghai` sample meets, so it leads. The
    // `pointless` one has no position to measure from and goes to the end instead of being
    // dropped.
    expect([all[0]?.id, all.at(-1)?.id]).toEqual(['shanghai', 'pointless'].map(sampleDateId));
    expect(await listed({ max_distance_km: 1 })).toMatchObject([{ timeZone: 'Asia/Shanghai' }]);
  });

  test('goes on where it was when a date is published between two pages', async () => {
    const { act } = setUp();
    const before = await listed({}, 'newest');
    const { next_cursor } = await datesApi.discoverPage({ filters: {}, sort: 'newest' });
    // The new date goes to the top of the newest. A cursor that merely counted 20 items would now
    // begin with the last date of the first page again; the second page must still be items 20 to
    // 39 of the old list.
    act.publish('noy');
    const { items } = await datesApi.discoverPage({ filters: {}, sort: 'newest' }, next_cursor);
    expect(items.map(({ id }) => id)).toEqual(before.slice(20, 40).map(({ id }) => id));
  });
});

test('the samples give each sign-in account something to do', async () => {
  const { read, clock, signInAs } = setUp();
  expect(await datesApi.slots(clock.iso())).toMatchObject({ name: '新人', concurrentUsed: 0 });
  const first = await datesApi.notifications();
  const second = await datesApi.notifications(first.nextCursor);
  expect([first.items.length, second.items.length, second.nextCursor]).toEqual([20, 5, null]);
  const legacy = await datesApi.detail(sampleDateId('legacy'));
  // A date whose terms are null has no locked rules to show, and it must not borrow the current
  // ones.
  expect(legacy).toMatchObject({ confirmation: null, lifecycleRule: null, lateCancelRule: null });
  expect((await datesApi.conversation(legacy.applicationId ?? '')).conversationId).toBeNull();

  signInAs('xiaoyu');
  expect(await datesApi.applications(sampleDateId('xiaoyu'))).toHaveLength(3);
  expect(await read('/history')).toMatchObject({ no_show: 1, admission: { allowed: true } });
});

test('the appeal centre lists the sample no-show before any date was asked for', async () => {
  // The first calls here go to the trust paths, so the sample no-show must exist without a dates
  // call having brought it about.
  const { call } = connectSandbox({ as: 'xiaoyu' });
  const [decision] = (await call('/api/v1/trust/decisions')).data.items;
  expect(decision.eligibility.can_submit).toBe(true);
  expect((await call(CASES)).data.items).toMatchObject([{ decision_id: decision.decision_id }]);
});

test('a confirmation locks the rules, declines the others and opens the conversation', async () => {
  const { act, dates, clock, read, outcome } = setUp();
  const id = sampleDateId('xiaoyu');
  await datesApi.apply(id, {}, randomUUID());
  // The host of this date sees three applications before this one, so it now holds four; an
  // applicant is shown a single one.
  expect(await datesApi.applications(id)).toHaveLength(1);
  act.accept(id, 'manivanh');
  const offered = await datesApi.detail(id);
  expect(canFinallyConfirm(offered, false)).toBe(true);
  // Nothing is locked by an acceptance, so the rule shown is still the policy in force. The
  // snapshot below appears only with the confirmation.
  expect(offered.lateCancelRule?.source).toBe('current_policy');
  const chat = `/api/v1/date-chat/applications/${offered.applicationId}`;
  await datesApi.conversation(offered.applicationId ?? '');
  expect(await outcome(`${chat}/conversation`, {}, 'khamla')).toBe('FORBIDDEN');
  expect((await read(`${chat}/messages`)).can_send_images).toBe(false);

  await datesApi.confirm(id, true, randomUUID());
  // Changed after the confirmation on purpose: the date has to go on with the 7200 seconds it was
  // confirmed under.
  dates.setPolicy({ late_cancel_seconds: 60 });
  expect((await read(`${chat}/messages`)).can_send_images).toBe(true);
  const statuses = dates.byId(id).applications.map(({ status }) => status);
  expect(statuses).toEqual(['declined', 'declined', 'declined', 'confirmed']);

  // Exactly two hours, or 7200 seconds, before the start still counts as late. Under the new limit
  // of 60 seconds the same cancellation would be an ordinary one, so the result shows which policy
  // was applied.
  clock.advance(offered.startAt - clock.now() - 2 * HOUR);
  expect((await datesApi.cancelAfterConfirm(id, randomUUID())).cancellation.kind).toBe(
    'late_cancel',
  );
  expect((await datesApi.detail(id)).lateCancelRule).toEqual({
    source: 'confirmation_snapshot',
    policyVersion: '1',
    windowSeconds: 7200,
  });
  // The late cancellation belongs to whoever cancelled; the host's history stays as it was.
  expect((await read('/history', 'xiaoyu')).late_cancel).toBe(0);
  // Notifications come newest first, so the steps of this test read backwards.
  expect((await events()).slice(0, 3)).toEqual(['cancelled', 'confirmed', 'accepted']);
  expect((await read(`${chat}/messages`)).read_only).toBe(true);
});

test('the clock is sent to the start of the confirmed date, and nowhere without one', async () => {
  const { sandbox, call } = connectSandbox({ at: TEST_TIME });
  const leap = () => call('/__sandbox/dates/to-start', {});
  expect((await leap()).code).toBe('NOT_FOUND');
  const { startAt } = sandbox.world.dates.act.plant('manivanh', {
    role: 'applicant',
    stage: 'confirmed',
  });
  await leap();
  expect(sandbox.now()).toBe(startAt);
});

test('one jump of the clock stamps each event with its own time', async () => {
  const { plant, clock } = setUp();
  const { dateId } = plant('accepted');
  // Leaps far over the 1800 seconds allowed for confirming. The lapse must carry the moment it
  // fell due, 30 minutes after the acceptance, and not the time at which the clock came to rest.
  clock.advance(3 * DAY);
  const [lapse] = (await datesApi.notifications()).items;
  expect(lapse).toMatchObject({
    eventType: 'confirm_expired',
    occurredAt: TEST_TIME + 30 * MINUTE,
  });
  expect(await datesApi.detail(dateId)).toMatchObject({ status: 'expired', lateCancelRule: null });
});

/**
 * Measured from a start 26 hours after `TEST_TIME`: 61 minutes are one more than the 3600 seconds
 * a postponement may add.
 */
const LATER = { new_start_at: new Date(TEST_TIME + 26 * HOUR + 61 * MINUTE).toISOString() };

// A row holds the stage, the path after the date's id, the body, the expected code and, at the
// end, who asks; without a name it is the signed-in account. `LATER` is out of range in both of
// its rows, yet at `postponeAsked` the answer is a conflict, so the state of the date is judged
// before the new time.
test.each<[Planting['stage'], string, object | undefined, string, string?]>([
  ['open', '/applications', { guest_gender: 'male', guest_age: 30 }, 'VALIDATION_ERROR'],
  ['open', '/applications', {}, 'FORBIDDEN', 'yuhang'],
  ['open', '/applications', {}, 'FORBIDDEN', 'yunduo'],
  ['open', '/applications', {}, 'CONFLICT', 'xiaoyu'],
  ['open', '/applications', undefined, 'FORBIDDEN'],
  ['withdrawn', '/applications', {}, 'CONFLICT'],
  ['applied', '/confirm', { attending: true }, 'CONFLICT'],
  ['confirmExpired', '/confirm', { attending: true }, 'CONFLICT'],
  ['applied', '/cancel-before-confirm', {}, 'FORBIDDEN'],
  ['stoodUp', '/cancel-after-confirm', {}, 'CONFLICT'],
  ['confirmed', '/postponements', LATER, 'VALIDATION_ERROR'],
  ['postponeAsked', '/postponements', LATER, 'CONFLICT'],
  ['confirmed', '/check-in', undefined, 'FORBIDDEN', 'xiaoyu'],
  ['confirmed', '/lifecycle', undefined, 'FORBIDDEN', 'xiaoyu'],
  ['arrived', '/check-in/verify', { peer_otp: '123456' }, 'CONFLICT'],
  ['arrived', '/no-show/report', {}, 'CONFLICT'],
  ['sealed', '/no-show/report', {}, 'CONFLICT'],
  ['accused', '/no-show/waive', {}, 'FORBIDDEN'],
])('at %s, %s with %j is %s', async (...[stage, path, body, code, as]) => {
  const { plant, outcome } = setUp();
  expect(await outcome(`/${plant(stage).dateId}${path}`, body, as)).toBe(code);
});

test('an applicant must fit, and a date without a map point accepts nobody', async () => {
  const { act, outcome } = setUp();
  // The signed-in account fits neither condition. `as const` keeps `male` a literal, which the
  // type of a draft asks for.
  for (const unfit of [{ required_gender: 'male' }, { min_age: 40 }] as const) {
    expect(await outcome(`/${act.publish('noy', unfit)}/applications`, {})).toBe(
      'VALIDATION_ERROR',
    );
  }
  // Applying to a date without a point works; the refusal comes only when the host accepts. `act`
  // throws it directly, so it is caught in a function and not read as a code.
  act.apply('manivanh', sampleDateId('pointless'));
  expect(() => act.accept(sampleDateId('pointless'), 'manivanh')).toThrow('没有地图位置');
});

test('an arrival that does not count is never a conflict', async () => {
  const { plant, clock, outcome } = setUp();
  // Check-in opens 1800 seconds before the start, so with 31 minutes to go the first arrival is
  // one minute early. After the step of a minute it is exactly the opening time, which already
  // counts.
  const { dateId, position } = plant('confirmed', { startsInMs: 31 * MINUTE });
  // The defaults stand on or just within the limits: 190 of 200 metres away, an accuracy of 100
  // metres and a sample 120 seconds old. Each change below oversteps one limit alone, and the last
  // shows that a sample from the future is bounded too.
  const arrive = (change = {}) =>
    outcome(`/${dateId}/check-in/arrive`, {
      ...positionNear(position, 0.19, 0),
      accuracy_m: 100,
      sampled_at: clock.iso(clock.now() - 120 * SECOND),
      ...change,
    });
  expect(await arrive()).toBe('VALIDATION_ERROR');
  clock.advance(MINUTE);
  for (const change of [
    positionNear(position, 0.21, 90),
    { accuracy_m: 101 },
    { sampled_at: clock.iso(clock.now() + 121 * SECOND) },
  ]) {
    expect(await arrive(change)).toBe('VALIDATION_ERROR');
  }
  expect(await arrive()).toBe('OK');
  // The start was 30 minutes off, so this is 60 minutes after it, the very moment check-in closes.
  // That moment is already outside.
  clock.advance(90 * MINUTE);
  expect(await arrive()).toBe('VALIDATION_ERROR');
});

test('only the other’s current code verifies, and five wrong ones bar for five minutes', async () => {
  const { plant, act, clock, outcome } = setUp();
  const { dateId } = plant('bothArrived');
  const verify = async (code = '') => (await datesApi.verify(dateId, code, randomUUID())).verified;
  // Read before the next arrival, which gives yuhang a new code and makes the first of these an
  // old one.
  const [old, own] = ['yuhang', 'manivanh'].map((who) => act.code(who, dateId)?.otp);
  const current = act.arrive('yuhang', dateId);
  // One replaced code and four times the person's own make five misses. Each is answered with
  // `verified: false` and not with an error; the sixth attempt is barred although its code is
  // right.
  for (const code of [old, own, own, own, own]) expect(await verify(code)).toBe(false);
  expect(await outcome(`/${dateId}/check-in/verify`, { peer_otp: current })).toBe('RATE_LIMITED');
  // Five minutes end the bar, but a code also lives for only 300 seconds. The attempt is therefore
  // heard again and still fails, until a new arrival brings a new code.
  clock.advance(5 * MINUTE);
  expect(await verify(current)).toBe(false);
  expect(await verify(act.arrive('yuhang', dateId))).toBe(true);
  // Each side has to enter the other's code; with one of the two done the date is not complete.
  expect(await datesApi.checkIn(dateId)).toMatchObject({ own_verified: true, completed: false });
});

test('the other people take a date from publishing to the last verification', async () => {
  const { act, clock, read } = setUp({ othersAct: true });
  act.clear('manivanh');
  const wanted = { format: '2v2', required_pair_gender: 'twoMen' } as const;
  await datesApi.create(draftOf(TEST_TIME + HOUR, wanted), randomUUID());
  const id = (await datesApi.mine()).hosted[0]?.id ?? '';
  clock.advance(10 * SECOND);
  const applications = await datesApi.applications(id);
  expect(applications.map(({ guest }) => guest?.gender)).toEqual(['male', 'male']);
  await datesApi.accept(id, applications[0]?.id ?? '', randomUUID());
  // The first ten seconds let the chosen applicant confirm, the next ten let them answer the first
  // request. They turn down 31 minutes and take 30, as the notifications at the end show.
  for (const minutes of [31, 30]) {
    clock.advance(10 * SECOND);
    act.postpone('manivanh', id, minutes);
  }
  // The start has moved from 60 to 90 minutes after `TEST_TIME`, and the window, which opens 30
  // minutes earlier, has moved along to 60.
  clock.advance(80 * MINUTE);
  expect((await datesApi.checkIn(id)).opens_at).toBe(clock.iso(TEST_TIME + HOUR));

  act.arrive('manivanh', id);
  // Leaves yuhang time to arrive and to enter this side's code, so that the verification below is
  // the last one and completes the date.
  clock.advance(20 * MINUTE);
  const scanned = decodeCheckInQr(act.code('yuhang', id)?.qr ?? '', id, clock.now());
  await datesApi.verify(id, scanned.ok ? scanned.peerOtp : '', randomUUID());
  expect(await read('/history')).toMatchObject({ completed: 1 });
  expect((await datesApi.slots(clock.iso())).concurrentUsed).toBe(0);
  expect(kindsIn(await read('/lifecycle-notifications'))).toEqual([
    'completed',
    'postpone_accepted',
    'postpone_requested',
    'postpone_rejected',
    'postpone_requested',
  ]);
});

test('an answer to a postponement that has run out is stale', async () => {
  const { plant, clock, read, outcome } = setUp();
  const { dateId, startAt } = plant('postponeAsked');
  const [{ id, version }] = (await read(`/${dateId}/lifecycle`)).postponements;
  const answer = (as?: string) =>
    outcome(
      `/${dateId}/postponements/${id}/response`,
      { accept: true, expected_version: version },
      as,
    );
  expect(await answer('yuhang')).toBe('FORBIDDEN');
  // Ten minutes are the 600 seconds allowed for an answer. The request has lapsed by then, so the
  // version read earlier no longer holds and accepting it must leave the start alone.
  clock.advance(10 * MINUTE);
  expect(await answer()).toBe('STALE_VERSION_CONFLICT');
  expect((await datesApi.detail(dateId)).startAt).toBe(startAt);
});

describe('a no-show', () => {
  test('is no case when the other comes before check-in closes', async () => {
    const { plant, act, clock, read, outcome } = setUp();
    const { dateId } = plant('stoodUp');
    expect(await outcome(`/${dateId}/no-show/report`, {})).toBe('OK');
    act.arrive('yuhang', dateId);
    // Check-in closes an hour after the start, so an hour from any moment after the start leads
    // past it. The report was accepted, but the later arrival keeps it from becoming a case.
    clock.advance(HOUR);
    expect((await read(CASES, 'yuhang')).items).toEqual([]);
    expect(kindsIn(await read('/lifecycle-notifications'))).toEqual(['sealed', 'report']);
  });

  test('that is defended waits for a decision', async () => {
    const { plant, clock, read, outcome } = setUp();
    plant('accused');
    const defence = `${CASES}/${(await read(CASES)).items[0].id}/defense`;
    expect(await outcome(defence, { text: '火车晚点' }, 'yuhang')).toBe('FORBIDDEN');
    expect(await outcome(defence, { text: '火车晚点' })).toBe('OK');
    // Nine days cover both the two days for a defence and the seven for an appeal; running out of
    // time must not decide a case that was defended.
    clock.advance(9 * DAY);
    expect((await read(CASES)).items).toMatchObject([{ status: 'under_review' }]);
  });

  test.each(['appeal', 'waiver'])('counts and pauses until the %s undoes it', async (way) => {
    const { plant, act, clock, read, outcome } = setUp();
    const { dateId } = plant('accused');
    // A function, because the draft has to start a day after the clock as it stands at each call.
    const publish = () => outcome('', draftOf(clock.now() + DAY));
    clock.advance(2 * DAY);
    expect(await publish()).toBe('FORBIDDEN');
    // The case was opened two hours before `TEST_TIME`. Two days for the defence and three of
    // pause make the five days counted from there.
    expect((await read('/history')).admission.restricted_until).toBe(
      clock.iso(TEST_TIME - 2 * HOUR + 5 * DAY),
    );

    const { decision_id } = (await read(`${CASES}?date_id=${dateId}`)).items[0];
    await outcome(`/api/v1/trust/dates/decisions/${decision_id}/appeal`, { text: '火车晚点' });
    expect((await read(CASES)).items).toMatchObject([
      { appeal_status: 'submitted', materials: [{ kind: 'appeal', text: '火车晚点' }] },
    ]);
    if (way === 'appeal') act.decideAppeal(dateId, 'granted');
    else {
      // The waiver takes effect in two steps. The intent is at version 2 at once, while the
      // governance still shows the no-show from version 1; five seconds later it has caught up and
      // the case is revoked.
      act.waive('yuhang', dateId);
      expect((await read(`/${dateId}/lifecycle`, 'yuhang')).intent).toMatchObject({
        version: 2,
        governance: { status: 'formal_no_show', source_version: 1 },
      });
      clock.advance(5 * SECOND);
    }
    expect((await read(CASES)).items).toMatchObject([{ status: 'revoked' }]);
    expect((await read('/history')).no_show).toBe(0);
    expect(await read(`/api/v1/trust/decisions/${decision_id}`)).toMatchObject({
      actions: [{ local_effect: 'ended' }],
    });
    // Only about two of the five days have passed, so it is the revocation that lifts the pause,
    // not its end.
    expect(await publish()).toBe('OK');
  });
});
