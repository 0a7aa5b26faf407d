// Writing a photo's Base64 as JSON in one go keeps a tap waiting. Such a body is written in pieces,
// with a turn for the interface between them; joined, they are what JSON.stringify gives.
import { runWhenIdle } from '../../platform/idle';

const LONG = 1_000_000;
const SLICE = 262_144;
/** A screen that never rests must not hold an upload back. */
const LONGEST_REST_MS = 16;

const endsInHalfPair = /[\uD800-\uDBFF]$/;
const isLong = (value: unknown): value is string =>
  typeof value === 'string' && value.length > LONG;

export function holdsLongText(body: unknown): body is object {
  return body instanceof Object && !Array.isArray(body) && Object.values(body).some(isLong);
}

export async function jsonPieces(body: object): Promise<string[]> {
  const pieces = ['{'];
  for (const [name, value] of Object.entries(body)) {
    const opening = isLong(value) ? '"' : (JSON.stringify(value) as string | undefined);
    if (opening === undefined) continue;
    pieces.push(`${pieces.length > 1 ? ',' : ''}${JSON.stringify(name)}:${opening}`);
    if (isLong(value)) pieces.push(...(await escaped(value)), '"');
  }
  return [...pieces, '}'];
}

async function escaped(text: string): Promise<string[]> {
  const pieces: string[] = [];
  for (let at = 0; at < text.length; ) {
    await new Promise<void>((resolve) => runWhenIdle(resolve, LONGEST_REST_MS));
    const end = at + SLICE + Number(endsInHalfPair.test(text.charAt(at + SLICE - 1)));
    pieces.push(JSON.stringify(text.slice(at, end)).slice(1, -1));
    at = end;
  }
  return pieces;
}
