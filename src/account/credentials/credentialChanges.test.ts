import { RateLimitError, TimeoutError, UnauthorizedError } from '../../core/errors/appError';
import { runAccountCleanup } from '../../startup/auth/accountCleanup';
import { resolveAuthFeedback } from '../../startup/auth/authFeedback';
import type { ProviderCredential } from '../../startup/identity/schemas';
import { createPasswordChange, passwordFaults } from './passwordChange';
import { createPhoneChange } from './phoneChange';

const GOOGLE = { provider: 'google', credential: 'g', nonce: 'n' } as const;

function passwordForm() {
  const api = { setPassword: jest.fn(async (_request: unknown) => {}) };
  const acquire = jest.fn(async (): Promise<ProviderCredential | null> => GOOGLE);
  const clear = jest.fn(async (_provider: string) => Promise.reject(new Error('offline')));
  const invalidate = jest.fn();
  const focus = jest.fn();
  const form = createPasswordChange({ api, credentials: { acquire, clear }, invalidate, focus });
  return { api, acquire, clear, focus, form, invalidate };
}

test.each([
  ['', 'longenough', null, 'current', ['currentMissing', null]],
  ['old', '', null, 'next', [null, 'nextMissing']],
  ['old', 'short77', null, 'next', [null, 'nextHelper']],
  ['', 'x'.repeat(129), 'google', 'next', [null, 'nextHelper']],
] as const)(
  'the passwords "%s" and "%s" are not sent',
  async (current, next, provider, field, faults) => {
    const { acquire, api, focus, form } = passwordForm();
    form.type('current', current);
    form.type('next', next);
    expect(passwordFaults(form.getSnapshot())).toEqual({ current: null, next: null });
    await form.save(provider, 'zh');
    expect(focus.mock.calls).toEqual([[field]]);
    expect(Object.values(passwordFaults(form.getSnapshot()))).toEqual(faults);
    expect(acquire).not.toHaveBeenCalled();
    expect(api.setPassword).not.toHaveBeenCalled();
  },
);

test('a password is saved with a provider’s word, once, and the account is read again', async () => {
  const { acquire, api, clear, form, invalidate } = passwordForm();
  form.type('next', 'longenough');
  acquire.mockResolvedValueOnce(null);
  await form.save('google', 'zh');
  expect(form.getSnapshot()).toMatchObject({ next: 'longenough', error: null, running: null });

  api.setPassword.mockRejectedValueOnce(new TimeoutError());
  await form.save('google', 'zh');
  expect(resolveAuthFeedback(form.getSnapshot().error, 'zh')).toBe('服务响应超时，请稍后重试');
  expect(invalidate).toHaveBeenCalledTimes(1);

  await Promise.all([form.save('google', 'zh'), form.save(null, 'zh')]);
  expect(api.setPassword).toHaveBeenCalledTimes(2);
  expect(api.setPassword).toHaveBeenLastCalledWith({ new_password: 'longenough', ...GOOGLE });
  expect(form.getSnapshot()).toMatchObject({ next: '', running: null, attempted: null });
  // However a try ended, the provider must ask again the next time.
  expect(clear.mock.calls).toEqual([['google'], ['google'], ['google']]);
});

test('after a lost answer, a refusal of the same password says that the new one may count', async () => {
  /** What is told on a page that is opened, used once and left. */
  async function save(current: string, failure: Error): Promise<string> {
    const { api, form } = passwordForm();
    api.setPassword.mockRejectedValue(failure);
    form.type('current', current);
    form.type('next', 'longenough');
    await form.save(null, 'zh');
    form.dispose();
    return resolveAuthFeedback(form.getSnapshot().error, 'zh');
  }
  const refused = new UnauthorizedError('', { code: 'INVALID_CREDENTIAL' });
  const wrong = '当前密码或第三方验证信息不正确，请重试';
  expect(await save('old', refused)).toBe(wrong);
  await save('old', new TimeoutError());
  expect(await save('old', refused)).toBe('上次保存的新密码可能已经生效，请把它填作当前密码再试。');
  expect(await save('not the new one', refused)).toBe(wrong);
  runAccountCleanup();
  expect(await save('old', refused)).toBe(wrong);
});

