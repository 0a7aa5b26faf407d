/*
 * Runs the whole image cache against a mocked fetch, the web file store and an image decoder that
 * only reports sizes. setUp builds a fresh cache with its own answers, request log and event log,
 * while the files are shared by all caches, which lets a second setUp play a restart. Tests drive
 * the cache through its public methods and look into the state where a count matters.
 */
import { files } from '../../platform/files.web';
import type { DecodedImage } from '../../platform/images';
import { imageServices } from './imageServices';
import { createInUseMark } from './inUseMark';
import { retainNativeImage } from './nativeCopy';
import { createPublicImageCache } from './publicImageCache';

const MB = 1024 * 1024;
const CACHE = 'file:///cache/';

/** What the server answers by URL; anything else is a small PNG. */
type Answer = { bytes?: number; status?: number; type?: string };

function setUp({ side = 10 } = {}) {
  const answers: Record<string, Answer> = {};
  const requests: string[] = [];
  const events: unknown[] = [];
  // While set, each request is logged and then waits, so a test can act in the middle of a
  // download.
  let gate: Promise<void> | null = null;
  let fileOfLibrary: string | null = null;
  // URIs whose size cannot be read, which makes them fail as images.
  const broken = new Set<string>();
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (input) => {
    const url = String(input);
    requests.push(url);
    if (gate) await gate;
    const { bytes = 1000, status = 200, type = 'image/png' } = answers[url] ?? {};
    return new Response(new Uint8Array(bytes), { status, headers: { 'content-type': type } });
  });
  const { cache, state } = createPublicImageCache({
    ...imageServices,
    files,
    record: (event) => events.push([event.event, event.missing]),
    images: {
      decode: async () => ({ width: side, height: side, scale: 1 }) as DecodedImage,
      pixelSize: async (uri) => {
        if (broken.has(uri)) throw new Error('no image');
        return { width: side, height: side };
      },
      cachedFile: async () => fileOfLibrary,
      source: (uri) => ({ uri }),
    },
  });
  return {
    cache,
    state,
    answers,
    requests,
    events,
    broken,
    fetch: (url: string, signal = new AbortController().signal) => cache.prefetch(url, signal),
    hold() {
      // Replaced at once, since a promise runs its executor synchronously; the function returned
      // is therefore the real resolver.
      let open = () => {};
      gate = new Promise((resolve) => {
        open = resolve;
      });
      return open;
    },
    setLibraryFile(uri: string) {
      fileOfLibrary = uri;
    },
  };
}

/**
 * Lists the whole cache directory, so a file left behind shows up even if the state has forgotten
 * it.
 */
const imageFiles = () => files.list(CACHE).map((file) => file.uri);
const url = (n: number) => `https://img.test/${n}.png`;
const numbers = (count: number) => Array.from({ length: count }, (_, index) => index);

