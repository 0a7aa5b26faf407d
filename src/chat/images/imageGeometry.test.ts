import { NO_ZOOM, type TouchSample } from '../../ui/zoom/zoomGeometry';
import { draggedZoom, imageGrid, releasedZoom } from './imageGeometry';

test.each([
  [1, 360, 192, { width: 192, height: 128 }],
  [4, 360, 160, { width: 76, height: 76 }],
  [5, 360, 244, { width: 76, height: 76 }],
  [9, 320, 208, { width: 64, height: 64 }],
])('%i pictures in a window of %i', (count, window, width, tile) => {
  expect(imageGrid(count, window)).toMatchObject({ width, tile });
});

const one = (x: number): TouchSample => ({ count: 1, distance: 0, x, y: 0 });
const two = (distance: number): TouchSample => ({ count: 2, distance, x: 0, y: 0 });

test.each([
  ['a pinch of 1.04 snaps back', [two(100), two(104)], NO_ZOOM],
  ['a pinch stops at 4', [one(0), two(10), two(100)], { scale: 4, x: 0, y: 0 }],
  ['a lifted finger moves nothing', [two(50), two(100), one(90), one(100)], { scale: 2, x: 10 }],
  ['a drag stops at its bound', [two(50), two(100), one(0), one(999)], { x: 300 }],
])('%s', (_, touches, expected) => {
  const moved = touches.reduce(
    (zoom, touch, at) => draggedZoom(zoom, touches[at - 1] ?? null, touch),
    NO_ZOOM,
  );
  expect(releasedZoom(moved)).toMatchObject(expected);
});
