import { createRestingWheel } from './restingWheel';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function setUp() {
  const onRest = jest.fn();
  const wheel = createRestingWheel(
    () => ({ count: 83, rowHeight: 44, onRest }),
    (offset) => wheel.scrolled(offset),
  );
  wheel.place(2);
  const restedAfter = (ms: number) => {
    jest.advanceTimersByTime(ms);
    return onRest.mock.calls.flat();
  };
  return { wheel, restedAfter };
}

test('opening on a row chooses nothing; a tap does, once the wheel is still', () => {
  const { wheel, restedAfter } = setUp();
  expect(restedAfter(1000)).toEqual([]);
  wheel.rollTo(5);
  expect(restedAfter(179)).toEqual([]);
  expect(restedAfter(1)).toEqual([5]);
});

test('under a finger it waits, and let go between two rows it rolls to the nearer', () => {
  const { wheel, restedAfter } = setUp();
  wheel.begin('drag');
  wheel.momentumEnded(88);
  wheel.scrolled(160);
  expect(restedAfter(1000)).toEqual([]);
  wheel.dragEnded(160);
  expect(restedAfter(360)).toEqual([4]);
});

test.each([
  [-90, 0],
  [9000, 82],
])('a fling to %d stops on row %d', (offset, row) => {
  const { wheel, restedAfter } = setUp();
  wheel.dragEnded(100);
  wheel.begin('momentum');
  expect(restedAfter(1000)).toEqual([]);
  wheel.momentumEnded(offset);
  expect(restedAfter(180)).toEqual([row]);
});