afterEach(() => {
  // The store outlives a test, and leftovers would spoil the file counts of the next one.
  for (const uri of imageFiles()) files.remove(uri);
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('an image is downloaded once, however many ask, and then shown from the phone', async () => {
  const { cache, state, requests, fetch } = setUp();
  const claim = jest.fn();
  // Both calls start before either is awaited, so the second finds the entry of the first.
  const both = [cache.prefetch(url(1), new AbortController().signal, claim), fetch(url(1))];
  expect(cache.resolve(url(1))).toBeUndefined();
  // The mark finds the prefetch still pending and claims it, which is the one call counted below.
  createInUseMark(state, url(1)).update(true);
  expect(claim).toHaveBeenCalledTimes(1);
  expect(await Promise.all(both)).toEqual([true, true]);
  expect(await fetch(url(1))).toBe(true);
  expect(requests).toEqual([url(1)]);
  expect(cache.has(url(1))).toBe(true);
  const uri = cache.resolve(url(1));
  expect(uri).toMatch(/^file:\/\/\/cache\/tab-preload-[0-9a-f-]{36}$/);
  expect(cache.source(uri)).toMatchObject({ width: 10 });
  expect(cache.source('https://elsewhere.test/x')).toEqual({ uri: 'https://elsewhere.test/x' });
});

test.each<[string, Answer, string]>([
  ['an error page', { status: 404 }, 'Image cancelled or unavailable'],
  ['a web page', { type: 'text/html' }, 'Invalid public image'],
  ['a file above the limit', { bytes: 8 * MB + 1 }, 'Image cancelled or unavailable'],
])('%s is refused and leaves no file behind', async (_name, answer, message) => {
  const { answers, cache, fetch } = setUp();
  answers[url(1)] = answer;
  await expect(fetch(url(1))).rejects.toThrow(message);
  expect(imageFiles()).toEqual([]);
  // After a failure the view gets the remote URL itself, not undefined, as nothing is on its way
  // any more.
  expect(cache.resolve(url(1))).toBe(url(1));
});

test('what cannot be decoded, or comes after a full clear, is deleted', async () => {
  const huge = setUp({ side: 5000 });
  expect(await huge.fetch(url(1))).toBe(false);
  const { cache, fetch, hold } = setUp();
  const open = hold();
  const late = fetch(url(2));
  // The clear raises the generation while the download is held, so the finished file is disposed
  // of instead of retained.
  cache.clear();
  open();
  expect(await late).toBe(false);
  expect(imageFiles()).toEqual([]);
});

test('the oldest file makes room, but never one that is shown or required', async () => {
  const { cache, state, fetch } = setUp();
  // These fill all 32 places, so the next image has to push one out.
  for (const n of numbers(32)) await fetch(url(n));
  createInUseMark(state, url(0)).update(true);
  cache.setRequired('dates', [url(1)]);
  await fetch(url(32));
  // Image 0 is shown and 1 is required, which leaves 2 as the oldest that may go.
  expect([0, 1, 2, 3, 32].map((n) => cache.has(url(n)))).toEqual([true, true, false, true, true]);

  // Naming the owner again replaces its list. Images 1 and 3 to 32 are now required and 0 is
  // shown, so all 32 files held are protected and the newcomer itself is dropped.
  cache.setRequired('dates', [1, ...numbers(33).slice(3)].map(url));
  const before = imageFiles();
  expect(await fetch(url(40))).toBe(false);
  expect(imageFiles()).toEqual(before);
});

test('bitmaps keep within their own budget, whatever the files need', async () => {
  // 64 MB hold four bitmaps of this size.
  const { state, cache, fetch } = setUp({ side: 2048 });
  for (const n of numbers(5)) await fetch(url(n));
  // The fifth bitmap pushes out the first, but its file stays: image 0 is no longer ready at once,
  // yet still resolves to the local file.
  expect([state.retained.size, state.bitmaps.size]).toEqual([5, 4]);
  expect(cache.has(url(0))).toBe(false);
  expect(cache.resolve(url(0))).toMatch(/^file:/);
});

test('an image expires after ten minutes, unless a view shows it', async () => {
  // The clock starts at 0, so the image expires at 600000. The functions named here stay real so
  // that awaited work can finish.
  jest.useFakeTimers({ now: 0, doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  const { cache, state, fetch, requests } = setUp();
  await fetch(url(1));
  const mark = createInUseMark(state, url(1));
  mark.update(true);
  // Exactly the moment of expiry, which only the mark holds off.
  jest.setSystemTime(600_000);
  expect(cache.has(url(1))).toBe(true);
  mark.release();
  expect([cache.has(url(1)), cache.resolve(url(1))]).toEqual([false, url(1)]);
  expect(await fetch(url(1))).toBe(true);
  // The second download replaced the expired file, so two requests leave one file.
  expect([requests.length, imageFiles().length]).toEqual([2, 1]);
});

test('clearing what is not shown keeps a shown image and forgets all requirements', async () => {
  const { cache, state, fetch } = setUp();
  await fetch(url(1));
  await fetch(url(2));
  const mark = createInUseMark(state, url(1));
  mark.update(true);
  cache.setRequired('dates', [url(2)]);
  cache.clear(true);
  expect([cache.has(url(1)), cache.has(url(2)), state.required.size]).toEqual([true, false, 0]);
  // The full clear empties the counts as well. The release that follows sees a newer generation
  // and leaves them alone, so no count goes below zero.
  cache.clear();
  mark.release();
  expect([state.inUse.size, state.bitmaps.size, imageFiles().length]).toEqual([0, 0, 0]);
});

test('a restart finds the images of the snapshot again', async () => {
  const first = setUp();
  await first.fetch(url(1));
  await first.fetch(url(2));
  const saved = first.cache.snapshot();
  expect(saved.map((record) => record.url)).toEqual([url(1), url(2)]);

  // A new cache over the same files, with an empty request log, stands in for the next start.
  const { cache, fetch, requests } = setUp();
  const restored = cache.restore(saved);
  // Records still being restored are part of the snapshot, so saving in the middle of a restore
  // loses none.
  expect(cache.snapshot()).toEqual(saved);
  expect(cache.resolve(url(1))).toBeUndefined();
  // The prefetch waits for the restore and then finds the file, which is why no request is made.
  expect(await fetch(url(1))).toBe(true);
  await restored;
  expect(cache.resolve(url(2))).toBe(saved[1]?.uri);
  expect(requests).toEqual([]);
});

test('records of an older run are trusted only as far as they can be checked', async () => {
  const first = setUp();
  await first.fetch(url(1));
  const [good] = first.cache.snapshot();
  if (!good) throw new Error('nothing saved');
  // Each copy of the good record has one field spoiled. The good one goes last, to show that the
  // others do not stop it.
  const bad = [
    null,
    'text',
    { ...good, url: 'ftp://img.test/1.png' },
    { ...good, uri: 'file:///data/tab-preload-1' },
    { ...good, uri: `${CACHE}tab-preload-../../secret` },
    { ...good, uri: `${CACHE}tab-preload-a_b` },
    { ...good, bytes: 0 },
    { ...good, bytes: Number.NaN },
  ];
  const { cache } = setUp();
  await cache.restore([...bad, good] as (typeof good)[]);
  expect(cache.snapshot()).toEqual([good]);

  const other = setUp();
  // Well formed, so it passes the first check, but one byte off the file on disk and refused
  // there.
  await other.cache.restore([{ ...good, bytes: good.bytes + 1 }]);
  expect(other.cache.snapshot()).toEqual([]);
});

test('a loaded image is copied from the library, and only within its era', async () => {
  const { cache, state, events, setLibraryFile } = setUp();
  const copy = (n: number) => retainNativeImage(state, url(n), state.generation);
  expect(await copy(1)).toBe(false);
  setLibraryFile('/library/1.0');
  expect(await copy(1)).toBe(false);
  await files.download('https://img.test/raw', 'file:///library/1.0');
  // The second call joins the first copy, so there is one file and one retained event.
  expect(await Promise.all([copy(1), copy(1)])).toEqual([true, true]);
  expect([cache.has(url(1)), imageFiles().length]).toEqual([true, 1]);
  const late = copy(2);
  // Only the scope changes here, yet that is enough: the queued copy stops before it starts and
  // records no event.
  cache.clear(true);
  expect(await late).toBe(false);
  expect(imageFiles()).toEqual([]);
  expect(events).toEqual([
    ['native-image-cache-miss', ['native-file']],
    ['native-image-cache-miss', ['file-size']],
    ['native-image-retained', []],
  ]);
});

test('of the data: images the 32 latest count as ready', async () => {
  const { cache, fetch, broken } = setUp();
  const data = (n: number) => `data:image/png;base64,${n}`;
  broken.add(data(99));
  expect(await fetch(data(99))).toBe(false);
  // Images 0 to 32 are one more than the limit, so 0 drops out.
  for (const n of numbers(33)) expect(await fetch(data(n))).toBe(true);
  expect([cache.has(data(0)), cache.has(data(1)), cache.has(data(32))]).toEqual([
    false,
    true,
    true,
  ]);
});

test('listeners hear of many changes once', async () => {
  const { cache } = setUp();
  const listener = jest.fn();
  const stop = cache.subscribe(listener);
  cache.clear();
  cache.clear(true);
  // One microtask is enough for the gathered call to arrive.
  await Promise.resolve();
  expect(listener).toHaveBeenCalledTimes(1);
  stop();
  cache.clear();
  await Promise.resolve();
  expect(listener).toHaveBeenCalledTimes(1);
});
