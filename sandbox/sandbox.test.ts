/*
 * Runs the sandbox in memory and checks the promises a client relies on: token ageing, idempotent
 * repeats, one-time codes, sign-in methods, invitations, tabs and images. A fresh sandbox is built
 * before each test around a clock the test moves by hand, so nothing waits for real time. The
 * first tests and the last ones send raw requests through one helper, while the middle group lets
 * the app's own API clients talk to the same sandbox. Several tests drop an answer on purpose to
 * show that the work was still done.
 */
import { registerAuthCallbacks } from '../src/core/http/authCallbacks';
import { connectTestBackend } from '../src/core/http/testing';
import {
  consumerCredentialApi,
  phoneCredentialApi,
  readContactMethods,
} from '../src/startup/identity/credentialApi';
import { identityApi } from '../src/startup/identity/identityApi';
import { loginMethodApi } from '../src/startup/identity/loginMethodApi';
import { createSandbox, type Sandbox } from './createSandbox';
import type { Account } from './world/accounts';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
const NONCE = 'n'.repeat(32);
const device = {
  installation_id: '11111111-1111-4111-8111-111111111111',
  platform: 'android' as const,
};

/**
 * The sandbox reads this variable through a closure, so adding to it makes time pass at once for
 * tokens, codes and limits.
 */
let clock: number;
let sandbox: Sandbox;
let learner: Account;

beforeEach(() => {
  // Date.UTC counts months from 0, so 3 is April. A fixed start keeps the computed times the same
  // on every run.
  clock = Date.UTC(2026, 3, 14, 9);
  sandbox = createSandbox({ now: () => clock });
  // This is the sandbox's own account object, not a snapshot, so tests can read a changed number
  // straight from it.
  learner = sandbox.world.accounts.all[0] as Account;
});

interface Sent {
  token?: string;
  key?: string;
}

interface Answer {
  code: string;
  status: number;
  // biome-ignore lint/suspicious/noExplicitAny: each test knows what it asked for.
  data: any;
}

/** Null when the answer got lost on the way. */
async function call(path: string, body?: object, { token, key }: Sent = {}): Promise<Answer> {
  // The body decides the method: with one it is a POST, without one a GET.
  const response = await sandbox.handle(
    new Request(`http://sandbox.test${path}`, {
      method: body ? 'POST' : 'GET',
      headers: {
        ...(token ? { authorization: `Bearer ${token}` } : {}),
        ...(key ? { 'idempotency-key': key } : {}),
      },
      ...(body ? { body: JSON.stringify(body) } : {}),
    }),
  );
  // A dropped answer is an error response, which has no JSON to read, so it must be caught before
  // json().
  if (response.type === 'error') return { code: 'LOST', status: 0, data: null };
  // The HTTP status comes last so that it wins over a status field in the body.
  return { ...(await response.json()), status: response.status };
}

/**
 * Number and password are read at the time of the call, so this still works after a test has
 * changed them.
 */
const signIn = async (account = learner) =>
  (
    await call('/api/v1/identity/auth/password', {
      identifier: account.number,
      password: account.password,
      device,
    })
  ).data;

/**
 * Yields a well-formed code that is sure to differ from the given one.
 */
const wrong = (code: string) => (code === '000000' ? '000001' : '000000');
/**
 * Phone and email codes share one outbox, so this must be read before the next request sends
 * another.
 */
const sentCode = () => sandbox.codes.outbox.at(-1)?.code ?? '';

test('an access token ages, a refresh token serves once, and a lost renewal signs nobody out', async () => {
  const refresh = (token: string) =>
    call('/api/v1/identity/sessions/refresh', { refresh_token: token });
  const me = (token: string) => call('/api/v1/identity/me', undefined, { token });
  const first = await signIn();
  expect((await me(first.access_token)).code).toBe('OK');
  clock += 16 * MINUTE;
  expect((await me(first.access_token)).code).toBe('TOKEN_EXPIRED');

  // With drop "after", the request is carried out and its answer then lost, once. That differs
  // from a request that never arrived: the server has already renewed the session.
  sandbox.switches.add({ path: '/api/v1/identity/sessions/refresh', times: 1, drop: 'after' });
  expect((await refresh(first.refresh_token)).code).toBe('LOST');
  // The client never saw the new tokens, so the old refresh token must work again here. Once the
  // second pair has been received and used, the first token is refused, yet that refusal leaves
  // the second pair alive.
  const second = (await refresh(first.refresh_token)).data;
  expect((await me(second.access_token)).code).toBe('OK');
  expect((await refresh(first.refresh_token)).code).toBe('SESSION_REVOKED');
  expect((await refresh(second.refresh_token)).code).toBe('OK');

  clock += 61 * DAY;
  // This token was already exchanged above, but after 61 days its age is what the answer names.
  expect((await refresh(second.refresh_token)).code).toBe('SESSION_EXPIRED');
});

