/*
 * Runs a whole PreloadRun against the sandbox under fake timers, and checks what it reads, when it
 * does so and what it leaves behind. `rest` puts a person on the translate tab and begins a run; a
 * test then changes the network, the cache or the current values, moves the clock with `wait`, and
 * looks at calls, readiness or cached entries. `connection` and `end` are shared: the first is
 * replaced before each test, the second always belongs to the run begun last.
 */
import { type Connection, connectSandbox } from '../../../sandbox/testing';
import { beginForegroundInteraction, preloadRuntime } from '../../core/http/preloadRuntime';
import { createNetworkState } from '../../core/network/networkState';
import { createQueryClient, skipFocusRead } from '../../core/query';
import { dailyApi, dailySentenceKey } from '../../learning/data/dailyApi';
import { learningApi } from '../../learning/data/learningApi';
import { todayStudyKey } from '../../learning/today/studyApi';
import { tabReadiness } from '../../navigation/readiness/tabReadiness';
import { INITIAL_LOCATION } from '../../social/location/locationSnapshot';
import { PreloadRun } from './PreloadRun';
import type { CurrentValues } from './Situation';

const FEED = '/api/v1/social/feed';
const wait = (ms: number) => jest.advanceTimersByTimeAsync(ms);

let connection: Connection;
let end: () => void;
const count = (path: string) => connection.sandbox.switches.callsOf(path).length;

/**
 * `located` gives the account a place and also the permission to use it. With `laysOut` false a
 * scene is still noted in `scenes`, but its layout is never reported.
 */
function rest({ located = false, laysOut = true } = {}) {
  const { sandbox, account } = connection;
  if (located) {
    sandbox.world.social.locations.consent(account.id, true, 0);
    sandbox.world.social.locations.place(account.id, { latitude: 17.97, longitude: 102.63 });
  }
  const client = createQueryClient();
  const network = createNetworkState();
  const pictures = new Set<string>();
  const scenes: string[] = [];
  const session = { holds: true };
  const whenIdle = (step: () => void) => {
    const timer = setTimeout(step, 0);
    return () => clearTimeout(timer);
  };
  let values: CurrentValues = {
    activeTab: 'translate',
    focused: true,
    readOnly: false,
    language: 'lo',
    location: {
      snapshot: { ...INITIAL_LOCATION, ready: true, permissionChecking: false },
      allowed: located,
    },
    partnerLocationAllowed: () => located,
    viewport: { width: 360, height: 800, fontScale: 1, top: 24, bottom: 0 },
    prepareScene(target) {
      scenes.push(target);
      if (laysOut) tabReadiness.layoutScene(target);
    },
  };
  // Selected and reported before the run is built, because its constructor reads both. The page
  // has only just become usable, so the rested time is about 0 and the run has to wait for its
  // quiet period.
  tabReadiness.select('translate');
  tabReadiness.report('translate', true);
  const run = new PreloadRun({
    client,
    scope: { baseUrl: '', account: account.id, generation: 1, holds: () => session.holds },
    tabs: ['learning', 'translate', 'community', 'discover', 'profile'],
    inbox: null,
    values: () => values,
    services: {
      now: () => Date.now(),
      // Makes the spread of the retry delay neutral: 0.9 + 0.2 * 0.5 = 1, so retries come at their
      // exact nominal times.
      random: () => 0.5,
      whenIdle,
      isInputQuiet: () => true,
      onMemoryWarning: () => () => {},
      network,
      anchor: () => null,
      images: {
        has: (url) => pictures.has(url),
        // A picture counts as present only 10 ms after it was asked for, which leaves time in
        // which a test can interrupt the loading.
        async prefetch(url) {
          await new Promise((resolve) => setTimeout(resolve, 10));
          return Boolean(pictures.add(url));
        },
        subscribe: () => () => {},
        setRequired() {},
        clear: () => pictures.clear(),
      },
    },
  });
  run.begin();
  end = () => run.end();
  function change(next: Partial<CurrentValues>): void {
    // A new object is needed, since the run takes the same object to mean that nothing has
    // changed. The notice after it makes the run look.
    values = { ...values, ...next };
    preloadRuntime.changed();
  }
  return { client, network, pictures, scenes, session, change };
}

