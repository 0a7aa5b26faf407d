import { cameraAround, cameraFor, moved, toCoordinates, toScreen } from './mercator';

const SIZE = { width: 360, height: 700 };
const VIENTIANE = { latitude: 17.9757, longitude: 102.6331 };
const KUNMING = { latitude: 25.0389, longitude: 102.7183 };

test('fitted points stay inside uneven margins, and a single one in their middle', () => {
  const padding = { top: 140, right: 56, bottom: 340, left: 56 };
  const both = cameraAround([VIENTIANE, KUNMING], SIZE, padding);
  expect(toScreen(both, SIZE, KUNMING).y).toBeCloseTo(140);
  expect(toScreen(both, SIZE, VIENTIANE).y).toBeCloseTo(360);
  const one = cameraAround([VIENTIANE], SIZE, padding);
  expect(toScreen(one, SIZE, VIENTIANE)).toEqual({
    x: expect.closeTo(180),
    y: expect.closeTo(250),
  });
});

test('the place under the fingers stays under them while they move and spread', () => {
  const camera = cameraFor({ ...VIENTIANE, latitudeDelta: 0.02, longitudeDelta: 0.02 }, SIZE);
  const held = toCoordinates(camera, SIZE, { x: 40, y: 90 });
  const after = moved(camera, SIZE, { x: 40, y: 90 }, { x: 200, y: 300 }, 3);
  expect(toScreen(after, SIZE, held)).toEqual({ x: expect.closeTo(200), y: expect.closeTo(300) });
});