test('the same idempotency key gives the same answer and acts once', async () => {
  const { access_token: token } = await signIn();
  const [campaign] = sandbox.world.referrals.campaigns;
  const create = (label: string, key: string) =>
    call(
      '/api/v1/rewards/referrals/links',
      { campaign_id: campaign?.id, channel_label: label },
      { token, key },
    );
  // The sample world may bring links of its own, so the test compares with a count taken
  // beforehand.
  const before = sandbox.world.referrals.links.length;
  // Sent together, so the second request may arrive while the first is still being worked on; the
  // repeat below covers the case where it has finished.
  const [once, again] = await Promise.all([create('WeChat', 'k1'), create('WeChat', 'k1')]);
  expect(again.data).toEqual(once.data);
  expect((await create('WeChat', 'k1')).data.id).toBe(once.data.id);
  expect(sandbox.world.referrals.links).toHaveLength(before + 1);
  // The same key with another label is refused rather than answered with the WeChat link. The new
  // key in the last check does make a second link, so the count has to be compared before it.
  expect((await create('LINE', 'k1')).code).toBe('CONFLICT');
  expect((await create('WeChat', 'k2')).data.id).not.toBe(once.data.id);
});

test('a number change whose answer got lost is applied, and sending it again tells so', async () => {
  const { access_token: token } = await signIn();
  const proof = await call(
    '/api/v1/identity/me/account/verify',
    { method: 'password', current_password: learner.password, account_number: 'mani_reads' },
    { token },
  );
  // Here the idempotency key travels in the body, not in the header, and it stays the same for
  // both calls.
  const change = () =>
    call(
      '/api/v1/identity/me/account',
      {
        account_number: 'mani_reads',
        proof_token: proof.data.proof_token,
        idempotency_key: '22222222-2222-4222-8222-222222222222',
      },
      { token },
    );
  sandbox.switches.add({ path: '/api/v1/identity/me/account', times: 1, drop: 'after' });
  expect((await change()).code).toBe('LOST');
  expect(learner.number).toBe('mani_reads');
  // Time moves on between the two calls, so the expected date shows which one counted: 30 days run
  // from the first, hence clock - MINUTE. Had the repeat applied the change anew, the date would
  // be a minute later.
  clock += MINUTE;
  expect((await change()).data).toEqual({
    account_number: 'mani_reads',
    next_change_at: new Date(clock - MINUTE + 30 * DAY).toISOString(),
    can_change: false,
    verification_methods: ['password', 'google'],
    legacy_username_enabled: false,
    changed: true,
  });
});

test('of the codes sent to an address the newest opens an account, once and for half an hour', async () => {
  const email = 'new.friend@example.com';
  const request = () => call('/api/v1/identity/registration/email/request', { email });
  const confirm = (code: string) =>
    call('/api/v1/identity/registration/email/confirm', {
      email,
      token: code,
      password: 'a good password',
      learning_direction: { native_language: 'lo', learning_language: 'zh' },
      device,
    });

  await request();
  const old = sentCode();
  // A second request within the same minute is refused; the clock then moves one minute, which is
  // enough.
  expect((await request()).code).toBe('OTP_RATE_LIMITED');
  clock += MINUTE;
  await request();
  // Two random codes can turn out equal. The old one would then be the valid one and open the
  // account early, so the check is skipped in that case.
  if (old !== sentCode()) expect((await confirm(old)).code).toBe('OTP_INVALID');
  // Exactly 30 minutes after it was sent the code has already expired.
  clock += 30 * MINUTE;
  expect((await confirm(sentCode())).code).toBe('OTP_EXPIRED');
  await request();
  // Tries 1 to 4 are merely wrong and the fifth locks the code, after which even the right one is
  // refused. A new code, a minute later, starts afresh.
  for (let tries = 1; tries < 5; tries++) {
    expect((await confirm(wrong(sentCode()))).code).toBe('OTP_INVALID');
  }
  expect((await confirm(wrong(sentCode()))).code).toBe('OTP_LOCKED');
  expect((await confirm(sentCode())).code).toBe('OTP_LOCKED');
  clock += MINUTE;
  await request();
  expect((await confirm(sentCode())).code).toBe('OK');
  expect((await confirm(sentCode())).code).toBe('OTP_ALREADY_USED');
  clock += MINUTE;
  await request();
  // The address has an account by now, and the caller learns of it at the confirm step.
  expect((await confirm(sentCode())).code).toBe('EMAIL_UNAVAILABLE');
});

