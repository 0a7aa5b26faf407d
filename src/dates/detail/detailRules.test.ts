/*
 * Pins down what a viewer may do with a date, who counts as a valid friend, which applications fit
 * and when a host may accept. Each table row names a change to the date that aDate builds, or a
 * friend's entry, and the outcome it must give. The clock is the constant NOW, so a row with
 * startAt set to NOW tests the exact moment of the start.
 */
import type { DateListing } from '../../social/dates/dateRecords';
import { aDate, aModel, NOW } from '../page/testing';
import { applicationFits, detailOffers, reviewState, validFriend } from './detailRules';

/**
 * Rows with this latitude expect noCheckIn and no accepting, while the row at 0, 0 expects
 * checkIn: zero coordinates are a real point, NaN is not.
 */
const OFF_THE_MAP = { venueLatitude: Number.NaN };
const CONFIRMED = { status: 'confirmed', applicationId: 'a' } as const;

// The expected words are the keys of detailOffers in the order it returns them, so moving a key
// there fails rows though no rule has changed.
test.each<['host' | 'other', Partial<DateListing>, string]>([
  ['other', {}, 'isVisitor apply'],
  ['other', { startAt: NOW }, 'isVisitor closed'],
  ['other', { status: 'awaiting_confirm' }, 'isVisitor closed'],
  ['other', { status: 'awaiting_confirm', applicationStatus: 'applied' }, 'withdraw'],
  [
    'other',
    { status: 'awaiting_confirm', applicationStatus: 'accepted' },
    'confirm deadline withdraw',
  ],
  ['other', { applicationStatus: 'applied', startAt: NOW }, ''],
  ['other', { applicationStatus: 'confirm_expired' }, 'timedOut'],
  ['other', { ...CONFIRMED, applicationStatus: 'confirmed' }, 'conversation checkIn lifecycle'],
  ['other', { ...CONFIRMED, applicationStatus: 'declined' }, 'conversation'],
  ['host', { status: 'awaiting_confirm' }, 'deadline cancel'],
  ['host', { startAt: NOW }, ''],
  ['host', { status: 'confirmed', venueLatitude: 0, venueLongitude: 0 }, 'checkIn lifecycle'],
  ['host', { status: 'confirmed', ...OFF_THE_MAP }, 'noCheckIn lifecycle'],
  ['host', { status: 'cancelled' }, 'cancelled lifecycle'],
  ['other', { status: 'cancelled', applicationStatus: 'confirmed' }, 'cancelled lifecycle'],
  ['other', { status: 'cancelled' }, 'isVisitor closed'],
])('%s of %j: %s', (who, change, expected) => {
  const offers = Object.entries(detailOffers(aDate(change), who === 'host', NOW));
  expect(offers.flatMap(([name, on]) => (on ? [name] : [])).join(' ')).toBe(expected);
});

// '18.5' and '2e1' are numbers to Number(), the latter 20 and old enough, yet both must fail
// because ageText may hold digits alone.
test.each([
  ['18', 'male', true],
  ['18', undefined, false],
  ['17', 'male', false],
  ['18.5', 'male', false],
  ['2e1', 'male', false],
] as const)('a friend aged "%s", %s: %s', (ageText, gender, isValid) => {
  // An entry still being edited may be valid here; only savedFriend looks at the editing flag.
  expect(Boolean(validFriend({ ageText, gender, editing: true }))).toBe(isValid);
});

const application = {
  id: 'a',
  status: 'applied',
  person: { name: '晓雨', gender: 'female', age: 25 },
  confirmation: null,
  serverOffsetMs: 0,
} as const;

// The last two rows differ just in the friend's age, 30 against 31, so the pair rule has to weigh
// the friend as well as the applicant.
test.each<[Partial<DateListing>, number | null, boolean]>([
  [{ requiredGender: 'female' }, null, true],
  [{ requiredGender: 'male' }, null, false],
  [{ maxAge: 24 }, null, false],
  [{ format: '2v2' }, null, false],
  [{ format: '2v2', requiredPairGender: 'mixed' }, 30, true],
  [{ format: '2v2', requiredPairGender: 'mixed' }, 31, false],
])('to %j with a friend aged %s, a woman of 25 fits: %s', (change, age, fits) => {
  const friend = age === null ? {} : { guest: { gender: 'male', age } as const };
  expect(applicationFits(aDate(change), { ...application, ...friend })).toBe(fits);
});

test.each<[Partial<DateListing>, boolean, string]>([
  [{}, true, '待你决定'],
  [OFF_THE_MAP, false, '申请记录'],
  [{ startAt: NOW }, false, '约会已开始'],
  [{ status: 'awaiting_confirm' }, false, '等待最终确认'],
])('the host of %j may accept: %s', (change, accepting, words) => {
  // The one application is 'applied', so an accepting host also has a choice to make, which gives
  // the first row its words.
  const model = aModel({ viewerIsHost: true, applications: [application] });
  const review = reviewState(aDate(change), model, NOW);
  expect([review.accepting, review.status[0]]).toEqual([accepting, words]);
});
