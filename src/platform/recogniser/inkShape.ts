// What is compared of a character, written or printed: a few points of each stroke, freed of the
// writing's place and size, and a coarse map of how much ink runs in which direction where.

export type Line = readonly (readonly [x: number, y: number])[];

export const POINTS = 6;
/** The x and y of a stroke's points. */
export const STROKE_VALUES = POINTS * 2;

const CELLS = 4;
const DIRECTIONS = 4;
export const MAP_VALUES = CELLS * CELLS * DIRECTIONS;

/** The points' spread, in the units of a shape; a signed byte then holds three times as much. */
export const SPREAD = 40;

export interface InkShape {
  readonly strokes: Int8Array;
  readonly map: Int8Array;
}

/** Points at even distances along the line, as x, y, x, y… */
function resample(line: Line): number[] {
  const steps = line.slice(1).map(([x, y], index) => {
    const [fromX, fromY] = line[index] ?? [x, y];
    return Math.hypot(x - fromX, y - fromY);
  });
  const length = steps.reduce((sum, step) => sum + step, 0);
  const values: number[] = [];
  let [index, passed] = [0, 0];
  for (let point = 0; point < POINTS; point++) {
    const wanted = (length * point) / (POINTS - 1);
    while (index < steps.length - 1 && passed + (steps[index] ?? 0) < wanted) {
      passed += steps[index++] ?? 0;
    }
    const [fromX, fromY] = line[index] ?? [0, 0];
    const [toX, toY] = line[index + 1] ?? [fromX, fromY];
    const share = (wanted - passed) / (steps[index] || 1);
    values.push(fromX + (toX - fromX) * share, fromY + (toY - fromY) * share);
  }
  return values;
}

function normalise(values: number[]): Int8Array {
  const [across, down] = [0, 1].map((axis) => {
    const own = values.filter((_, index) => index % 2 === axis);
    const mean = own.reduce((sum, value) => sum + value, 0) / own.length;
    return {
      mean,
      variance: own.reduce((sum, value) => sum + (value - mean) ** 2, 0) / own.length,
    };
  });
  return Int8Array.from(values, (value, index) => {
    const [own, other] = index % 2 ? [down, across] : [across, down];
    if (!own || !other) return 0;
    // Each axis mostly by itself, for narrow and wide hands; never wholly, or 一 would be a square.
    const spread = Math.sqrt(0.7 * own.variance + 0.3 * other.variance) || 1;
    return Math.max(-127, Math.min(127, Math.round(((value - own.mean) / spread) * SPREAD)));
  });
}

/** The two places on either side of a position, each with its share. */
function neighbours(position: number): [place: number, share: number][] {
  const low = Math.floor(position);
  return [
    [low, 1 - (position - low)],
    [low + 1, position - low],
  ];
}

function directionMap(strokes: Int8Array): Int8Array {
  const map = new Float32Array(MAP_VALUES);
  const cells = (value: number) =>
    neighbours(Math.max(0, Math.min(CELLS - 1.001, value / (0.85 * SPREAD) + (CELLS - 1) / 2)));
  for (let at = 0; at < strokes.length; at += 2) {
    if ((at + 2) % STROKE_VALUES === 0) continue;
    const [x = 0, y = 0, toX = 0, toY = 0] = strokes.subarray(at, at + 4);
    const length = Math.hypot(toX - x, toY - y);
    const turn = (Math.atan2(toY - y, toX - x) / Math.PI + 1) * DIRECTIONS;
    for (const [row, inRow] of cells((y + toY) / 2)) {
      for (const [column, inColumn] of cells((x + toX) / 2)) {
        for (const [direction, along] of neighbours(turn)) {
          const place = (row * CELLS + column) * DIRECTIONS + (direction % DIRECTIONS);
          map[place] = (map[place] ?? 0) + length * inRow * inColumn * along;
        }
      }
    }
  }
  const total = map.reduce((sum, value) => sum + value, 0) || 1;
  return Int8Array.from(map, (value) => Math.round(Math.sqrt(value / total) * 127));
}

/** The lines have y downwards, and at least one point each. */
export function shapeOf(lines: readonly Line[]): InkShape {
  const strokes = normalise(lines.flatMap(resample));
  return { strokes, map: directionMap(strokes) };
}
