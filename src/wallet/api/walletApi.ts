import { pathSegment } from '../../core/http/checked';
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';
import { refreshAlipay, refreshPayment } from '../payment/channels';
import { accountOf, catalogOf, detailOf, objectOf, pageOf, recordOf } from './answers';
import {
  type ManualWithdrawalPolicy,
  PAGE_SIZE,
  type RewardGrant,
  type WalletAccount,
  type WalletCatalog,
  type WalletExchange,
  type WalletGift,
  type WalletLedgerEntry,
  type WalletNotification,
  type WalletOrder,
  type WalletPage,
  type WalletQuote,
  type WalletRecipient,
  type WalletWithdrawal,
} from './records';

const WALLET = '/api/v1/commerce/wallet';
const EARNINGS = '/api/v1/commerce/earnings/withdrawals';
const LINKS = '/api/v1/rewards/referrals/links';

export type OrderAction = 'simulate' | 'refresh' | 'cancel' | 'refund';
export type WithdrawalAction = 'cancel' | 'refresh';

const get = (path: string, query?: HttpCallOptions['query']) =>
  httpClient.get(WALLET + path, { query });

const list = async <Item>(path: string, page: number, filter: Record<string, string> = {}) =>
  pageOf<WalletPage<Item>>(await get(path, { ...filter, page, page_size: PAGE_SIZE }));

const one = async <Item>(path: string, id: string) =>
  detailOf<Item>(await get(`${path}/${pathSegment(id)}`));

const post = async <Item>(path: string, body: unknown, key: string) =>
  recordOf<Item>(
    await httpClient.post(WALLET + path, body, { headers: { 'Idempotency-Key': key } }),
  );

const postStrictly = (path: string, body: unknown, key: string) =>
  httpClient.post(path, body, { strictEnvelope: true, headers: { 'Idempotency-Key': key } });

export const walletApi = {
  me: async () => accountOf<WalletAccount>(await get('/me')),
  catalog: async () => catalogOf<WalletCatalog>(await get('/catalog')),
  recipients: (page = 1) => list<WalletRecipient>('/recipients', page),
  quote: async (kind: WalletQuote['kind'], amount_minor: string) =>
    objectOf<WalletQuote>(await get('/quotes', { kind, amount_minor })),

  orders: (page = 1) => list<WalletOrder>('/orders', page),
  order: (id: string) => one<WalletOrder>('/orders', id),
  createOrder: (body: unknown, key: string) => post<WalletOrder>('/orders', body, key),
  orderAction: async (id: string, action: OrderAction, body: unknown, key: string) =>
    post<WalletOrder>(`/orders/${pathSegment(id)}/${action}`, body, key),

  gifts: (direction: 'sent' | 'received', page = 1) =>
    list<WalletGift>('/gifts', page, { direction }),
  gift: (id: string) => one<WalletGift>('/gifts', id),
  sendGift: (body: unknown, key: string) => post<WalletGift>('/gifts', body, key),

  ledger: (asset: 'coin' | 'earnings', page = 1) =>
    list<WalletLedgerEntry>('/ledger', page, { asset }),
  exchanges: (page = 1) => list<WalletExchange>('/exchanges', page),
  exchange: (body: unknown, key: string) => post<WalletExchange>('/exchanges', body, key),

  withdrawals: (page = 1) => list<WalletWithdrawal>('/withdrawals', page),
  withdrawal: (id: string) => one<WalletWithdrawal>('/withdrawals', id),
  withdraw: (body: unknown, key: string) => post<WalletWithdrawal>('/withdrawals', body, key),
  withdrawalAction: async (id: string, action: WithdrawalAction, key: string) =>
    post<WalletWithdrawal>(`/withdrawals/${pathSegment(id)}/${action}`, {}, key),
  manualPolicy: async () =>
    objectOf<ManualWithdrawalPolicy>(await get('/manual-withdrawals/policy')),
  manualWithdraw: (body: unknown, key: string) =>
    post<WalletWithdrawal>('/manual-withdrawals', body, key),

  notifications: (page = 1) => list<WalletNotification>('/notifications', page),

  resume,
};

const UUID = '([0-9a-f-]{36})';
const withId = (pattern: string) => new RegExp(`^${pattern}$`, 'i');

/** Sends a stored command again. A payment is only asked after, never presented a second time. */
async function resume(action: string, body: unknown, key: string): Promise<unknown> {
  const replays: [RegExp, (id: string, verb: string) => Promise<unknown>][] = [
    [/^manual-withdraw$/, () => walletApi.manualWithdraw(body, key)],
    [withId(`order-${UUID}-stripe`), async (id) => refreshPayment(await walletApi.order(id))],
    [withId(`order-${UUID}-alipay`), refreshAlipay],
    [/^usd-withdraw$/, () => postStrictly(EARNINGS, body, key)],
    [/^referral-create-link$/, () => postStrictly(LINKS, body, key)],
    [withId(`referral-revoke-${UUID}`), (id) => postStrictly(`${LINKS}/${id}/revoke`, body, key)],
    [
      withId(`(?:usd|earnings)-withdrawal-${UUID}-(cancel|refresh)`),
      (id, verb) => postStrictly(`${EARNINGS}/${id}/${verb.toLowerCase()}`, body, key),
    ],
    [/^create-order$/, () => walletApi.createOrder(body, key)],
    [/^gift$/, () => walletApi.sendGift(body, key)],
    [/^exchange$/, () => walletApi.exchange(body, key)],
    [/^withdraw$/, () => walletApi.withdraw(body, key)],
    [
      /^order-(.+)-(simulate|refresh|cancel|refund)$/,
      (id, verb) => walletApi.orderAction(id, verb as OrderAction, body, key),
    ],
    [
      /^withdrawal-(.+)-(cancel|refresh)$/,
      (id, verb) => walletApi.withdrawalAction(id, verb as WithdrawalAction, key),
    ],
  ];
  for (const [name, replay] of replays) {
    const found = name.exec(action);
    if (found) return replay(found[1] ?? '', found[2] ?? '');
  }
  throw new Error('UNKNOWN_WALLET_OPERATION');
}

export const coinRewardsApi = {
  mine: async (page = 1) =>
    pageOf<WalletPage<RewardGrant> & { page_size: number }>(
      await httpClient.get('/api/v1/rewards/mine', {
        query: { page, page_size: PAGE_SIZE },
        strictEnvelope: true,
      }),
    ),
};
