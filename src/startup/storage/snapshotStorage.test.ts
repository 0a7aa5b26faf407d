/*
 * Exercises the encrypted snapshot store on a map in memory that can refuse changes or stop taking
 * them. A test makes a disk, opens one or more stores on it, and compares what they read back or
 * the raw items left behind. Values and secrets share the one map, so the key shows up among the
 * items and counts as a change. Opening another store on the same items plays the part of the next
 * start of the app.
 */
import type { TextStore } from '../../platform/textStores';
import { createSnapshotStorage, MAX_SNAPSHOT_BYTES } from './snapshotStorage';

/**
 * Spelled out here because a renamed item would leave the texts already on a phone unfound.
 */
const MAIN = 'pivra.startup.snapshot.v1';
const KEY = 'pivra.startup.encryption_key.v1';

/** Two stores in memory. Once `budget` changes were made the app is "dead": no other one arrives. */
function createDisk(contents: Iterable<[string, string]> = []) {
  // A copy, so that many runs can start from the same contents without disturbing each other.
  const items = new Map(contents);
  const disk = {
    items,
    changes: 0,
    budget: Number.POSITIVE_INFINITY,
    failing: undefined as ((name: string) => boolean) | undefined,
    store: undefined as unknown as TextStore,
    open: (options = {}) => createSnapshotStorage(disk.store, disk.store, undefined, options),
  };
  async function change(name: string, apply: () => void): Promise<void> {
    if (disk.failing?.(name)) throw new Error(`no room for ${name}`);
    // The promise never settles: code after a change that did not arrive must not run, just as in
    // a killed process. Throwing instead would let the store's error handling go on.
    if (disk.changes >= disk.budget) return new Promise(() => {});
    disk.changes += 1;
    apply();
  }
  disk.store = {
    getItem: async (name) => items.get(name) ?? null,
    setItem: (name, value) => change(name, () => items.set(name, value)),
    removeItem: (name) => change(name, () => items.delete(name)),
  };
  return disk;
}

const manifest = (disk: ReturnType<typeof createDisk>) => JSON.parse(disk.items.get(MAIN) ?? '{}');
/** Three chunks long. */
const long = (letter: string) => letter.repeat(525000);

// A write stores its chunks first and the manifest last, so a cut before the last change must
// leave the earlier text readable.
describe('an app killed at any step', () => {
  /** Plays an operation to its end, then again and again, each time cut one change earlier. */
  async function cutEverywhere(
    prepare: (storage: ReturnType<ReturnType<typeof createDisk>['open']>) => Promise<void>,
    run: (storage: ReturnType<ReturnType<typeof createDisk>['open']>) => Promise<void>,
  ): Promise<(string | null)[]> {
    const before = createDisk();
    await prepare(before.open());
    // The uncut run only counts the changes, which sets how many budgets the loop has to try.
    const whole = createDisk(before.items);
    await run(whole.open());
    const found: (string | null)[] = [];
    for (let budget = 0; budget <= whole.changes; budget += 1) {
      const disk = createDisk(before.items);
      disk.budget = budget;
      let ended = false;
      const running = run(disk.open()).then(() => {
        ended = true;
      });
      // A cut run never ends, so the wait stops once its budget is spent; from then on the disk
      // can no longer change.
      while (!ended && disk.changes < budget)
        await new Promise((resolve) => setTimeout(resolve, 1));
      // With the full budget nothing is cut, and awaiting the run brings out any failure in it.
      if (budget === whole.changes) await running;
      // Strict, so that a broken text is an error here and not just missing.
      found.push(await createDisk(disk.items).open({ strict: true }).read().catch(String));
    }
    return found;
  }
  // Shrinks a run of one letter to a single letter, to keep the expected lists short; null becomes
  // undefined.
  const short = (texts: (string | null)[]) => texts.map((text) => text?.replace(/(.)\1+/, '$1'));

  // The first write makes 5 changes: key, three chunks, manifest. Budgets 0 to 5 thus give six
  // results, and only the last finds the text. The second write has its key already, so 4 changes
  // give five results. The shorter text needs one chunk and the manifest, which gives three.
  test.each([
    ['the first', [], long('a'), [...Array(5).fill(undefined), 'a']],
    ['the second', [long('a')], long('b'), ['a', 'a', 'a', 'a', 'b']],
    ['a shorter', [long('a'), long('b')], 'c', ['b', 'b', 'c']],
  ])('while writing %s text finds that or the one before', async (_, earlier, text, expected) => {
    const found = await cutEverywhere(
      async (storage) => {
        for (const each of earlier) await storage.write(each);
      },
      (storage) => storage.write(text),
    );
    expect(short(found)).toEqual(expected);
  });
});

test('what the first screen waits for is read while the interface never rests', async () => {
  const storage = createDisk().open();
  await storage.write('a');
  await storage.writeNavigation('b');
  let now = 0;
  // Each look at the clock adds 100 ms, so every stretch counts as used up and the reads must give
  // way. The idle callback put in place below never fires, so a read that waited for one would
  // hang. Both writes come before this because their pace does use idle time.
  const clock = jest.spyOn(performance, 'now').mockImplementation(() => (now += 100));
  Object.assign(globalThis, { requestIdleCallback: () => 0 });
  try {
    expect(await Promise.all([storage.read(), storage.readNavigation()])).toEqual(['a', 'b']);
  } finally {
    clock.mockRestore();
    Object.assign(globalThis, { requestIdleCallback: undefined });
  }
});

