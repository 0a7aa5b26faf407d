import { readFileSync } from 'node:fs';
import type { PathCommand } from 'fontkit';
import { decompress } from 'wawoff2';

export interface SymbolVariant {
  fill: boolean;
  weight: number;
  grade: number;
  opticalSize: number;
}

export interface SymbolOutline {
  /** Path data in a box of 960 by 960. */
  path: string;
  /** Leftmost and rightmost painted coordinate. */
  ink: [left: number, right: number];
}

const BOX = 960;

type Point = [x: number, y: number];
/** The points of one segment after its start: the end, or a control point and the end. */
type Segment = Point[];

/** The closed lines of a glyph, in whole units and with the y axis pointing down. */
function contours(commands: PathCommand[]): { start: Point; segments: Segment[] }[] {
  const found: { start: Point; segments: Segment[] }[] = [];
  for (const { command, args } of commands) {
    const points: Segment = [];
    for (let index = 0; index < args.length; index += 2) {
      points.push([Math.round(args[index] ?? 0), BOX - Math.round(args[index + 1] ?? 0)]);
    }
    const [first] = points;
    if (command === 'moveTo' && first) found.push({ start: first, segments: [] });
    else if (first) found[found.length - 1]?.segments.push(points);
  }
  return found;
}

function relative(...values: number[]): string {
  return values.map((value, index) => (index > 0 && value >= 0 ? ` ${value}` : value)).join('');
}

/** How far a control point may be off, in units of the box: no icon is drawn large enough to show it. */
const TOLERANCE = 1.5;

/**
 * One step of a path, and the mirrored control point that a curve after it may go without naming.
 * Fonts place most of theirs just there.
 */
function drawSegment(
  [fromX, fromY]: Point,
  segment: Segment,
  mirrored: Point | null,
): { step: string; mirrored: Point | null } {
  const steps = segment.map(([x, y]): Point => [x - fromX, y - fromY]);
  const [x, y] = steps[steps.length - 1] ?? [0, 0];
  if (steps.every(([stepX, stepY]) => stepX === 0 && stepY === 0)) return { step: '', mirrored };
  const control = steps.length > 1 ? steps[0] : undefined;
  if (control) {
    const isMirrored =
      mirrored && Math.hypot(control[0] - mirrored[0], control[1] - mirrored[1]) <= TOLERANCE;
    const [drawnX, drawnY] = isMirrored ? mirrored : control;
    return {
      step: isMirrored ? `t${relative(x, y)}` : `q${relative(...control, x, y)}`,
      mirrored: [x - drawnX, y - drawnY],
    };
  }
  if (y === 0) return { step: `h${x}`, mirrored: null };
  return { step: x === 0 ? `v${y}` : `l${relative(x, y)}`, mirrored: null };
}

function quadraticExtremes(from: number, control: number, to: number): number[] {
  const share = (from - control) / (from - 2 * control + to);
  if (!(share > 0 && share < 1)) return [from, to];
  return [from, to, (1 - share) ** 2 * from + 2 * share * (1 - share) * control + share ** 2 * to];
}

function outline(commands: PathCommand[]): SymbolOutline {
  let path = '';
  const ink: number[] = [];
  for (const { start, segments } of contours(commands)) {
    // A filled form keeps the hole of the outlined one, shrunk to a line or a point.
    const points = [start, ...segments.flat()];
    if (points.every(([x]) => x === start[0]) || points.every(([, y]) => y === start[1])) continue;
    let at = start;
    let mirrored: Point | null = null;
    path += `M${relative(...start)}`;
    for (const segment of segments) {
      const end = segment[segment.length - 1] ?? at;
      const control = segment.length > 1 ? segment[0] : undefined;
      const drawn = drawSegment(at, segment, mirrored);
      path += drawn.step;
      mirrored = drawn.mirrored;
      ink.push(...(control ? quadraticExtremes(at[0], control[0], end[0]) : [at[0], end[0]]));
      at = end;
    }
    path += 'z';
  }
  const round = (value: number) => Math.round(value * 100) / 100;
  return { path, ink: [round(Math.min(...ink)), round(Math.max(...ink))] };
}

/**
 * Opens a variable symbol font. The compressed font must be unpacked first: of a packed one the
 * library draws the default form, whatever variant is asked for.
 */
export async function openSymbolFont(
  file: string,
): Promise<(name: string, variant: SymbolVariant) => SymbolOutline> {
  const { create } = await import('fontkit');
  const font = create(Buffer.from(await decompress(readFileSync(file))));
  if (!('getVariation' in font)) throw new Error(`${file} holds more than one font.`);
  const variations = new Map<string, typeof font>();
  const glyphIds = new Map<string, number>();

  return (name, { fill, weight, grade, opticalSize }) => {
    let glyphId = glyphIds.get(name);
    if (glyphId === undefined) {
      const { glyphs } = font.layout(name);
      if (glyphs.length !== 1 || !glyphs[0]) throw new Error(`The symbol font has no "${name}".`);
      glyphId = glyphs[0].id;
      glyphIds.set(name, glyphId);
    }
    const axes = { FILL: fill ? 1 : 0, wght: weight, GRAD: grade, opsz: opticalSize };
    const key = Object.values(axes).join('/');
    const variation = variations.get(key) ?? font.getVariation(axes);
    variations.set(key, variation);
    return outline(variation.getGlyph(glyphId).path.commands);
  };
}
