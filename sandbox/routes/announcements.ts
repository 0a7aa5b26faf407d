/*
 * Lists announcements for the platform and region in the query, and lets switches publish,
 * withdraw or bulk-fill them in the same world.announcements.
 */
import { z } from 'zod';
import { ok } from '../answers';
import type { Backend, Routes } from '../backend';
import { addSwitch } from '../control';

const news = z.strictObject({
  title: z.string().min(1),
  content: z.string().min(1),
  seconds: z.number().positive().max(1e9).optional(),
  platform: z.enum(['android', 'ios']).optional(),
  region: z.string().optional(),
});

export function announcementRoutes(app: Routes, { world, clock }: Backend): void {
  app.get('/api/v1/platform/announcements', (c) => {
    const { client_platform, region_code } = c.req.query();
    return ok(c, { announcements: world.announcements.listed(client_platform, region_code) });
  });

  // Turns a lifetime into an end time on the sandbox clock: 30 seconds gives now plus 30,000
  // milliseconds. Without seconds, endsAt stays undefined. Zero cannot reach this point, as the
  // schema wants a positive number.
  addSwitch(app, 'announcements/publish', news, ({ seconds, ...rest }) =>
    world.announcements.publish({ ...rest, endsAt: seconds && clock.now() + seconds * 1000 }),
  );
  addSwitch(app, 'announcements/withdraw', z.strictObject({ id: z.string() }), ({ id }) =>
    world.announcements.withdraw(id),
  );
  addSwitch(app, 'announcements/fill', z.unknown(), () => world.announcements.fill());
}
