// Amounts are integer texts: coins whole, cash in minor units. Times are ISO texts.
import type { AnyRecord } from './answers';

type Checked<Member extends keyof AnyRecord> = Pick<AnyRecord, Member>;

export interface WalletPage<Item> {
  readonly items: readonly Item[];
  readonly total: number;
}

export const PAGE_SIZE = 20;

interface InCurrency extends Checked<'currency'> {
  minor_unit_scale: number;
}

export interface WalletEarnings extends InCurrency {
  available_minor: string;
  pending_minor: string;
  frozen_minor: string;
  held_minor: string;
}

export interface WalletRules extends Checked<'currency'> {
  version: number;
  minor_unit_scale: number;
  /** So many minor units of earnings buy `exchange_coin_units` coins. */
  exchange_minor_units: string;
  exchange_coin_units: string;
}

export interface WalletAccount {
  coin_balance: string;
  earnings: WalletEarnings;
  rules?: WalletRules | null;
  simulated?: boolean;
  restrictions?: readonly unknown[];
}

export interface CoinPack extends Checked<'name' | 'name_lo' | 'currency'> {
  id: string;
  amount_minor: string;
  coin_amount: string;
  bonus_coin_amount: string;
  config_version: number;
}

export interface GiftItem extends Checked<'name' | 'name_lo'> {
  id: string;
  description?: string;
  description_lo?: string;
  coin_cost: string;
  receiver_income_minor: string;
  config_version: number;
}

export interface WalletCatalog {
  coin_packs: readonly CoinPack[];
  gifts: readonly GiftItem[];
  rules?: WalletRules | null;
  simulated?: boolean;
}

export interface WalletRecipient extends Checked<'display_name'> {
  user_id: string;
}

export interface WalletQuote extends Checked<'currency'> {
  kind: 'exchange' | 'withdrawal';
  amount_minor: string;
  minor_unit_scale: number;
  rule_version: number;
  coin_amount?: string;
  fee_minor?: string;
  net_minor?: string;
}

/** The terms at the time a record was made. */
export interface Snapshot extends Partial<InCurrency> {
  version?: number;
  rule_version?: number;
  coin_amount?: string;
  gift_name_lo?: string;
  platform_share_minor?: string;
  settlement_delay_seconds?: number | string;
}

interface Dated {
  id: string;
  created_at: string;
}

export interface WalletOrder extends Dated, Checked<'order_no' | 'currency'> {
  status: string;
  payment_status?: string;
  fulfillment_status?: string;
  provider: string;
  /** Absent: as the wallet's own flag. */
  simulated?: boolean;
  total_minor: string;
  coin_amount: string;
  snapshot?: Snapshot;
  expires_at: string;
}

export interface WalletGift extends Dated, InCurrency {
  sender_user_id: string;
  receiver_user_id: string;
  quantity: number;
  total_coin_cost: string;
  receiver_income_minor: string;
  status: string;
  gift_name_snapshot: string;
  rule_snapshot?: Snapshot;
}

export const BUCKETS = ['available', 'pending', 'frozen', 'held'] as const;
export type Bucket = (typeof BUCKETS)[number];

export interface WalletNotification extends Dated {
  business_type?: string;
  entry_type?: string;
  kind?: string;
  event_type?: string;
  business_id?: string;
  reference_id?: string;
  gift_send_id?: string;
  status?: string;
}

export interface WalletLedgerEntry
  extends WalletNotification,
    Partial<InCurrency>,
    Partial<Record<`${Bucket}_${'delta' | 'before' | 'after'}`, string>> {
  amount?: string;
  balance_before?: string;
  balance_after?: string;
  rule_snapshot?: Snapshot;
}

export interface WalletExchange extends Dated, InCurrency {
  amount_minor: string;
  coin_amount: string;
  status: string;
  rule_snapshot?: Snapshot;
}

export interface WalletWithdrawal
  extends Dated,
    InCurrency,
    Checked<'target_ref' | 'review_reason'> {
  gross_minor: string;
  fee_minor: string;
  net_minor: string;
  /** "manual": staff transfer the money. */
  provider: string;
  status: string;
}

/** An item of any of the lists. */
export type WalletRow = Partial<
  WalletOrder & WalletGift & WalletLedgerEntry & WalletExchange & WalletWithdrawal
>;

export interface ManualWithdrawalPolicy extends Checked<'currency'> {
  enabled: boolean;
  minimum_minor?: string;
  available_minor?: string;
}

export type PayoutMethod = 'alipay' | 'wechat' | 'bank';

export interface ManualWithdrawalRequest {
  amount_minor: string;
  recipient: { method: PayoutMethod; name: string; account: string; bank_name?: string };
}

export interface RewardGrant extends Checked<'name'> {
  grant_no: string;
  reward_amount: string;
  delivery_status: string;
  decision_status: string;
  granted_at: string;
  delivered_at?: string;
}

export interface PaymentCapabilities {
  enabled: boolean;
  environment: string;
}

export interface PaymentOptions extends Checked<'currency'> {
  native_enabled: boolean;
  environment: string;
}

export interface PaymentSession {
  state: string;
  order?: WalletOrder;
  flow?: string;
  environment?: string;
  publishable_key?: string;
  payment_intent_client_secret?: string;
}

export const isCredited = (order: WalletRow): boolean =>
  order.status === 'paid' && order.fulfillment_status === 'succeeded';

export const isPendingOrder = (order: WalletRow): boolean =>
  order.status === 'pending_payment' || (order.status === 'paid' && !isCredited(order));

/** The money is taken or on its way, and the coins are not there yet. */
export const isPaymentUnderWay = (order: WalletRow): boolean =>
  isPendingOrder(order) &&
  (order.status === 'paid' ||
    ['processing', 'succeeded', 'unknown'].includes(order.payment_status ?? ''));

/** What to call it: no order is to be paid whose payment is under way. */
export const orderStatus = (order: WalletRow): string | undefined =>
  order.status === 'pending_payment' && isPaymentUnderWay(order) ? 'unknown' : order.status;