/**
 * Counts data and pictures only; a tab is listed here even if its scene was never laid out.
 */
const readyTabs = () =>
  [...tabReadiness.snapshot().targets]
    .filter(([, { dataReady, mediaReady }]) => dataReady && mediaReady)
    .map(([target]) => target);

beforeEach(() => {
  // These three stay real, so that work which relies on them goes on while the clock stands still.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  connection = connectSandbox();
  // Readiness is kept in a module, so without this a test would begin with the tabs of the one
  // before.
  tabReadiness.reset();
});
afterEach(async () => {
  end();
  // What was under way ends here; its timers would keep the process waiting.
  await wait(0);
  jest.useRealTimers();
});

test('after 300 ms of rest every tab is prepared, the other section last', async () => {
  const { scenes } = rest({ located: true });
  await wait(299);
  expect(connection.sandbox.switches.calls).toEqual([]);
  await wait(5000);
  expect(tabReadiness.snapshot().allTabsReady).toBe(true);
  expect(scenes).toHaveLength(5);
  // The section that is not shown starts only once no other tab has work, so its read is the last
  // call.
  expect(connection.sandbox.switches.calls.at(-1)?.path).toBe('/api/v1/social/dates');
});

test('without a location nobody is looked for; a scene that never lays out is given up', async () => {
  const { scenes } = rest({ laysOut: false });
  await wait(5000);
  expect(readyTabs()).toEqual(['learning', 'community', 'profile']);
  expect(scenes).toHaveLength(1);
  // The scene that never lays out holds its place until it is given up; only then is the second
  // one requested.
  await wait(1500);
  expect(scenes).toHaveLength(2);
});

test('a failing read is tried after 2, 5 and 10 s, and then not until the app returns', async () => {
  connection.sandbox.switches.add({ path: FEED, answer: { status: 503 } });
  const { network } = rest();
  const tries = [];
  // The clock stands at 1, 3, 8, 18 and 78 s after these waits. The first read goes out at about
  // 0.3 s and the retries at about 2.3, 7.3 and 17.3 s, which gives 1, 2, 3, 4 and again 4.
  for (const ms of [1000, 2000, 5000, 10_000, 60_000]) {
    await wait(ms);
    tries.push(count(FEED));
  }
  expect(tries).toEqual([1, 2, 3, 4, 4]);
  network.update({ foreground: false });
  // Coming to the foreground forgets the marks and the used-up retries, so a fifth read is sent.
  network.update({ foreground: true });
  await wait(1000);
  expect(count(FEED)).toBe(5);
});

test('what leaves the cache is read again, but does not have a failed read repeated', async () => {
  const number = '/api/v1/identity/me/account';
  connection.sandbox.switches.add({ path: number, answer: { data: 'unreadable' } });
  const { client } = rest();
  await wait(5000);
  // Five entries leave the cache one after another. The failed account read must still have been
  // sent once at the end, while the feed, which had succeeded, is read a second time.
  for (let photo = 0; photo < 5; photo += 1) {
    const queryKey = ['social', connection.account.id, 'image', photo];
    client.setQueryData(queryKey, '');
    client.removeQueries({ queryKey });
    await wait(500);
  }
  client.removeQueries({ queryKey: ['social', connection.account.id, 'feed'] });
  await wait(1000);
  expect([count(number), count(FEED)]).toEqual([1, 2]);
});

