import { registerAuthCallbacks } from '../../core/http/authCallbacks';
import { connectTestBackend } from '../../core/http/testing';
import { setLogLevel } from '../../core/logging/logger';
import { accountApi } from './accountApi';

const RECORD = {
  account_number: 'noy_123',
  next_change_at: '2030-01-01T00:00:00Z',
  can_change: false,
  verification_methods: ['password', 'google'],
  legacy_username_enabled: false,
};
const PROOF = { proof_token: 'aZ09_-'.padEnd(43, 'x'), expires_at: '2030-01-01T00:00:00Z' };

let answer: () => Response;
let disconnect: () => void;
const data = (value: unknown) => () => Response.json({ code: 'OK', request_id: '1', data: value });

beforeEach(() => {
  disconnect = connectTestBackend(() => answer());
});
afterEach(() => disconnect());

const outcome = (work: Promise<unknown>) =>
  work.then(
    () => 'accepted',
    (error: Error) => error.message,
  );

it.each([
  ['as expected', {}, true],
  ['a number of a new form', { account_number: '0123456789' }, true],
  ['an unknown field', { extra: 1 }, true],
  ['a new way to verify', { verification_methods: ['passkey'] }, true],
  ['a missing field', { can_change: undefined }, false],
])('an account record with %s', async (_, change, valid) => {
  answer = data({ ...RECORD, ...change });
  const expected = valid ? 'accepted' : 'Invalid account response';
  expect(await outcome(accountApi.read())).toBe(expected);
  answer = data({ ...RECORD, ...change, changed: true });
  const request = { account_number: 'noy_123', proof_token: 'p', idempotency_key: 'k' };
  expect(await outcome(accountApi.change(request))).toBe(expected);
});

const verification = {
  method: 'password',
  current_password: 'secret',
  account_number: 'noy_123',
} as const;

it.each([
  [PROOF.proof_token, true],
  [PROOF.proof_token.slice(1), false],
  [`${PROOF.proof_token}x`, false],
  [`${PROOF.proof_token.slice(1)}=`, false],
  [`${PROOF.proof_token.slice(1)}+`, false],
])('the proof token %s', async (proof_token, valid) => {
  answer = data({ ...PROOF, proof_token });
  expect(await outcome(accountApi.verify(verification))).toBe(
    valid ? 'accepted' : 'Invalid account response',
  );
});

it('leaves the session alone when the password was wrong', async () => {
  setLogLevel('error');
  const callbacks = {
    accessTokenProvider: () => 'token',
    recovery: jest.fn(() => true),
    version: () => 1,
    unauthorized: jest.fn(),
  };
  const unregister = registerAuthCallbacks(callbacks);
  answer = () => Response.json({ code: 'INVALID_CREDENTIAL', request_id: '1' }, { status: 401 });
  await expect(accountApi.verify(verification)).rejects.toMatchObject({
    code: 'INVALID_CREDENTIAL',
  });
  expect(callbacks.recovery).not.toHaveBeenCalled();
  expect(callbacks.unauthorized).not.toHaveBeenCalled();
  unregister();
});
