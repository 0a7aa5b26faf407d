import type { TimelineSources } from '../state/useWalletReads';
import { wordingFor } from '../texts/recordText';
import { buildWalletTimeline } from './buildWalletTimeline';

const NOTHING = {
  orders: [],
  sent: [],
  received: [],
  exchanges: [],
  withdrawals: [],
  coinLedger: [],
  earningsLedger: [],
};
const YUAN = { currency: 'CNY', minor_unit_scale: 2 };
const at = (day: number) => new Date(2026, 3, day, 0, 30).toISOString();
const build = (sources: Partial<TimelineSources>) =>
  buildWalletTimeline({ ...NOTHING, ...sources }, wordingFor(false), new Date(2026, 3, 14, 12));

test.each([
  [['gift_income'], 'succeeded', '待结算'],
  [['settlement', 'gift_income'], 'succeeded', '已结算'],
  [['gift_reversal', 'gift_income'], 'reversed', '已冲正'],
  [[], 'succeeded', '已完成'],
])('a gift with the entries %j and the status %s reads %s', (types, status, label) => {
  const earningsLedger = types.map((business_type) => ({
    business_type,
    business_id: 'g',
    pending_delta: '70',
  }));
  expect(build({ received: [{ id: 'g', status }], earningsLedger })[0]?.status).toBe(label);
});

test('newest first, unreadable times last, and nothing twice', () => {
  const entries = build({
    orders: [{ id: 'o', coin_amount: 'many', created_at: 'once' }],
    exchanges: [{ id: 'e', coin_amount: '100', amount_minor: '1000', ...YUAN, created_at: at(2) }],
    coinLedger: [
      { id: '1', business_type: 'refund_recovery', amount: '-1500', created_at: at(13) },
      { id: '2', business_type: 'earnings_exchange', amount: '100', created_at: at(2) },
    ],
  });
  expect(
    entries.map(({ date, amount, secondaryAmount }) => [date, amount, secondaryAmount]),
  ).toEqual([
    ['昨天 00:30', '−1,500 金币', undefined],
    ['04-02 00:30', '+100 金币', '−¥10.00'],
    ['—', '—', undefined],
  ]);
});
