/*
 * Checks on a fake clock which rows load at a given scroll speed, and which offset is restored on
 * focus.
 */
import { createFeedWindow, feedPreloadRange } from './feedWindow';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// With rows 10 to 12 at speed 3, the span is 3 and four screens load ahead: 10 - 3 = 7 and 12 + 12
// = 24. At rest two screens remain, so 18. Rows 10 to 15 would load 24 ahead, but 16 is the cap.
test.each([
  { shown: [0], speed: 0.5, range: [0, 2], atRest: [0, 2] },
  { shown: [10, 11, 12], speed: 3, range: [7, 24], atRest: [7, 18] },
  { shown: [10, 15], speed: 5, range: [4, 31], atRest: [4, 27] },
  { shown: [10, 12], speed: -1.5, range: [1, 15], atRest: [4, 15] },
])('rows $shown at $speed screens a second load $range', ({ shown, speed, range, atRest }) => {
  const rows = createFeedWindow();
  const loading = () => {
    const { first, last, direction, screens } = rows.getSnapshot();
    return Object.values(feedPreloadRange(first, last, direction, screens));
  };
  rows.focus();
  rows.rowsShown(shown);
  // The first sample only sets the starting point, as there is no earlier time to measure a speed
  // from.
  rows.scrolled(5000, 800);
  jest.advanceTimersByTime(1000);
  rows.scrolled(5000 + speed * 800, 800);
  expect(loading()).toEqual(range);
  jest.advanceTimersByTime(800);
  expect(loading()).toEqual(atRest);
});

test('it returns to where it was while focused', () => {
  const rows = createFeedWindow();
  expect(rows.focus()).toBeNull();
  rows.scrolled(900, 800);
  rows.blur();
  rows.scrolled(0, 800);
  expect(rows.focus()).toBe(900);
});
