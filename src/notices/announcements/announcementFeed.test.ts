import { connectSandbox, TEST_TIME } from '../../../sandbox/testing';
import { sampleAnnouncementId } from '../../../sandbox/world/announcements';
import { httpClient } from '../../core/http/httpClient';
import {
  announcementsSchema,
  type FeedSnapshot,
  nextReadAfter,
  readFeed,
  shownFeed,
} from './announcementFeed';

const PATH = '/api/v1/platform/announcements';

function setUp() {
  const { sandbox } = connectSandbox({ at: TEST_TIME });
  const scope = { apiBaseUrl: httpClient.baseUrl, clientPlatform: 'android' } as const;
  const feed: { data: FeedSnapshot | undefined; error: unknown } = { data: undefined, error: null };
  async function read() {
    await readFeed(feed, scope, new AbortController().signal).then(
      (data) => Object.assign(feed, { data, error: null }),
      (error) => Object.assign(feed, { error }),
    );
    const { phase, announcements } = shownFeed(feed);
    return [phase, announcements.length, nextReadAfter(feed)];
  }
  return { sandbox, read };
}

beforeEach(() => jest.spyOn(performance, 'now').mockReturnValue(0));
afterEach(() => jest.restoreAllMocks());

test('an ending brings the recheck forward, and costs one second look instead of an error', async () => {
  const { sandbox, read } = setUp();
  expect(await read()).toEqual(['ready', 6, 60_000]);
  sandbox.clock.advance(7_200_000 - 30_000);
  expect(await read()).toEqual(['ready', 6, 29_000]);
  sandbox.clock.advance(29_000);
  expect(await read()).toEqual(['loading', 0, 2000]);
  expect(await read()).toEqual(['error', 0, false]);
  sandbox.clock.advance(2000);
  expect(await read()).toEqual(['ready', 5, 60_000]);

  sandbox.world.announcements.publish({ title: '快', content: '快', endsAt: sandbox.now() + 500 });
  expect(await read()).toEqual(['loading', 0, 2000]);
});

test.each([
  [{ drop: 'before' as const }, 'loading', 'ready'],
  [{ answer: { status: 503, code: 'PROVIDER_UNAVAILABLE' } }, 'error', 'ready'],
  [{ answer: { status: 429, code: 'RATE_LIMITED' } }, 'error', 'ready'],
  [{ answer: { status: 404, code: 'NOT_FOUND' } }, 'error', 'error'],
  [{ answer: { data: { announcements: [{}] } } }, 'error', 'error'],
])('%j is %s at first and %s after a good read', async (rule, atFirst, later) => {
  const { sandbox, read } = setUp();
  sandbox.switches.add({ path: PATH, times: 1, ...rule });
  expect((await read())[0]).toBe(atFirst);
  await read();
  sandbox.switches.add({ path: PATH, times: 1, ...rule });
  expect(await read()).toEqual([later, later === 'ready' ? 6 : 0, false]);
});

const one = (change: object = {}, name = 'a') => ({
  announcement_id: sampleAnnouncementId(name),
  title: '公告',
  content: '正文',
  starts_at: '2026-04-14T09:00:00Z',
  ...change,
});

test.each([
  ['no seconds', { ends_at: '2026-04-14T09:00Z' }, true],
  ['a long fraction', { ends_at: '2026-04-14T09:00:00.123456789Z' }, true],
  ['an offset', { ends_at: '2026-04-14T09:00:00+07:00' }, true],
  ['an end that nobody can tell', { ends_at: 'soon' }, false],
  ['no text', { content: '' }, false],
])('an announcement with %s is shown, or leaves the others alone', (_, change, shown) => {
  const announcements = [one(change), one({}, 'b')];
  expect(announcementsSchema.parse({ announcements }).announcements).toHaveLength(shown ? 2 : 1);
});
