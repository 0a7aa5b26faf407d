import { connectTestBackend } from '../../core/http/testing';
import { setLogLevel } from '../../core/logging/logger';
import { referrals } from './referralsApi';
import { money } from './rewardText';

const ID = '0b6f2a52-3f0e-4f6c-9f0f-6f2d5f3c1a01';
const OPAQUE = 'Ab-_5678901234567890xy';
const TERMS = {
  mode: 'CASH',
  invitee_days: 7,
  cash_reward_minor: '500',
  required_lesson_count: 3,
  required_day_count: 2,
  qualification_seconds: 2_592_000,
};

let data: unknown;
let sent: Record<string, unknown>;
let disconnect: () => void;
beforeAll(() => setLogLevel('error'));
beforeEach(() => {
  disconnect = connectTestBackend(async (request) => {
    sent = {
      call: `${request.method} ${request.url.replace('http://backend.test/api/v1', '')}`,
      body: request.method === 'POST' ? await request.json() : undefined,
      key: request.headers.get('Idempotency-Key'),
    };
    return Response.json({ code: 'OK', request_id: '1', data });
  });
});
afterEach(() => disconnect());

test.each([
  [OPAQUE, { opaque_code: OPAQUE }],
  ['abcdefgh2345', { short_code: 'ABCDEFGH2345' }],
])('%s is asked for as %p', async (code, body) => {
  data = { status: 'invalid', resolve_token: undefined };
  await expect(referrals.resolve(code, 'k1')).resolves.toEqual({ status: 'invalid' });
  expect(sent).toEqual({ call: 'POST /rewards/referrals/resolve', body, key: 'k1' });
});

test('a confirmation comes back as the one that a sign-up sends', async () => {
  const rest = { expires_at: '2030-01-01T00:00:00Z', displayed_version_id: ID };
  data = {
    ...rest,
    referral_confirmation_token: 'agreed',
    reward_summary: { ...TERMS, internal: 1 },
  };
  await expect(referrals.confirm('found', 'k2')).resolves.toEqual({
    ...rest,
    token: 'agreed',
    reward_summary: TERMS,
  });
});

test.each([
  ['no status', {}],
  ['a version that is no id', { status: 'available', activity: { ...TERMS, version_id: '7' } }],
  [
    'a broken amount',
    {
      status: 'available',
      activity: { ...TERMS, version_id: ID, cash_reward_minor: '5.0' },
    },
  ],
])('an answer with %s is a failure', async (_what, answer) => {
  data = answer;
  await expect(referrals.resolve(OPAQUE, 'k')).rejects.toMatchObject({
    code: 'INVALID_RESPONSE_SHAPE',
  });
});

test.each([
  ['links', () => referrals.links(2), 'GET /rewards/referrals/links?page=2&page_size=20'],
  [
    'withdrawals',
    () => referrals.withdrawals('CNY'),
    'GET /commerce/earnings/withdrawals?currency=CNY&page=1&page_size=20',
  ],
  [
    'revoke',
    () => referrals.revoke({ id: ID, revision: 4 }, 'k'),
    `POST /rewards/referrals/links/${ID}/revoke`,
    { expected_revision: 4 },
  ],
  [
    'cancel',
    () => referrals.withdrawalAction(ID, 'cancel', 'k'),
    `POST /commerce/earnings/withdrawals/${ID}/cancel`,
    {},
  ],
])('%s', async (_name, run, call, body = undefined) => {
  data = body ? null : { items: [] };
  await run();
  expect(sent).toEqual({ call, body, key: body ? 'k' : null });
});

test('an id that would lead elsewhere is never sent', async () => {
  sent = {};
  await expect(referrals.revoke({ id: '../../x', revision: 1 }, 'k')).rejects.toThrow('Invalid');
  await expect(referrals.withdrawalAction('a/b', 'cancel', 'k')).rejects.toThrow('Invalid');
  expect(sent).toEqual({});
});

test.each([
  ['250', undefined, '2.50'],
  ['5', 2, '0.05'],
  ['700', 0, '700'],
  ['0', 2, '0.00'],
  ['-5', 2, '-0.05'],
  ['90071992547409931234', 4, '9007199254740993.1234'],
])('%s minor units with scale %p are %s', (amount, scale, text) => {
  expect(money(amount, scale)).toBe(text);
});

test.each(['', '1.5', 'abc', '0x10'])('%p is no amount', (amount) => {
  expect(() => money(amount)).toThrow(RangeError);
});
