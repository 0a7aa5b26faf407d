/*
 * Keeps the withdrawals of each account and moves the earnings behind them. A request shifts the
 * gross amount from available to frozen and starts two timers; later the frozen sum either leaves
 * through payOut or goes back through release. The status tells which of these may still happen:
 * pending_review leads to processing and then succeeded, while unknown waits for a refresh or a
 * release.
 */
import { randomUUID } from 'node:crypto';
import type { WalletWithdrawal } from '../../../src/wallet/api/records';
import { Failure } from '../../answers';
import { HOUR, Owned } from './common';
import { YUAN } from './Ledger';
import type { Wallet } from './Wallet';

export const SMALLEST_WITHDRAWAL = 1000n;
/** Of the payout provider; staff take none. */
export const PROVIDER_FEE = 150n;

export class Withdrawals extends Owned<WalletWithdrawal> {
  open = true;

  constructor(private readonly wallet: Wallet) {
    super();
  }

  /** With a target it goes through the payout provider, else staff transfer it. */
  request(owner: string, gross: bigint, target?: string): WalletWithdrawal {
    const { wallet } = this;
    wallet.assertMayTrade(owner);
    if (!this.open) throw new Failure('COMMERCE_CONFIGURATION_REQUIRED', 'Withdrawals are closed.');
    if (gross < SMALLEST_WITHDRAWAL) throw new Failure('VALIDATION_ERROR', 'Below the minimum.');
    // The fee comes out of the gross: 2000 with a target gives a fee of 150 and a net of 1850, yet
    // all 2000 are frozen. The minimum of 1000 keeps the net above zero.
    const fee = target ? PROVIDER_FEE : 0n;
    const withdrawal: WalletWithdrawal = {
      id: randomUUID(),
      gross_minor: `${gross}`,
      fee_minor: `${fee}`,
      net_minor: `${gross - fee}`,
      ...YUAN,
      ...(target ? { provider: 'mock', target_ref: target } : { provider: 'manual' }),
      status: 'pending_review',
      created_at: wallet.time.iso(),
    };
    wallet.post(withdrawal.id, {
      account: owner,
      type: 'withdrawal_freeze',
      earnings: { available: -gross, frozen: gross },
    });
    // Each timer looks at the status again, because a release may have returned the money in the
    // meantime; without the check it would also be paid out.
    wallet.later(HOUR, () => {
      if (withdrawal.status !== 'pending_review') return;
      withdrawal.status = 'processing';
      wallet.later(
        HOUR,
        () => withdrawal.status === 'processing' && this.payOut(owner, withdrawal),
      );
    });
    return this.add(owner, withdrawal);
  }

  cancel(owner: string, id: string): WalletWithdrawal {
    // Narrower than the check in release, which would also accept processing and unknown.
    if (this.find(owner, id).status !== 'pending_review')
      throw new Failure('CONFLICT', 'Its review is over.');
    return this.release(owner, id, 'cancelled');
  }

  refresh(owner: string, id: string): WalletWithdrawal {
    const withdrawal = this.find(owner, id);
    if (withdrawal.status === 'unknown') this.payOut(owner, withdrawal);
    return withdrawal;
  }

  release(
    owner: string,
    id: string,
    status: 'cancelled' | 'rejected' | 'failed',
    reason?: string,
  ): WalletWithdrawal {
    const withdrawal = this.find(owner, id);
    if (!['pending_review', 'processing', 'unknown'].includes(withdrawal.status))
      throw new Failure('CONFLICT', 'It has ended.');
    const gross = BigInt(withdrawal.gross_minor);
    this.wallet.post(id, {
      account: owner,
      type: 'withdrawal_release',
      earnings: { available: gross, frozen: -gross },
    });
    // Changes the stored record in place, so the timers of request see the new status. Without a
    // reason the last argument is undefined, which Object.assign skips.
    return Object.assign(withdrawal, { status }, reason && { review_reason: reason });
  }

  /**
   * Checks nothing itself: a caller must know that the gross is still frozen.
   */
  private payOut(owner: string, withdrawal: WalletWithdrawal): void {
    withdrawal.status = 'succeeded';
    this.wallet.post(withdrawal.id, {
      account: owner,
      type: 'withdrawal_payout',
      earnings: { frozen: -BigInt(withdrawal.gross_minor) },
    });
  }
}
