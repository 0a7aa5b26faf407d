import { ServerError, TimeoutError } from '../../core/errors/appError';
import { resolveAuthFeedback } from '../../startup/auth/authFeedback';
import type { ProviderCredential } from '../../startup/identity/schemas';
import { createNumberChange } from './numberChange';
import { cleanNumber, numberFault } from './numberEntry';

const PROOF = { proof_token: 'proof', expires_at: '2030-01-01T00:00:00Z' };
const RESULT = {
  account_number: 'noy_123',
  next_change_at: null,
  can_change: false,
  verification_methods: [],
  legacy_username_enabled: false,
  changed: true,
};
const coded = (code: string) => Object.assign(new Error(code), { code });

function start() {
  let keys = 0;
  const api = {
    verify: jest.fn(async (_request: unknown) => PROOF),
    change: jest.fn(async (_request: unknown, _signal?: AbortSignal) => RESULT),
  };
  const credentials = {
    acquire: jest.fn(async (): Promise<ProviderCredential | null> => null),
    clear: jest.fn(async () => {}),
  };
  const notifyChanged = jest.fn();
  const focusPassword = jest.fn();
  const change = createNumberChange('noy_123', {
    api,
    credentials,
    getGeneration: () => 1,
    newKey: () => `key ${++keys}`,
    notifyChanged,
    focusPassword,
  });
  const verify = async () => {
    change.typePassword('secret');
    await change.verify('password', 'zh');
  };
  const message = () => resolveAuthFeedback(change.getSnapshot().message, 'zh');
  return { api, change, credentials, focusPassword, message, notifyChanged, verify };
}

test.each([
  ['a lost answer', new TimeoutError()],
  ['a broken server', new ServerError()],
])('after %s the very same change is sent again', async (_, failure) => {
  const { api, change, notifyChanged, verify } = start();
  await verify();
  api.change.mockRejectedValueOnce(failure);
  await change.save();
  expect(change.getSnapshot()).toMatchObject({ proof: PROOF, attempted: true, running: null });
  await change.save();
  expect(change.getSnapshot()).toMatchObject({ result: RESULT, proof: null, attempted: false });
  const [first, second] = api.change.mock.calls;
  expect(first?.[0]).toEqual({
    account_number: 'noy_123',
    proof_token: 'proof',
    idempotency_key: 'key 1',
  });
  expect(second?.[0]).toEqual(first?.[0]);
  expect(notifyChanged).toHaveBeenCalledTimes(2);
});

test.each([
  ['ACCOUNT_NUMBER_PROOF_INVALID', '验证已失效或过期，请重新验证本人身份。'],
  ['ACCOUNT_NUMBER_UNAVAILABLE', '该号码已被占用，请选择其他号码。'],
  ['ACCOUNT_NUMBER_CHANGE_COOLDOWN', '距上次修改未满 30 天，请在下次可修改时间后重试。'],
])('%s at saving asks for verification, which makes a new key', async (code, text) => {
  const { api, change, message, verify } = start();
  await verify();
  api.change.mockRejectedValueOnce(coded(code));
  await change.save();
  expect([change.getSnapshot().proof, message()]).toEqual([null, text]);
  await verify();
  await change.save();
  expect(api.change).toHaveBeenLastCalledWith(
    expect.objectContaining({ idempotency_key: 'key 2' }),
  );
});

test('without a password or a provider’s word nothing is sent', async () => {
  const { api, change, focusPassword, message } = start();
  await change.verify('password', 'zh');
  expect(focusPassword).toHaveBeenCalledTimes(1);
  await change.verify('google', 'zh');
  await change.save();
  expect(api.verify).not.toHaveBeenCalled();
  expect(api.change).not.toHaveBeenCalled();
  expect([message(), change.getSnapshot().running]).toEqual(['', null]);
});

test('a change that comes through after the visit is told to the other screens only', async () => {
  const { api, change, notifyChanged, verify } = start();
  await verify();
  let answer = (_: typeof RESULT) => {};
  api.change.mockImplementationOnce((_request, signal) => {
    const answered = new Promise<typeof RESULT>((resolve) => (answer = resolve));
    const brokenOff = new Promise<never>((_, reject) => signal?.addEventListener('abort', reject));
    return Promise.race([answered, brokenOff]);
  });
  const saving = change.save();
  change.reset();
  await new Promise(setImmediate);
  expect(notifyChanged).not.toHaveBeenCalled();
  answer(RESULT);
  await saving;
  expect(change.getSnapshot()).toMatchObject({ result: null, running: null });
  expect(notifyChanged).toHaveBeenCalledTimes(1);
});

test.each([
  ['Noy_123', 'noy_12', null],
  ['Noy_123 ', 'noy_123', 'unchanged'],
  ['noy12', '205120880', 'form'],
  ['1noy234', '205120880', 'form'],
  ['-noy234', '205120880', 'form'],
  ['ÀNoy_123', '205120880', 'form'],
])('typing %s where %s is the number', (typed, current, fault) => {
  expect(numberFault(cleanNumber(typed), current)).toBe(fault);
});
