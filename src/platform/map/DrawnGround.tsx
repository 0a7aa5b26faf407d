// The ground of the browser's map. Its streets are made up, but fixed to the world, so that panning
// and zooming can be seen.
import type { MapArea } from './mapTypes';
import { type Camera, type Size, toScreen } from './mercator';
import { MEKONG } from './sampleGeography';

const COLORS = {
  land: '#F1EFE9',
  park: '#CFE8CF',
  street: '#FFFFFF',
  road: '#FBE3A6',
  water: '#A9D4F5',
};

/** From 0 to 1, always the same for one block. */
function chance(column: number, row: number): number {
  const mixed = Math.imul(column ^ Math.imul(row, 0x27d4eb2d), 0x9e3779b1);
  // `>>> 0` reads the signed 32-bit product as unsigned, so the result can be 0 but never reaches
  // 1.
  return (Math.imul(mixed ^ (mixed >>> 15), 0x85ebca6b) >>> 0) / 2 ** 32;
}

/**
 * Collects one path string per kind of line, in screen pixels. At a scale of 1000, log2(1000 / 48)
 * is about 4.38, so a world unit is cut into 2 ** 4 = 16 blocks of 62.5 pixels each.
 */
function blocks(camera: Camera, { width, height }: Size) {
  // Between 48 and 96 pixels a block, however far the map is zoomed.
  const side = camera.scale / 2 ** Math.floor(Math.log2(camera.scale / 48));
  const left = camera.x * camera.scale - width / 2;
  const top = camera.y * camera.scale - height / 2;
  // Depends on column and row alone, so neighbouring blocks agree on a shared corner and their
  // lines meet. The shift is to the right and down, by less than 0.3 of a side.
  const corner = (column: number, row: number) =>
    `${(column + 0.3 * chance(column, row)) * side - left},${(row + 0.3 * chance(row, column)) * side - top}`;
  const paths = { park: '', street: '', road: '' };
  // Starts one block early: shifted corners could otherwise leave a gap at the left and top edges.
  for (let column = Math.floor(left / side) - 1; column * side < left + width; column++) {
    for (let row = Math.floor(top / side) - 1; row * side < top + height; row++) {
      const [here, east, south] = [
        corner(column, row),
        corner(column + 1, row),
        corner(column, row + 1),
      ];
      // Works west and north of the origin too: -5 % 5 is -0, which equals 0.
      paths[row % 5 === 0 ? 'road' : 'street'] += `M${here}L${east}`;
      paths[column % 4 === 0 ? 'road' : 'street'] += `M${here}L${south}`;
      // About one block in ten becomes a park. The offsets pick another number than the one that
      // shifts this corner.
      if (chance(column + 7, row + 3) < 0.1) {
        paths.park += `M${here}L${east} ${corner(column + 1, row + 1)} ${south}Z`;
      }
    }
  }
  return paths;
}

interface DrawnGroundProps {
  camera: Camera;
  size: Size;
  areas: readonly MapArea[];
}

export function DrawnGround({ camera, size, areas }: DrawnGroundProps) {
  const { park, street, road } = blocks(camera, size);
  const line = (corners: MapArea['corners']) =>
    corners
      .map((corner) => toScreen(camera, size, corner))
      .map(({ x, y }) => `${x},${y}`)
      .join(' ');
  // Later shapes cover earlier ones, so the areas must come last to lie over streets and river.
  // The river stays 4 pixels wide up to a scale of 240,000 and widens from there, to 10 pixels at
  // 600,000.
  return (
    <svg aria-hidden="true" {...size} fill="none" strokeLinecap="round" strokeLinejoin="round">
      <rect {...size} fill={COLORS.land} />
      <path d={park} fill={COLORS.park} />
      <path d={street} stroke={COLORS.street} strokeWidth={3} />
      <path d={road} stroke={COLORS.road} strokeWidth={5} />
      <polyline
        points={line(MEKONG)}
        stroke={COLORS.water}
        strokeWidth={Math.max(4, camera.scale / 60_000)}
      />
      {areas.map(({ id, corners, fillColor, strokeColor, strokeWidth = 1 }) => (
        <polygon
          key={id}
          points={line(corners)}
          fill={fillColor}
          stroke={strokeColor}
          strokeWidth={strokeWidth}
        />
      ))}
    </svg>
  );
}
