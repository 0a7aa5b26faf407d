/*
 * Drives the slot from outside, with fake timers and a stubbed api and navigator, and checks what
 * can be observed: status, message, recorded event kinds and opened destinations. setUp brings a
 * slot to the point where its picture has loaded, so a test goes on from the first answer. The
 * tables cover when the next read falls due and how a tap ends; the single tests cover
 * impressions, a return to the tab and broken pictures.
 */
import { ConflictError } from '../../../core/errors/appError';
import { AdvertisingVisitScope } from '../AdvertisingVisitScope';
import type { AdvertisingServing, AdvertisingTarget } from '../advertisingApi';
import { monotonicTiming } from '../timing';
import type { AdvertisingConditions } from '../watchConditions';
import { advertisingVisibleFraction } from './AdvertisingExposure';
import { createAdvertisingSlot } from './advertisingSlot';
import { openAdvertisingTarget } from './openAdvertisingTarget';

const ID = '0a0b0c0d-0000-4000-8000-000000000001';
const AD = {
  id: 'ad',
  revision_id: '1',
  locale: 'zh',
  image_url: 'u',
  alt: 'a',
  impression_token: 't',
} as const;

/**
 * Times count from the epoch, so at(20) lies 20 s after the server_time of at(0) in the answers.
 */
const at = (seconds: number) => new Date(seconds * 1000).toISOString();
/**
 * The async form lets promises settle between timers; the plain one would leave the awaits in the
 * slot and the stubs pending.
 */
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const wait = (ms: number) => new Promise((done) => setTimeout(done, ms));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

interface Server {
  serving?: Partial<AdvertisingServing>;
  readMs?: number;
  clickMs?: number;
  permitSeconds?: number;
  refusal?: Error;
  target?: AdvertisingTarget;
}

/** A focused slot in full view, whose first answer has come and whose picture has loaded. */
async function setUp({
  serving,
  readMs = 0,
  clickMs = 0,
  permitSeconds = 30,
  ...server
}: Server = {}) {
  const scope = new AdvertisingVisitScope();
  const events: string[] = [];
  const opened: unknown[] = [];
  // Keeps just the kind of an event, in order, and replaces the real queue.
  jest.spyOn(scope.events, 'enqueue').mockImplementation(({ kind }) => void events.push(kind));
  const navigator = {
    push: (...route: unknown[]) => void opened.push(route[0]),
    getState: () => ({ routeNames: ['CourseStructure'] }),
  };
  // Does nothing until focus calls watchConditions. The returned object copies the value held by
  // then, so setUp has to focus the slot first.
  let setConditions = (_: AdvertisingConditions) => {};
  const api = {
    current: jest.fn(async () => {
      await wait(readMs);
      return { server_time: at(0), valid_until: at(300), next_boundary: null, ad: AD, ...serving };
    }),
    click: jest.fn(async () => {
      await wait(clickMs);
      if (server.refusal) throw server.refusal;
      const target = server.target ?? ({ type: 'course', id: ID } as const);
      return { server_time: at(0), expires_at: at(permitSeconds), click_token: 'c', target };
    }),
  };
  const slot = createAdvertisingSlot({
    locale: 'zh',
    scope,
    api,
    timing: monotonicTiming,
    open: (target) =>
      openAdvertisingTarget(target, navigator, async (url) => void opened.push(url)),
    isSignedIn: () => true,
    readContext: () => ({ ok: true, scope: { apiBaseUrl: 'https://a.test' } }),
    watchConditions(changed) {
      setConditions = changed;
      changed({ foreground: true, online: true });
      return () => {};
    },
  });
  async function load(): Promise<void> {
    await pass(readMs);
    slot.onImageLoaded(slot.getSnapshot().snapshot.generation);
  }
  slot.activate();
  slot.visibility(1);
  const blur = slot.focus();
  await load();
  const status = () => slot.getSnapshot().snapshot.status;
  return { slot, scope, api, events, opened, load, blur, status, setConditions };
}

// The last number counts from the start of the first read. With a boundary at 20 s and an answer
// after 3 s, the next read is due at 20 s, not 23 s. A refused answer waits 60 s from its arrival:
// 2 s of validity that took 3 s to come gives 63 s, and giving up at 10 s gives 70 s.
test.each<[string, Server, string, number]>([
  ['a boundary in 20 s', { serving: { next_boundary: at(20) }, readMs: 3000 }, 'ready', 20_000],
  ['no boundary', {}, 'ready', 60_000],
  ['no advertisement', { serving: { ad: null, valid_until: at(5) } }, 'placeholder', 5000],
  ['a window in the past', { serving: { valid_until: at(-1) } }, 'placeholder', 60_000],
  ['an unreadable boundary', { serving: { next_boundary: 'soon' } }, 'placeholder', 60_000],
  [
    'another locale',
    { serving: { ad: { ...AD, locale: 'lo' }, valid_until: at(5) } },
    'placeholder',
    60_000,
  ],
  [
    'an answer slower than its window',
    { serving: { valid_until: at(2) }, readMs: 3000 },
    'placeholder',
    63_000,
  ],
  ['no answer in 10 s', { readMs: 11_000 }, 'placeholder', 70_000],
])('with %s', async (_, server, shown, nextReadAt) => {
  const { api, status } = await setUp(server);
  expect(status()).toBe(shown);
  // setUp has already spent readMs, so it is taken off here; stopping 1 ms short proves that the
  // read isn't early.
  await pass(nextReadAt - (server.readMs ?? 0) - 1);
  expect(api.current).toHaveBeenCalledTimes(1);
  await pass(1);
  expect(api.current).toHaveBeenCalledTimes(2);
});

