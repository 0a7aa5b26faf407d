import { beginForegroundInteraction, preloadRuntime } from '../../core/http/preloadRuntime';
import { networkState } from '../../core/network/networkState';
import { followQuietMoments } from './quietMoment';

beforeEach(() => {
  jest.useFakeTimers({ now: 1_000_000 });
});
afterEach(() => {
  networkState.update({ foreground: true, connectivity: 'unknown', restricted: false });
  jest.useRealTimers();
});

test('hidden work waits until the person has rested, and starts over with every action', () => {
  const heard: boolean[] = [];
  let inputQuiet = true;
  const stop = followQuietMoments(
    (quiet) => heard.push(quiet),
    () => inputQuiet,
  );
  const after = (ms: number) => {
    heard.length = 0;
    jest.advanceTimersByTime(ms);
    return [...heard];
  };
  expect(after(1)).toEqual([true]);

  const press = beginForegroundInteraction();
  expect(heard).toEqual([true, false]);
  expect(after(1000)).toEqual([]);
  press.finish();
  preloadRuntime.changed();
  expect(after(299)).toEqual([]);
  inputQuiet = false;
  expect(after(200)).toEqual([]);
  inputQuiet = true;
  expect(after(150)).toEqual([true]);

  networkState.update({ connectivity: 'offline' });
  expect(heard).toEqual([true, false]);
  networkState.update({ connectivity: 'online', restricted: true });
  expect(after(1000)).toEqual([]);
  networkState.update({ restricted: false });
  stop();
  expect(after(1000)).toEqual([]);
});

test('a clock that was set back does not make it wait for hours', () => {
  beginForegroundInteraction().finish();
  jest.setSystemTime(0);
  const listener = jest.fn();
  const stop = followQuietMoments(listener, () => true);
  jest.advanceTimersByTime(301);
  expect(listener).toHaveBeenCalledWith(true);
  stop();
});
