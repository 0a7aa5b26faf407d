/*
 * Drives a `PreparedSurface` on fake timers, with a fake native side but the real network and
 * preload stores. The native side logs its calls and leaves each preparation open until the test
 * calls `answer`, so a test decides when and how it ends. `since` empties the log while reading
 * it, so each check covers only the calls after the previous one.
 */
import { beginForegroundInteraction, preloadRuntime } from '../../core/http/preloadRuntime';
import { networkState } from '../../core/network/networkState';
import { PreparedSurface } from './PreparedSurface';

let calls: string[];
const since = () => calls.splice(0).join(', ');
let answer: (ready: boolean) => void;
let isVisible: boolean;
let stop: () => void;
let surface: PreparedSurface<{ tag: number | null }>;

beforeEach(() => {
  jest.useFakeTimers();
  calls = [];
  isVisible = false;
  const native = {
    tagOf: ({ tag }: { tag: number | null }) => tag,
    prepare(tag: number) {
      calls.push(`prepare ${tag}`);
      return new Promise<boolean>((resolve) => {
        answer = resolve;
      });
    },
    release: (tag: number) => void calls.push(`release ${tag}`),
  };
  // Borrows the network store's subscription, so changing `isVisible` by itself notifies nobody;
  // the new value counts at the next attempt.
  const visibility = { getSnapshot: () => isVisible, subscribe: networkState.subscribe };
  surface = new PreparedSurface(native, visibility, () => 'chats');
  stop = surface.follow();
});
afterEach(() => {
  stop();
  // The network store outlives a test, and an offline or restricted state would block preparation
  // in the next one.
  networkState.update({ connectivity: 'unknown', restricted: false });
  jest.useRealTimers();
});

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

async function prepareScene(): Promise<void> {
  surface.setView({ tag: 7 });
  surface.laidOut(360, 600);
  await pass(300);
  answer(true);
  await pass(0);
  expect([since(), surface.isReady()]).toEqual(['prepare 7', true]);
}

test('a hidden scene is drawn ahead once nothing has happened for a while', async () => {
  surface.setView({ tag: 7 });
  surface.laidOut(360, 600);
  await pass(200);
  const touch = beginForegroundInteraction();
  // Far longer than the rest of 300 ms, yet nothing is prepared while the touch lasts. The rest
  // starts anew when it finishes: 299 ms are too few, one more is enough.
  await pass(1000);
  touch.finish();
  await pass(299);
  expect(since()).toBe('');
  await pass(1);
  answer(false);
  await pass(1000);
  expect([since(), surface.isReady()]).toEqual(['prepare 7', false]);
  expect(preloadRuntime.events().at(-1)?.event).toBe('surface-unavailable:chats');

  // A failed preparation is not repeated by itself; a change such as this one starts another rest.
  networkState.update({ connectivity: 'online' });
  await pass(300);
  answer(true);
  await pass(0);
  expect([since(), surface.isReady()]).toEqual(['prepare 7', true]);
  expect(preloadRuntime.events().at(-1)?.event).toBe('surface-ready:chats');
});

// The steps are functions because `surface` and `stop` are replaced before each test. A new size
// releases and prepares again, while the last four rows leave the surface unwanted, so only the
// release follows.
test.each<[string, () => void, string]>([
  ['in another size', () => surface.laidOut(600, 360), 'release 7, prepare 7'],
  ['in the same size', () => surface.laidOut(360, 600), ''],
  ['offline', () => networkState.update({ connectivity: 'offline' }), 'release 7'],
  ['on a restricted phone', () => networkState.update({ restricted: true }), 'release 7'],
  ['without its view', () => surface.setView(null), 'release 7'],
  ['after its end', () => stop(), 'release 7'],
])('a surface %s', async (_when, happen, expected) => {
  await prepareScene();
  happen();
  await pass(300);
  expect(since()).toBe(expected);
});

test('an answer that comes too late changes nothing', async () => {
  surface.setView({ tag: 7 });
  surface.laidOut(360, 600);
  await pass(300);
  // The new size releases tag 7 and raises the generation, so the answer to the first request no
  // longer matches and is dropped.
  surface.laidOut(600, 360);
  answer(true);
  await pass(0);
  expect([since(), surface.isReady()]).toEqual(['prepare 7, release 7', false]);
});

test('an open scene and a view without a number need no surface', async () => {
  surface.setView({ tag: null });
  surface.laidOut(360, 600);
  await pass(1000);
  // From here the tag is valid and visibility alone prevents the preparation.
  isVisible = true;
  surface.setView({ tag: 7 });
  surface.laidOut(360, 600);
  await pass(1000);
  expect(since()).toBe('');
});
