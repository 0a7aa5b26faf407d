import { NetworkError, ServerError } from '../../core/errors/appError';
import { resolveAuthFeedback } from '../../startup/auth/authFeedback';
import type { LoginProvider, ProviderCredential } from '../../startup/identity/schemas';
import type { PendingLink } from '../../startup/session/SessionService';
import { createLoginMethods, waysToVerify } from './loginMethods';

const GOOGLE = { provider: 'google', credential: 'g', nonce: 'n' } as const;
const FACEBOOK = {
  provider: 'facebook',
  credential_type: 'access_token',
  credential: 'f',
} as const;
const PROOF = { proof_token: 'p', account_number: '205120880' };
const PASSWORD = { provider: 'password', current_password: 'secret' };
const coded = (code: string) => Object.assign(new Error(code), { code });

/** A visit of the screen, on which the provider gives what each test says. */
function visit(pendingLink: PendingLink | null = null) {
  const session = { generation: 1, pendingLink, getGeneration: () => session.generation };
  const api = {
    prepare: jest.fn(async (_change: unknown) => PROOF),
    confirm: jest.fn(async (_proof: string, _signal?: AbortSignal) => {}),
  };
  const credentials = {
    acquire: jest.fn(
      async (provider: LoginProvider): Promise<ProviderCredential | null> =>
        provider === 'google' ? GOOGLE : FACEBOOK,
    ),
    clear: jest.fn(async () => {}),
  };
  const invalidate = jest.fn();
  const methods = createLoginMethods({ api, credentials, session, invalidate });
  const leave = methods.enter();
  const message = () => resolveAuthFeedback(methods.getSnapshot().message, 'zh');
  return { methods, leave, session, api, credentials, invalidate, message };
}

test.each([
  ['a link soon after signing in', 'link', [null], { operation: 'link', target: FACEBOOK }],
  [
    'a link verified with the password',
    'link',
    ['password'],
    { operation: 'link', target: FACEBOOK, original: PASSWORD },
  ],
  [
    'a link verified with another provider',
    'link',
    ['google', null],
    { operation: 'link', target: FACEBOOK, original: GOOGLE },
  ],
  [
    'an unlink',
    'unlink',
    ['google'],
    { operation: 'unlink', provider: 'facebook', original: GOOGLE },
  ],
] as const)('%s gets its proof and is confirmed', async (_, kind, steps, change) => {
  const { methods, api, credentials, invalidate, message } = visit();
  methods.choose({ kind, provider: 'facebook' });
  for (const step of steps) {
    expect(api.prepare).not.toHaveBeenCalled();
    methods.typePassword('secret');
    await methods.prepare(step, 'zh');
  }
  expect(api.prepare.mock.calls[0]?.[0]).toEqual(change);
  expect(credentials.clear).toHaveBeenCalledTimes(credentials.acquire.mock.calls.length);
  expect(methods.getSnapshot()).toMatchObject({ proof: PROOF, password: '', busy: false });

  await methods.confirm();
  expect(methods.getSnapshot()).toMatchObject({ operation: null, proof: null, succeeded: true });
  expect(message()).toContain('Facebook');
  expect(invalidate).toHaveBeenCalledTimes(1);
});

test('a cancelled provider ends the step in silence, and what was verified has to be again', async () => {
  const { methods, api, credentials, message } = visit();
  const operation = { kind: 'link', provider: 'facebook' } as const;
  methods.choose(operation);
  await methods.prepare('google', 'zh');
  expect(methods.getSnapshot().isVerified).toBe(true);
  credentials.acquire.mockResolvedValueOnce(null);
  await methods.prepare(null, 'zh');
  expect(methods.getSnapshot()).toMatchObject({ operation, isVerified: false, busy: false });
  expect([message(), api.prepare.mock.calls.length]).toEqual(['', 0]);
});

