/*
 * Answers with bytes held in memory: whole with status 200, or one span with 206 if the Range
 * header names it.
 */
import type { Context } from 'hono';
import type { Bytes } from './Media';

/** Players ask for a piece of a sound; the rest of the world takes the whole. */
export function sendBytes(
  c: Context,
  data: Bytes,
  contentType: string,
  cacheControl = 'public, max-age=86400',
): Response {
  const headers = {
    'content-type': contentType,
    'accept-ranges': 'bytes',
    'cache-control': cacheControl,
    'x-content-type-options': 'nosniff',
  };
  // Several ranges or another unit do not match and leave `from` undefined, and `bytes=-` leaves
  // both ends empty; either way the whole is sent.
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(c.req.header('range') ?? '') ?? [];
  if (from === undefined || (!from && !to)) {
    return c.body(data, 200, { ...headers, 'content-length': String(data.length) });
  }
  // Without a first number the second counts from the end: of 1000 bytes, `bytes=-200` starts at
  // 800.
  const start = from ? Number(from) : Math.max(0, data.length - Number(to));
  const end = from && to ? Math.min(Number(to), data.length - 1) : data.length - 1;
  // A start at or past the length, or `bytes=-0`, has nothing to send.
  if (start > end) return c.body(null, 416, { 'content-range': `bytes */${data.length}` });
  return c.body(data.slice(start, end + 1), 206, {
    ...headers,
    'content-length': String(end + 1 - start),
    'content-range': `bytes ${start}-${end}/${data.length}`,
  });
}
