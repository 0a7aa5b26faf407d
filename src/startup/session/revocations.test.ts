import { NetworkError, UnauthorizedError } from '../../core/errors/appError';
import { createInMemorySecureStorage } from '../../core/storage/secureStorage';
import { createRevocations } from './revocations';

const LOST = new NetworkError();

function start(secure = createInMemorySecureStorage()) {
  const logout = jest.fn(async (_token: string) => {});
  const refresh = jest.fn(async (token: string) => ({
    access_token: 'access',
    refresh_token: `${token}+`,
  }));
  return { secure, refresh, logout, ...createRevocations(secure, { refresh, logout }) };
}

test('what the server has not heard it hears later, once, also after a restart', async () => {
  const { secure, logout, revoke, getSnapshot } = start();
  logout.mockRejectedValue(LOST);
  await expect(revoke('first')).rejects.toBe(LOST);
  await expect(revoke('second')).rejects.toBe(LOST);
  expect(getSnapshot().failure).toBe(LOST);

  const restarted = start(secure);
  restarted.logout.mockResolvedValueOnce().mockRejectedValueOnce(LOST);
  await restarted.resume();
  expect(restarted.getSnapshot().failure).toBe(LOST);
  await restarted.resume();
  expect(restarted.getSnapshot().failure).toBeNull();
  expect(restarted.logout.mock.calls.flat()).toEqual(['first++', 'second++', 'second+++']);

  const again = start(secure);
  await again.resume();
  expect(again.logout).not.toHaveBeenCalled();
});

test('a token that is dead already needs no other word', async () => {
  const { refresh, logout, revoke, resume } = start();
  refresh.mockRejectedValueOnce(new UnauthorizedError('', { code: 'SESSION_REVOKED' }));
  await revoke('dead');
  await resume();
  expect([refresh.mock.calls, logout.mock.calls]).toEqual([[['dead']], []]);
});

test('on a phone that keeps nothing, the app itself remembers', async () => {
  const { secure, logout, revoke, resume } = start();
  const refuse = async () => Promise.reject(new Error('full'));
  Object.assign(secure, { getItem: refuse, setItem: refuse, removeItem: refuse });
  logout.mockRejectedValueOnce(LOST);
  await expect(revoke('token')).rejects.toBe(LOST);
  await resume();
  expect(logout.mock.calls).toEqual([['token+'], ['token++']]);
});

test('a store that is busy for a moment forgets no sign-out, neither an old one nor a new', async () => {
  const { secure, ...before } = start();
  before.logout.mockRejectedValue(LOST);
  await before.revoke('old').catch(() => {});

  const next = start(secure);
  next.logout.mockRejectedValue(LOST);
  const read = jest.spyOn(secure, 'getItem').mockRejectedValueOnce(new Error('busy'));
  await next.revoke('new').catch(() => {});
  read.mockRestore();
  await next.resume();

  const after = start(secure);
  await after.resume();
  expect(after.refresh.mock.calls.flat()).toEqual(['old++', 'new++']);
});
