/*
 * Drives a wheel on fake timers and checks which rows it reports and whether a hand chose them.
 * `scrollTo` feeds its offset straight back into `scrolled`, so a roll arrives within the call and
 * only the idle wait needs the clock. Rows are 44 high, which puts row 2 at 88.
 */
import { createWheel, wheelRowHeight } from './wheel';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** A wheel of ages that stands on its third row. Every place is reported, as a browser does it. */
function setUp() {
  const turns: unknown[] = [];
  const rests: unknown[] = [];
  const places: number[] = [];
  const wheel = createWheel(
    () => ({
      count: 83,
      rowHeight: 44,
      onTurn: (index, byHand) => turns.push([index, byHand]),
      onRest: (index, byHand) => rests.push([index, byHand]),
    }),
    (offset) => {
      places.push(offset);
      wheel.scrolled(offset);
    },
  );
  wheel.place(2);
  const restedAfter = (ms: number) => {
    jest.advanceTimersByTime(ms);
    return rests;
  };
  return { wheel, turns, places, restedAfter };
}

test('a place chooses nothing; a tap does, at once or when the wheel has rolled there', () => {
  const { wheel, restedAfter } = setUp();
  expect(restedAfter(1000)).toEqual([]);
  wheel.rollTo(5);
  // The roll reports 220 at once, and the wheel rests 180 ms after that report, not one earlier.
  expect(restedAfter(179)).toEqual([]);
  expect(restedAfter(1)).toEqual([[5, false]]);
  wheel.pick(7);
  expect(restedAfter(0)).toEqual([
    [5, false],
    [7, true],
  ]);
});

test('under a finger it waits, and let go between two rows it rolls to the nearer', () => {
  const { wheel, places, restedAfter } = setUp();
  wheel.begin('drag');
  // During a drag both this end of a momentum and the `place` below are ignored, so no 0 shows up
  // in `places` yet.
  wheel.momentumEnded(88);
  wheel.scrolled(160);
  wheel.place(0);
  expect(restedAfter(1000)).toEqual([]);
  wheel.dragEnded(160);
  // 160 / 44 is about 3.6, so row 4 at 176 is nearest. The first 180 ms end in a roll there, and
  // its report starts the second 180.
  expect(restedAfter(360)).toEqual([[4, true]]);
  expect(places).toEqual([88, 176]);
  wheel.place(0);
  expect(places).toEqual([88, 176, 0]);
});

test.each([
  [-90, 0],
  [9000, 82],
])('a fling to %d stops on row %d', (offset, row) => {
  const { wheel, restedAfter } = setUp();
  wheel.dragEnded(100);
  // Cancels the wait that `dragEnded` began; otherwise the wheel would settle in the middle of the
  // fling.
  wheel.begin('momentum');
  expect(restedAfter(1000)).toEqual([]);
  wheel.momentumEnded(offset);
  expect(restedAfter(180)).toEqual([[row, true]]);
});

test("the phone's late report of an earlier place is nobody's choice", () => {
  const { wheel, turns, restedAfter } = setUp();
  wheel.place(3);
  // The wheel stands at 132, so 88 counts as movement and row 2 is reported, but with `byHand`
  // false, by which an owner can tell it from a choice.
  wheel.scrolled(88);
  expect(turns).toEqual([[2, false]]);
  expect(restedAfter(180)).toEqual([[2, false]]);
});

test.each([
  [false, 1, 48],
  [true, 1, 48],
  [false, 1.5, 52],
  [true, 1.5, 61],
])('rows, Lao %s, at text size %d: %d', (isLao, fontScale, height) => {
  expect(wheelRowHeight(isLao, fontScale)).toBe(height);
});
