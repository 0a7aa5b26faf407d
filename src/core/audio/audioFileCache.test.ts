/*
 * Runs the audio cache on the browser's file store and a faked `fetch`, then compares the files
 * kept with the requests made. `sizes` sets how many bytes a URL yields, `requests` records what
 * reached the network, and `gate` holds answers back while it is set. These three and the cache
 * directory are emptied before each test, because a file left over from another test would be
 * served without a request and spoil the counts.
 */
import { files as browserFiles, type FileStore } from '../../platform/files.web';
import { createAudioFileCache } from './audioFileCache';

const DIRECTORY = 'file:///cache/audio-playback-v1/';
/**
 * 1024 bytes times 65,536 make 67,108,864, exactly the cache's limit of 64 MiB, so one more byte
 * is too much.
 */
const BUDGET = 1024;

// Every byte counts as 64 kB here, so that a kilobyte fills the cache.
const files: FileStore = {
  ...browserFiles,
  details: (uri) => scaled(browserFiles.details(uri)),
  list: (directory) => browserFiles.list(directory).map(scaled),
  download: (url, to, options) =>
    browserFiles.download(url, to, {
      ...options,
      // Progress needs the same scale as the stored sizes, since the cache stops a download by
      // this number.
      onProgress: (bytes) => options?.onProgress?.(bytes * 65_536),
    }),
};

function scaled<T extends { bytes: number }>(file: T): T {
  return { ...file, bytes: file.bytes * 65_536 };
}

let sizes: Record<string, number> = {};
let requests: string[] = [];
let gate: Promise<void> | null = null;

beforeEach(() => {
  sizes = {};
  requests = [];
  gate = null;
  for (const file of files.list(DIRECTORY)) files.remove(file.uri);
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (input) => {
    const url = String(input);
    requests.push(url);
    if (gate) await gate;
    if (url.includes('missing')) return new Response('not found', { status: 404 });
    // A URL without an entry yields one byte. `??` lets an explicit 0 through, which the case of
    // the empty answer needs.
    return new Response(new Uint8Array(sizes[url] ?? 1));
  });
});

afterEach(() => jest.restoreAllMocks());

function hold() {
  let open = () => {};
  gate = new Promise((resolve) => {
    open = resolve;
  });
  return open;
}

const names = () => files.list(DIRECTORY).map((file) => file.name);
const put = (name: string) => files.download('https://a.test/seed', DIRECTORY + name);

test('one download serves all who ask, and later ones play from the phone', async () => {
  const cache = createAudioFileCache(files);
  const url = 'HTTPS://a.test/word.MP3?sig=1';
  const [first, second] = await Promise.all([cache.acquire(url), cache.acquire(url)]);
  const third = await cache.acquire(url);
  expect(first.uri).toMatch(/audio-playback-v1\/[0-9a-f]{64}\.MP3$/);
  expect([second.uri, third.uri]).toEqual([first.uri, first.uri]);
  expect(requests).toEqual([url]);
  const signedAnew = await cache.acquire('https://a.test/word?sig=2');
  expect(signedAnew.uri).toMatch(/\.audio$/);
});

test.each([
  ['an error page', 'https://a.test/missing.mp3', 1],
  ['an empty answer', 'https://a.test/empty.mp3', 0],
  ['a file above the budget', 'https://a.test/long.mp3', BUDGET + 1],
  ['a local file', 'file:///voice.m4a', 1],
  ['a content file', 'content://voice/1', 1],
])('%s is played from where it is, and nothing is kept', async (_name, url, size) => {
  sizes[url] = size;
  const file = await createAudioFileCache(files).acquire(url);
  file.release();
  expect(file.uri).toBe(url);
  expect(names()).toEqual([]);
});

test('a file of exactly the budget is kept until another one needs the room', async () => {
  const cache = createAudioFileCache(files);
  sizes['https://a.test/long.mp3'] = BUDGET;
  const long = await cache.acquire('https://a.test/long.mp3');
  const short = await cache.acquire('https://a.test/short.mp3');
  // Both are kept although 1024 + 1 exceeds the budget, because both are still held. Giving back
  // the long one prunes again, and the short one survives as it is still in use.
  expect(names()).toHaveLength(2);
  long.release();
  long.release();
  expect(files.list(DIRECTORY).map((file) => file.uri)).toEqual([short.uri]);
});

test('the file not used for longest goes first; half-loaded ones of an earlier run go always', async () => {
  jest.useFakeTimers({ now: 0, doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  for (let index = 0; index < 256; index++) {
    jest.setSystemTime(index);
    await put(`old-${index}`);
  }
  await put('interrupted.mp3.part');
  jest.setSystemTime(1000);
  // The new file is number 257, one above the limit. This cache has no uses on record for the old
  // files, so their modification times decide, and `old-0` goes.
  const file = await createAudioFileCache(files).acquire('https://a.test/new.mp3');
  jest.useRealTimers();
  const left = names();
  expect(left).toHaveLength(256);
  expect(left).toContain('old-1');
  expect(left).not.toContain('old-0');
  expect(left).not.toContain('interrupted.mp3.part');
  expect(left).toContain(file.uri.slice(DIRECTORY.length));
});

test('a cancelled preload fails, but what it loaded serves the next', async () => {
  const cache = createAudioFileCache(files);
  const url = 'https://a.test/next.mp3';
  const cancelled = { name: 'AbortError', message: 'Audio preload cancelled' };
  await expect(cache.preload(url, AbortSignal.abort())).rejects.toMatchObject(cancelled);
  expect(requests).toEqual([]);

  const open = hold();
  const stop = new AbortController();
  const preload = cache.preload(url, stop.signal);
  // The URL is hashed before the request starts, so aborting right away would cancel before the
  // download that this test wants to interrupt.
  while (requests.length === 0) await new Promise((resolve) => setImmediate(resolve));
  stop.abort();
  open();
  await expect(preload).rejects.toMatchObject(cancelled);
  await cache.acquire(url);
  expect(requests).toEqual([url]);
  expect(console.warn).not.toHaveBeenCalled();
});
