/*
 * Sends gifts between matched accounts and pays for them through the wallet's ledger. A request
 * goes through send, which checks it, and then give, which posts coins and income, files the gift
 * under both people and plans the settlement a day later. The treat method funds its sender and
 * enters at give, past those checks. Until settlement the income is pending, and reverse can take
 * it back.
 */
import { randomUUID } from 'node:crypto';
import type { WalletGift } from '../../../src/wallet/api/records';
import { Failure } from '../../answers';
import { accountOf } from '../../backend';
import { DAY, Owned, stale } from './common';
import { YUAN } from './Ledger';
import type { Wallet } from './Wallet';

/** The sample person who answers every gift with a rose. */
export const GRATEFUL = 'yuhang';

export interface GiftOrder {
  recipient_user_id: string;
  gift_id: string;
  quantity: number;
  config_version: number;
  rule_version: number;
}

/** A gift belongs to both who sent and who received it. */
export class Gifts extends Owned<WalletGift> {
  constructor(private readonly wallet: Wallet) {
    super();
  }

  recipientsOf(owner: string): string[] {
    return this.wallet.world.social.relationships
      .list(owner, 'matches')
      .map((tie) => tie.accountId);
  }

  send(sender: string, order: GiftOrder): WalletGift {
    const { wallet } = this;
    const receiver = order.recipient_user_id;
    const rules = wallet.assertMayTrade(sender);
    if (!this.recipientsOf(sender).includes(receiver))
      throw new Failure('GIFT_NOT_ELIGIBLE', 'Gifts go to matches only.');
    // The price or the rules may have changed since the sender saw them, so an old version is
    // refused before anything is posted.
    if (
      this.item(order.gift_id).config_version !== order.config_version ||
      rules.version !== order.rule_version
    )
      throw stale();
    const gift = this.give(sender, receiver, order.gift_id, order.quantity);
    // The answer goes through treat and not send, so it sets off no further answer. The rules may
    // be gone by then, and treat would throw.
    if (receiver === accountOf(wallet, GRATEFUL).id)
      wallet.later(10_000, () => wallet.rules && this.treat(receiver, sender));
    return gift;
  }

  /** A gift from a sample person, who is handed the coins for it. */
  treat(sender: string, receiver: string, giftId = 'rose', quantity = 1): WalletGift {
    // Checked before the coins are handed out, or a failing give would leave them behind.
    this.wallet.assertRules();
    const coins = BigInt(this.item(giftId).coin_cost) * BigInt(quantity);
    this.wallet.post(randomUUID(), { account: sender, type: 'wallet_adjustment', coins });
    return this.give(sender, receiver, giftId, quantity);
  }

  give(sender: string, receiver: string, giftId: string, quantity: number): WalletGift {
    const { wallet } = this;
    const rules = wallet.assertRules();
    const item = this.item(giftId);
    const cost = BigInt(item.coin_cost) * BigInt(quantity);
    const income = BigInt(item.receiver_income_minor) * BigInt(quantity);
    // The worth of the coins in minor units, rounded down, less the receiver's income. If 100
    // minor units make 7 coins, a cost of 10 is worth 142, and an income of 60 leaves 82.
    const share =
      (cost * BigInt(rules.exchange_minor_units)) / BigInt(rules.exchange_coin_units) - income;
    const gift: WalletGift = {
      id: randomUUID(),
      sender_user_id: sender,
      receiver_user_id: receiver,
      quantity,
      total_coin_cost: `${cost}`,
      receiver_income_minor: `${income}`,
      ...YUAN,
      status: 'succeeded',
      gift_name_snapshot: item.name,
      created_at: wallet.time.iso(),
      rule_snapshot: {
        ...YUAN,
        version: rules.version,
        gift_name_lo: item.name_lo ?? '',
        platform_share_minor: `${share}`,
        settlement_delay_seconds: DAY / 1000,
      },
    };
    // Throws when the sender has too few coins, so it comes before the gift is filed or anyone is
    // notified.
    wallet.post(
      gift.id,
      { account: sender, type: 'gift_send', coins: -cost },
      { account: receiver, type: 'gift_income', earnings: { pending: income } },
    );
    for (const [owner, business_type] of [
      [sender, 'gift_sent'],
      [receiver, 'gift_received'],
    ] as const) {
      this.add(owner, gift);
      wallet.notifications.add(owner, {
        id: randomUUID(),
        business_type,
        business_id: gift.id,
        status: 'succeeded',
        created_at: gift.created_at,
      });
    }
    wallet.later(DAY, () => {
      // A reversal has already taken the income out of pending, so settling would take it twice.
      if (gift.status === 'reversed') return;
      wallet.post(gift.id, {
        account: receiver,
        type: 'settlement',
        earnings: { pending: -income, available: income },
      });
    });
    return gift;
  }

  /** For a gift that has not settled yet. */
  reverse(gift: WalletGift): void {
    // Takes the income from pending only; after settlement this would fail or eat into other
    // gifts' income. The coins return as a new batch under the gift's id, so an order whose coins
    // paid for the gift still counts as touched.
    this.wallet.post(
      gift.id,
      {
        account: gift.receiver_user_id,
        type: 'gift_reversal',
        earnings: { pending: -BigInt(gift.receiver_income_minor) },
      },
      {
        account: gift.sender_user_id,
        type: 'wallet_reversal',
        coins: BigInt(gift.total_coin_cost),
      },
    );
    gift.status = 'reversed';
  }

  private item(id: string) {
    const item = this.wallet.giftItems.find((each) => each.id === id);
    if (!item) throw new Failure('NOT_FOUND', 'No such gift.');
    return item;
  }
}
