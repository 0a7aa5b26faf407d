/*
 * Checks the slider's arithmetic on plain values, then whole gestures through `createSliderDrag`.
 * For the gestures, a fake owner stores each change, and the track's measurements are held back
 * until the test releases them, so moves can arrive before the track is known.
 */
import {
  fractionOf,
  moveThumb,
  nearestThumb,
  pullsSideways,
  type SliderValues,
} from './rangeSlider';
import { createSliderDrag } from './sliderDrag';

const ages = { minimum: 18, maximum: 100, step: 1 };

// 12.5 is two and a half steps of 5 and rounds up to 15, while 12.4 falls back to 10. For 0.29,
// three steps of 0.1 leave a binary remainder that must be rounded off to give 0.3. A thumb pushed
// past the other stops at the other's value.
test.each<[SliderValues, number, number, typeof ages, SliderValues]>([
  [[0], 0, 12.5, { minimum: 0, maximum: 100, step: 5 }, [15]],
  [[0], 0, 12.4, { minimum: 0, maximum: 100, step: 5 }, [10]],
  [[0], 0, 0.29, { minimum: 0, maximum: 1, step: 0.1 }, [0.3]],
  [[20], 0, 400, ages, [100]],
  [[20, 40], 0, 70, ages, [40, 40]],
  [[20, 40], 1, 3, ages, [20, 20]],
  [[20, 40], 1, 60.2, ages, [20, 60]],
])('%j: thumb %d brought to %d', (values, thumb, raw, scale, result) => {
  expect(moveThumb(values, thumb, raw, scale)).toEqual(result);
});

// Where both thumbs meet, the side of the touch decides, so they can be pulled apart again. A
// touch exactly midway, 35 between 30 and 40, goes to the lower one.
test.each<[SliderValues, number, number]>([
  [[50], 99, 0],
  [[30, 30], 30, 1],
  [[30, 30], 29, 0],
  [[30, 40], 35, 0],
  [[30, 40], 36, 1],
])('of %j, a touch at %d means thumb %d', (values, raw, thumb) => {
  expect(nearestThumb(values, raw)).toBe(thumb);
});

test('a value outside the range stays on the track', () => {
  expect([0, 59, 200].map((value) => fractionOf(value, ages))).toEqual([0, 0.5, 1]);
});

// The move must be longer than 4 and more than 1.5 times its height: 12 beats 10.5 for a height of
// 7, but only equals 12 for a height of 8.
test.each([
  [5, 0, true],
  [4, 0, false],
  [-12, 7, true],
  [12, 8, false],
])('a move by %d, %d drags: %s', (dx, dy, drags) => {
  expect(pullsSideways(dx, dy)).toBe(drags);
});

/** A track from 100 to 300, and an owner that takes every value. */
function slider(start: SliderValues) {
  const state = {
    ...ages,
    values: start,
    disabled: false,
    onChange: (next: SliderValues) => {
      state.values = next;
    },
  };
  // Measurements not yet answered. `measured` empties the list before it answers, so each request
  // is answered once.
  const waiting: (() => void)[] = [];
  const drag = createSliderDrag({
    read: () => state,
    measureTrack: (answer) => waiting.push(() => answer(100, 200)),
    showDragged: () => {},
  });
  const measured = () => {
    for (const answer of waiting.splice(0)) answer();
  };
  return { state, drag, measured };
}

// Travel counts from the touch at 110, not from the grab. At 160 it is 50 of 200, or 20.5 of the
// 82 years, and 38.5 snaps to 39. At 210 it is 41 years from the original 18, giving 59. The click
// at 210 would have chosen 63 had it not been ignored.
test('a drag moves the thumb by its travel, also by what it did before the track was measured', () => {
  const { state, drag, measured } = slider([18]);
  drag.touch(110);
  drag.grab(120);
  drag.pull(160);
  expect(state.values).toEqual([18]);
  measured();
  expect(state.values).toEqual([39]);
  drag.pull(210);
  drag.stop();
  expect(state.values).toEqual([59]);

  // The click that a browser adds to a drag.
  drag.tap(210);
  measured();
  expect(state.values).toEqual([59]);
  drag.touch(300);
  drag.tap(300);
  measured();
  expect(state.values).toEqual([100]);
});

// The touch at 200 means 59, nearest to the upper thumb; a travel of 50 brings that to 80.5, which
// snaps to 81. In the second half the slider is disabled before the measurement arrives, so
// neither the answer nor the pull may change anything.
test('a drag that the page takes over leaves the values as they were', () => {
  const { state, drag, measured } = slider([30, 60]);
  drag.touch(200);
  drag.grab(206);
  measured();
  drag.pull(250);
  expect(state.values).toEqual([30, 81]);
  drag.undo();
  expect(state.values).toEqual([30, 60]);

  drag.touch(200);
  drag.grab(206);
  state.disabled = true;
  measured();
  drag.pull(250);
  expect(state.values).toEqual([30, 60]);
});
