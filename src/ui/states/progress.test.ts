/*
 * Checks how outside numbers are limited and turned into ring dashes, row counts and bar heights.
 */
import { heldFraction, heldPercent, ringDash, skeletonRows, waveformHeights } from './progress';

test('values from outside are held to what can be drawn', () => {
  expect([150, -5, 42.5, Number.NaN, undefined].map(heldPercent)).toEqual([
    100,
    0,
    42.5,
    undefined,
    undefined,
  ]);
  expect([1.7, -1, 0.3, Number.NaN, undefined].map(heldFraction)).toEqual([1, 0, 0.3, 0, 0]);
  // 2.5 rounds to 3; 11.6 rounds to 12 and is then held to 10; NaN falls back to 3.
  expect([0, 2.5, 11.6, Number.NaN].map(skeletonRows)).toEqual([1, 3, 10, 3]);
});

test('a ring shows the given part of its length', () => {
  const { strokeDasharray, strokeDashoffset } = ringDash(18, 0.25);
  // Dash length minus offset is the part that can be seen, here about 28.27 of 113.1.
  expect(strokeDasharray[0] - strokeDashoffset).toBeCloseTo((2 * Math.PI * 18) / 4);
});

// At -160 dB the peak rests at 10, so the first bar's 4 is raised to 6. At 0 dB the peak is 36 and
// the same bar gets 0.4 × 36 = 14.4.
test.each([
  [true, -160, [6, 7, 10, 8, 6, 9, 6]],
  [true, undefined, [6, 7, 10, 8, 6, 9, 6]],
  [true, 0, [14.4, 25.2, 36, 28.8, 18, 32.4, 21.6]],
  [false, 0, [6, 6, 6, 6, 6, 6, 6]],
])('recording %s at %s dB draws bars of %j', (isRecording, metering, heights) => {
  const drawn = waveformHeights(isRecording, metering);
  expect(drawn.map((height) => Number(height.toFixed(3)))).toEqual(heights);
});