test('a retry that has to wait for another tab keeps no timer spinning', async () => {
  const { switches } = connection.sandbox;
  switches.add({ path: '/api/v1/social/dates', answer: { status: 503 } });
  const { client } = rest({ located: true });
  await wait(1500);
  expect(count('/api/v1/social/dates')).toBe(1);
  // The retry of the dates falls due during the next 4 s, but the feed takes 8 s and the other
  // section has to wait for it.
  switches.add({ path: FEED, delayMs: 8000 });
  await client.invalidateQueries({ queryKey: ['social', connection.account.id, 'feed'] });
  await wait(4000);
  const timers = jest.spyOn(globalThis, 'setTimeout');
  await wait(1000);
  // A timer set again at once for the overdue retry would run up far more calls than this within a
  // second.
  expect(timers.mock.calls.length).toBeLessThan(5);
  timers.mockRestore();
});

test('a read that a screen had begun is tried again when it fails', async () => {
  const { switches } = connection.sandbox;
  switches.add({ path: '/api/v1/content/daily-sentence', delayMs: 1000, answer: { status: 503 } });
  const { client } = rest();
  void client.prefetchQuery({
    queryKey: dailySentenceKey('lo'),
    queryFn: ({ signal }) => dailyApi.today('lo', signal),
  });
  await wait(900);
  // The slow read is still under way at 900 ms. The switches are reset before it ends, so that the
  // try after its failure can succeed.
  switches.reset();
  await wait(5000);
  expect(readyTabs()).toEqual(['learning', 'community', 'profile']);
});

test('the pictures of a failed tab hold no others up after a touch', async () => {
  connection.sandbox.switches.add({
    path: '/api/v1/trust/verification',
    answer: { status: 403, code: 'FORBIDDEN' },
  });
  const { client, pictures } = rest();
  // Preparation starts at 300 ms, so the touch comes 15 ms into it and pauses tasks that are under
  // way.
  await wait(315);
  const touch = beginForegroundInteraction();
  await wait(100);
  touch.finish();
  await wait(2000);
  // With its pictures gone, the community tab has to load them again, which works only if the
  // failed tab has left nothing paused ahead of them.
  pictures.clear();
  await client.invalidateQueries({ queryKey: ['social', connection.account.id, 'feed'] });
  await wait(2000);
  expect(readyTabs()).toContain('community');
});

test('short memory gives all back until it is over', async () => {
  const { client, network, pictures } = rest();
  await wait(3000);
  network.update({ memoryPressure: true, restricted: true });
  await wait(3000);
  expect([client.getQueryCache().getAll(), pictures.size]).toEqual([[], 0]);
  expect(tabReadiness.sceneRequested('profile')).toBe(false);
  network.update({ memoryPressure: false, restricted: false });
  await wait(3000);
  expect(tabReadiness.sceneRequested('profile')).toBe(true);
});

test('it goes on after a restore of the session, and leaves nothing after its end', async () => {
  const { client, pictures, session, change } = rest();
  await wait(315);
  change({ readOnly: true });
  await wait(3000);
  change({ readOnly: false });
  await wait(3000);
  expect(readyTabs()).toEqual(['learning', 'community', 'profile']);

  // Set before the end, because the run asks only then whether the session still holds, and clears
  // the cache and pictures only if it does not.
  session.holds = false;
  end();
  expect([client.getQueryCache().getAll(), pictures.size]).toEqual([[], 0]);
  expect(tabReadiness.sceneRequested('profile')).toBe(false);
});

test('after a learning write the preloaded counters are read again', async () => {
  const { client, change } = rest();
  await wait(3000);
  change({ focused: false });
  const key = todayStudyKey(`${connection.account.id}:1`, 'lo');
  expect(skipFocusRead(client, key)).toBe(true);
  const write = learningApi.setBookmark(connection.account.id, true).catch(() => {});
  // The clock is moved while the write is under way; awaiting the write alone could hang on a
  // faked timer.
  await Promise.all([write, wait(100)]);
  expect(skipFocusRead(client, key)).toBe(false);
});
