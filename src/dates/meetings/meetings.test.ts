import { QueryClient } from '@tanstack/react-query';
import { connectSandbox } from '../../../sandbox/testing';
import { RateLimitError, ServerError, ValidationError } from '../../core/errors/appError';
import type { DateListing } from '../../social/dates/dateRecords';
import type { DateFilters, DateSettings } from '../../social/dates/dateSettings';
import { datesApi } from '../../social/dates/datesApi';
import { datePublishedLabel, hostBadge } from './cardTexts';
import { dateDiscoveryKey } from './dateDiscoveryKey';
import { lastMeetings } from './lastMeetings';
import { isRangeExpired, listedDates } from './meetingRules';
import { createSortBar, shownChoice } from './sortBar';

const MINUTE = 60_000;
const SETTINGS = '/api/v1/social/dates/settings';

test.each([
  [-1, '', ''],
  [MINUTE - 1, '刚刚发起', 'ຫາກໍ່ເລີ່ມ'],
  [59 * MINUTE, '59分钟前发起', '59 ນາທີກ່ອນ'],
  [1439 * MINUTE, '23小时前发起', '23 ຊົ່ວໂມງກ່ອນ'],
  [1440 * MINUTE, '昨天发起', '1 ມື້ກ່ອນ'],
  [2880 * MINUTE, '2天前发起', '2 ມື້ກ່ອນ'],
])('published %d ms ago', (age, zh, lo) => {
  expect([false, true].map((lao) => datePublishedLabel(0, age, lao))).toEqual([zh, lo]);
});

test.each([
  ['female', null, '♀'],
  ['male', 25, '♂ 25'],
  ['other', 25, '25'],
  [null, null, ''],
] as const)('the badge of %s, %s', (gender, age, badge) => {
  expect(hostBadge({ gender, age })).toBe(badge);
});

test.each([
  [null, ['new', 'other']],
  [new ServerError('down'), ['new', 'other']],
  [new RateLimitError('slow'), ['new', 'other']],
  [new ValidationError('bad'), []],
])('a date on two pages is listed once, after %s', (error, titles) => {
  const date = (id: string, title: string) => ({ id, title }) as DateListing;
  const pages = [{ items: [date('a', 'old'), date('b', 'other')] }, { items: [date('a', 'new')] }];
  expect(listedDates(pages, error).map(({ title }) => title)).toEqual(titles);
});

test('a range is over only when its last day has ended at UTC−11', () => {
  const filters = { when: 'range', date_from: '2026-04-13', date_to: '2026-04-14' } as const;
  const midnight = Date.UTC(2026, 3, 15, 11);
  expect(isRangeExpired({ sort: 'upcoming', filters }, midnight - 1)).toBe(false);
  expect(isRangeExpired({ sort: 'upcoming', filters }, midnight)).toBe(true);
});

test.each<[DateSettings['sort'], DateFilters, boolean, boolean]>([
  ['newest', {}, false, false],
  ['newest', { when: 'range' }, false, false],
  ['newest', { when: 'today' }, true, false],
  ['newest', { max_distance_km: 5 }, false, true],
  ['nearest', {}, false, true],
])('time moves the key of %s, %j: %s; a new position: %s', (sort, filters, ...moves) => {
  const keyAt = (now: number, position: number) =>
    JSON.stringify(dateDiscoveryKey('me', { sort, filters }, now, 0, position));
  const keys = [keyAt(15 * MINUTE, 1), keyAt(0, 2)];
  expect(keys.map((key) => key !== keyAt(0, 1))).toEqual(moves);
});

test('a list goes on from its last reading, unless that was refused', async () => {
  const cache = new QueryClient();
  const keyAt = (position: number, filters: DateFilters = {}) =>
    dateDiscoveryKey('me', { sort: 'nearest', filters }, 0, 0, position);
  const last = () => lastMeetings(cache, 'me', { sort: 'nearest', filters: {} });
  cache.setQueryData(keyAt(1), 'first', { updatedAt: 1 });
  cache.setQueryData(keyAt(2), 'second', { updatedAt: 2 });
  cache.setQueryData(keyAt(2, { max_distance_km: 5 }), 'filtered', { updatedAt: 3 });
  expect(last()).toBe('second');

  const answer = (error: Error) =>
    cache.fetchQuery({ queryKey: keyAt(3), queryFn: () => Promise.reject(error), retry: false });
  await expect(answer(new ServerError('down'))).rejects.toThrow();
  expect(last()).toBe('second');
  await expect(answer(new ValidationError('no'))).rejects.toThrow();
  expect(last()).toBeUndefined();
  const again = expect(answer(new ValidationError('no'))).rejects.toThrow();
  expect(last()).toBeUndefined();
  await again;
  cache.clear();
});

test('the sort bar only moves its highlight within one sort, and re-reads after a conflict', async () => {
  const { sandbox } = connectSandbox();
  const ports = { onApplied: jest.fn(), onReloadSettings: jest.fn() };
  const bar = createSortBar(ports);
  const held = await datesApi.settings();
  await bar.choose('upcoming', held);
  expect(shownChoice(bar.getSnapshot().highlighted, 'upcoming')).toBe('upcoming');
  expect(sandbox.switches.callsOf(SETTINGS)).toHaveLength(1);

  await Promise.all([bar.choose('newest', held), bar.choose('nearest', held)]);
  expect(ports.onApplied.mock.calls).toEqual([[{ filters: {}, sort: 'newest' }, 1]]);

  await bar.choose('nearest', held);
  expect(bar.getSnapshot()).toMatchObject({ failed: true, pending: null, highlighted: 'newest' });
  expect(ports.onReloadSettings).toHaveBeenCalledTimes(1);
});
