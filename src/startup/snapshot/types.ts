import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { PublicImageRecord } from '../../core/images/publicImageCache';

export const MAIN_TABS = ['community', 'learn-zh', 'learn-lao'] as const;
export type MainTab = (typeof MAIN_TABS)[number];

export const MAX_ENTRIES = 80;
export const MAX_ANCHORS = 8;
export const MAX_ANCHOR_ID_LENGTH = 128;
export const MAX_ANCHOR_OFFSET = 100000;

/** What screens know of the cache. */
export interface StartupSnapshot {
  readonly account: string | null;
  readonly tab: MainTab | null;
  /** The account's learning language; absent when unknown. */
  readonly language?: LanguageCode;
  /** Stored data that a first screen shows is, or can be, in the query cache. */
  readonly restored: boolean;
}

export const INITIAL_STARTUP_SNAPSHOT: StartupSnapshot = {
  account: null,
  tab: null,
  restored: false,
};

export interface SnapshotEntry {
  readonly key: readonly unknown[];
  readonly data: unknown;
  /** When the data was read, in ms since the epoch. */
  readonly updatedAt: number;
}

/** The stored text, as JSON with its members in this order. */
export interface StartupSnapshotRecord {
  readonly version: 1;
  readonly scope: string;
  readonly account: string;
  readonly savedAt: number;
  readonly tab: MainTab | null;
  readonly language?: LanguageCode;
  readonly views: Readonly<Record<string, string>>;
  /** Ids of items, and offsets in pixels, by the hash of their list's query key. */
  readonly anchors: Readonly<Record<string, string>>;
  readonly anchorOffsets: Readonly<Record<string, number>>;
  readonly media: readonly PublicImageRecord[];
  readonly entries: readonly SnapshotEntry[];
}

/** A later tab than the snapshot's, stored beside it. */
export interface StartupTabRecord {
  readonly account: string;
  readonly scope: string;
  readonly tab: MainTab;
  readonly savedAt: number;
}
