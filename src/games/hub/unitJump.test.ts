import { createUnitJump } from './unitJump';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a jump guesses until the row is measured, and gives up on one that never is', () => {
  const heights = [100, undefined, undefined, undefined];
  const offsets: number[] = [];
  const arrived = jest.fn();
  const jump = createUnitJump({
    heights: () => heights,
    scrollTo: (offset) => offsets.push(offset),
    arrived,
  });
  jump.to(2);
  jest.advanceTimersByTime(100);
  expect(jump.getSnapshot()).toBe(true);
  expect(arrived).not.toHaveBeenCalled();
  heights.splice(1, 2, 300, 50);
  jest.runAllTimers();
  expect([offsets.splice(0), jump.getSnapshot()]).toEqual([[200, 400], false]);
  expect(arrived).toHaveBeenCalledTimes(1);

  jump.to(3);
  jest.runAllTimers();
  expect([offsets.length, jump.getSnapshot()]).toEqual([1 + 4 + 3, false]);
});
