/*
 * Checks the arithmetic of the number wheel and then its scroll controller, driven through a fake
 * owner and fake timers. The owner's `state` is what the controller reads, and it also records
 * where the controller last scrolled to.
 */
import { valueAtOffset, wheelRowHeight } from './numberWheel';
import { createWheelScroll } from './wheelScroll';

// At size 1 both scripts need less than the minimum of 48. At 1.5 the rows are 24 × 1.5 + 16 = 52
// and, for Lao, 30 × 1.5 + 16 = 61.
test.each([
  [false, 1, 48],
  [true, 1, 48],
  [false, 1.5, 52],
  [true, 1.5, 61],
])('rows, Lao %s, at text size %d: %d', (isLao, fontScale, height) => {
  expect(wheelRowHeight(isLao, fontScale)).toBe(height);
});

// Rows are 48 high, so 71 / 48 ≈ 1.48 rounds to index 1 and 73 / 48 ≈ 1.52 to index 2. Offsets
// beyond either end stay on the outermost value.
test.each([
  [-20, 5],
  [71, 6],
  [73, 7],
  [900, 7],
])('scrolled by %d the wheel is at %d', (offset, value) => {
  expect(valueAtOffset([5, 6, 7], offset, 48)).toBe(value);
});

describe('a wheel of 10 rows', () => {
  /** Takes values up to `limit`. */
  function wheel(knowsHand: boolean, limit = 9) {
    const state = {
      values: [0, 1, 2, 3, 4, 5, 6, 7, 8, 9],
      index: 0,
      rowHeight: 50,
      offset: -1,
      choose: (value: number | undefined) => {
        state.index = Math.min(limit, value ?? 0);
      },
    };
    const scroll = createWheelScroll({
      read: () => state,
      scrollTo: (offset) => {
        state.offset = offset;
      },
      knowsHand,
    });
    return { state, scroll };
  }
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  // Placing during the gesture must not scroll, so the offset is still 0 at index 3. Offset 350
  // then means value 7, which the owner cuts to 4, and the wheel has to settle at 4 × 50 = 200.
  test.each([true, false])('shows what its owner made of a choice (phone: %s)', (knowsHand) => {
    const { state, scroll } = wheel(knowsHand, 4);
    scroll.place();
    scroll.begin();
    scroll.scrolled(150);
    scroll.place();
    expect(state).toMatchObject({ index: 3, offset: 0 });
    scroll.scrolled(350);
    scroll.end(350);
    jest.runAllTimers();
    expect(state).toMatchObject({ index: 4, offset: 200 });
  });

  // Placing index 1 and then 2 scrolls to 50 and then 100. A late report of 50 must not turn the
  // choice back to 1.
  test.each([
    [true, 50],
    [false, 100],
  ])('hears no choice in its own movement (phone: %s)', (knowsHand, report) => {
    const { state, scroll } = wheel(knowsHand);
    for (const index of [1, 2]) {
      state.index = index;
      scroll.place();
    }
    // The phone's report may be of the position before; a browser always reads the present one.
    scroll.scrolled(report);
    expect(state.index).toBe(2);
  });
});
