/*
 * Renews and ends sessions, and serves an account's own record, learning language and devices.
 * Refresh and logout go by the refresh token in the body, while the other routes find the account
 * through `callerOf`. Sessions and devices are tied by the installation id, which lets a phone
 * find its own entry and lets the deletion of a device end its sessions. Accounts and device
 * entries are changed in place.
 */
import { z } from 'zod';
import type { IdentityProfile } from '../../src/startup/identity/schemas';
import { bodyOf, Failure, ok } from '../answers';
import { type Backend, callerOf, type Routes } from '../backend';
import { device } from '../requests';
import { learningProfile, linkedProviders } from '../world/accounts';

const PATH = '/api/v1/identity';

/** Sessions, and what an account knows of itself and its phones. */
export function sessionRoutes(app: Routes, backend: Backend): void {
  const { sessions } = backend;

  app.post(`${PATH}/sessions/refresh`, async (c) => {
    const body = await bodyOf(c, z.object({ refresh_token: z.string() }));
    return ok(c, sessions.refresh(body.refresh_token));
  });

  app.post(`${PATH}/sessions/logout`, async (c) => {
    const body = await bodyOf(c, z.object({ refresh_token: z.string() }));
    sessions.signOut(body.refresh_token);
    return ok(c);
  });

  app.post(`${PATH}/sessions/logout-all`, (c) => {
    const { account } = callerOf(backend, c);
    // The session that sends the request matches too, so the asking phone is signed out with the
    // rest.
    sessions.close((session) => session.accountId === account.id);
    return ok(c);
  });

  app.get(`${PATH}/me`, (c) => {
    const { account } = callerOf(backend, c);
    const record: IdentityProfile & { auth_providers: string[] } = {
      user_id: account.id,
      status: 'active',
      learning_profile: learningProfile(account),
      auth_providers: [
        ...(account.phone ? ['phone'] : []),
        ...(account.email ? ['email'] : []),
        ...linkedProviders(account),
      ],
    };
    return ok(c, record);
  });

  app.post(`${PATH}/me/learning-language`, async (c) => {
    const { account } = callerOf(backend, c);
    const body = await bodyOf(c, z.object({ learning_language: z.enum(['lo', 'zh']) }));
    account.learns = body.learning_language;
    return ok(c, learningProfile(account));
  });

  app.post(`${PATH}/me/activity`, async (c) => {
    // The account is not used; the call is made for its check of the caller. The body is likewise
    // validated and then dropped.
    callerOf(backend, c);
    await bodyOf(c, z.strictObject({ foreground: z.boolean() }));
    return ok(c, { accepted: true });
  });

  app.get(`${PATH}/me/devices`, (c) => ok(c, { items: callerOf(backend, c).account.devices }));

  app.post(`${PATH}/me/current-device/identify`, async (c) => {
    const { account, session } = callerOf(backend, c);
    const body = await bodyOf(c, device.pick({ device_key: true }).required());
    // If no device entry matches the session, the key is not stored and the answer is still a
    // success.
    const current = account.devices.find((item) => item.installation_id === session.installationId);
    if (current) current.device_key = body.device_key;
    return ok(c);
  });

  app.post(`${PATH}/me/devices/:id/delete`, (c) => {
    const { account } = callerOf(backend, c);
    const found = account.devices.find((item) => item.installation_id === c.req.param('id'));
    if (!found) throw new Failure('DEVICE_NOT_FOUND', 'The account was never used there.');
    // The entry is marked, not taken out of `account.devices`.
    found.revoked = true;
    // Both tests are needed: by installation alone, sessions of other accounts on the same phone
    // would be closed as well. Logout-all passes no code, whereas this passes `DEVICE_REVOKED`
    // along.
    sessions.close(
      (session) =>
        session.accountId === account.id && session.installationId === found.installation_id,
      'DEVICE_REVOKED',
    );
    return ok(c);
  });
}
