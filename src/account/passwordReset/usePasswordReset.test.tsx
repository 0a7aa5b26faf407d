import { act, renderHook } from '@testing-library/react-native';
import { NetworkError, RateLimitError, UnauthorizedError } from '../../core/errors/appError';
import { usePasswordReset } from './usePasswordReset';

const api = {
  requestReset: jest.fn<Promise<void>, unknown[]>(),
  confirmReset: jest.fn<Promise<void>, unknown[]>(),
};
const focus = jest.fn();

type Form = ReturnType<typeof usePasswordReset>;
let form: { readonly current: Form };
let close: () => void;

beforeEach(() => {
  jest.useFakeTimers();
  jest.resetAllMocks();
  api.requestReset.mockResolvedValue();
  api.confirmReset.mockResolvedValue();
  const { result, unmount } = renderHook(() => usePasswordReset(focus, api));
  form = result;
  close = unmount;
});

const use = (work: (current: Form) => unknown) => act(async () => void (await work(form.current)));

async function fill({ channel = 'email', target = ' Noy@example.com ', code = '', password = '' }) {
  await use((current) => current.chooseChannel(channel as 'email'));
  await use((current) => current.changeTarget(target));
  await use((current) => current.changeCode(code));
  await use((current) => current.changePassword(password));
}

it.each([
  ['email', 'noy@example.com', true],
  ['email', '', false],
  ['email', 'noy@example', false],
  ['email', `${'n'.repeat(242)}@example.com`, true],
  ['email', `${'n'.repeat(243)}@example.com`, false],
  ['phone', '+8562012345678', true],
  ['phone', '8562012345678', false],
  ['phone', '+0562012345678', false],
  ['phone', '+1234567890123456', false],
])('a code for the %s %.20s…: %s', async (channel, target, valid) => {
  await fill({ channel, target });
  await use((current) => current.request());
  expect(api.requestReset.mock.calls).toEqual(valid ? [[target, channel]] : []);
  expect(focus.mock.calls).toEqual(valid ? [] : [['target']]);
  expect(form.current.wrong).toEqual({ target: !valid, code: false, password: false });
});

it.each([
  ['target', { target: 'noy', code: '123456', password: 'long enough' }],
  ['code', { code: '12345', password: 'short' }],
  ['password', { code: '123 456 789', password: 'seven 7' }],
])('a reset with a wrong %s leads there and sends nothing', async (field, input) => {
  await fill(input);
  await use((current) => current.confirm());
  expect(focus).toHaveBeenCalledWith(field);
  expect(api.confirmReset).not.toHaveBeenCalled();
});

it('sends a number without the blanks in it', async () => {
  await fill({ channel: 'phone', target: '+856 20 1234 5678' });
  await use((current) => current.request());
  expect(api.requestReset).toHaveBeenCalledWith('+8562012345678', 'phone');
});

it('counts down for each target by itself', async () => {
  await fill({});
  await use((current) => current.request());
  expect(form.current.remaining).toBe(60);
  await use((current) => current.request());
  expect(api.requestReset).toHaveBeenCalledTimes(1);
  await use((current) => current.chooseChannel('phone'));
  expect([form.current.remaining, form.current.notice]).toEqual([0, null]);
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  await use((current) => current.chooseChannel('email'));
  expect([form.current.remaining, form.current.target]).toEqual([50, ' Noy@example.com ']);
  await use((current) => current.changeTarget('ming@example.com'));
  expect(form.current.remaining).toBe(0);
});

it.each([
  [
    'a limit with a wait',
    new RateLimitError('', { code: 'RATE_LIMITED', retryAfterSeconds: 12.3 }),
    13,
  ],
  ['a limit without one', new RateLimitError('', { code: 'OTP_RATE_LIMITED' }), 0],
  ['a lost connection', new NetworkError(), 0],
])('after %s', async (_, cause, remaining) => {
  await fill({ code: '123456' });
  api.requestReset.mockRejectedValue(cause);
  await use((current) => current.request());
  expect(form.current).toMatchObject({
    error: { cause, section: 'email' },
    remaining,
    code: '123456',
    busy: null,
  });
});

it('keeps what was typed after a refused code, and nothing after a reset', async () => {
  const cause = new UnauthorizedError('', { code: 'INVALID_CREDENTIAL' });
  await fill({ code: '123456', password: ' pass word ' });
  api.confirmReset.mockRejectedValueOnce(cause);
  await use((current) => current.confirm());
  expect(form.current).toMatchObject({ succeeded: false, isDirty: true, code: '123456' });
  await use((current) => current.confirm());
  expect(api.confirmReset).toHaveBeenLastCalledWith(
    '123456',
    ' pass word ',
    'Noy@example.com',
    'email',
  );
  expect(form.current).toMatchObject({ succeeded: true, isDirty: false, code: '', password: '' });
});

it('after a lost answer, a refusal of the same code says that the new password may count', async () => {
  await fill({ code: '123456', password: 'long enough' });
  api.confirmReset.mockRejectedValueOnce(new NetworkError());
  await use((current) => current.confirm());
  const cause = new UnauthorizedError('', { code: 'OTP_ALREADY_USED' });
  api.confirmReset.mockRejectedValue(cause);
  await use((current) => current.confirm());
  expect(form.current.error).toMatchObject({ zh: expect.stringMatching(/^上次提交的新密码可能/) });
  await use((current) => current.changeCode('654321'));
  await use((current) => current.confirm());
  expect(form.current.error).toEqual({ cause, section: 'email' });
});

it('runs one request at a time, and drops the answer once closed', async () => {
  let answer = () => {};
  api.requestReset.mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  await fill({ code: '123456', password: 'long enough' });
  await act(async () => void form.current.request());
  expect(form.current.busy).toBe('send');
  await use((current) => current.confirm());
  expect(api.confirmReset).not.toHaveBeenCalled();
  close();
  answer();
  await act(async () => {});
  expect(form.current.notice).toBeNull();
});
