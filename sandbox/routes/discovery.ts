/*
 * Serves the discovery pages, impressions, partner settings and preferences, and adds switches and
 * a reading for the same state. A route finds the caller's account, checks the input against a
 * schema and leaves the work to world.discovery or its wishes. Both kinds of settings are saved
 * together with the version that the client expects, and are read back for the answer.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import { SOCIAL_PATH } from '../../src/social/api/socialRequests';
import { bodyOf, checked, ok } from '../answers';
import { accountOf, type Backend, callerOf, type Routes } from '../backend';
import { addReading, addSwitch } from '../control';

const age = z.int().min(18).max(100);
/**
 * With exactOptional a key may be missing, but a key that is present with the value undefined is
 * refused.
 */
const ages = { age_min: age.exactOptional(), age_max: age.exactOptional() };
const gender = z.enum(['male', 'female', 'other']);
const name = z.string().trim().min(1).exactOptional();
const expected_version = z.int().min(0);

/**
 * A missing bound counts as the end of the allowed range. An age_min of 30 alone is compared with
 * 100 and passes, while 40 with an age_max of 30 fails.
 */
const listFilters = z
  .strictObject({ ...ages, gender: gender.exactOptional(), region: name, language: name })
  .refine(({ age_min = 18, age_max = 100 }) => age_min <= age_max, 'The ages are out of order.');

/**
 * Each mode has its own strict shape, so filters sent with single mode are refused instead of
 * ignored.
 */
const discovery = z.discriminatedUnion('mode', [
  z.strictObject({ mode: z.literal('single'), surface: z.literal('partner'), cursor: name }),
  z.strictObject({ mode: z.literal('list'), filters: listFilters, cursor: name }),
]);

const impression = z.strictObject({ recommendation_key: z.string(), impression_id: z.guid() });

/** Members that the backend does not know are kept as they come. */
const partnerSettings = z.looseObject({
  expected_version,
  filters: z.looseObject({
    ...ages,
    gender: gender.exactOptional(),
    place_id: name,
    region: z.strictObject({ country: z.string(), admin1: name, city: name }).exactOptional(),
    max_distance_km: z.int().min(1).max(100).exactOptional(),
  }),
  sort: z.enum(['default', 'online', 'popular', 'new']).default('default'),
  hide_age: z.boolean().exactOptional(),
  hide_location: z.boolean().exactOptional(),
});

/**
 * Unlike partnerSettings, this refuses unknown members. Both ages must be sent, with null allowed
 * as a value.
 */
const preferences = z.strictObject({
  expected_version,
  min_age: age.nullable(),
  max_age: age.nullable(),
  genders: z.array(gender),
  countries: z.array(z.string().regex(/^[A-Z]{2}$/)),
  goals: z.array(z.string().min(1)),
});

export function discoveryRoutes(app: Routes, backend: Backend): void {
  const { world } = backend;
  const viewerOf = (c: Context) => callerOf(backend, c).account.id;

  app.post(`${SOCIAL_PATH}/discovery`, async (c) => {
    const viewer = viewerOf(c);
    // The header is required: when it is missing, undefined fails the GUID check before the body
    // is read.
    const key = checked(z.guid(), c.req.header('idempotency-key'));
    return ok(c, world.discovery.page(viewer, await bodyOf(c, discovery), key));
  });

  app.post(`${SOCIAL_PATH}/profiles/:id/impressions`, async (c) => {
    const viewer = viewerOf(c);
    const { recommendation_key, impression_id } = await bodyOf(c, impression);
    world.discovery.noteImpression(viewer, c.req.param('id'), recommendation_key, impression_id);
    return ok(c);
  });

  const SETTINGS = `${SOCIAL_PATH}/me/partner-settings`;
  app.get(SETTINGS, (c) => ok(c, world.discovery.wishes.settingsOf(viewerOf(c))));
  app.post(SETTINGS, async (c) => {
    const viewer = viewerOf(c);
    // The version is split off because it is an argument of its own to the save and must not end
    // up among the stored settings. Unknown members stay in the rest and are passed along.
    const { expected_version: version, ...settings } = await bodyOf(c, partnerSettings);
    world.discovery.wishes.saveSettings(viewer, settings, version);
    // Reads the settings again after the save, so the answer has the same form as that of the GET
    // route.
    return ok(c, world.discovery.wishes.settingsOf(viewer));
  });

  const PREFERENCES = `${SOCIAL_PATH}/me/preferences`;
  app.get(PREFERENCES, (c) => ok(c, world.discovery.wishes.preferencesOf(viewerOf(c))));
  app.post(PREFERENCES, async (c) => {
    const viewer = viewerOf(c);
    const { expected_version: version, ...wanted } = await bodyOf(c, preferences);
    world.discovery.wishes.savePreferences(viewer, wanted, version);
    return ok(c, world.discovery.wishes.preferencesOf(viewer));
  });

  addSwitch(app, 'discovery/expire', z.strictObject({}), () => world.discovery.expireRuns());
  // Here who is first resolved to an account through accountOf, since moveVersion takes the
  // account's id.
  addSwitch(app, 'discovery/move-version', z.strictObject({ who: z.string() }), ({ who }) =>
    world.discovery.wishes.moveVersion(accountOf(backend, who).id),
  );
  // Spread into an array because JSON would turn a bare iterator into an empty object.
  addReading(app, 'discovery/impressions', () => [...world.discovery.impressions.values()]);
}
