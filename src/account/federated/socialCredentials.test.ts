/*
 * Checks the credential source against mocked providers: the shape of what it returns, the lock
 * against a second sheet, which provider gets forgotten, and what reaches the report. Each test
 * builds its own set, since the lock and the record of used providers live inside the created
 * object.
 */
import { googleLoginSchema } from '../../startup/identity/schemas';
import { createSocialCredentials } from './socialCredentials';

function setUp() {
  const provider = () => ({
    obstacle: jest.fn((): string | null => null),
    signIn: jest.fn(async (): Promise<string | null> => 'proof'),
    forget: jest.fn(async () => {}),
  });
  const providers = { google: provider(), facebook: provider() };
  const report = jest.fn();
  // Predictable bytes without wraparound: for a count of 32 they run from 255 down to 255 - 31 * 8
  // = 7. The first, 255, becomes "_D" in the nonce (255 & 63 = 63, 255 >> 6 = 3).
  const randomBytes = (count: number) => Uint8Array.from({ length: count }, (_, i) => 255 - i * 8);
  return { providers, report, social: createSocialCredentials({ providers, randomBytes, report }) };
}

test('gives what the backend takes, asks one provider at a time, and forgets only who was asked', async () => {
  const { providers, social } = setUp();
  // Left unawaited on purpose: the lock is taken before the first await inside, so the next call
  // already meets it.
  const asked = social.acquire('google', 'zh');
  await expect(social.acquire('facebook', 'zh')).rejects.toMatchObject({ code: 'IN_PROGRESS' });
  const { provider, ...body } = (await asked) ?? {};
  expect(provider).toBe('google');
  expect(googleLoginSchema.safeParse(body).success).toBe(true);

  await Promise.all([social.clear('google'), social.clear('facebook')]);
  expect(providers.google.forget).toHaveBeenCalled();
  // The refused Facebook call never counted as use, so clearing it does nothing.
  expect(providers.facebook.forget).not.toHaveBeenCalled();
  expect(await social.acquire('facebook', 'lo')).toEqual({
    provider: 'facebook',
    credential_type: 'access_token',
    credential: 'proof',
  });
});

test('a failure is logged without the answer that hangs on it', async () => {
  const { providers, report, social } = setUp();
  const failure = Object.assign(new Error('sheet failed'), { code: 'E1', response: 'token' });
  providers.google.signIn.mockRejectedValueOnce(failure);
  await expect(social.acquire('google', 'zh')).rejects.toMatchObject({
    code: 'PROVIDER_UNAVAILABLE',
  });
  // Exact equality proves that `response` stays out; the code travels as `reason`.
  expect(report.mock.calls).toEqual([
    [{ provider: 'google', name: 'Error', reason: 'E1', message: 'sheet failed' }],
  ]);
  providers.google.obstacle.mockReturnValue('https_required');
  expect(social.availability('google')).toEqual({ available: false, reason: 'https_required' });
});
