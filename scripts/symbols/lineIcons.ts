import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { runInNewContext } from 'node:vm';

type Attributes = Record<string, string>;
type Extent = [left: number, right: number];

interface IconData {
  name: string;
  node: [tag: string, attributes: Attributes][];
}

/** Icons that end a top app bar again and again, so a new use of them needs no new table. */
const COMMON = [
  'bell',
  'bookmark',
  'check',
  'chevron-right',
  'circle-question-mark',
  'ellipsis',
  'ellipsis-vertical',
  'heart',
  'history',
  'info',
  'menu',
  'pencil',
  'plus',
  'refresh-cw',
  'search',
  'settings',
  'share-2',
  'sliders-horizontal',
  'star',
  'trash-2',
  'volume-2',
  'x',
];

/** The line icons that the source files under a folder import, and the common ones. */
export function usedLineIcons(folder: string): string[] {
  const names = new Set(COMMON);
  for (const entry of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
    if (!/\.tsx?$/.test(entry)) continue;
    const source = readFileSync(join(folder, entry), 'utf8');
    for (const [, name] of source.matchAll(/lucide-react-native\/icons\/([\w-]+)/g)) {
      if (name) names.add(name);
    }
  }
  return [...names].sort();
}

// The parser behind `svg-path-bounds`. That package itself counts the control points of curves as
// part of the drawing, which puts a star's tip 0.04 units too far out.
const request = createRequire(require.resolve('svg-path-bounds'));
const parse: (path: string) => unknown = request('parse-svg-path');
const absolute: (path: unknown) => unknown = request('abs-svg-path');
const toCurves: (path: unknown) => [string, ...number[]][] = request('normalize-svg-path');

function cubicExtent(from: number, first: number, second: number, to: number): number[] {
  const at = (share: number) =>
    (1 - share) ** 3 * from +
    3 * share * (1 - share) ** 2 * first +
    3 * share ** 2 * (1 - share) * second +
    share ** 3 * to;
  const a = to - 3 * second + 3 * first - from;
  const b = 2 * (second - 2 * first + from);
  const c = first - from;
  const root = Math.sqrt(b * b - 4 * a * c);
  const turns = Math.abs(a) < 1e-9 ? [-c / b] : [(-b + root) / (2 * a), (-b - root) / (2 * a)];
  return [from, to, ...turns.filter((share) => share > 0 && share < 1).map(at)];
}

function pathExtent(path: string): number[] {
  let x = 0;
  return toCurves(absolute(parse(path))).flatMap(([command, ...values]) => {
    const [first = 0, , second = 0, , end = 0] = values;
    if (command === 'M') {
      x = first;
      return [x];
    }
    const extent = cubicExtent(x, first, second, end);
    x = end;
    return extent;
  });
}

function shapeExtent(tag: string, attributes: Attributes): number[] {
  const value = (name: string) => Number(attributes[name] ?? 0);
  switch (tag) {
    case 'path':
      return pathExtent(attributes.d ?? '');
    case 'circle':
      return [value('cx') - value('r'), value('cx') + value('r')];
    case 'ellipse':
      return [value('cx') - value('rx'), value('cx') + value('rx')];
    case 'rect':
      return [value('x'), value('x') + value('width')];
    case 'line':
      return [value('x1'), value('x2')];
    case 'polyline':
    case 'polygon':
      return (attributes.points ?? '')
        .trim()
        .split(/[\s,]+/)
        .filter((_, index) => index % 2 === 0)
        .map(Number);
    default:
      throw new Error(`Line icons have a new shape: ${tag}`);
  }
}

function readIcon(folder: string, name: string): IconData | null {
  const file = join(folder, `${name}.mjs`);
  if (!existsSync(file)) return null;
  const source = readFileSync(file, 'utf8');
  const data = /const __iconData = (\{.*?\n\});/s.exec(source)?.[1];
  if (data) return runInNewContext(`(${data})`);
  // An older name leads to the file of the new one.
  const target = /from '\.\/([\w-]+)\.mjs'/.exec(source)?.[1];
  return target ? readIcon(folder, target) : null;
}

/** Where each icon's lines begin and end across its 24 units, by the name its component shows. */
export function lineIconInk(packageFolder: string, names: string[]): [string, Extent][] {
  const icons = join(packageFolder, 'dist/esm/icons');
  const ink = new Map<string, Extent>();
  for (const name of names) {
    const icon = readIcon(icons, name);
    if (!icon) continue;
    const component = icon.name.replace(/(?:^|-)(\w)/g, (_, letter: string) =>
      letter.toUpperCase(),
    );
    const extent = icon.node.flatMap(([tag, attributes]) => shapeExtent(tag, attributes));
    const round = (value: number) => Math.round(value * 1e5) / 1e5;
    ink.set(component, [round(Math.min(...extent)), round(Math.max(...extent))]);
  }
  return [...ink].sort(([first], [second]) => (first < second ? -1 : 1));
}
