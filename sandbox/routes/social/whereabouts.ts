/*
 * Serves the caller's shared location and its consent, distances to other profiles, and lookups of
 * regions and places. Writes to the location carry a consent version and are answered with the
 * state read afterwards. The lookups demand a caller too, but the account has no part in what they
 * return.
 */
import { z } from 'zod';
import { SOCIAL_PATH } from '../../../src/social/api/socialRequests';
import { bodyOf, checked, Failure, ok } from '../../answers';
import { type Backend, callerOf, type Routes } from '../../backend';
import { places } from '../../world/social/places';
import { regions } from '../../world/social/regions';

/**
 * A plain shape and not a schema, so it can be spread into `sample` and also wrapped in a strict
 * object for the `move` act of the social switches.
 */
export const position = {
  latitude: z.number().min(-90).max(90),
  longitude: z.number().min(-180).max(180),
};

const name = z.string().nullable();

/**
 * An accuracy above 5000 is refused, not cut down. `sampled_at` must end in `Z`, as Zod takes no
 * other offset by default. `geography` may be missing, but once given it needs all three names,
 * each of which may be `null`.
 */
const sample = z.strictObject({
  ...position,
  accuracy_m: z.number().min(0).max(5000),
  sampled_at: z.iso.datetime(),
  geography: z.strictObject({ country_code: name, region: name, city: name }).exactOptional(),
  consent_version: z.int().min(0),
});

const language = z.enum(['zh', 'lo']);

/**
 * Query values arrive as text, so `'20'` is made a number before its range is tested. The object
 * is not strict: unknown query keys are dropped without an error.
 */
const regionQuery = z.object({
  parent: z.string().default(''),
  q: z.string().default(''),
  offset: z.coerce.number().int().min(0).default(0),
  limit: z.coerce.number().int().min(1).max(100).default(100),
});

/** The shared location, distances, and the places and regions that filters point to. */
export function whereaboutsRoutes(app: Routes, backend: Backend): void {
  const { world } = backend;

  app.get(`${SOCIAL_PATH}/me/location`, (c) =>
    ok(c, world.social.locations.state(callerOf(backend, c).account.id)),
  );

  app.post(`${SOCIAL_PATH}/me/location/consent`, async (c) => {
    const { id } = callerOf(backend, c).account;
    const consent = z.strictObject({ enabled: z.boolean(), expected_version: z.int().min(0) });
    const { enabled, expected_version } = await bodyOf(c, consent);
    world.social.locations.consent(id, enabled, expected_version);
    return ok(c, world.social.locations.state(id));
  });

  app.post(`${SOCIAL_PATH}/me/location`, async (c) => {
    const { id } = callerOf(backend, c).account;
    const body = await bodyOf(c, sample);
    world.social.locations.upload(id, body, body.consent_version);
    return ok(c, world.social.locations.state(id));
  });

  app.post(`${SOCIAL_PATH}/distances`, async (c) => {
    const { id } = callerOf(backend, c).account;
    const body = await bodyOf(c, z.strictObject({ profile_ids: z.array(z.string()).max(20) }));
    const { profiles, locations } = world.social;
    // An unknown profile does not fail the request but is marked `unavailable`. The answer
    // therefore has one item for each id asked for, in the same order.
    const items = body.profile_ids.map((profileId) => {
      const other = profiles.byId(profileId)?.accountId;
      const distance = other ? locations.distance(id, other) : { status: 'unavailable' };
      return { profile_id: profileId, distance };
    });
    return ok(c, { items });
  });

  app.get(`${SOCIAL_PATH}/partner-regions`, (c) => {
    callerOf(backend, c);
    const { parent, q, offset, limit } = checked(regionQuery, c.req.query());
    const found = regions.list(parent, q);
    // With 250 regions and a limit of 100, offset 100 ends at 200 and names 200 as the next
    // offset. Offset 200 ends at 300, past the list, so `has_more` is false and `next_offset` is
    // `null`.
    const end = offset + limit;
    const has_more = end < found.length;
    return ok(c, { items: found.slice(offset, end), has_more, next_offset: has_more ? end : null });
  });

  // Both prefixes get the same two routes. `search` has to be registered before `:id`, because
  // Hono tries handlers in the order they were added and would otherwise take the word for an id.
  for (const base of [`${SOCIAL_PATH}/partners/places`, `${SOCIAL_PATH}/dates/places`]) {
    app.get(`${base}/search`, (c) => {
      callerOf(backend, c);
      const wanted = checked(language, c.req.query('language'));
      return ok(c, { items: places.search(c.req.query('q') ?? '', wanted) });
    });

    app.get(`${base}/:id`, (c) => {
      callerOf(backend, c);
      const place = places.byId(c.req.param('id'), checked(language, c.req.query('language')));
      if (!place) throw new Failure('NOT_FOUND', 'No such place.');
      return ok(c, { place });
    });
  }
}
