// The stored form of an account's entries. Each entry is kept as the JSON text that goes to storage,
// with its length: a write then joins texts, and eviction subtracts lengths, instead of encoding
// megabytes again.
import { isRecord } from '../../core/http/envelope';
import { utf8Length } from '../storage/utf8Length';

export interface AccountCacheEntry {
  readonly value: unknown;
  /** In ms since the epoch. */
  readonly writtenAt: number;
  readonly expiresAt: null;
}

/** The stored text, as JSON. */
export interface AccountCacheRecord {
  readonly version: 1;
  readonly scope: string;
  readonly account: string;
  readonly entries: Readonly<Record<string, AccountCacheEntry>>;
}

export interface EncodedEntry {
  /** The entry's place in the record: its key, a colon and the entry. */
  readonly text: string;
  readonly bytes: number;
  readonly valueText: string;
  readonly writtenAt: number;
}

export type Entries = ReadonlyMap<string, EncodedEntry>;

export function encodeEntry(key: string, valueText: string, writtenAt: number): EncodedEntry {
  const text = `${JSON.stringify(key)}:{"value":${valueText},"writtenAt":${writtenAt},"expiresAt":null}`;
  return { text, bytes: utf8Length(text), valueText, writtenAt };
}

export interface RecordFrame {
  readonly scope: string;
  readonly account: string;
}

function frameText({ scope, account }: RecordFrame): string {
  const frame: AccountCacheRecord = { version: 1, scope, account, entries: {} };
  return JSON.stringify(frame).slice(0, -2);
}

export function encodeRecord(frame: RecordFrame, entries: Entries): string {
  const texts = Array.from(entries.values(), ({ text }) => text);
  return `${frameText(frame)}${texts.join(',')}}}`;
}

/** The UTF-8 length of the encoded record. */
export function recordBytes(frame: RecordFrame, entries: Entries): number {
  let bytes = utf8Length(frameText(frame)) + 2 + Math.max(0, entries.size - 1);
  for (const entry of entries.values()) bytes += entry.bytes;
  return bytes;
}

/** Gives the entries of a stored text as they came, or none when it belongs to someone else. */
export function decodeRecord(
  text: string,
  { scope, account }: RecordFrame,
): [key: string, entry: unknown][] | null {
  const record: unknown = JSON.parse(text);
  if (!isRecord(record) || record.version !== 1) return null;
  if (record.scope !== scope || record.account !== account) return null;
  if (!isRecord(record.entries)) throw new Error('Invalid account cache');
  return Object.entries(record.entries);
}