test('a reset password ends every session, and an unknown address learns nothing', async () => {
  const { access_token: token, refresh_token } = await signIn();
  const path = '/api/v1/identity/auth/password-reset';
  // The answer is OK as for a known address; the empty outbox is the one sign that nothing was
  // sent. It has to be checked before the real request below fills it.
  expect((await call(`${path}/request`, { email: 'nobody@example.com' })).code).toBe('OK');
  expect(sandbox.codes.outbox).toHaveLength(0);
  await call(`${path}/request`, { email: learner.email });
  const body = { email: learner.email, token: sentCode(), new_password: 'better than before' };
  expect((await call(`${path}/confirm`, body)).code).toBe('OK');
  expect((await call('/api/v1/identity/me', undefined, { token })).code).toBe('SESSION_REVOKED');
  expect((await call('/api/v1/identity/sessions/refresh', { refresh_token })).code).toBe(
    'SESSION_REVOKED',
  );
  // Signs in with the password now held by the account object, so success shows that the reset
  // reached it.
  expect((await signIn()).access_token).toBeTruthy();
});

describe('with the app on the other end', () => {
  // The API clients fetch the token through the provider below at the time of each call, so a test
  // signs in as somebody by assigning this.
  let token = '';
  let disconnect: () => void;
  let unregister: () => void;

  // Jest runs the outer beforeEach first, so the sandbox exists by now, and the closure hands
  // requests to the one of the current test.
  beforeEach(() => {
    jest.spyOn(console, 'warn').mockImplementation();
    disconnect = connectTestBackend((request) => sandbox.handle(request));
    unregister = registerAuthCallbacks({
      accessTokenProvider: () => token,
      recovery: async () => false,
      version: () => 0,
      unauthorized: () => {},
    });
  });
  // Both hooks reach beyond the sandbox, so they are undone here and the tests that follow start
  // without them.
  afterEach(() => {
    unregister();
    disconnect();
    jest.restoreAllMocks();
  });

  // The part after the colon stands for the person, so the same name is the same identity each
  // time.
  const google = (name: string) => ({ credential: `sandbox-google:${name}`, nonce: NONCE });

  test('a new identity chooses a direction, comes with an invitation, and changes its ways in', async () => {
    // The refusal must not use up the identity: the same credential succeeds below once a
    // direction comes with it.
    await expect(identityApi.loginGoogle({ ...google('noy'), device })).rejects.toMatchObject({
      code: 'LEARNING_DIRECTION_REQUIRED',
    });
    const learning_direction = { native_language: 'lo', learning_language: 'zh' } as const;
    const made = await identityApi.loginGoogle({ ...google('noy'), device, learning_direction });
    token = made.access_token;
    await expect(identityApi.me(token)).resolves.toMatchObject({
      learning_profile: learning_direction,
    });

    // A sample person already uses the Facebook identity "xiaoyu", and the conflict shows at
    // prepare, before any proof token is given out. "noy" is free, so its proof can be confirmed.
    const taken = { provider: 'facebook', credential_type: 'access_token' } as const;
    const link = (name: string) =>
      loginMethodApi.prepare({
        operation: 'link',
        target: { ...taken, credential: `sandbox-facebook:${name}` },
      });
    await expect(link('xiaoyu')).rejects.toMatchObject({ code: 'IDENTITY_CONFLICT' });
    await loginMethodApi.confirm((await link('noy')).proof_token);
    await expect(loginMethodApi.read()).resolves.toMatchObject({
      providers: ['google', 'facebook'],
      recent: true,
    });
    // The account was made through Google and has no password yet, so a Google credential proves
    // who is asking.
    await consumerCredentialApi.setPassword({
      new_password: 'eight or more',
      provider: 'google',
      ...google('noy'),
    });
    await phoneCredentialApi.requestCode('+8562055501234', 'bind_phone');
    await phoneCredentialApi.bind('+8562055501234', sentCode());
    await consumerCredentialApi.requestEmailVerification('Noy@Example.com');
    // One wrong code does not spend the right one, which is accepted next. The address was typed
    // with capitals and reads back in lower case.
    await expect(consumerCredentialApi.confirmEmail(wrong(sentCode()))).rejects.toMatchObject({
      code: 'INVALID_CREDENTIAL',
    });
    await consumerCredentialApi.confirmEmail(sentCode());
    await expect(consumerCredentialApi.summary()).resolves.toMatchObject({
      email: 'noy@example.com',
      has_password: true,
    });
    await expect(readContactMethods()).resolves.toEqual({ phoneBound: true });
  });

  test('a revoked phone is signed out for good, the others stay', async () => {
    const here = await signIn();
    // The same person signs in by email in capitals on a second installation, so there are two
    // sessions and one can be revoked from the other.
    const there = await identityApi.loginPassword({
      identifier: 'MANIVANH@example.com',
      password: learner.password ?? '',
      device: { ...device, installation_id: '33333333-3333-4333-8333-333333333333' },
    });
    token = here.access_token;
    await identityApi.revokeDevice('33333333-3333-4333-8333-333333333333');
    await expect(identityApi.refresh(there.refresh_token)).rejects.toMatchObject({
      code: 'DEVICE_REVOKED',
    });
    const devices = await identityApi.devices();
    // The revoked phone stays in the list, in first place. Two sign-ins but three entries: the
    // sample account already had a device.
    expect(devices.map(({ revoked }) => revoked)).toEqual([true, false, false]);
  });
});

