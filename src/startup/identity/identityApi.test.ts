import { connectTestBackend } from '../../core/http/testing';
import { referralSource } from '../referral/referralSource';
import { consumerCredentialApi, readContactMethods } from './credentialApi';
import { identityApi } from './identityApi';
import { loginMethodApi } from './loginMethodApi';
import type { FacebookLogin, GoogleLogin } from './schemas';

const TOKENS = { access_token: 'a', refresh_token: 'r' };
const ME = {
  user_id: '0b6f2a52-3f0e-1f6c-1f0f-6f2d5f3c1a01',
  status: 'active',
  learning_profile: { native_language: 'zh', learning_language: 'lo' },
};
const MORE_LANGUAGES = { ...ME.learning_profile, learning_languages: ['lo', 'en'] };
const DEVICE = { installation_id: ME.user_id, platform: 'android' } as const;
const REFERRAL = {
  token: 'invited',
  expires_at: '2099-01-01T00:00:00Z',
  displayed_version_id: ME.user_id,
  reward_summary: {
    mode: 'days',
    invitee_days: 7,
    required_lesson_count: 1,
    required_day_count: 1,
    qualification_seconds: 1,
  },
};
const nonce = 'n'.repeat(32);

let answer: unknown;
let sent: { url: string; body: unknown }[];
let disconnect: () => void;

beforeEach(() => {
  sent = [];
  answer = TOKENS;
  disconnect = connectTestBackend(async (request) => {
    const text = await request.text();
    sent.push({ url: new URL(request.url).pathname, body: text ? JSON.parse(text) : null });
    return Response.json({ code: 'OK', request_id: '1', data: answer });
  });
});
afterEach(() => {
  disconnect();
  referralSource.set(null);
});

const outcome = (work: Promise<unknown>) =>
  work.then(
    () => 'accepted',
    (error: { code?: string }) => error.code,
  );

describe('provider sign-ins are checked before anything is sent', () => {
  it.each([
    ['google', { credential: 'c', nonce }, true],
    ['google', { credential: 'c' }, false],
    ['google', { credential: 'c', nonce: 'n'.repeat(31) }, false],
    ['google', { credential: 'c'.repeat(16384), nonce }, true],
    ['google', { credential: 'c'.repeat(16385), nonce }, false],
    [
      'google',
      { credential: 'c', nonce, device: DEVICE, learning_direction: ME.learning_profile },
      true,
    ],
    [
      'google',
      {
        credential: 'c',
        nonce,
        learning_direction: { native_language: 'lo', learning_language: 'lo' },
      },
      false,
    ],
    ['facebook', { credential_type: 'access_token', credential: 'c' }, true],
    ['facebook', { credential_type: 'access_token', credential: 'c', nonce }, false],
    ['facebook', { credential_type: 'limited_login', credential: 'c', nonce }, true],
    ['facebook', { credential_type: 'limited_login', credential: 'c' }, false],
  ])('%s %.80j', async (provider, input, valid) => {
    const attempt =
      provider === 'google'
        ? identityApi.loginGoogle(input as GoogleLogin)
        : identityApi.loginFacebook(input as FacebookLogin);
    expect(await outcome(attempt)).toBe(valid ? 'accepted' : 'INVALID_REQUEST_SHAPE');
    expect(sent).toHaveLength(valid ? 1 : 0);
  });
});

it.each([
  ['as expected', {}, 'accepted'],
  ['a new field', { new_field: 1 }, 'accepted'],
  ['a third language', { learning_profile: MORE_LANGUAGES }, 'accepted'],
  ['a disabled account', { status: 'disabled' }, 'INVALID_RESPONSE_SHAPE'],
  [
    'one language twice',
    { learning_profile: { native_language: 'lo', learning_language: 'lo' } },
    'INVALID_RESPONSE_SHAPE',
  ],
])('an identity answer with %s', async (_, change, expected) => {
  answer = { ...ME, ...change };
  expect(await outcome(identityApi.me('token'))).toBe(expected);
});

describe('an accepted invitation', () => {
  const google = { credential: 'c', nonce };
  const password = { identifier: 'me', password: 'secret', device: DEVICE };

  it('goes with a sign-up and is used up by it', async () => {
    referralSource.set(REFERRAL);
    await identityApi.loginGoogle(google);
    expect(sent[0]?.body).toEqual({ ...google, referral_confirmation_token: 'invited' });
    expect(referralSource.get()).toBeNull();
  });

  it('is used up by a password sign-in without being sent', async () => {
    referralSource.set(REFERRAL);
    await identityApi.loginPassword(password);
    expect(sent[0]?.body).toEqual(password);
    expect(referralSource.get()).toBeNull();
  });

  it('outlives an answer that makes no sense', async () => {
    referralSource.set(REFERRAL);
    answer = {};
    expect(await outcome(identityApi.loginGoogle(google))).toBe('INVALID_RESPONSE_SHAPE');
    expect(referralSource.get()).toBe(REFERRAL);
  });

  it('stops a sign-up once it has run out', async () => {
    referralSource.set({ ...REFERRAL, expires_at: '2020-01-01T00:00:00Z' });
    expect(await outcome(identityApi.loginGoogle(google))).toBe('REFERRAL_UNAVAILABLE');
    expect(sent).toEqual([]);
  });
});

it('keeps a device id inside its place in the path', async () => {
  await identityApi.revokeDevice('a/../b');
  expect(sent[0]?.url).toBe('/api/v1/identity/me/devices/a%2F..%2Fb/delete');
});

describe('what is new to this version hides nothing that it knows:', () => {
  test('a device of which only the id is known', async () => {
    const device = { installation_id: 'web-1', revoked: false };
    answer = { items: [{ ...device, installation_id: 7 }, device] };
    await expect(identityApi.devices()).resolves.toEqual([device]);
  });

  test('another way to sign in', async () => {
    const providers = ['google', 'wechat'];
    const account = { account_number: null, username: null, email: null, email_verified: false };
    const password = { has_password: true, can_set_password: true };
    answer = { auth_providers: ['phone', 'wechat'] };
    await expect(readContactMethods()).resolves.toEqual({ phoneBound: true });
    answer = { account_number: '205120880', recent: true, has_password: true, providers };
    await expect(loginMethodApi.read()).resolves.toMatchObject({ providers: ['google'] });
    answer = { ...account, ...password, reauth_providers: providers };
    await expect(consumerCredentialApi.summary()).resolves.toMatchObject({
      reauth_providers: ['google'],
    });
  });
});