function phoneForm(isBound: boolean) {
  const api = {
    requestCode: jest.fn(async () => 60),
    bind: jest.fn(async () => {}),
    change: jest.fn(async () => {}),
  };
  const invalidate = jest.fn();
  const focus = jest.fn();
  const cooldown = { remaining: 0, start: jest.fn() };
  const form = createPhoneChange({ api, invalidate, focus });
  return { api, cooldown, focus, form, invalidate, situation: { isBound, cooldown } };
}

test.each([
  [true, 'change_phone', 'change', 'bind'],
  [false, 'bind_phone', 'bind', 'change'],
] as const)('a number where one is bound: %s', async (isBound, purpose, used, unused) => {
  const { api, cooldown, form, invalidate, situation } = phoneForm(isBound);
  form.typePhone(' \u202a＋856 (0)20 1234-5678\u202c');
  await form.send(situation);
  expect(api.requestCode.mock.calls).toEqual([['+8562012345678', purpose]]);
  expect(cooldown.start).toHaveBeenLastCalledWith(60);

  form.typeCode('12-34 567');
  api[used].mockRejectedValueOnce(
    new RateLimitError(undefined, { code: 'OTP_RATE_LIMITED', retryAfterSeconds: 30 }),
  );
  await form.confirm(situation);
  expect(cooldown.start).toHaveBeenLastCalledWith(30);
  await form.confirm(situation);
  expect(api[used]).toHaveBeenLastCalledWith('+8562012345678', '123456');
  expect(api[unused]).not.toHaveBeenCalled();
  expect(form.getSnapshot()).toMatchObject({ phone: '', code: '', isCodeSent: false });
  expect(invalidate).toHaveBeenCalledTimes(2);
});

test.each([
  ['got no answer', new TimeoutError()],
  ['came too early for another', new RateLimitError('', { code: 'OTP_RATE_LIMITED' })],
])('a code whose request %s may have arrived, and can be entered', async (_, failure) => {
  const { api, form, situation } = phoneForm(false);
  form.typePhone('+8562012345678');
  api.requestCode.mockRejectedValueOnce(new UnauthorizedError('', { code: 'FORBIDDEN' }));
  await form.send(situation);
  expect(form.getSnapshot().isCodeSent).toBe(false);
  api.requestCode.mockRejectedValueOnce(failure);
  await form.send(situation);
  expect(form.getSnapshot()).toMatchObject({ isCodeSent: true, isSendUncertain: true });
  await form.send(situation);
  expect(form.getSnapshot()).toMatchObject({ isCodeSent: true, isSendUncertain: false });
});

test('after a lost answer, a refusal of the same code says that the number may be bound', async () => {
  const { api, form, situation } = phoneForm(false);
  form.typePhone('+8562012345678');
  form.typeCode('123456');
  api.bind.mockRejectedValueOnce(new TimeoutError());
  await form.confirm(situation);
  // What was read meanwhile counts the number as bound.
  api.change.mockRejectedValue(new UnauthorizedError('', { code: 'OTP_INVALID' }));
  await form.confirm({ ...situation, isBound: true });
  expect(resolveAuthFeedback(form.getSnapshot().error, 'lo')).toMatch(/^ເບີນີ້ອາດຜູກແລ້ວ/);
  form.typeCode('654321');
  await form.confirm({ ...situation, isBound: true });
  expect(resolveAuthFeedback(form.getSnapshot().error, 'lo')).toBe('ລະຫັດບໍ່ຖືກຕ້ອງ');
});

test.each([['8562012345678'], ['+08562012345678'], ['+85620'], ['+1234567890123456']])(
  'nothing is sent to %s',
  async (phone) => {
    const { api, focus, form, situation } = phoneForm(false);
    form.typePhone(phone);
    await form.send(situation);
    form.typeCode('123456');
    await form.confirm(situation);
    expect(focus.mock.calls).toEqual([['phone'], ['phone']]);
    expect(api.requestCode).not.toHaveBeenCalled();
    expect(api.bind).not.toHaveBeenCalled();
  },
);
