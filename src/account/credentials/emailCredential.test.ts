import { NetworkError, RateLimitError, ServerError } from '../../core/errors/appError';
import { resolveAuthFeedback } from '../../startup/auth/authFeedback';
import type { PasswordCredentialSummary } from '../../startup/identity/schemas';
import { createEmailCredential, removalNote } from './emailCredential';

const SUMMARY: PasswordCredentialSummary = {
  account_number: '205120880',
  username: null,
  email: 'old@example.com',
  email_verified: true,
  has_password: true,
  can_set_password: true,
  reauth_providers: [],
};
const coded = (code: string) => Object.assign(new Error(code), { code });
const LOST = new NetworkError();

function start(summary = SUMMARY) {
  const api = {
    requestEmailVerification: jest.fn(async () => {}),
    confirmEmail: jest.fn(async () => {}),
    deleteEmail: jest.fn(async () => {}),
    summary: jest.fn(async () => summary),
  };
  const onChanged = jest.fn();
  const cooldown = { remaining: 0, start: jest.fn() };
  const form = createEmailCredential(summary, { api, onChanged, focus: jest.fn() });
  const error = () => resolveAuthFeedback(form.getSnapshot().error, 'zh');
  const expectCode = async () => {
    form.typeAddress(' New@Example.com ');
    await form.send(cooldown);
    form.typeCode('123456');
  };
  return { api, cooldown, error, expectCode, form, onChanged };
}

test('a new address takes the old one’s place once its code is confirmed', async () => {
  const { api, cooldown, error, expectCode, form, onChanged } = start();
  await expectCode();
  expect(api.requestEmailVerification.mock.calls).toEqual([['new@example.com']]);
  expect(cooldown.start.mock.calls).toEqual([[60]]);
  api.confirmEmail.mockRejectedValueOnce(coded('INVALID_CREDENTIAL'));
  await form.verify(cooldown);
  expect(form.getSnapshot()).toMatchObject({ code: '123456', unresolved: null });
  expect(error()).toContain('验证码不正确');
  expect(onChanged).not.toHaveBeenCalled();

  await form.verify(cooldown);
  expect(form.getSnapshot()).toMatchObject({
    summary: { email: 'new@example.com', email_verified: true },
    entry: '',
    pending: '',
    error: null,
  });
  expect(onChanged).toHaveBeenCalledTimes(1);
});

test.each([
  [`${'x'.repeat(243)}@example.com`, 'addressInvalid'],
  ['new@example', 'addressInvalid'],
  ['OLD@example.com', 'addressKnown'],
])('no code is sent to %s', async (address, fault) => {
  const { api, cooldown, form } = start();
  form.typeAddress(address);
  await form.send(cooldown);
  expect(form.getSnapshot().addressFault).toBe(fault);
  expect(api.requestEmailVerification).not.toHaveBeenCalled();
});

test.each([
  ['lost', LOST, 60],
  ['answered by a broken server', new ServerError(), 60],
  ['too early', new RateLimitError('', { code: 'RATE_LIMITED', retryAfterSeconds: 90 }), 90],
])('a code request that is %s leaves room for an earlier code', async (_, failure, wait) => {
  const { api, cooldown, expectCode, form } = start();
  api.requestEmailVerification.mockRejectedValueOnce(failure);
  await expectCode();
  expect(cooldown.start.mock.calls).toEqual([[wait]]);
  expect(form.getSnapshot()).toMatchObject({ pending: 'new@example.com', isSendUncertain: true });

  // The account tells which address that code was for.
  api.summary.mockResolvedValueOnce({ ...SUMMARY, email: 'earlier@example.com' });
  await form.verify(cooldown);
  expect(form.getSnapshot()).toMatchObject({
    pending: '',
    summary: { email: 'earlier@example.com' },
  });
});

test.each([
  ['had worked', 'new@example.com', { pending: '', code: '', entry: '' }],
  ['had not', 'old@example.com', { pending: 'new@example.com', code: '123456' }],
])('a lost confirmation that %s is settled by reading the account', async (_, email, after) => {
  const { api, cooldown, expectCode, form, onChanged } = start();
  await expectCode();
  api.confirmEmail.mockRejectedValueOnce(LOST);
  await form.verify(cooldown);
  await form.verify(cooldown);
  await form.send(cooldown);
  expect(api.confirmEmail).toHaveBeenCalledTimes(1);
  expect(api.requestEmailVerification).toHaveBeenCalledTimes(1);

  api.summary.mockRejectedValueOnce(LOST);
  await form.reload();
  expect(form.getSnapshot().unresolved).toBe('verify');
  api.summary.mockResolvedValueOnce({ ...SUMMARY, email });
  await form.reload();
  expect(form.getSnapshot()).toMatchObject({ unresolved: null, error: null, ...after });
  expect(onChanged).toHaveBeenCalledTimes(2);
});

test('a lost removal keeps its question open, and then in sight, until it is settled', async () => {
  const { api, cooldown, error, form } = start();
  form.ask();
  api.deleteEmail.mockRejectedValueOnce(LOST);
  await form.remove(cooldown);
  expect(form.getSnapshot()).toMatchObject({ unresolved: 'delete', error: null });
  for (let asked = 0; asked < 2; asked += 1) {
    form.dismiss();
    expect([form.getSnapshot().question, error()]).toEqual([
      null,
      '暂时无法确认操作结果，请先核对本次操作的结果。',
    ]);
    form.ask();
  }
  api.summary.mockResolvedValueOnce({ ...SUMMARY, email: null, email_verified: false });
  await form.reload();
  expect(form.getSnapshot()).toMatchObject({ question: null, unresolved: null, error: null });
});

test.each([
  [{}, '你仍可使用用户账号 205120880 和密码登录，请记好该账号。'],
  [{ account_number: null, username: 'noy' }, '你仍可使用用户账号 noy 和密码登录，请记好该账号。'],
  [{ has_password: false, reauth_providers: ['facebook', 'google'] }, 'Facebook / Google'],
  [{ has_password: false }, '请先记好你的用户账号，并确认仍可使用其他登录方式。'],
] as const)('what removing the address means with %j', (account, text) => {
  expect(removalNote({ ...SUMMARY, ...account } as PasswordCredentialSummary, 'zh')).toContain(
    text,
  );
});
