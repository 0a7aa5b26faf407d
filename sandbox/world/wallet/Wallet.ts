/*
 * Joins the ledger, orders, gifts, withdrawals and exchanges of all accounts and gives them their
 * rules, catalogue, settings and time. Delayed work is handed to later, which remembers when it is
 * due, and passUntil walks from one due time to the next as the backend's clock moves. Entries are
 * written through post, which stamps them with the wallet's own time.
 */
import { randomUUID } from 'node:crypto';
import type {
  RewardGrant,
  WalletEarnings,
  WalletExchange,
  WalletNotification,
  WalletQuote,
  WalletRules,
} from '../../../src/wallet/api/records';
import { Failure } from '../../answers';
import { Clock } from '../../clock';
import type { World } from '../world';
import { sampleGifts, samplePacks, sampleRules } from './catalog';
import { DAY, Owned, stale } from './common';
import { Gifts } from './Gifts';
import { Ledger, type Posting, YUAN } from './Ledger';
import { Orders } from './Orders';
import { playSamples } from './samples';
import { PROVIDER_FEE, Withdrawals } from './Withdrawals';

export interface WalletSettings {
  channel: 'card' | 'simulated' | 'none';
  restricted: boolean;
}

/**
 * Coins and earnings of all accounts, on one ledger. The wallet has a clock of its own that starts
 * three months back: the samples are played on it, and from then on it follows the backend's, step
 * by step, so that whatever falls due is posted at its own time.
 */
export class Wallet {
  readonly time: Clock;
  readonly ledger = new Ledger();
  /**
   * Made before the constructor's body sets time, so the constructors called here must not use it
   * yet.
   */
  readonly orders = new Orders(this);
  readonly gifts = new Gifts(this);
  readonly withdrawals = new Withdrawals(this);
  readonly exchanges = new Owned<WalletExchange>();
  readonly notifications = new Owned<WalletNotification>();
  readonly grants = new Owned<RewardGrant & { id: string }>();
  readonly packs = samplePacks();
  readonly giftItems = sampleGifts();
  rules: WalletRules | null = sampleRules();
  inAppPayment = true;
  /** Added to every wait, so that a sample in a passing state can still be seen in it. */
  holdUp = 0;
  private readonly settings = new Map<string, WalletSettings>();
  /**
   * Kept in ascending order; a time may appear more than once.
   */
  private readonly dueTimes: number[] = [];

  constructor(
    readonly world: World,
    clock: Clock,
  ) {
    this.time = new Clock(() => clock.startedAt - 92 * DAY);
    // The order matters: samples are played in the past, what they left due is caught up to the
    // present, and only then does the wallet follow the backend's clock.
    playSamples(this, clock.startedAt);
    this.passUntil(clock.now());
    clock.onDue((now) => this.passUntil(now));
  }

  passUntil(end: number): void {
    const { dueTimes, time } = this;
    // Looks at the first due time afresh each round, since work that runs may add more. If a
    // payment processes for 60 seconds and is credited 30 seconds later, a jump of a day stops at
    // 60, finds the new 90 and stops there too.
    for (let due = dueTimes[0]; due !== undefined && due <= end; due = dueTimes[0]) {
      dueTimes.shift();
      time.advance(Math.max(0, due - time.now()));
    }
    time.advance(Math.max(0, end - time.now()));
  }

  /** Answers when that will be. */
  later(ms: number, act: () => unknown): number {
    // The clock holds the work and dueTimes makes passUntil stop for it, so both must get the same
    // time.
    const due = this.time.now() + ms + this.holdUp;
    this.time.at(due, act);
    this.dueTimes.push(due);
    this.dueTimes.sort((one, other) => one - other);
    return due;
  }

  post(businessId: string, ...postings: Posting[]): void {
    this.ledger.post(businessId, this.time.now(), postings);
  }

  settingsOf(account: string): WalletSettings {
    // Stored on first use, so a change to the returned object lasts.
    const settings = this.settings.get(account) ?? { channel: 'simulated', restricted: false };
    this.settings.set(account, settings);
    return settings;
  }

  assertRules(): WalletRules {
    if (!this.rules) throw new Failure('COMMERCE_CONFIGURATION_REQUIRED', 'There are no rules.');
    return this.rules;
  }

  assertMayTrade(account: string): WalletRules {
    if (this.settingsOf(account).restricted)
      throw new Failure('WALLET_RESTRICTED', 'This wallet is restricted.', { status: 403 });
    return this.assertRules();
  }

  earningsOf(account: string): WalletEarnings {
    const sum = (bucket: 'available' | 'pending' | 'frozen' | 'held') =>
      `${this.ledger.balance(account, bucket)}`;
    return {
      ...YUAN,
      available_minor: sum('available'),
      pending_minor: sum('pending'),
      frozen_minor: sum('frozen'),
      held_minor: sum('held'),
    };
  }

  quote(kind: WalletQuote['kind'], amount: bigint): WalletQuote {
    const rules = this.assertRules();
    // Division drops the fraction: at 7 coins for 100 minor units, 150 gives 10 coins, while 14
    // gives 0 and is refused.
    const gives =
      kind === 'exchange'
        ? (amount * BigInt(rules.exchange_coin_units)) / BigInt(rules.exchange_minor_units)
        : amount - PROVIDER_FEE;
    if (gives <= 0n) throw new Failure('VALIDATION_ERROR', 'This amount gives nothing.');
    const outcome =
      kind === 'exchange'
        ? { coin_amount: `${gives}` }
        : { fee_minor: `${PROVIDER_FEE}`, net_minor: `${gives}` };
    return { kind, amount_minor: `${amount}`, ...YUAN, rule_version: rules.version, ...outcome };
  }

  exchange(account: string, amount: bigint, version: number): WalletExchange {
    if (this.assertMayTrade(account).version !== version) throw stale();
    const { coin_amount = '0' } = this.quote('exchange', amount);
    const id = randomUUID();
    // Both sides go in one command, so too low a balance moves nothing and no exchange is filed.
    // The whole amount is taken, even the part that rounding gave no coin for.
    this.post(
      id,
      { account, type: 'exchange', earnings: { available: -amount } },
      { account, type: 'earnings_exchange', coins: BigInt(coin_amount) },
    );
    return this.exchanges.add(account, {
      id,
      amount_minor: `${amount}`,
      coin_amount,
      ...YUAN,
      status: 'succeeded',
      rule_snapshot: { version },
      created_at: this.time.iso(),
    });
  }

  /** Every pack and gift gets dearer. */
  raisePrices(): void {
    for (const pack of this.packs) pack.amount_minor = `${BigInt(pack.amount_minor) + 100n}`;
    for (const gift of this.giftItems) gift.coin_cost = `${BigInt(gift.coin_cost) + 1n}`;
    // Orders and gifts asked for at the old version are now refused as stale; orders already made
    // keep their price.
    for (const item of [...this.packs, ...this.giftItems]) item.config_version += 1;
  }

  setRate(coinsPerYuan: number): void {
    const rules = this.assertRules();
    // The higher version makes requests based on the old rate stale. The rate must be a whole
    // number above zero, since it is read back with BigInt and give divides by it.
    this.rules = { ...rules, version: rules.version + 1, exchange_coin_units: `${coinsPerYuan}` };
  }

  /** Makes the two follow each other. */
  match(one: string, other: string): void {
    const { relationships } = this.world.social;
    relationships.plantFollow(one, other, this.time.now());
    relationships.plantFollow(other, one, this.time.now());
  }
}