const external = (url: string): Server => ({ target: { type: 'external', url } });
const FAILED = ['click', 'open_failed'];

// The columns after the server are the destinations opened, the event kinds recorded and the
// message left. A permit that comes after 5 s still records the click but opens nothing; one of no
// length records nothing.
test.each<[string, Server, unknown[], string[], string | null]>([
  ['a course', {}, ['CourseStructure'], ['click', 'open_succeeded'], null],
  ['a page', external('https://a.test/x'), ['https://a.test/x'], ['click', 'open_succeeded'], null],
  ['plain http', external('http://a.test'), [], FAILED, 'unavailable'],
  ['credentials', external('https://me:pw@a.test'), [], FAILED, 'unavailable'],
  [
    'an id in capitals',
    { target: { type: 'course', id: ID.toUpperCase() } },
    [],
    FAILED,
    'unavailable',
  ],
  [
    'a route that is not there',
    { target: { type: 'announcement', id: ID } },
    [],
    FAILED,
    'unavailable',
  ],
  ['a permit after 5 s', { clickMs: 5000 }, [], ['click'], 'unavailable'],
  ['a permit of no length', { permitSeconds: 0 }, [], [], 'unavailable'],
  [
    'a revised campaign',
    { refusal: new ConflictError('changed', { code: 'CONFLICT' }) },
    [],
    [],
    'changed',
  ],
])('two taps that meet %s', async (_, server, destinations, recorded, message) => {
  const { slot, api, events, opened } = await setUp(server);
  slot.onPress();
  slot.onPress();
  await pass(server.clickMs ?? 0);
  expect([opened, events]).toEqual([destinations, recorded]);
  expect(slot.getSnapshot()).toMatchObject({ busy: false, message });
  // Two taps make one request. A tap that ends with a message also refreshes the configuration,
  // hence the second read.
  expect([api.click.mock.calls.length, api.current.mock.calls.length]).toEqual([
    1,
    message ? 2 : 1,
  ]);
  await pass(4000);
  expect(slot.getSnapshot().message).toBeNull();
});

test.each([
  ['the background', ['click']],
  ['another identity', []],
])('%s ends a click without a word', async (cause, recorded) => {
  // The half second keeps the permit outstanding when the cause strikes. The background keeps the
  // click event, another identity drops it.
  const { slot, scope, events, opened, setConditions } = await setUp({ clickMs: 500 });
  slot.onPress();
  if (cause === 'the background') setConditions({ foreground: false, online: true });
  else scope.identityChanged();
  await pass(500);
  expect([opened, events]).toEqual([[], recorded]);
  expect(slot.getSnapshot()).toMatchObject({ busy: false, message: null });
});

test('an impression takes one unbroken second at half of the banner', async () => {
  const { slot, events } = await setUp();
  const scrollTo = (y: number) =>
    slot.visibility(
      advertisingVisibleFraction(
        { x: 0, y: 0, width: 300, height: 150 },
        { x: 0, y, width: 360, height: 600 },
      ),
    );
  await pass(900);
  // At 76 the view holds 74 of 150, just under half, which breaks the run; at 75 it holds exactly
  // half, which starts a new one.
  scrollTo(76);
  scrollTo(75);
  await pass(900);
  // Still 140 of 150 in view, so the run goes on: 900 ms before this and 100 ms after make the
  // full second.
  scrollTo(10);
  expect(events).toEqual([]);
  await pass(100);
  expect(events).toEqual(['impression']);
});

test('a tab that was frozen reads again, and counts its new visit without a scroll', async () => {
  const { slot, scope, events, blur, load, status } = await setUp();
  await pass(1000);
  blur();
  // The key of an impression holds the visit id, so the same advertisement can count again once
  // the visit is a new one.
  scope.selectTab(false);
  slot.dispose();
  expect(status()).toBe('placeholder');
  slot.activate();
  slot.focus();
  await load();
  await pass(1000);
  expect(events).toEqual(['impression', 'impression']);
});

test("a broken picture is reported and blanks the slot; an older generation's is not", async () => {
  const { slot, events, status } = await setUp();
  const { generation } = slot.getSnapshot().snapshot;
  slot.onImageFailed(generation - 1);
  expect([status(), events]).toEqual(['ready', []]);
  slot.onImageFailed(generation);
  expect([status(), events]).toEqual(['placeholder', ['image_failed']]);
});