test('texts go to the two slots in turn, under one key', async () => {
  const disk = createDisk();
  const storage = disk.open();
  await storage.write('a');
  const key = disk.items.get(KEY);
  expect(key).toMatch(/^[0-9a-f]{64}$/);
  expect(disk.items.get(MAIN)).toBe('{"slot":0,"chunks":1}');
  await storage.write('b');
  expect(disk.items.get(MAIN)).toBe('{"slot":1,"chunks":1}');
  await storage.write('c');
  expect(disk.items.get(MAIN)).toBe('{"slot":0,"chunks":1}');
  expect(await storage.read()).toBe('c');
  expect(disk.items.get(KEY)).toBe(key);
});

test('the longest text takes five chunks, and one byte more is refused', async () => {
  const disk = createDisk();
  const storage = disk.open();
  // The last letter takes three bytes, which shows that the limit counts UTF-8 bytes and not
  // characters. With 40 bytes of nonce and tag, in hex, the sealed text has 2097232 digits, just
  // over four chunks of 524288.
  const longest = `${'a'.repeat(MAX_SNAPSHOT_BYTES - 3)}ດ`;
  await storage.write(longest);
  expect(manifest(disk)).toEqual({ slot: 0, chunks: 5 });
  expect(await storage.read()).toBe(longest);
  await expect(storage.write(`${longest}a`)).rejects.toThrow('Snapshot exceeds budget');
  expect(await storage.read()).toBe(longest);
});

test('a chunk that cannot be written fails the write and leaves the old text', async () => {
  const disk = createDisk();
  const storage = disk.open();
  await storage.write('a');
  // The first text lies in slot 0, so this one goes to slot 1, where chunks 1 and 2 fail; the
  // failure with the lowest index is reported. The manifest's name ends in "v1", not ".1", so it
  // could still be written.
  disk.failing = (name) => name.endsWith('.1') || name.endsWith('.2');
  await expect(storage.write(long('b'))).rejects.toThrow(`no room for ${MAIN}.1.1`);
  expect(await storage.read()).toBe('a');
});

// A manifest with impossible numbers is not taken as one: its JSON is then opened as if it were
// the sealed text, and fails there. The altered chunk is long enough to hold nonce and tag, so it
// gets as far as the tag check. The endless text is one byte, two digits, over the limit.
test.each<[string, (items: Map<string, string>) => void, string | RegExp]>([
  ['no key', (items) => items.delete(KEY), 'Cache key unavailable'],
  ['a missing chunk', (items) => items.delete(`${MAIN}.0.0`), 'Cache chunk missing'],
  ['an altered chunk', (items) => items.set(`${MAIN}.0.0`, '00'.repeat(50)), 'altered'],
  ['no chunks', (items) => items.set(MAIN, '{"slot":0,"chunks":0}'), /./],
  ['too many chunks', (items) => items.set(MAIN, '{"slot":0,"chunks":6}'), /./],
  ['half a chunk', (items) => items.set(MAIN, '{"slot":0,"chunks":0.5}'), /./],
  ['a third slot', (items) => items.set(MAIN, '{"slot":2,"chunks":1}'), /./],
  ['an endless text', (items) => items.set(MAIN, '0'.repeat(2097234)), 'Cache budget exceeded'],
])('%s reads as nothing, or fails a strict store', async (_, spoil, message) => {
  const disk = createDisk();
  await disk.open().write('a');
  spoil(disk.items);
  expect(await disk.open().read()).toBeNull();
  await expect(disk.open({ strict: true }).read()).rejects.toThrow(message);
});

test('a whole sealed text under the main name is read too', async () => {
  const disk = createDisk();
  await disk.open().write('a');
  // A text of one chunk is sealed whole in that chunk, so moving it here gives a main item that
  // does not begin with a brace.
  disk.items.set(MAIN, disk.items.get(`${MAIN}.0.0`) ?? '');
  expect(await disk.open().read()).toBe('a');
});

test('the navigation record lives beside a key, short, and goes with it', async () => {
  const disk = createDisk();
  const storage = disk.open({ namespace: 'n' });
  // Without a key this write does nothing: it must not make one, as only writing the main text
  // does that.
  await storage.writeNavigation('early');
  expect(disk.items.size).toBe(0);
  await storage.write('a');
  await storage.writeNavigation('x'.repeat(1024));
  await storage.writeNavigation('x'.repeat(1025));
  expect(await storage.readNavigation()).toBe('x'.repeat(1024));
  expect([...disk.items.keys()].sort()).toEqual([
    'n.key',
    'n.navigation',
    'n.snapshot',
    'n.snapshot.0.0',
  ]);
  // One digit over the limit, so it is turned away before any attempt to open it.
  disk.items.set('n.navigation', '0'.repeat(4097));
  expect(await storage.readNavigation()).toBeNull();

  // This chunk was never written, but clearing removes every name a chunk could have in both
  // slots. The failure is reported only after all removals have settled, so the disk ends up
  // empty.
  disk.failing = (name) => name === 'n.snapshot.1.3';
  await expect(storage.clear()).rejects.toThrow('Startup snapshot cleanup failed');
  expect(disk.items.size).toBe(0);
});
