/*
 * Takes an order for a coin pack from creation through payment to credit, refund, cancellation or
 * expiry. A simulated order is settled by simulate, while a real one gets an intent from
 * openIntent, which act then moves along. Both ways end in credit, the one place where coins are
 * posted for a paid order. Waiting is done with wallet.later, and because things can change
 * meanwhile, expiry, credit and refund look again at how matters stand when they fall due.
 */
import { randomUUID } from 'node:crypto';
import { isCredited, type WalletOrder } from '../../../src/wallet/api/records';
import type { Scenario } from '../../../src/wallet/state/walletState';
import { Failure } from '../../answers';
import { DAY, HOUR, MINUTE, Owned, stale } from './common';
import type { Wallet } from './Wallet';

/** An order's one payment, as the payment service knows it. */
export interface Intent {
  secret: string;
  owner: string;
  order: WalletOrder;
  status: 'RequiresPaymentMethod' | 'RequiresAction' | 'Processing' | 'Succeeded' | 'Canceled';
}

const ended = () => new Failure('CONFLICT', 'The order is paid or has ended.');

export class Orders extends Owned<WalletOrder> {
  private readonly intents = new Map<string, Intent>();
  /**
   * An id stays here even if the refund falls through later, so a refund is accepted only once per
   * order. A refused request is not recorded and may be repeated.
   */
  private readonly refundsAsked = new Set<string>();
  private count = 0;

  constructor(private readonly wallet: Wallet) {
    super();
  }

  create(owner: string, packId: string, version: number): WalletOrder {
    const { wallet } = this;
    const rules = wallet.assertMayTrade(owner);
    const { channel } = wallet.settingsOf(owner);
    if (channel === 'none')
      throw new Failure('COMMERCE_CONFIGURATION_REQUIRED', 'No channel is open.');
    const pack = wallet.packs.find(({ id }) => id === packId);
    if (!pack) throw new Failure('NOT_FOUND', 'No such pack.');
    if (pack.config_version !== version) throw stale();
    // Fixed now with the bonus included, for example 500 and 50 as 550, so later changes to the
    // pack do not touch what this order credits.
    const coin_amount = `${BigInt(pack.coin_amount) + BigInt(pack.bonus_coin_amount)}`;
    // Runs on over all accounts and days: the seventh order's number ends in 00007.
    this.count += 1;
    const order: WalletOrder = {
      id: randomUUID(),
      order_no: `Q${wallet.time.iso().slice(0, 10).replaceAll('-', '')}${`${this.count}`.padStart(5, '0')}`,
      status: 'pending_payment',
      payment_status: 'pending',
      fulfillment_status: 'pending',
      provider: 'stripe',
      simulated: channel === 'simulated',
      total_minor: pack.amount_minor,
      currency: pack.currency,
      coin_amount,
      snapshot: {
        minor_unit_scale: 2,
        coin_amount,
        currency: pack.currency,
        version: rules.version,
      },
      created_at: wallet.time.iso(),
      expires_at: wallet.time.iso(
        wallet.later(30 * MINUTE, () => this.isOpen(order) && this.end(order, 'expired')),
      ),
    };
    return this.add(owner, order);
  }

  cancel(owner: string, id: string): WalletOrder {
    const order = this.find(owner, id);
    if (!this.isOpen(order)) throw ended();
    return this.end(order, 'cancelled');
  }

  /** Learns from the payment service what became of the payment. */
  refresh(owner: string, id: string): WalletOrder {
    const order = this.find(owner, id);
    const status = this.intents.get(id)?.status;
    // Credits at once instead of waiting for the timer set in act; when that fires, credit finds
    // the work done.
    if (status === 'Succeeded') this.credit(owner, order);
    if (status === 'Processing') order.payment_status = 'processing';
    return order;
  }

  simulate(owner: string, id: string, scenario: Scenario): WalletOrder {
    const order = this.find(owner, id);
    this.wallet.assertMayTrade(owner);
    if (!order.simulated)
      throw new Failure('COMMERCE_SIMULATION_DISABLED', 'This order is a real one.');
    if (!this.isOpen(order)) throw ended();
    // A failed payment leaves the order open for another try until it expires. Scenarios other
    // than failure and processing all count as success.
    if (scenario === 'failure') order.payment_status = 'failed';
    else if (scenario === 'processing') this.payNowCreditLater(owner, order);
    else this.credit(owner, order);
    return order;
  }