test.each([
  ['IDENTITY_CONFLICT', '此登录方式已绑定账号。请换一个身份，或使用原方式登录。'],
  ['INVALID_CREDENTIAL', '当前密码或第三方验证信息不正确，请重试'],
])('%s asks for verification; a lost confirmation leads back to the list', async (code, text) => {
  const { methods, api, invalidate, message } = visit();
  const operation = { kind: 'link', provider: 'google' } as const;
  methods.choose(operation);
  api.prepare.mockRejectedValueOnce(coded(code));
  await methods.prepare(null, 'zh');
  expect(methods.getSnapshot()).toMatchObject({ operation, mustVerify: true });
  expect(message()).toBe(text);

  await methods.prepare('password', 'zh');
  api.confirm.mockRejectedValueOnce(new NetworkError());
  await methods.confirm();
  expect(methods.getSnapshot()).toMatchObject({ operation: null, proof: null, succeeded: false });
  expect(message()).toBe('未收到确认结果，请核对登录方式的当前状态。');
  expect(invalidate).toHaveBeenCalledTimes(2);
});

test.each([
  ['comes through', () => {}],
  ['fails', () => Promise.reject(new ServerError())],
])('a change that %s after the screen was left only has the account read again', async (_, end) => {
  const { methods, leave, api, invalidate } = visit({ provider: 'google', proof: PROOF });
  await Promise.resolve();
  let answer = () => {};
  api.confirm.mockImplementationOnce((_proof, signal) => {
    const answered = new Promise<void>((resolve) => (answer = resolve)).then(end);
    const brokenOff = new Promise<void>((_, reject) => signal?.addEventListener('abort', reject));
    return Promise.race([answered, brokenOff]);
  });
  const confirming = methods.confirm();
  leave();
  const left = methods.getSnapshot();
  await new Promise(setImmediate);
  expect(invalidate).not.toHaveBeenCalled();
  answer();
  await confirming;
  expect(methods.getSnapshot()).toBe(left);
  expect(left).toMatchObject({ operation: null, proof: null, busy: false });
  expect(invalidate).toHaveBeenCalledTimes(1);
});

test.each([
  [{ provider: 'google', proof: PROOF }, PROOF, ''],
  [{ provider: 'google', error: 'INVALID_CREDENTIAL' }, null, '请重新授权要绑定的登录方式。'],
  [{ provider: 'google', error: 'RATE_LIMITED' }, null, '登录尝试过于频繁，请稍后重试'],
] as const)('a link that a sign-in left behind (%j) is taken once', async (link, proof, text) => {
  const { methods, leave, session, message } = visit(link);
  expect(methods.getSnapshot()).toMatchObject({ operation: { kind: 'link' }, proof });
  expect([message(), session.pendingLink]).toEqual([text, null]);
  // An effect that runs twice in one moment still finds it.
  leave();
  const leaveAgain = methods.enter();
  expect(methods.getSnapshot().operation?.provider).toBe('google');
  await Promise.resolve();
  leaveAgain();
  methods.enter();
  expect(methods.getSnapshot().operation).toBeNull();
});

test.each([
  ['link', { recent: true }, {}, null],
  ['link', { recent: true }, { mustVerify: true }, { providers: ['facebook'], password: true }],
  ['link', { recent: false }, { isVerified: true }, null],
  ['unlink', { recent: true }, {}, { providers: ['facebook'], password: true }],
  [
    'unlink',
    { providers: ['google' as const], has_password: false },
    {},
    { providers: [], password: false },
  ],
] as const)('the ways to verify a Google %s with %j, %j', (kind, account, state, ways) => {
  const summary = {
    account_number: '205120880',
    recent: true,
    has_password: true,
    providers: ['google', 'facebook'] as LoginProvider[],
    ...account,
  };
  expect(
    waysToVerify(
      { kind, provider: 'google' },
      { isVerified: false, mustVerify: false, ...state },
      { ...summary, providers: [...summary.providers] },
    ),
  ).toEqual(ways);
});
