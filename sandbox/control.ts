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

/** The sandbox's switches for whoever sits in front of a running one; tests use its objects. */
export function controlRoutes(app: Routes, backend: Backend): void {
  const { switches, sessions, codes, world } = backend;
  const post = <T>(path: string, schema: z.ZodType<T>, apply: (body: T) => unknown) =>
    app.post(`${CONTROL_PATH}/${path}`, async (c) => ok(c, apply(await bodyOf(c, schema))));

  app.get(`${CONTROL_PATH}/calls`, (c) => ok(c, switches.calls));
  app.get(`${CONTROL_PATH}/outbox`, (c) => ok(c, codes.outbox));
  app.post(`${CONTROL_PATH}/reset`, (c) => ok(c, switches.reset()));

  post('rules', callRule, (body) => switches.add(body));
  post('tokens', tokens, ({ seconds, expire, revoke }) => {
    if (seconds !== undefined) sessions.accessSeconds = seconds;
    if (expire) sessions.expireAccess();
    if (revoke) sessions.close(() => true, revoke);
  });
  post('version', versionSwitch, (body) => {
    world.platform.version = body;
  });
  post('tabs', tabsSwitch, (body) => world.platform.setTabs(body));
  post('features', featureSwitch, (body) => world.platform.setFeatures(body));
  post('install-referral', z.strictObject({ inviter: z.string().optional() }), ({ inviter }) =>
    world.referrals.plantInstall(inviter),
  );
}
