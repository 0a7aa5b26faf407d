import { z } from 'zod';
import type { Backend, Routes } from '../backend';
import { addSwitch } from '../control';
import { MEDIA_PATH } from '../media/Media';
import { sendBytes } from '../media/sendBytes';

const links = z.strictObject({
  seconds: z.number().positive().nullable().optional(),
  revoke: z.boolean().optional(),
});

/** What lies behind the signed addresses of all families. */
export function mediaRoutes(app: Routes, { media }: Backend): void {
  app.get(`${MEDIA_PATH}/:name`, async (c) => {
    const { bytes, contentType } = await media.open(c.req.param('name'), c.req.query());
    // From the browser's cache, an address would outlive its end.
    return sendBytes(c, bytes, contentType, 'no-store');
  });

  addSwitch(app, 'media', links, ({ seconds, revoke }) => {
    if (seconds !== undefined) media.forcedSeconds = seconds;
    if (revoke) media.revokeAll();
  });
}
