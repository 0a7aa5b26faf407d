import type { Context } from 'hono';
import { Failure } from '../answers';
import type { Backend, Routes } from '../backend';
import { pictureOf } from '../pictures/library';
import { speechOf } from '../pictures/speech';

/** Pictures and sounds, made on the spot. */
export function pictureRoutes(app: Routes, _backend: Backend): void {
  app.get('/api/v1/social/public-images/:id', (c) => {
    const picture = pictureOf(c.req.param('id'));
    if (!picture) throw new Failure('NOT_FOUND', 'No such picture.');
    return send(c, picture, 'image/png');
  });

  app.get('/api/v1/media/speech/:text{.+\\.wav}', (c) =>
    send(c, speechOf(c.req.param('text').slice(0, -4)), 'audio/wav'),
  );
}

/** Players ask for a piece of a sound; the rest of the world takes the whole. */
function send(c: Context, data: Uint8Array<ArrayBuffer>, type: string): Response {
  const headers = {
    'content-type': type,
    'accept-ranges': 'bytes',
    'cache-control': 'public, max-age=86400',
  };
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(c.req.header('range') ?? '') ?? [];
  if (from === undefined || (!from && !to)) return c.body(data, 200, headers);
  const start = from ? Number(from) : Math.max(0, data.length - Number(to));
  const end = from && to ? Math.min(Number(to), data.length - 1) : data.length - 1;
  if (start > end) return c.body(null, 416, { 'content-range': `bytes */${data.length}` });
  return c.body(data.slice(start, end + 1), 206, {
    ...headers,
    'content-range': `bytes ${start}-${end}/${data.length}`,
  });
}
