/*
 * Checks the announcement context, the rule that lets an impression count again, and the queue's
 * resending, batching and clearing. Visit and recorder run for real against an array in place of
 * the queue; the queue runs for real against a sender whose answer each test picks. The clock is
 * jest's fake one, so days pass at once.
 */
import { AdvertisingEventQueue } from './AdvertisingEventQueue';
import { AdvertisingEventRecorder } from './AdvertisingEventRecorder';
import { AdvertisingVisit } from './AdvertisingVisit';
import type { AdvertisingAd, AdvertisingEvent, AdvertisingEventsResult } from './advertisingApi';
import { resolveAnnouncementContext } from './announcementContext';
import { monotonicTiming } from './timing';

const MINUTE = 60_000;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// The last column is the scope expected besides apiBaseUrl, or null for a refusal. "la" fails for
// its small letters, "LAOSLAOS1" for its ninth character.
test.each([
  ['android', 'LA', 'https://a.test', { clientPlatform: 'android', regionCode: 'LA' }],
  ['web', undefined, 'http://a.test', {}],
  ['windows', undefined, 'https://a.test', null],
  ['android', 'la', 'https://a.test', null],
  ['android', 'LAOSLAOS1', 'https://a.test', null],
  ['android', undefined, 'ftp://a.test', null],
  ['android', undefined, '', null],
])('the context of %s, %s, "%s"', (platform, region, apiBaseUrl, scope) => {
  expect(resolveAnnouncementContext(platform, region, apiBaseUrl)).toEqual(
    scope ? { ok: true, scope: { apiBaseUrl, ...scope } } : { ok: false },
  );
});

test.each([
  ['29 minutes away', 29 * MINUTE, false, [['1', 1]]],
  [
    '30 minutes away',
    30 * MINUTE,
    false,
    [
      ['1', 1],
      ['3', 1],
    ],
  ],
  [
    '29 days in view',
    29 * 1440 * MINUTE,
    true,
    [
      ['1', 1],
      ['3', 1],
    ],
  ],
])('an impression counts once a visit: seen again after %s', (_, ms, inView, expected) => {
  // Visits and events draw from one counter: the first visit is "1" and its impression "2", so the
  // second visit is "3".
  let count = 0;
  const uuid = () => String(++count);
  const events: AdvertisingEvent[] = [];
  const visit = new AdvertisingVisit(uuid, monotonicTiming.now);
  const recorder = new AdvertisingEventRecorder(
    visit,
    { enqueue: (e) => void events.push(e) },
    uuid,
  );
  const see = () => recorder.display('impression', { id: 'ad' } as AdvertisingAd, 'now');
  see();
  visit.enterTab();
  see();
  visit.setForegroundRoot(inView);
  jest.advanceTimersByTime(ms);
  // After 29 days in view the visit has expired and this adds nothing; in the away rows the old
  // visit still stands, so it is a repeat.
  see();
  visit.setForegroundRoot(true);
  see();
  expect(events.map(({ visit_id, sequence }) => [visit_id, sequence])).toEqual(expected);
});

describe('the event queue', () => {
  function setUp(answer: (ids: string[]) => AdvertisingEventsResult | Promise<never>) {
    const sends: { at: number; ids: string[] }[] = [];
    const started = performance.now();
    const queue = new AdvertisingEventQueue({
      ...monotonicTiming,
      async send(events) {
        const ids = events.map(({ id }) => id);
        sends.push({ at: Math.round((performance.now() - started) / 1000), ids });
        return answer(ids);
      },
    });
    const add = (...ids: string[]) => {
      for (const id of ids) queue.enqueue({ id } as AdvertisingEvent);
    };
    queue.setEnabled(true);
    return { queue, sends, add };
  }

  test('sends six times what is neither taken nor refused for good', async () => {
    const rejected = [
      { id: 'old', reason: 'event_too_old' },
      { id: 'later', reason: 'busy' },
    ];
    const { sends, add } = setUp(() => ({ accepted: ['good'], rejected }));
    add('good', 'old', 'later', 'later');
    await jest.advanceTimersByTimeAsync(10 * MINUTE);
    // The gaps double: 1, 2, 4, 8 and 16 seconds. Nothing follows the sixth send, though the clock
    // runs on to ten minutes.
    expect(sends.map(({ at }) => at)).toEqual([0, 1, 3, 7, 15, 31]);
    expect(sends.at(-1)?.ids).toEqual(['later']);
  });

  test('holds 200, in batches of 50', async () => {
    const { sends, add } = setUp((accepted) => ({ accepted, rejected: [] }));
    add(...Array.from({ length: 230 }, (_, index) => String(index)));
    await jest.advanceTimersByTimeAsync(100);
    // 230 go in and 4 times 50 come out, so 30 are never sent.
    expect(sends.map(({ ids }) => ids.length)).toEqual([50, 50, 50, 50]);
  });

  test('waits ten seconds for an answer, keeps its events while closed, and none when cleared', async () => {
    const { queue, sends, add } = setUp(() => new Promise(() => {}));
    add('a');
    await jest.advanceTimersByTimeAsync(12_000);
    queue.setEnabled(false);
    await jest.advanceTimersByTimeAsync(48_000);
    queue.setEnabled(true);
    await jest.advanceTimersByTimeAsync(100);
    queue.clear();
    await jest.advanceTimersByTimeAsync(10 * MINUTE);
    // The second send comes when the first answer is given up at 10. Closing at 12 silences the
    // queue until it opens at 60, and clearing it prevents a fourth.
    expect(sends.map(({ at }) => at)).toEqual([0, 10, 60]);
  });
});
