/*
 * Finds the path for a glyph request and the blank on either side of it. A request is tried as an
 * exact weight/grade/size key first, then as the nearest key that the icon has, and the outcome is
 * kept in a map shared by all callers. The insets go through the same lookup, so they belong to
 * the path drawn for the same arguments.
 */
import { icons, type MaterialSymbolName, material, paths } from './symbolData';

export type { MaterialSymbolName };

const found = new Map<string, string>();

type Variants = Readonly<Record<string, readonly [outline: number, filled: number]>>;

function nearestVariant(variants: Variants, weight: number, grade: number, opticalSize: number) {
  let nearest: string | undefined;
  let lowest = Number.POSITIVE_INFINITY;
  for (const key of Object.keys(variants)) {
    const [ownWeight = 400, ownGrade = 0, ownSize = 24] = key.split('/').map(Number);
    // Weight counts most, then grade, then size: for 300/0/20, the key 300/0/24 lies 4 away and
    // 400/0/20 lies 10000 away.
    const distance =
      Math.abs(ownWeight - weight) * 100 +
      Math.abs(ownGrade - grade) * 10 +
      Math.abs(ownSize - opticalSize);
    // On a tie the key listed first stays.
    if (distance < lowest) {
      lowest = distance;
      nearest = key;
    }
  }
  return nearest;
}

export function getMaterialSymbolPath(
  name: MaterialSymbolName,
  fill: boolean,
  weight: number,
  grade: number,
  opticalSize: number,
): string {
  const key = `${weight}/${grade}/${opticalSize}`;
  const request = `${name} ${key} ${fill}`;
  const known = found.get(request);
  if (known) return known;

  const variants: Variants = Object.hasOwn(icons, name) ? icons[name] : {};
  const pair =
    variants[key] ?? variants[nearestVariant(variants, weight, grade, opticalSize) ?? ''];
  const path = pair && paths[pair[fill ? 1 : 0]];
  if (!path) throw new Error(`Missing local Material Symbol SVG: ${name} ${key}`);
  found.set(request, path);
  return path;
}

/** The blank widths on either side of what a glyph paints. */
export function getMaterialSymbolInkInsets(
  name: MaterialSymbolName,
  size = 24,
  fill = false,
  weight = 400,
  grade = 0,
  opticalSize = 24,
): { left: number; right: number } {
  const path = getMaterialSymbolPath(name, fill, weight, grade, opticalSize);
  // Bounds run on a scale of 960: a left bound of 120 at size 24 gives 120 * 24 / 960 = 3. Without
  // bounds both blanks are 0.
  const [left, right] = material[paths.indexOf(path)] ?? [0, 960];
  return { left: (left * size) / 960, right: ((960 - right) * size) / 960 };
}
