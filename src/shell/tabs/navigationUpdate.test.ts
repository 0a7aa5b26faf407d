import { beginTransfer } from '../../core/http/preloadRuntime';
import { networkState } from '../../core/network/networkState';
import { createUpdateCheck } from './navigationUpdate';

beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(() => {
  networkState.update({ foreground: true, connectivity: 'unknown' });
  jest.useRealTimers();
});

test.each<[string, () => void, number]>([
  ['at once when nothing else runs', () => {}, 0],
  ['after the requests of the first screens', () => setTimeout(beginTransfer().finish, 2000), 2],
  ['after five seconds, whatever they do', () => setTimeout(beginTransfer().finish, 60_000), 5],
  [
    'not in the background',
    () => {
      networkState.update({ foreground: false });
      setTimeout(() => networkState.update({ foreground: true }), 7000);
    },
    7,
  ],
  [
    'not offline',
    () => {
      networkState.update({ connectivity: 'offline' });
      setTimeout(() => networkState.update({ connectivity: 'online' }), 7000);
    },
    7,
  ],
])('asks %s', (_when, arrange, seconds) => {
  const started = Date.now();
  const asked: number[] = [];
  arrange();
  createUpdateCheck(async () => asked.push(Math.floor((Date.now() - started) / 1000)))();
  jest.runAllTimers();
  expect(asked).toEqual([seconds]);
});

test('asks once, however often it is begun', () => {
  const check = jest.fn(() => new Promise(() => {}));
  const begin = createUpdateCheck(check);
  begin()();
  jest.runAllTimers();
  expect(check).not.toHaveBeenCalled();
  begin();
  begin();
  jest.runAllTimers();
  begin();
  jest.runAllTimers();
  expect(check).toHaveBeenCalledTimes(1);
});
