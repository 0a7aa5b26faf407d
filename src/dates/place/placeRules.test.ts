import {
  distanceLabel,
  googleMapsNavigationUrl,
  placeKind,
  publicDateRegion,
  systemMapsNavigationUrl,
} from './placeRules';
import { sheetHeights, stopAfterDrag } from './sheetHeights';

const VENUE = { latitude: 17.9757, longitude: 102.6331 };

test.each([
  [0, '1 m'],
  [0.0043, '478 m'],
  [0.00899, '1000 m'],
  [0.009, '1.0 km'],
  [0.1, '11.1 km'],
])('%d° further north is %s away', (degrees, label) => {
  expect(distanceLabel(VENUE, { ...VENUE, latitude: VENUE.latitude + degrees })).toBe(label);
});

test.each([
  ['Night Market', 'bar'],
  ['ຮ້ານອາຫານ', 'food'],
  ['酒店', 'hotel'],
  ['酒店酒吧', 'bar'],
  ['supermarket', 'shop'],
  [undefined, 'other'],
])('the type %s is drawn as %s', (type, kind) => expect(placeKind(type)).toBe(kind));

test.each([
  [1, 0.02, 0.0210263],
  [0.5, 0.0380475, 0.02],
  [2, 0.02, 0.0420527],
])('a view of aspect %d keeps its shape on the ground', (aspect, north, east) => {
  expect(publicDateRegion([VENUE], aspect)).toEqual({
    ...VENUE,
    latitudeDelta: expect.closeTo(north, 6),
    longitudeDelta: expect.closeTo(east, 6),
  });
});

test('links to other map apps carry the point, and a name that is not blank', () => {
  const geo = (name?: string) => systemMapsNavigationUrl(17.9757, 102, name);
  expect(googleMapsNavigationUrl(17.9757, 102)).toBe('google.navigation:q=17.9757,102');
  expect(geo(' Cafe, 塔 ')).toBe('geo:0,0?q=17.9757%2C102%20(Cafe%2C%20%E5%A1%94)');
  expect([geo('  '), geo()]).toEqual(Array(2).fill('geo:0,0?q=17.9757%2C102'));
});

test('the sheet has three heights, the lowest growing with the text', () => {
  expect(sheetHeights(800, 0)).toEqual({ peek: 96, half: 320, expanded: 688 });
  expect(sheetHeights(500, 16, 2)).toEqual({ peek: 208, half: 310, expanded: 420 });
});

test.each([
  ['half', 5, 0, 'expanded'],
  ['expanded', -5, 1, 'peek'],
  ['peek', -20, -0.4, 'expanded'],
  ['expanded', 20, 0.4, 'peek'],
  ['expanded', 300, 0.35, 'half'],
  ['half', -184, 0, 'half'],
  ['half', -185, 0, 'expanded'],
  ['half', 900, 0, 'peek'],
] as const)('from %s, let go after %d px at %d px/ms, it goes to %s', (stop, dy, vy, next) => {
  const heights = sheetHeights(800, 0);
  expect(stopAfterDrag(heights, { stop, height: heights[stop] }, { dy, vy })).toBe(next);
});
