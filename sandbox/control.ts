import { z } from 'zod';
import { bodyOf, ok } from './answers';
import type { Backend, Routes } from './backend';
import { callRule } from './switches';
import { featureSwitch, tabsSwitch, versionSwitch } from './world/platform';

/** Where the switches live; the real API has nothing there. */
export const CONTROL_PATH = '/__sandbox';

const tokens = z.strictObject({
  seconds: z.number().positive().optional(),
  expire: z.boolean().optional(),
  revoke: z.enum(['SESSION_REVOKED', 'SESSION_EXPIRED', 'DEVICE_REVOKED']).optional(),
});

const leap = z.strictObject({ advanceSeconds: z.number().nonnegative().max(1e9) });

/** `POST /__sandbox/<path>`: applies a checked body and answers what that gives. */
export function addSwitch<Body>(
  app: Routes,
  path: string,
  schema: z.ZodType<Body>,
  apply: (body: Body) => unknown,
): void {
  app.post(`${CONTROL_PATH}/${path}`, async (c) => ok(c, await apply(await bodyOf(c, schema))));
}

/** `GET /__sandbox/<path>`: shows something that the API keeps to itself. */
export function addReading(app: Routes, path: string, read: () => unknown): void {
  app.get(`${CONTROL_PATH}/${path}`, (c) => ok(c, read()));
}

/** The sandbox's switches for whoever sits in front of a running one; tests use its objects. */
export function controlRoutes(app: Routes, backend: Backend): void {
  const { clock, switches, sessions, codes, world } = backend;

  // An empty page of the app's origin, from which a journey prepares the app's storage.
  app.get(`${CONTROL_PATH}/blank`, (c) => c.html('<link rel="icon" href="data:,">'));
  addReading(app, 'calls', () => switches.calls);
  addReading(app, 'outbox', () => codes.outbox);
  app.post(`${CONTROL_PATH}/reset`, (c) => ok(c, switches.reset()));

  addSwitch(app, 'clock', leap, ({ advanceSeconds }) => {
    clock.advance(Math.round(advanceSeconds * 1000));
    return { now: clock.iso() };
  });
  addSwitch(app, 'rules', callRule, (body) => switches.add(body));
  addSwitch(app, 'tokens', tokens, ({ seconds, expire, revoke }) => {
    if (seconds !== undefined) sessions.accessSeconds = seconds;
    if (expire) sessions.expireAccess();
    if (revoke) sessions.close(() => true, revoke);
  });
  addSwitch(app, 'version', versionSwitch, (body) => {
    world.platform.version = body;
  });
  addSwitch(app, 'tabs', tabsSwitch, (body) => world.platform.setTabs(body));
  addSwitch(app, 'features', featureSwitch, (body) => world.platform.setFeatures(body));
  addSwitch(
    app,
    'install-referral',
    z.strictObject({ inviter: z.string().optional() }),
    ({ inviter }) => world.referrals.plantInstall(inviter),
  );
}
