import { connectSandbox } from '../../../sandbox/testing';
import { unknownResult } from '../money/money';
import { walletApi } from './walletApi';

const ID = '0ddba11a-0000-4000-8000-000000000001';

test.each([
  ['order-123-cancel', '/commerce/wallet/orders/123/cancel'],
  ['order-a/b-refund', '/commerce/wallet/orders/a%2Fb/refund'],
  ['withdrawal-9-refresh', '/commerce/wallet/withdrawals/9/refresh'],
  [`earnings-withdrawal-${ID}-cancel`, `/commerce/earnings/withdrawals/${ID}/cancel`],
  [`referral-revoke-${ID}`, `/rewards/referrals/links/${ID}/revoke`],
  ['referral-create-link', '/rewards/referrals/links'],
])('%s is sent again to %s', async (action, path) => {
  const { sandbox } = connectSandbox();
  sandbox.switches.add({ path: '/api/*', answer: { data: { id: '1' } } });
  await walletApi.resume(action, {}, 'key');
  expect(sandbox.switches.calls).toMatchObject([{ path: `/api/v1${path}`, idempotencyKey: 'key' }]);
});

test('a name that no rule knows sends nothing', async () => {
  await expect(walletApi.resume('referral-revoke-1', {}, 'key')).rejects.toThrow(
    'UNKNOWN_WALLET_OPERATION',
  );
});

test('a success that is no record leaves the outcome unknown', async () => {
  const { sandbox } = connectSandbox();
  sandbox.switches.add({ path: '/api/*', answer: { data: '<html>' } });
  const error = await walletApi.sendGift({}, 'key').catch((failure) => failure);
  expect([error.code, unknownResult(error)]).toEqual(['INVALID_RESPONSE_SHAPE', true]);
});
