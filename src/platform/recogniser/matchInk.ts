// A coarse pass compares the ink's map with those of characters of about as many strokes; a fine
// pass pairs the strokes of the best of these, in any order and either direction.
import { characterAt, HEAD, type InkModel } from './inkModel';
import {
  type InkShape,
  type Line,
  MAP_VALUES,
  POINTS,
  SPREAD,
  STROKE_VALUES,
  shapeOf,
} from './inkShape';

const STROKES_OFF = 2;
const FINALISTS = 150;
const CANDIDATES = 20;
const SLICE_MS = 8;

// What a slip costs, in the units of the mean distance between two strokes' points.
const BACKWARDS = 0.2 * SPREAD;
const OUT_OF_ORDER = 0.02 * SPREAD;
const UNPAIRED = 0.75 * SPREAD;
const MAP_WEIGHT = 0.2;

function mapDistance({ values }: InkModel, record: number, { map }: InkShape): number {
  let sum = 0;
  for (let index = 0; index < MAP_VALUES; index++) {
    const gap = (map[index] ?? 0) - (values[record + HEAD + index] ?? 0);
    sum += gap * gap;
  }
  return Math.sqrt(sum);
}

function strokeDistance(ink: Int8Array, from: number, model: Int8Array, to: number): number {
  let forwards = 0;
  let backwards = 0;
  for (let at = 0; at < STROKE_VALUES; at += 2) {
    const x = ink[from + at] ?? 0;
    const y = ink[from + at + 1] ?? 0;
    const mirrored = to + STROKE_VALUES - 2 - at;
    forwards += Math.abs(x - (model[to + at] ?? 0)) + Math.abs(y - (model[to + at + 1] ?? 0));
    backwards += Math.abs(x - (model[mirrored] ?? 0)) + Math.abs(y - (model[mirrored + 1] ?? 0));
  }
  return Math.min(forwards / POINTS, backwards / POINTS + BACKWARDS);
}

/** Pairs the closest strokes first; the mean cost of a stroke. */
function pairingCost({ values }: InkModel, record: number, { strokes }: InkShape): number {
  const written = strokes.length / STROKE_VALUES;
  const printed = values[record + 2] ?? 0;
  const first = record + HEAD + MAP_VALUES;
  // Cost and both strokes in one number, so that the pairs sort without a comparing function.
  const pairs = new Uint32Array(written * printed);
  for (let own = 0; own < written; own++) {
    for (let other = 0; other < printed; other++) {
      const cost =
        strokeDistance(strokes, own * STROKE_VALUES, values, first + other * STROKE_VALUES) +
        OUT_OF_ORDER * Math.min(3, Math.abs(own - other));
      pairs[own * printed + other] = (Math.round(cost * 8) << 16) | (own << 8) | other;
    }
  }
  const taken = new Uint8Array(written + printed);
  let total = Math.abs(written - printed) * UNPAIRED;
  for (const pair of pairs.sort()) {
    const own = (pair >> 8) & 255;
    const other = written + (pair & 255);
    if (taken[own] || taken[other]) continue;
    taken[own] = 1;
    taken[other] = 1;
    total += Math.min((pair >>> 16) / 8, 2 * UNPAIRED);
  }
  return total / Math.max(written, printed);
}

const giveWay = () => new Promise((resolve) => setTimeout(resolve, 0));

/** The best of the records, in slices between which the interface gets its turn. */
async function best(records: readonly number[], count: number, costOf: (record: number) => number) {
  const ranked: { record: number; cost: number }[] = [];
  let began = Date.now();
  for (const record of records) {
    ranked.push({ record, cost: costOf(record) });
    if (Date.now() - began < SLICE_MS) continue;
    await giveWay();
    began = Date.now();
  }
  await giveWay();
  ranked.sort((one, other) => one.cost - other.cost);
  return ranked.slice(0, count).map(({ record }) => record);
}

/** The characters that the lines look like, the likeliest first. */
export async function matchInk(model: InkModel, lines: readonly Line[]): Promise<string[]> {
  if (lines.length === 0) return [];
  // The press that asked is drawn first.
  await giveWay();
  const shape = shapeOf(lines);
  const alike = [...model.records].flatMap(([count, records]) =>
    Math.abs(count - lines.length) <= STROKES_OFF ? records : [],
  );
  const coarse = (record: number) => mapDistance(model, record, shape);
  const fine = (record: number) => pairingCost(model, record, shape) + MAP_WEIGHT * coarse(record);
  const records = await best(await best(alike, FINALISTS, coarse), CANDIDATES, fine);
  return records.map((record) => characterAt(model, record));
}
