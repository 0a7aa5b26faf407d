// Reads what an earlier run stored. Nothing in it is taken on trust: it may come from another
// account, another server, an older version of the app or a clock that ran ahead.
import { hashKey } from '@tanstack/react-query';
import { isRecord } from '../../core/http/envelope';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { chatListHash, isMainTab, isViewValue, permitted, restoredKey, validData } from './rules';
import {
  MAX_ANCHOR_ID_LENGTH,
  MAX_ANCHOR_OFFSET,
  MAX_ANCHORS,
  MAX_ENTRIES,
  type MainTab,
  type SnapshotEntry,
} from './types';

export interface RecordOwner {
  readonly account: string;
  readonly scope: string;
  /** The present time, in ms since the epoch. */
  readonly now: number;
}

export interface ReadSnapshot {
  readonly savedAt: number;
  readonly tab: MainTab | null;
  readonly language?: LanguageCode;
  readonly views: ReadonlyMap<string, string>;
  readonly anchors: ReadonlyMap<string, string>;
  readonly anchorOffsets: ReadonlyMap<string, number>;
  /** Checked by the image cache. */
  readonly media: unknown;
  /** Under the keys of this run, by their hash. */
  readonly entries: ReadonlyMap<string, SnapshotEntry>;
}

function parseObject(text: string): Readonly<Record<string, unknown>> | null {
  try {
    const value: unknown = JSON.parse(text);
    return isRecord(value) ? value : null;
  } catch {
    return null;
  }
}

const isPast = (time: unknown, now: number): time is number =>
  typeof time === 'number' && Number.isFinite(time) && time <= now;

const members = (value: unknown): [string, unknown][] =>
  isRecord(value) ? Object.entries(value) : [];

function readEntries(list: readonly unknown[], { account, now }: RecordOwner) {
  const entries = new Map<string, SnapshotEntry>();
  for (const entry of list) {
    if (!isRecord(entry) || !Array.isArray(entry.key) || !permitted(entry.key, account)) continue;
    const { data, updatedAt } = entry;
    if (!isPast(updatedAt, now) || !validData(entry.key, data)) continue;
    const key = restoredKey(entry.key, account);
    const hash = hashKey(key);
    // Two sessions of the earlier run may have left the same data; the newer copy comes first.
    if (!entries.has(hash)) entries.set(hash, { key, data, updatedAt });
  }
  return entries;
}

function readAnchors(value: unknown, isKnown: (hash: string) => boolean): Map<string, string> {
  const anchors = members(value).filter(
    (anchor): anchor is [string, string] =>
      typeof anchor[1] === 'string' &&
      anchor[1].length <= MAX_ANCHOR_ID_LENGTH &&
      isKnown(anchor[0]),
  );
  return new Map(anchors.slice(-MAX_ANCHORS));
}

/** Gives none for a record that is not this account's or cannot be right. */
export function readSnapshotRecord(text: string, owner: RecordOwner): ReadSnapshot | null {
  const record = parseObject(text);
  if (record?.version !== 1) return null;
  if (record.scope !== owner.scope || record.account !== owner.account) return null;
  const { savedAt, tab, language } = record;
  if (!isPast(savedAt, owner.now)) return null;
  if (!Array.isArray(record.entries) || record.entries.length > MAX_ENTRIES) return null;

  const entries = readEntries(record.entries, owner);
  const chatList = chatListHash(owner.account);
  const anchors = readAnchors(record.anchors, (hash) => hash === chatList || entries.has(hash));
  return {
    savedAt,
    tab: isMainTab(tab) ? tab : null,
    ...((language === 'zh' || language === 'lo') && { language }),
    views: new Map(
      members(record.views).filter((view): view is [string, string] => isViewValue(...view)),
    ),
    anchors,
    anchorOffsets: new Map(
      members(record.anchorOffsets).filter(
        (offset): offset is [string, number] =>
          anchors.has(offset[0]) &&
          typeof offset[1] === 'number' &&
          Math.abs(offset[1]) <= MAX_ANCHOR_OFFSET,
      ),
    ),
    media: record.media,
    entries,
  };
}

/** The tab of a tab record that is not older than the snapshot it lies beside. */
export function readTabRecord(
  text: string,
  { account, scope, now }: RecordOwner,
  snapshotSavedAt: number,
): MainTab | null {
  const record = parseObject(text);
  if (record?.account !== account || record.scope !== scope) return null;
  const { savedAt, tab } = record;
  return isPast(savedAt, now) && savedAt >= snapshotSavedAt && isMainTab(tab) ? tab : null;
}