  /**
   * Marking the order as paid closes it to expiry and cancellation while its coins are still on
   * the way.
   */
  payNowCreditLater(owner: string, order: WalletOrder): void {
    Object.assign(order, {
      status: 'paid',
      payment_status: 'succeeded',
      fulfillment_status: 'processing',
    });
    this.wallet.later(MINUTE, () => this.credit(owner, order));
  }

  /** Once, however often it is asked for. */
  credit(owner: string, order: WalletOrder): void {
    // A refund leaves fulfillment_status at succeeded, so a refunded order cannot be credited
    // again either.
    if (order.fulfillment_status === 'succeeded') return;
    Object.assign(order, {
      status: 'paid',
      payment_status: 'succeeded',
      fulfillment_status: 'succeeded',
    });
    this.wallet.post(order.id, {
      account: owner,
      type: 'order_fulfillment',
      coins: BigInt(order.coin_amount),
    });
  }

  refund(owner: string, id: string): WalletOrder {
    const { wallet } = this;
    const order = this.find(owner, id);
    wallet.assertMayTrade(owner);
    if (this.refundsAsked.has(id)) throw new Failure('CONFLICT', 'A refund has been asked for.');
    const isUntouched = () => wallet.ledger.isUntouched(owner, id);
    // The seven days count from the order's creation, not its payment, and at exactly seven days
    // it is too late.
    if (
      !isCredited(order) ||
      !isUntouched() ||
      wallet.time.now() - Date.parse(order.created_at) >= 7 * DAY
    ) {
      throw new Failure('REFUND_NOT_ELIGIBLE', 'Its coins are used, or it is too old.');
    }
    this.refundsAsked.add(id);
    wallet.later(HOUR, () => {
      // The coins may have been spent during the wait; then the order simply stays paid.
      if (!isUntouched()) return;
      Object.assign(order, { status: 'refunded', payment_status: 'refunded' });
      wallet.post(id, {
        account: owner,
        type: 'refund_recovery',
        coins: -BigInt(order.coin_amount),
      });
    });
    return order;
  }

  /** Null for an order that is paid or has ended. */
  openIntent(owner: string, id: string): Intent | null {
    this.wallet.assertMayTrade(owner);
    // Refreshing first credits a payment that has gone through, so the status check below sees the
    // order as paid.
    const order = this.refresh(owner, id);
    if (order.simulated) throw new Failure('CONFLICT', 'This order is a simulated one.');
    if (order.status !== 'pending_payment') return null;
    const token = () => randomUUID().replaceAll('-', '');
    const intent: Intent = this.intents.get(id) ?? {
      secret: `pi_${token()}_secret_${token()}`,
      owner,
      order,
      status: 'RequiresPaymentMethod',
    };
    // Reopening drops an unfinished challenge, but the intent and its secret stay the same.
    if (intent.status === 'RequiresAction') intent.status = 'RequiresPaymentMethod';
    this.intents.set(id, intent);
    return intent;
  }

  /** What the person does in the payment service's window. */
  act(secret: string, act: 'retrieve' | 'pay' | 'challenge' | 'process' | 'decline'): Intent {
    const intent = [...this.intents.values()].find((each) => each.secret === secret);
    if (!intent) throw new Failure('NOT_FOUND', 'No such payment.');
    if (act === 'retrieve') return intent;
    // Looking is possible at any time, but a payment that is under way, has succeeded or was
    // canceled cannot be acted on.
    if (!this.isOpen(intent.order)) throw ended();
    const take = () => {
      intent.status = 'Succeeded';
      // Until this fires or refresh is called, the order still reads as unpaid although the
      // payment has succeeded.
      this.wallet.later(30_000, () => this.credit(intent.owner, intent.order));
    };
    if (act === 'pay') take();
    else if (act === 'challenge') intent.status = 'RequiresAction';
    else if (act === 'process') {
      intent.status = 'Processing';
      this.wallet.later(MINUTE, take);
    } else {
      intent.status = 'RequiresPaymentMethod';
      intent.order.payment_status = 'failed';
    }
    return intent;
  }

  /**
   * An order can read pending_payment while its payment is under way, so both are asked. A payment
   * put into processing at minute 29 therefore survives the expiry at minute 30 and is credited
   * afterwards.
   */
  private isOpen(order: WalletOrder): boolean {
    const payment = this.intents.get(order.id)?.status;
    return (
      order.status === 'pending_payment' && payment !== 'Succeeded' && payment !== 'Processing'
    );
  }

  private end(order: WalletOrder, status: 'cancelled' | 'expired'): WalletOrder {
    const intent = this.intents.get(order.id);
    if (intent) intent.status = 'Canceled';
    return Object.assign(order, {
      status,
      payment_status: status,
      fulfillment_status: 'cancelled',
    });
  }
}
