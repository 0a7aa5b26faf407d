/*
 * Turns a proof of identity, be it a password, a provider credential or a one-time code, into a
 * token pair. A password leads straight to `open`, while providers, phone codes and email
 * registration pass through `enter`, which signs in to a found account or creates one and then
 * calls `open`. The handlers share the backend's accounts, sessions and codes. A code is checked
 * first and spent with `use()` only after the steps that may refuse the request.
 */
import { z } from 'zod';
import type { TokenPair } from '../../src/startup/identity/schemas';
import { bodyOf, checked, Failure, ok } from '../answers';
import { assertActive, type Backend, callerOf, type Routes } from '../backend';
import {
  type Direction,
  device,
  direction,
  email,
  type LoginDevice,
  otp,
  password,
  phone,
  type SocialCredential,
  socialCredential,
} from '../requests';
import type { Account } from '../world/accounts';
import { identityName } from '../world/credentials';

const PATH = '/api/v1/identity';

const entry = {
  device: device.optional(),
  learning_direction: direction.optional(),
  referral_confirmation_token: z.string().optional(),
};

interface Entry {
  device?: LoginDevice | undefined;
  learning_direction?: Direction | undefined;
  referral_confirmation_token?: string | undefined;
}

/** Ways in: signing in and up, the codes for it, a forgotten password. */
export function identityRoutes(app: Routes, backend: Backend): void {
  const { world, sessions, codes } = backend;
  const { accounts, referrals } = world;

  /** Signs in on a phone and remembers the phone. */
  function open(account: Account, phoneInHand: LoginDevice | undefined): TokenPair {
    // Comes first, so that a refusal here leaves the device list and the sessions untouched.
    assertActive(account);
    if (phoneInHand) {
      const id = phoneInHand.installation_id;
      const known = account.devices.find((item) => item.installation_id === id);
      // Built afresh, not merged with the known record: a key or name that is missing now becomes
      // null, and `revoked` goes back to false.
      const record = {
        installation_id: id,
        platform: phoneInHand.platform,
        device_key: phoneInHand.device_key ?? null,
        device_name: phoneInHand.device_name ?? null,
        last_seen_at: new Date(backend.now()).toISOString(),
        revoked: false,
      };
      // The phone moves to the front and its older record is dropped, so [A, B] becomes [B, A]
      // when B signs in. For a new phone `known` is undefined and the filter drops nothing.
      account.devices = [record, ...account.devices.filter((item) => item !== known)];
    }
    return sessions.open(account.id, phoneInHand?.installation_id ?? null);
  }

  /** Signs in to the account that was found, or makes one once its learning direction is known. */
  function enter(found: Account | undefined, body: Entry, made: Partial<Account>): TokenPair {
    const wanted = body.learning_direction;
    if (found) {
      // A returning account may leave the direction out; only one that differs from what it learns
      // is refused.
      if (wanted && wanted.learning_language !== found.learns) {
        throw new Failure('LEARNING_DIRECTION_IMMUTABLE', 'The account learns the other language.');
      }
      return open(found, body.device);
    }
    // Thrown before anything is created, so the client can ask for the direction and send the
    // request again.
    if (!wanted) throw new Failure('LEARNING_DIRECTION_REQUIRED', 'Nobody has this identity yet.');
    // Resolved before the account is made, so that a failure here leaves no account behind.
    const invitation = referrals.confirmed(body.referral_confirmation_token);
    const account = accounts.create({ ...made, learns: wanted.learning_language });
    if (invitation) referrals.welcome(invitation, account.displayName ?? account.number);
    return open(account, body.device);
  }

  function enterWithProvider(credential: SocialCredential, body: Entry): TokenPair {
    const name = identityName(credential);
    const account = accounts.byIdentity(credential.provider, name);
    const tokens = enter(account, body, {
      displayName: name,
      identities: { [credential.provider]: name },
    });
    // Google vouches for an address, which an account without one takes over.
    const address = `${name.toLowerCase().replace(/\s+/g, '.')}@gmail.example`;
    // Looked up again, because `account` is undefined when `enter` has just created the owner. The
    // name "Ana Maria" gives `ana.maria` as the local part of the address.
    const owner = accounts.byIdentity(credential.provider, name);
    if (credential.provider === 'google' && owner && !owner.email) {
      // An address that another account holds is left there, and the sign-in still succeeds.
      if (!accounts.byContact('email', address)) owner.email = address;
    }
    return tokens;
  }

  app.post(`${PATH}/auth/password`, async (c) => {
    const shape = z.strictObject({ identifier: z.string(), password: z.string(), device });
    const body = await bodyOf(c, shape);
    const account = accounts.byIdentifier(body.identifier);
    // An unknown identifier, an account without a password and a wrong password get the same
    // answer, which does not tell them apart.
    if (!account || account.password === null || account.password !== body.password) {
      throw new Failure('INVALID_CREDENTIAL', 'Wrong name or password.');
    }
    return ok(c, open(account, body.device));
  });

  for (const provider of ['google', 'facebook'] as const) {
    app.post(`${PATH}/auth/${provider}`, async (c) => {
      // Loose, because the provider's own fields must survive this parse to reach
      // `socialCredential` below.
      const body = await bodyOf(c, z.looseObject(entry));
      // The route's provider is spread last and so wins over a `provider` field in the body.
      return ok(c, enterWithProvider(checked(socialCredential, { ...body, provider }), body));
    });
  }

  app.post(`${PATH}/auth/phone`, async (c) => {
    const body = await bodyOf(c, z.object({ ...entry, phone, otp_code: otp }));
    const code = codes.check('login', body.phone, body.otp_code);
    const tokens = enter(accounts.byContact('phone', body.phone), body, { phone: body.phone });
    // Reached only when `enter` succeeds: a request refused for want of a direction has not spent
    // its code here.
    code.use();
    return ok(c, tokens);
  });

  app.post(`${PATH}/registration/email/request`, async (c) => {
    const body = await bodyOf(c, z.object({ email }));
    return ok(c, accepted(codes.send('registration', body.email)));
  });

  app.post(`${PATH}/registration/email/confirm`, async (c) => {
    // The later `learning_direction` and `device` replace the optional ones from `entry`, so both
    // are required here.
    const body = await bodyOf(
      c,
      z.strictObject({
        ...entry,
        email,
        token: otp,
        password,
        learning_direction: direction,
        device,
      }),
    );
    const code = codes.check('registration', body.email, body.token);
    if (accounts.byContact('email', body.email)) {
      throw new Failure('EMAIL_UNAVAILABLE', 'The address belongs to an account.');
    }
    // Passing undefined forces the creating branch; the address was found free just above.
    const tokens = enter(undefined, body, { email: body.email, password: body.password });
    code.use();
    return ok(c, tokens);
  });

  app.post(`${PATH}/phone-otp`, async (c) => {
    const purposes = z.enum(['login', 'bind_phone', 'change_phone']);
    // The phone is a plain string here, so that a malformed number gets INVALID_PHONE below and
    // not a general schema failure.
    const body = await bodyOf(c, z.object({ phone: z.string(), purpose: purposes }));
    // Signing in has no caller yet; the other two purposes change an existing account and need
    // one.
    if (body.purpose !== 'login') callerOf(backend, c);
    if (!phone.safeParse(body.phone).success) throw new Failure('INVALID_PHONE', 'No such number.');
    return ok(c, accepted(codes.send(body.purpose, body.phone)));
  });

  // The union takes the first match: a body with a valid email and a phone counts as email, and
  // the phone is stripped.
  const target = z.union([z.object({ email }), z.object({ phone })]);
  const contactOf = (body: z.infer<typeof target>) =>
    'email' in body
      ? { channel: 'email' as const, value: body.email }
      : { channel: 'phone' as const, value: body.phone };

  app.post(`${PATH}/auth/password-reset/request`, async (c) => {
    const { channel, value } = contactOf(await bodyOf(c, target));
    const known = accounts.byContact(channel, value) !== undefined;
    // Whether the contact is known goes to `send` only; the answer carries no sign of it.
    codes.send('password-reset', value, 'RATE_LIMITED', known);
    return ok(c);
  });

  app.post(`${PATH}/auth/password-reset/confirm`, async (c) => {
    // The body is parsed twice, since `target` strips the token and the password that the second
    // shape picks out.
    const { channel, value } = contactOf(await bodyOf(c, target));
    const body = await bodyOf(c, z.object({ token: otp, new_password: password }));
    const code = codes.check('password-reset', value, body.token);
    const account = accounts.byContact(channel, value);
    // Answers as for a wrong code, without saying that the account is missing.
    if (!account) throw new Failure('OTP_INVALID', 'Wrong code.');
    code.use();
    account.password = body.new_password;
    // Ends the account's sessions on all phones, so the new password is needed to go on.
    sessions.close((session) => session.accountId === account.id);
    return ok(c);
  });
}

const accepted = (seconds: number) => ({ status: 'accepted', retry_after_seconds: seconds });
