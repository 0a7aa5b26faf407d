// A cursor holds the place of a page's last item in the list's order, not a count. So the next page
// neither repeats nor skips anything when items have come or gone meanwhile.
import type { Context } from 'hono';
import { z } from 'zod';
import { Failure } from './answers';

/** Compared entry by entry, lowest first; the last entry tells equals apart. Newest first: `[-at, id]`. */
export type Place = readonly (number | string)[];

/** Without one, a list keeps its order and is paged by position: for lists that never change. */
export type Order<Item> = (item: Item, index: number) => Place;

export interface PageWish {
  cursor?: string | null | undefined;
  limit?: number | undefined;
}

const USUAL = 20;
const LARGEST = 100;
const place = z.array(z.union([z.number(), z.string()]));

function compare(left: Place, right: Place): number {
  for (const [index, entry] of left.entries()) {
    const other = right[index];
    if (other === undefined) return 1;
    if (entry !== other) return entry < other ? -1 : 1;
  }
  return left.length - right.length;
}

function placeIn(cursor: string): Place {
  try {
    return place.parse(JSON.parse(Buffer.from(cursor, 'base64url').toString()));
  } catch {
    throw new Failure('INVALID_ARGUMENT', 'No page gave this cursor.');
  }
}

function wishOf(asked: Context | PageWish): PageWish {
  if (!('req' in asked)) return asked;
  const { cursor, limit } = asked.req.query();
  return { cursor, limit: limit === undefined ? undefined : Number(limit) };
}

/** `{ items, nextCursor }`, as the learning lists answer. Reads `cursor` and `limit` of the query. */
export function camelPage<Item>(
  asked: Context | PageWish,
  all: readonly Item[],
  order: Order<Item> = (_, index) => [index],
): { items: Item[]; nextCursor: string | null } {
  const { cursor, limit = USUAL } = wishOf(asked);
  if (!Number.isInteger(limit) || limit < 1 || limit > LARGEST) {
    throw new Failure('INVALID_ARGUMENT', `A page holds 1 to ${LARGEST} items.`);
  }
  const after = cursor ? placeIn(cursor) : null;
  const rest = all
    .map((item, index) => ({ item, place: order(item, index) }))
    .filter((entry) => !after || compare(entry.place, after) > 0)
    .sort((left, right) => compare(left.place, right.place));
  const last = rest.length > limit ? rest[limit - 1] : undefined;
  return {
    items: rest.slice(0, limit).map(({ item }) => item),
    nextCursor: last ? Buffer.from(JSON.stringify(last.place)).toString('base64url') : null,
  };
}

/** `{ items, next_cursor }`. */
export function snakePage<Item>(
  asked: Context | PageWish,
  all: readonly Item[],
  order?: Order<Item>,
): { items: Item[]; next_cursor: string | null } {
  const { items, nextCursor } = camelPage(asked, all, order);
  return { items, next_cursor: nextCursor };
}

/** `{ items, pagination: { has_more, next_cursor } }`, as the social lists answer. */
export function socialPage<Item>(
  asked: Context | PageWish,
  all: readonly Item[],
  order?: Order<Item>,
): { items: Item[]; pagination: { has_more: boolean; next_cursor: string | null } } {
  const { items, nextCursor } = camelPage(asked, all, order);
  return { items, pagination: { has_more: nextCursor !== null, next_cursor: nextCursor } };
}
