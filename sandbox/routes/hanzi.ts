/*
 * Answers lookups and searches in the character dictionary and serves its sample photos. The query
 * text is parsed by queryOf, the world finds the entries, and pageOf cuts long lists into pages.
 * No route here changes any state.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import { isHanScript, isHanzi } from '../../src/hanzi/letters/hanLetters';
import { Failure, ok } from '../answers';
import type { Backend, Routes } from '../backend';
import { sendBytes } from '../media/sendBytes';
import { samplePhoto } from '../world/hanzi/samplePhotos';

const DICTIONARY = '/api/v1/content/chinese-dictionary';

/**
 * Query values arrive as text, so they are coerced: 20 as text becomes the number 20, while 2.5 or
 * abc is refused.
 */
const whole = z.coerce.number().int();
const paging = { offset: whole.min(0).default(0), limit: whole.min(1).max(100).default(20) };

/**
 * Keys outside the shape are dropped without complaint. A value that does not fit ends the request
 * with INVALID_ARGUMENT and a readable reason.
 */
function queryOf<Shape extends z.ZodRawShape>(c: Context, shape: Shape) {
  const query = z.object(shape).safeParse(c.req.query());
  if (!query.success) throw new Failure('INVALID_ARGUMENT', z.prettifyError(query.error));
  return query.data;
}

/**
 * With 45 items and a limit of 20, offset 20 has more to come (40 < 45), while offset 40 returns
 * the last 5 and has none (60 < 45 fails). An offset past the end gives an empty page.
 */
const pageOf = <Item>(all: Item[], { offset, limit }: { offset: number; limit: number }) => ({
  items: all.slice(offset, offset + limit),
  total: all.length,
  offset,
  limit,
  hasMore: offset + limit < all.length,
});

/** The character dictionary. Guests may read all of it. */
export function hanziRoutes(app: Routes, { world }: Backend): void {
  app.get(`${DICTIONARY}/lookup`, (c) =>
    ok(c, world.hanzi.lookup(queryOf(c, { character: z.string().refine(isHanzi) }).character)),
  );

  app.get(`${DICTIONARY}/search`, (c) => {
    const asked = queryOf(c, { pinyin: z.string(), ...paging });
    return ok(c, pageOf(world.hanzi.search(asked.pinyin), asked));
  });

  app.get(`${DICTIONARY}/radicals`, (c) => ok(c, { items: world.hanzi.radicals() }));

  app.get(`${DICTIONARY}/by-radical`, (c) => {
    const asked = queryOf(c, {
      radical: z.string().refine(isHanScript),
      strokeCount: whole.min(1).max(100).optional(),
      ...paging,
    });
    // strokeCount stays undefined when it is not asked for and is passed on like that.
    return ok(c, pageOf(world.hanzi.byRadical(asked.radical, asked.strokeCount), asked));
  });

  app.get('/api/v1/sample-photos/:name', (c) => {
    // The ending is optional, as it is removed before the name is looked up.
    const photo = samplePhoto(c.req.param('name').replace(/\.png$/, ''));
    if (!photo) throw new Failure('NOT_FOUND', 'No such photo.');
    return sendBytes(c, photo, 'image/png');
  });
}
