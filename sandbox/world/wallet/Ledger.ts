/*
 * Keeps two books for each account, one of coins and one of earnings split into buckets, and works
 * out balances by adding up their entries. Everything enters through post, which checks all
 * postings first and only then writes them with postCoins or postEarnings. Beside the coin entries
 * it keeps batches, and what is left in them adds up to the coin balance.
 */
import { randomUUID } from 'node:crypto';
import { BUCKETS, type Bucket, type WalletLedgerEntry } from '../../../src/wallet/api/records';
import { Failure } from '../../answers';

export const YUAN = { currency: 'CNY', minor_unit_scale: 2 } as const;

export type Posting = { account: string; type: string } & (
  | { coins: bigint }
  | { earnings: Partial<Record<Bucket, bigint>> }
);

/** Coins that came in together. They are spent oldest first, so a refund can tell whether its own are left. */
interface Batch {
  businessId: string;
  size: bigint;
  left: bigint;
}

interface Books {
  coin: WalletLedgerEntry[];
  earnings: WalletLedgerEntry[];
  batches: Batch[];
}

/** Entries are only ever added, newest first. No balance is kept: it is the sum of its entries. */
export class Ledger {
  private readonly books = new Map<string, Books>();

  /**
   * Creates empty books on first use and stores them, so the lists handed out are the live ones.
   */
  of(account: string): Books {
    const books = this.books.get(account) ?? { coin: [], earnings: [], batches: [] };
    this.books.set(account, books);
    return books;
  }

  balance(account: string, of: 'coin' | Bucket): bigint {
    const { coin, earnings } = this.of(account);
    const changes =
      of === 'coin'
        ? coin.map((entry) => entry.amount)
        : earnings.map((entry) => entry[`${of}_delta`]);
    return changes.reduce((sum, change) => sum + BigInt(change ?? 0), 0n);
  }

  /**
   * False as well when no coins have come in under this id.
   */
  isUntouched(account: string, businessId: string): boolean {
    return this.of(account).batches.some(
      (batch) => batch.businessId === businessId && batch.left === batch.size,
    );
  }

  /** All of them or none. A command has at most one posting for each book. */
  post(businessId: string, at: number, postings: Posting[]): void {
    // Each change is checked against the balance before the command. Two postings of -60 on a
    // balance of 100 would both pass, which is why a book may appear only once.
    for (const posting of postings) {
      const changes = 'coins' in posting ? { coin: posting.coins } : posting.earnings;
      for (const [of, change] of Object.entries(changes)) {
        if (this.balance(posting.account, of as 'coin' | Bucket) + change < 0n)
          throw new Failure('WALLET_INSUFFICIENT_FUNDS', 'The balance is too low.');
      }
    }
    for (const posting of postings) {
      const entry = {
        id: randomUUID(),
        business_type: posting.type,
        business_id: businessId,
        created_at: new Date(at).toISOString(),
      };
      if ('coins' in posting) this.postCoins(posting.account, entry, posting.coins);
      else this.postEarnings(posting.account, entry, posting.earnings);
    }
  }

  private postCoins(
    account: string,
    entry: WalletLedgerEntry & { business_id: string },
    change: bigint,
  ): void {
    const { coin, batches } = this.of(account);
    // Read before the entry goes in, since the balance is the sum of the entries.
    const before = this.balance(account, 'coin');
    coin.unshift({
      ...entry,
      amount: `${change}`,
      balance_before: `${before}`,
      balance_after: `${before + change}`,
    });
    const businessId = entry.business_id;
    if (change > 0n) {
      batches.push({ businessId, size: change, left: change });
      return;
    }
    // A refund takes back its own batch.
    let owed = -change;
    // With batches of 100 and 50, a spend of 120 leaves 0 and 30, but a refund of the second takes
    // its own 50 and leaves the first whole. The refunded batch comes round twice, the second time
    // with nothing left to take.
    for (const batch of [...batches.filter((each) => each.businessId === businessId), ...batches]) {
      // biome-ignore lint/complexity/useMathMinMax: it takes no big integers.
      const taken = batch.left < owed ? batch.left : owed;
      batch.left -= taken;
      owed -= taken;
    }
  }

  private postEarnings(
    account: string,
    head: WalletLedgerEntry,
    changes: Partial<Record<Bucket, bigint>>,
  ): void {
    const entry: WalletLedgerEntry = { ...head, ...YUAN };
    let sum = 0n;
    for (const bucket of BUCKETS) {
      const [before, change] = [this.balance(account, bucket), changes[bucket] ?? 0n];
      entry[`${bucket}_delta`] = `${change}`;
      entry[`${bucket}_before`] = `${before}`;
      entry[`${bucket}_after`] = `${before + change}`;
      sum += change;
    }
    // A settlement only moves money between buckets: -500 pending and 500 available sum to 0, so
    // its amount is the available part.
    entry.amount = `${head.business_type === 'settlement' ? changes.available : sum}`;
    this.of(account).earnings.unshift(entry);
  }
}
