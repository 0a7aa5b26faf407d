/*
 * Serves a public image by its id, trying uploads first and the picture library second.
 */
import { Failure } from '../answers';
import type { Backend, Routes } from '../backend';
import { sendBytes } from '../media/sendBytes';
import { pictureOf } from '../pictures/library';
import { UPLOADED_PREFIX } from '../world/social/Uploads';

/** Pictures: drawn on the spot, or uploaded, and then the same bytes in every size. */
export function pictureRoutes(app: Routes, { world }: Backend): void {
  app.get('/api/v1/social/public-images/:id', (c) => {
    const id = c.req.param('id');
    // The size suffix is cut off before the lookup, so `.avatar`, `.feed` and `.original` lead to
    // one upload; other ids skip this step.
    const uploaded =
      id.startsWith(UPLOADED_PREFIX) &&
      world.social.uploads.contentOf(id.replace(/\.(avatar|feed|original)$/, ''));
    if (uploaded) return sendBytes(c, uploaded.bytes, uploaded.contentType);
    const picture = pictureOf(id);
    if (!picture) throw new Failure('NOT_FOUND', 'No such picture.');
    return sendBytes(c, picture, 'image/png');
  });
}