test('an invitation leads from its code to the inviter', async () => {
  const [link] = sandbox.world.referrals.links;
  const path = '/api/v1/rewards/referrals';
  // Each step hands over the token the next one needs: short code, resolve token, confirmation
  // token, and at last the sign-up that uses it. The inviter then finds the newcomer under the
  // name from the credential.
  const found = await call(`${path}/resolve`, { short_code: link?.short_code }, { key: 'a' });
  const confirmation = await call(
    `${path}/confirmations`,
    { resolve_token: found.data.resolve_token },
    { key: 'b' },
  );
  await call('/api/v1/identity/auth/facebook', {
    credential_type: 'access_token',
    credential: 'sandbox-facebook:阿明',
    learning_direction: { native_language: 'zh', learning_language: 'lo' },
    referral_confirmation_token: confirmation.data.referral_confirmation_token,
  });
  const { access_token: token } = await signIn();
  const invitations = await call(`${path}/invitations?page=1&page_size=20`, undefined, { token });
  expect(invitations.data.items[0]).toMatchObject({ invitee_label: '阿明', status: 'OPEN' });
  // An unknown code is reported by a status inside the data, not by a failure code.
  expect((await call(`${path}/resolve`, { short_code: 'NOSUCHCODE22' })).data.status).toBe(
    'invalid',
  );
});

test('a phone that remembers newer tabs than this run has still gets the present ones', async () => {
  const read = (known: number) =>
    call(`/api/v1/platform/app-navigation?schema_version=2&known_version=${known}`);
  // With no tabs set and nothing known there is no change to report, and the version is 0.
  expect((await read(0)).data).toEqual({ changed: false, schema_version: 2, version: 0 });
  const { configuration } = (await read(1_900_000_000)).data;
  // A phone takes only newer versions, so the sandbox has to answer above the number the phone
  // brings, and the tabs set next must rise above that again.
  expect(configuration.version).toBeGreaterThan(1_900_000_000);
  sandbox.world.platform.setTabs({ tabs: ['chats', 'learning', 'profile'], default_tab: 'chats' });
  const { data } = await read(configuration.version);
  expect(data.configuration).toMatchObject({ default_tab: 'chats' });
  expect(data.configuration.version).toBeGreaterThan(configuration.version);
});

test('every person has a face and photos to look at', async () => {
  for (const { key, photos } of sandbox.world.people) {
    for (const picture of [`face-${key}`, ...photos]) {
      const url = `http://sandbox.test/api/v1/social/public-images/${picture}.avatar`;
      const response = await sandbox.handle(new Request(url));
      // The picture's name is part of both arrays so that a failed comparison says which image is
      // missing.
      expect([picture, response.headers.get('content-type')]).toEqual([picture, 'image/png']);
    }
  }
});
