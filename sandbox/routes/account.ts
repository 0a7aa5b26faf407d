/*
 * Registers the routes by which a signed-in person reads and changes their own account. Handlers
 * find the caller, check the body and then alter the account object in place. Changes of number
 * and of sign-in methods take two requests: the first checks who is asking and stores a token for
 * ten minutes, the second redeems it. E-mail and phone rest on codes sent beforehand. Whether a
 * number, address or identity is free is checked again just before it is written, as another
 * account may have taken it in between.
 */
import { randomBytes } from 'node:crypto';
import { z } from 'zod';
import type {
  AccountNumberChangeResult,
  AccountNumberProof,
  AccountNumberRecord,
} from '../../src/account/reads/accountApi';
import type {
  LinkProof,
  LoginMethodSummary,
  PasswordCredentialSummary,
} from '../../src/startup/identity/schemas';
import { bodyOf, checked, Failure, ok } from '../answers';
import { type Backend, callerOf, type Routes } from '../backend';
import { email, otp, password, phone, proof, socialCredential } from '../requests';
import { type Account, linkedProviders, type Provider } from '../world/accounts';
import { assertOwner, identityName } from '../world/credentials';

const PATH = '/api/v1/identity/me';
const MINUTE = 60_000;
/**
 * 30 days in milliseconds, 2,592,000,000.
 */
const NUMBER_PAUSE = 30 * 24 * 60 * MINUTE;
/**
 * Counted from the start of the session, not from its last use.
 */
const RECENT = 10 * MINUTE;

/**
 * Six to twenty characters: the first a letter or underscore, then 5 to 19 more that may also be
 * digits or hyphens.
 */
const chosenNumber = z.string().regex(/^[A-Za-z_][\w-]{5,19}$/);

interface NumberProof {
  accountId: string;
  target: string;
  expiresAt: number;
}

interface MethodChange {
  accountId: string;
  provider: Provider;
  /** Null unlinks. */
  identity: string | null;
  expiresAt: number;
}

const newToken = () => randomBytes(32).toString('base64url');
const same = (left: string, right: string) => left.toLowerCase() === right.toLowerCase();

