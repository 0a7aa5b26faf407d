/*
 * Serves the advertising slot to the phone and lets a control switch steer it. Each of the three
 * phone routes resolves the caller first, then checks the query or body, and hands the account's
 * id with the checked values to world.advertising. The switch and the reading work on that same
 * object, so they act on the state the routes answer from.
 */
import { z } from 'zod';
import { bodyOf, checked, ok } from '../answers';
import { type Backend, callerOf, type Routes } from '../backend';
import { addReading, addSwitch } from '../control';
import { CAMPAIGNS } from '../world/translation/advertising';

const BASE = '/api/v1/advertising';

const context = z.strictObject({
  locale: z.enum(['zh', 'lo']),
  platform: z.enum(['android', 'ios']),
  visit_id: z.guid(),
  region_code: z.string().optional(),
});

const click = z.strictObject({
  impression_token: z.string(),
  click_id: z.guid(),
  sequence: z.int().positive(),
  occurred_at: z.iso.datetime(),
});

/**
 * Only the id of an event is checked. Its other fields pass through as they came, and a batch
 * holds 1 to 50 events.
 */
const upload = z.strictObject({
  events: z
    .array(z.looseObject({ id: z.string() }))
    .min(1)
    .max(50),
});

/**
 * Strict, because the switch copies these keys by name onto world.advertising. A key left out
 * keeps the present value, while a null for serving is written.
 */
const wishes = z.strictObject({
  serving: z
    .enum([...CAMPAIGNS, 'none'])
    .nullable()
    .optional(),
  brokenPicture: z.boolean().optional(),
  pageUrl: z.string().optional(),
  revise: z.enum(CAMPAIGNS).optional(),
});

/** The one advertising slot of the translation hub. */
export function advertisingRoutes(app: Routes, backend: Backend): void {
  const { world } = backend;

  app.get(`${BASE}/current`, (c) => {
    const { account } = callerOf(backend, c);
    const { visit_id, locale } = checked(context, c.req.query());
    return ok(c, world.advertising.current(account.id, visit_id, locale));
  });

  app.post(`${BASE}/click`, async (c) => {
    const { account } = callerOf(backend, c);
    return ok(c, world.advertising.click(account.id, await bodyOf(c, click)));
  });

  app.post(`${BASE}/events`, async (c) => {
    const { account } = callerOf(backend, c);
    return ok(c, world.advertising.record(account.id, (await bodyOf(c, upload)).events));
  });

  addReading(app, 'advertising/events', () => world.advertising.events);
  // Taking revise out matters: left among the switches, Object.assign would overwrite the revise
  // method with a string just before it is called.
  addSwitch(app, 'advertising', wishes, ({ revise, ...switches }) => {
    Object.assign(world.advertising, switches);
    if (revise) world.advertising.revise(revise);
  });
}
