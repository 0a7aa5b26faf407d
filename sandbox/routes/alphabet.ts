/*
 * Serves the published letters and their recordings, and registers switches that alter the
 * alphabet or the course content behind it. The two phone routes do not look up a caller. The
 * switches write straight into the shared world objects.
 */
import { z } from 'zod';
import { ok } from '../answers';
import type { Backend, Routes } from '../backend';
import { addSwitch } from '../control';

const LETTERS = '/api/v1/content/letters';

const letter = z.string();

export function alphabetRoutes(app: Routes, { world }: Backend): void {
  app.get(LETTERS, (c) => {
    const wanted = c.req.query('classification');
    const items = world.alphabet.published();
    // Without a classification, or with an empty one, the whole published list is returned.
    // Otherwise the match is exact.
    return ok(c, { items: items.filter((one) => !wanted || one.classification === wanted) });
  });

  app.get(`${LETTERS}/:id/audio`, (c) => ok(c, world.alphabet.audio(c.req.param('id'))));

  addSwitch(app, 'alphabet/change-ipa', z.strictObject({ letter, ipa: z.string() }), (body) => {
    world.alphabet.named(body.letter).phonetic = body.ipa;
  });
  addSwitch(app, 'alphabet/withdraw-recording', z.strictObject({ letter }), (body) => {
    world.alphabet.named(body.letter).audio = 'no_audio';
  });
  // Zero is allowed as a limit, negative counts are not.
  addSwitch(app, 'alphabet/publish-only', z.strictObject({ count: z.int().min(0) }), (body) => {
    world.alphabet.limit = body.count;
  });
  addSwitch(
    app,
    'alphabet/mute-line',
    z.strictObject({ contentId: z.guid(), muted: z.boolean().default(true) }),
    ({ contentId, muted }) => {
      world.content.published(contentId).audio = muted ? 'unavailable' : 'available';
    },
  );
  addSwitch(app, 'alphabet/list-dialogues', z.strictObject({ listed: z.boolean() }), (body) => {
    for (const course of world.content.courses.all) {
      // The flag is inverted: listed false sets withdrawn to true. Courses of another presentation
      // kind are left alone.
      if (course.presentationKind === 'situational_dialogue') course.withdrawn = !body.listed;
    }
  });
}