/** What a person changes about their own account: number, password, e-mail, phone, sign-in methods. */
export function accountRoutes(app: Routes, backend: Backend): void {
  const { world, codes, replays, now } = backend;
  const { accounts } = world;
  // Tokens live only in these maps, so they are lost with the process and unknown to another call
  // of accountRoutes.
  const numberProofs = new Map<string, NumberProof>();
  const methodChanges = new Map<string, MethodChange>();

  // Account number

  function numberRecord(account: Account): AccountNumberRecord {
    // A number never changed counts as free since time 0. Otherwise the pause ends exactly at
    // next: at that moment can_change is true and next_change_at is null.
    const next = account.numberChangedAt === null ? 0 : account.numberChangedAt + NUMBER_PAUSE;
    return {
      account_number: account.number,
      next_change_at: next > now() ? new Date(next).toISOString() : null,
      can_change: next <= now(),
      verification_methods: [
        ...(account.password === null ? [] : (['password'] as const)),
        ...linkedProviders(account),
      ],
      legacy_username_enabled: account.legacyName !== null,
    };
  }

  // Ownership comes before the pause, so a taken number is reported as taken even to somebody who
  // may not change yet. Finding the caller's own account is no conflict.
  function assertChangeable(account: Account, target: string): void {
    const owner = accounts.byIdentifier(target);
    if (owner && owner !== account) {
      throw new Failure('ACCOUNT_NUMBER_UNAVAILABLE', 'Somebody else has this number.');
    }
    if (!numberRecord(account).can_change) {
      throw new Failure('ACCOUNT_NUMBER_CHANGE_COOLDOWN', 'Changed less than 30 days ago.');
    }
  }

  app.get(`${PATH}/account`, (c) => ok(c, numberRecord(callerOf(backend, c).account)));

  app.post(`${PATH}/account/verify`, async (c) => {
    const { account } = callerOf(backend, c);
    const shape = z.looseObject({ method: z.string(), account_number: chosenNumber });
    const { method, account_number: target, ...shown } = await bodyOf(c, shape);
    // The loose shape lets the credential fields through in shown. The proof schemas tell their
    // kinds apart by provider, so method is passed under that name, and last, so that a provider
    // in the body cannot replace it.
    assertOwner(account, checked(proof, { ...shown, provider: method }));
    assertChangeable(account, target);
    const token = newToken();
    const expiresAt = now() + 10 * MINUTE;
    numberProofs.set(token, { accountId: account.id, target, expiresAt });
    const answer: AccountNumberProof = {
      proof_token: token,
      expires_at: new Date(expiresAt).toISOString(),
    };
    return ok(c, answer);
  });

  // The token is good only for the same account and the exact target it was issued for. It is
  // deleted at the end, so a refusal by assertChangeable leaves it usable until it expires.
  function changeNumber(
    account: Account,
    target: string,
    token: string,
  ): AccountNumberChangeResult {
    const shown = numberProofs.get(token);
    const fits = shown?.accountId === account.id && shown.target === target;
    if (!fits || shown.expiresAt <= now()) {
      throw new Failure('ACCOUNT_NUMBER_PROOF_INVALID', 'Verify again.');
    }
    // A difference in case alone is no change: going from Mali_01 to mali_01 uses up the token and
    // answers changed false, but keeps the stored spelling and starts no pause.
    const changed = !same(account.number, target);
    if (changed) {
      assertChangeable(account, target);
      account.number = target;
      account.numberChangedAt = now();
      account.legacyName = null;
    }
    numberProofs.delete(token);
    return { ...numberRecord(account), changed };
  }

  app.post(`${PATH}/account`, async (c) => {
    const { account } = callerOf(backend, c);
    const shape = z.strictObject({
      account_number: chosenNumber,
      proof_token: z.string(),
      idempotency_key: z.guid(),
    });
    const body = await bodyOf(c, shape);
    const change = () => changeNumber(account, body.account_number, body.proof_token);
    // The first run deletes the token, so simply running a repeated request again would fail. The
    // account id in the key keeps two people with equal idempotency keys apart.
    return ok(c, replays.once([account.id, 'number', body.idempotency_key], body, change));
  });

  // Password

  app.get(`${PATH}/password-credential`, (c) => {
    const { account } = callerOf(backend, c);
    const providers = linkedProviders(account);
    const summary: PasswordCredentialSummary = {
      account_number: account.number,
      username: account.legacyName,
      email: account.email,
      email_verified: account.email !== null,
      has_password: account.password !== null,
      can_set_password: account.password !== null || providers.length > 0,
      reauth_providers: providers,
    };
    return ok(c, summary);
  });

  app.post(`${PATH}/password-credential`, async (c) => {
    const { account } = callerOf(backend, c);
    const { new_password, ...shown } = await bodyOf(c, z.looseObject({ new_password: password }));
    if (account.password === null && linkedProviders(account).length === 0) {
      throw new Failure('PASSWORD_NOT_ELIGIBLE', 'Nothing shows who is asking.');
    }
    // Here provider is only a default: a body without one is read as a password proof, while one
    // that names google or facebook overrides it. An account without a password must therefore
    // prove itself through a linked provider.
    assertOwner(account, checked(proof, { provider: 'password', ...shown }));
    account.password = new_password;
    return ok(c);
  });

  // E-mail. Its form knows few codes, and takes any other for a lost answer.

  const pendingEmail = new Map<string, string>();

  function assertFreeEmail(account: Account, address: string): void {
    const owner = accounts.byContact('email', address);
    if (owner && owner !== account) {
      throw new Failure('EMAIL_UNAVAILABLE', 'The address belongs to another account.');
    }
  }

  app.post(`${PATH}/email-verifications`, async (c) => {
    const { account } = callerOf(backend, c);
    const body = await bodyOf(c, z.object({ email }));
    assertFreeEmail(account, body.email);
    codes.send(`email ${account.id}`, body.email, 'RATE_LIMITED');
    // Stored only after the send, so if that throws, an address already waiting for its code stays
    // in place.
    pendingEmail.set(account.id, body.email);
    return ok(c);
  });

  app.post(`${PATH}/email-verifications/confirm`, async (c) => {
    const { account } = callerOf(backend, c);
    const body = await bodyOf(c, z.object({ token: otp }));
    // The request carries only the code. The address is the one remembered when the code was sent,
    // so a client cannot swap it at this step.
    const address = pendingEmail.get(account.id) ?? '';
    try {
      codes.check(`email ${account.id}`, address, body.token).use();
    } catch {
      throw new Failure('INVALID_CREDENTIAL', 'Wrong or old code.');
    }
    assertFreeEmail(account, address);
    account.email = address;
    pendingEmail.delete(account.id);
    return ok(c);
  });

  app.post(`${PATH}/email/delete`, (c) => {
    callerOf(backend, c).account.email = null;
    return ok(c);
  });

  // Phone

  function takePhone(account: Account, purpose: string, number: string, code: string): void {
    // The purpose is part of the check, which keeps codes for binding and for changing apart. use
    // comes after the owner check, so a number bound elsewhere does not spend the code.
    const sent = codes.check(purpose, number, code);
    const owner = accounts.byContact('phone', number);
    if (owner && owner !== account) {
      throw new Failure('PHONE_ALREADY_BOUND', 'The number belongs to another account.');
    }
    sent.use();
    account.phone = number;
  }

  app.post(`${PATH}/phone/bind`, async (c) => {
    const { account } = callerOf(backend, c);
    const body = await bodyOf(c, z.object({ phone, otp_code: otp }));
    takePhone(account, 'bind_phone', body.phone, body.otp_code);
    return ok(c);
  });

  app.post(`${PATH}/phone/change`, async (c) => {
    const { account } = callerOf(backend, c);
    const body = await bodyOf(c, z.object({ new_phone: phone, otp_code: otp }));
    takePhone(account, 'change_phone', body.new_phone, body.otp_code);
    return ok(c);
  });

  // Google and Facebook

  app.get(`${PATH}/login-methods`, (c) => {
    const { account, session } = callerOf(backend, c);
    const summary: LoginMethodSummary = {
      account_number: account.number,
      recent: session.startedAt + RECENT > now(),
      has_password: account.password !== null,
      providers: linkedProviders(account),
    };
    return ok(c, summary);
  });

  const link = z.object({
    operation: z.literal('link'),
    target: socialCredential,
    original: proof.optional(),
  });
  const unlink = z.object({
    operation: z.literal('unlink'),
    provider: z.enum(['google', 'facebook']),
    original: proof,
  });

  app.post(`${PATH}/login-methods/prepare`, async (c) => {
    const { account, session } = callerOf(backend, c);
    const body = await bodyOf(c, z.discriminatedUnion('operation', [link, unlink]));
    const recent = session.startedAt + RECENT > now();
    // A proof that is given must hold, however fresh the session. Only linking may leave it out,
    // within ten minutes of signing in: a session begun at 9:00 can do so until just before 9:10.
    if (body.original) assertOwner(account, body.original);
    else if (!recent) throw new Failure('INVALID_CREDENTIAL', 'Show first who you are.');
    const provider = body.operation === 'link' ? body.target.provider : body.provider;
    // The null runs through to confirm, where it means removal.
    const identity = body.operation === 'link' ? identityName(body.target) : null;
    // For unlinking, the proof must come from something other than the provider being removed,
    // which shows that another way in works. Google cannot be unlinked on a Google proof, but can
    // on a password.
    if (identity !== null) assertFreeIdentity(account, provider, identity);
    else if (body.original?.provider === provider) {
      throw new Failure('VALIDATION_ERROR', 'Another way in must remain.');
    }
    const token = newToken();
    const expiresAt = now() + 10 * MINUTE;
    // The account itself stays untouched until the token is confirmed.
    methodChanges.set(token, { accountId: account.id, provider, identity, expiresAt });
    const answer: LinkProof = { proof_token: token, account_number: account.number };
    return ok(c, answer);
  });

  function assertFreeIdentity(account: Account, provider: Provider, identity: string): void {
    const owner = accounts.byIdentity(provider, identity);
    const own = account.identities[provider];
    // An account holds one identity for each provider. Linking the same one again passes, but a
    // different one is refused until the old one is unlinked.
    if ((owner && owner !== account) || (own && own !== identity)) {
      throw new Failure('IDENTITY_CONFLICT', 'This identity or its place is taken.');
    }
  }

  app.post(`${PATH}/login-methods/confirm`, async (c) => {
    const { account } = callerOf(backend, c);
    const body = await bodyOf(c, z.object({ proof_token: z.string() }));
    const change = methodChanges.get(body.proof_token);
    // An unknown token gives undefined here, which matches no account id, so it fails just like an
    // expired one or one issued to somebody else.
    if (change?.accountId !== account.id || change.expiresAt <= now()) {
      throw new Failure('INVALID_CREDENTIAL', 'Verify again.');
    }
    const { provider, identity } = change;
    if (identity === null) delete account.identities[provider];
    else {
      assertFreeIdentity(account, provider, identity);
      account.identities[provider] = identity;
    }
    methodChanges.delete(body.proof_token);
    return ok(c);
  });
}
