// Where an account's entries lie. One record holds them all, and sealing it takes a phone a second or
// more for each megabyte. So a cache that changes often has a second, small record, with the entries
// that differ from the whole one. It is marked for that one and ends with it: whenever the app is
// killed, the two together give what was stored last, and nothing that had been removed.
import { isRecord } from '../../core/http/envelope';
import { CacheKeyLostError, type SnapshotStorage } from '../storage/snapshotStorage';
import {
  decodeRecord,
  type Entries,
  encodeRecord,
  type RecordFrame,
  recordBytes,
} from './accountRecord';

/** The longest small record in UTF-8 bytes. It is written again with each change. */
export const MAX_RECENT_BYTES = 65536;
/** A small record that is longer than this part of the whole one hardly saves anything. */
const RECENT_SHARE = 0.5;

interface Whole {
  readonly keys: ReadonlySet<string>;
  readonly mark: number;
}

/** The mark is the sum of all times: it changes with whatever is added, renewed or removed. */
function wholeOf(entries: ReadonlyMap<string, unknown>): Whole {
  let mark = 0;
  for (const entry of entries.values()) {
    if (isRecord(entry) && typeof entry.writtenAt === 'number') mark += entry.writtenAt;
  }
  return { keys: new Set(entries.keys()), mark };
}

const recentFrame = ({ scope, account }: RecordFrame, { mark }: Whole): RecordFrame => ({
  scope: JSON.stringify([scope, mark]),
  account,
});

/** Whoever owns it runs its operations one at a time. */
export class AccountStorage {
  /** None while it isn't known what the whole record holds; the next write then renews it. */
  private whole: Whole | null = null;
  private recentKeys: ReadonlySet<string> = new Set();

  constructor(
    private readonly disk: SnapshotStorage,
    private readonly recent?: SnapshotStorage,
  ) {}

  /** The entries as they were stored, unchecked. What belongs to someone else is erased. */
  async read(frame: RecordFrame): Promise<ReadonlyMap<string, unknown>> {
    const [text, recentText] = await this.readTexts();
    const stored = text === null ? null : decodeRecord(text, frame);
    if (!stored) {
      if (text !== null || recentText !== null) await this.clear();
      return new Map();
    }
    const entries = new Map(stored);
    this.whole = wholeOf(entries);
    if (!this.recent || recentText === null) return entries;
    const changed = decodeRecord(recentText, recentFrame(frame, this.whole));
    if (!changed) {
      await this.recent.clear();
      return entries;
    }
    this.recentKeys = new Set(changed.map(([key]) => key));
    return new Map([...entries, ...changed]);
  }

  /**
   * A text whose key is gone, after an interrupted sign-out or on a phone set up from a backup, counts
   * as none: it would only bar the account from this cache for good.
   */
  private async readTexts(): Promise<[whole: string | null, recent: string | null]> {
    try {
      return await Promise.all([this.disk.read(), this.recent?.read() ?? null]);
    } catch (error) {
      if (!(error instanceof CacheKeyLostError)) throw error;
      await this.clear();
      return [null, null];
    }
  }

  /** Stores the entries; `before` are those that were stored last. */
  async write(frame: RecordFrame, entries: Entries, before: Entries): Promise<void> {
    if (await this.writeRecent(frame, entries, before)) return;
    this.whole = null;
    await this.disk.write(encodeRecord(frame, entries));
    const whole = wholeOf(entries);
    if (this.recent && this.recentKeys.size > 0) {
      await this.recent.write(encodeRecord(recentFrame(frame, whole), new Map()));
      this.recentKeys = new Set();
    }
    this.whole = whole;
  }

  /** Gives false, and writes nothing, when the whole record has to be written. */
  private async writeRecent(
    frame: RecordFrame,
    entries: Entries,
    before: Entries,
  ): Promise<boolean> {
    const { recent, recentKeys, whole } = this;
    if (!recent || !whole) return false;
    for (const key of whole.keys) if (!entries.has(key)) return false;
    const changed = new Map(
      [...entries].filter(([key, entry]) => recentKeys.has(key) || before.get(key) !== entry),
    );
    const ownFrame = recentFrame(frame, whole);
    const limit = Math.min(MAX_RECENT_BYTES, recordBytes(frame, entries) * RECENT_SHARE);
    if (recordBytes(ownFrame, changed) > limit) return false;
    await recent.write(encodeRecord(ownFrame, changed));
    this.recentKeys = new Set(changed.keys());
    return true;
  }

  /** Removes all it can before it reports the first failure. */
  async clear(): Promise<void> {
    this.whole = null;
    this.recentKeys = new Set();
    const results = await Promise.allSettled([this.disk.clear(), this.recent?.clear()]);
    for (const result of results) if (result.status === 'rejected') throw result.reason;
  }
}
