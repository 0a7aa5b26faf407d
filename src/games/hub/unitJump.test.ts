import { createUnitJump } from './unitJump';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a jump guesses until the row is measured, and gives up on one that never is', () => {
  const heights = [100, undefined, undefined, undefined];
  const offsets: number[] = [];
  const jump = createUnitJump({
    heights: () => heights,
    scrollTo: (offset) => offsets.push(offset),
  });
  jump.to(2);
  jest.advanceTimersByTime(100);
  expect(jump.getSnapshot()).toBe(true);
  heights.splice(1, 2, 300, 50);
  jest.runAllTimers();
  expect([offsets.splice(0), jump.getSnapshot()]).toEqual([[200, 400], false]);

  jump.to(3);
  jest.runAllTimers();
  expect([offsets.length, jump.getSnapshot()]).toEqual([1 + 4 + 3, false]);
});
