/*
 * Checks pinching, dragging and fitting with a picture twice as wide as it is high.
 */
import { clampZoom, fitSize, moveZoom, NO_ZOOM, touchSample } from './zoomGeometry';

const viewport = { width: 200, height: 200 };
/**
 * The picture fits at 200 by 100. At scale 2 it is 400 by 200, so it can move 100 to either side
 * and not at all vertically.
 */
const frame = { viewport, fitted: fitSize({ width: 800, height: 400 }, viewport), maxScale: 4 };
const DOUBLE = { scale: 2, x: 0, y: 0 };
/** Fingers on the middle line of a viewport that lies at (10, 20). */
const fingers = (places: number[]) =>
  touchSample(places.map((x) => ({ pageX: x + 10, pageY: 120 })));

// In the first case the distance doubles from 20 to 40 around a point 50 right of the centre, so x
// becomes 50 * (1 - 2) = -50.
test.each([
  ['a pinch keeps its middle in place', NO_ZOOM, [140, 160], [130, 170], [2, -50]],
  ['a pinch stops at the largest scale', DOUBLE, [90, 110], [0, 200], [4, 0]],
  ['a pinch inwards ends centred', { ...DOUBLE, x: 80 }, [0, 200], [40, 60], [1, 0]],
  ['a drag moves', DOUBLE, [100], [130], [2, 30]],
  ['a drag stops at the edge', DOUBLE, [0], [190], [2, 100]],
  ['a whole picture is not dragged', NO_ZOOM, [0], [190], [1, 0]],
  ['a second finger moves nothing', DOUBLE, [20], [20, 180], [2, 0]],
])('%s', (_, zoom, from, to, [scale, x]) => {
  const moved = moveZoom(zoom, fingers(from), fingers(to), frame, { x: 10, y: 20 });
  expect(moved).toEqual({ scale, x, y: 0 });
});

test('nearly whole is whole, and a picture without a size is a square', () => {
  expect(clampZoom({ scale: 1.0004, x: 3, y: 3 }, frame)).toEqual(NO_ZOOM);
  expect(fitSize({ width: 0, height: 9 }, { width: 300, height: 200 })).toEqual(viewport);
});
