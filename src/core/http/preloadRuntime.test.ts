import {
  beginForegroundInteraction,
  beginTransfer,
  jsonBytes,
  ownTransfer,
  preloadRuntime,
} from './preloadRuntime';

const counters = () => [
  preloadRuntime.foregroundRequests(),
  preloadRuntime.foregroundActions(),
  preloadRuntime.foregroundInteractions(),
];

test('counts the touch and the write it starts, each once', () => {
  const seen: number[][] = [];
  const unsubscribe = preloadRuntime.subscribe(() => seen.push(counters()));
  const touch = beginForegroundInteraction();
  const write = beginTransfer(undefined, true);
  const read = beginTransfer();
  touch.finish();
  touch.finish();
  write.finish();
  write.finish();
  read.finish();
  unsubscribe();

  expect(seen).toEqual([
    [0, 1, 1],
    [1, 2, 1],
    [2, 2, 1],
    [2, 1, 0],
    [1, 0, 0],
    [0, 0, 0],
  ]);
});

test('charges a background transfer to its owner until the user claims it', () => {
  const { signal } = new AbortController();
  const charged: [number, boolean][] = [];
  const owner = { claimed: false, bytes: (n: number, guess: boolean) => charged.push([n, guess]) };
  const release = ownTransfer(signal, owner);

  const hidden = beginTransfer(signal, true);
  expect(counters()).toEqual([0, 0, 0]);
  owner.claimed = true;
  const claimed = beginTransfer(signal);
  expect(counters()).toEqual([1, 0, 0]);

  for (const loaded of [100, 80, Number.NaN, 150]) hidden.progress(loaded);
  hidden.fallback(900, false);
  claimed.fallback(() => 40, true);
  expect(charged).toEqual([
    [100, false],
    [50, false],
    [40, true],
  ]);

  hidden.finish();
  claimed.finish();
  release();
  expect(counters()).toEqual([0, 0, 0]);
  expect(beginTransfer(signal).owned).toBe(false);
});

test('keeps the last 200 events', () => {
  for (let version = 0; version <= 200; version += 1)
    preloadRuntime.record({ event: 'e', version });
  preloadRuntime.events().pop();
  const versions = preloadRuntime.events().map((event) => event.version);
  expect([versions.length, versions[0], versions.at(-1)]).toEqual([200, 1, 200]);
});

test.each([
  ['ລາວ', 11],
  [undefined, 0],
  [10n, 0],
])('the JSON text of %p has %p bytes', (value, bytes) => {
  expect(jsonBytes(value)).toBe(bytes);
});
