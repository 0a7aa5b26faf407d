// Keeps what the first screens of an account need for the next cold start. Every change bumps
// `revision`; a flush stores the whole snapshot when that has moved, or else just the tab. `epoch`
// divides the cache's life: whatever was begun in an earlier one gives up.

import { hashKey, type QueryClient } from '@tanstack/react-query';
import { createLatest } from '../../core/async/latest';
import { SerialQueue } from '../../core/async/SerialQueue';
import { within } from '../../core/async/within';
import { endsAccess } from '../../core/errors/appError';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { PublicImageCache } from '../../core/images/publicImageCache';
import { logFailure } from '../../core/logging/logger';
import { queryByKey } from '../../core/query/queryByKey';
import { createListeners } from '../../core/state/store';
import { createPace, yieldUnless } from '../storage/pace';
import type { SnapshotStorage } from '../storage/snapshotStorage';
import { ListAnchors } from './ListAnchors';
import { orderedMedia } from './orderedMedia';
import { QueryFollower } from './QueryFollower';
import { type ReadSnapshot, readSnapshotRecord, readTabRecord } from './readRecord';
import {
  chatListHash,
  denied,
  imageUrls,
  isDiscovery,
  isMainTab,
  isPagedData,
  isScreenData,
  isViewValue,
  permitted,
  permittedAnchor,
  type QueryKey,
  restoredKey,
  type ViewName,
  type ViewValue,
} from './rules';
import { selectEntries } from './selectEntries';
import { storableEntries } from './storableEntries';
import {
  INITIAL_STARTUP_SNAPSHOT,
  type MainTab,
  type SnapshotEntry,
  type StartupSnapshot,
  type StartupTabRecord,
} from './types';
import { type CacheWatch, watchCaches } from './watchCaches';

const FLUSH_DELAY_MS = 1000;
/**
 * Between two whole snapshots, each of which keeps a phone busy for a good part of a second. Whoever
 * leaves the app has it stored at once.
 */
const REST_MS = 15000;
const CONSUME_LIMIT_MS = 1500;
const STRETCH_MS = 4;

export class StartupCache {
  private state = INITIAL_STARTUP_SNAPSHOT;
  private readonly listeners = createListeners();
  private readonly writes = new SerialQueue();
  private epoch = 0;
  private revision = 0;
  /** The revision that storage holds. */
  private savedRevision = -1;
  private restsUntil = 0;
  private selectedTab: MainTab | null = null;
  private savedTab: MainTab | null = null;
  private socialCutoff = 0;
  private readonly views = new Map<string, string>();
  private readonly anchors = new ListAnchors();
  /** What was last stored or restored, by key hash: pages not opened in this run live on in it. */
  private persisted: ReadonlyMap<string, SnapshotEntry> = new Map();
  private readonly queries: QueryFollower;
  private readonly consumedCandidates = new Set<string>();
  /** Ends the saves begun so far: a passed card waits behind them, and would erase them anyway. */
  private readonly saves = createLatest();
  private timer: ReturnType<typeof setTimeout> | undefined;
  private unsubscribeMedia: (() => void) | undefined;

  constructor(
    private readonly client: QueryClient,
    private readonly storage: SnapshotStorage,
    private readonly scope: string,
    private readonly now: () => number = Date.now,
    private readonly mediaCache?: Pick<
      PublicImageCache,
      'subscribe' | 'snapshot' | 'restore' | 'clear'
    >,
  ) {
    this.queries = new QueryFollower(client, {
      account: () => this.state.account,
      onChange: () => this.changed(),
      onDenied: () => this.discardSocial(),
    });
  }

  readonly getSnapshot = (): StartupSnapshot => this.state;

  readonly subscribe = this.listeners.subscribe;

  /** Puts what an earlier run stored for the account into the query cache. */
  async restore(account: string | null): Promise<void> {
    this.epoch += 1;
    const { epoch } = this;
    if (account === null) {
      void this.clear();
      return;
    }
    const watch = watchCaches(this.client);
    try {
      const [text, tabText] = await this.writes.run(() =>
        Promise.all([this.storage.read(), this.storage.readNavigation().catch(() => null)]),
      );
      if (epoch !== this.epoch || text === null) return;
      const owner = { account, scope: this.scope, now: this.now() };
      const record = readSnapshotRecord(text, owner);
      if (!record) {
        void this.clear();
        return;
      }
      const tab = (tabText && readTabRecord(tabText, owner, record.savedAt)) || record.tab;
      this.adopt(account, record, tab, watch);
    } catch {
      if (epoch === this.epoch) void this.clear();
    } finally {
      watch.stop();
    }
  }

  private adopt(account: string, record: ReadSnapshot, tab: MainTab | null, watch: CacheWatch) {
    const entries = new Map(
      [...record.entries].filter(([hash]) => !watch.hasMutated() && !watch.touched.has(hash)),
    );
    let restored = false;
    for (const { key, data, updatedAt } of entries.values()) {
      const current = this.client.getQueryState(key);
      if (current?.data !== undefined || endsAccess(current?.error)) continue;
      this.client.setQueryData(key, data, { updatedAt });
      // Stale at once, yet not read again before a screen asks.
      queryByKey(this.client, key)?.setState({ isInvalidated: true });
      restored ||= isScreenData(key);
    }
    this.persisted = entries;
    for (const [name, value] of record.views) this.views.set(name, value);
    this.anchors.replace(record.anchors, record.anchorOffsets);
    this.selectedTab = tab;
    this.savedTab = tab;
    this.savedRevision = this.revision;
    // The first screen does not wait for the images: decoding dozens of them would use up the time
    // that a restore has, and with it the whole snapshot.
    this.mediaCache?.restore(orderedMedia(account, record)).catch(logFailure);
    const { language } = record;
    this.publish({ account, tab, ...(language && { language }), restored });
  }

  /** The session is sure of its account now. */
  confirm(account: string, language?: LanguageCode | null): void {
    const held = this.state.account;
    if (account !== held) this.epoch += 1;
    if (held !== null && account !== held) {
      void this.clear();
      this.client.clear();
    }
    const known = this.state.language;
    if (language && language !== known) this.revision += 1;
    const next = language ?? known;
    if (account !== this.state.account || next !== known) {
      this.publish({ ...this.state, account, ...(next && { language: next }) });
    }
    this.start();
  }

  /** Forgets everything, in memory and in storage. */
  clear(): Promise<void> {
    this.forget();
    return this.serial(() => this.storage.clear());
  }

  /** Gives up what was being restored in this run. The next start may find the time for it. */
  forget(): void {
    this.epoch += 1;
    this.mediaCache?.clear();
    this.socialCutoff = 0;
    this.views.clear();
    this.anchors.replace(new Map(), new Map());
    this.persisted = new Map();
    this.queries.forget();
    this.consumedCandidates.clear();
    this.selectedTab = null;
    this.savedTab = null;
    this.savedRevision = -1;
    this.restsUntil = 0;
    this.revision += 1;
    clearTimeout(this.timer);
    this.publish(INITIAL_STARTUP_SNAPSHOT);
  }

  /**
   * Social data seen so far must not come back at the next start. The deck may: whatever outdates it
   * resets it too, and without it those already passed would come again.
   */
  discardSocial(): void {
    this.mediaCache?.clear();
    this.socialCutoff = this.now();
    for (const { key, data, updatedAt } of this.persisted.values()) {
      if (!isDiscovery(key) || queryByKey(this.client, key)) continue;
      // It has left the query cache, where alone a reset would find it.
      this.client.setQueryData(key, data, { updatedAt });
      queryByKey(this.client, key)?.setState({ isInvalidated: true });
    }
    this.restsUntil = 0;
    this.epoch += 1;
    this.revision += 1;
    void this.serial(() => this.storage.clear());
  }

  /** Follows the caches from now on, so that each change finds its way into storage. */
  start(): void {
    if (this.queries.isFollowing) return;
    this.unsubscribeMedia = this.mediaCache?.subscribe(() => this.changed());
    this.queries.start();
  }

  dispose(): void {
    clearTimeout(this.timer);
    this.queries.stop();
    this.unsubscribeMedia?.();
  }

  /** Stores what has changed, after the storage work already under way. */
  flush(): Promise<void> {
    clearTimeout(this.timer);
    const { epoch, state } = this;
    const { account } = state;
    if (account === null) return this.writes.idle;
    const { signal } = this.saves.current();
    const isCurrent = () =>
      epoch === this.epoch && account === this.state.account && !signal.aborted;
    return this.serial(async () => {
      if (!isCurrent()) return;
      if (this.savedRevision === this.revision) await this.saveTab(account, isCurrent);
      else await this.saveSnapshot(account, isCurrent, () => yieldUnless(signal));
    });
  }

  private async saveTab(account: string, isCurrent: () => boolean): Promise<void> {
    const tab = this.selectedTab;
    if (tab === null || tab === this.savedTab) return;
    const record: StartupTabRecord = { account, scope: this.scope, tab, savedAt: this.now() };
    await this.storage.writeNavigation(JSON.stringify(record));
    if (isCurrent()) this.savedTab = tab;
  }

  private async saveSnapshot(
    account: string,
    isCurrent: () => boolean,
    giveWay: () => Promise<void>,
  ): Promise<void> {
    await giveWay();
    if (!isCurrent()) return;
    const { revision, selectedTab: tab } = this;
    const selection = selectEntries(this.selectionSource(account, tab));
    const pace = createPace(STRETCH_MS, giveWay);
    let step = selection.next();
    while (!step.done) {
      await pace();
      if (!isCurrent()) return;
      step = selection.next();
    }
    await giveWay();
    if (!isCurrent()) return;
    const { text, entries } = step.value;
    await this.storage.write(text, giveWay);
    if (!isCurrent()) return;
    this.savedRevision = revision;
    this.savedTab = tab;
    this.persisted = new Map(entries.map((entry) => [hashKey(entry.key), entry]));
    // Without anything to show it would not do for the next start.
    if (!entries.some(({ key }) => isScreenData(key))) return;
    this.restsUntil = this.now() + REST_MS;
    if (!this.state.restored) this.publish({ ...this.state, restored: true });
  }

  private selectionSource(account: string, tab: MainTab | null) {
    const { language } = this.state;
    const queries = this.client.getQueryCache().getAll();
    const feed = this.client.getQueryData(['social', account, 'feed']);
    return {
      header: {
        version: 1 as const,
        scope: this.scope,
        account,
        savedAt: this.now(),
        tab,
        ...(language && { language }),
        views: Object.fromEntries(this.views),
        ...this.anchors.record,
        media: this.mediaCache?.snapshot() ?? [],
      },
      entries: storableEntries(queries, {
        account,
        persisted: this.persisted,
        revoked: this.queries.revoked,
        consumed: this.consumedCandidates,
        anchors: this.anchors,
      }),
      consumed: new Set(this.consumedCandidates),
      socialDenied: queries.some((query) => permitted(query.queryKey, account) && denied(query)),
      socialCutoff: this.socialCutoff,
      feed: isPagedData(feed) ? (feed.pages[0]?.items ?? []) : [],
      ownImages: imageUrls(this.client.getQueryData(['social', account, 'me'])),
    };
  }

  /**
   * Makes sure that a discovery card does not come back at the next start. The caller moves past the
   * card only when this gives true.
   */
  async consumeCandidate(account: string, candidateId: string): Promise<boolean> {
    if (account !== this.state.account) return false;
    const { epoch } = this;
    this.saves.cancel();
    this.consumedCandidates.add(candidateId);
    this.revision += 1;
    let erased = false;
    const erasing = this.serial(async () => {
      if (epoch !== this.epoch) return;
      await this.storage.clear();
      this.savedRevision = -1;
      erased = true;
    });
    await within(CONSUME_LIMIT_MS, erasing);
    if (epoch !== this.epoch) return false;
    if (!erased) {
      this.consumedCandidates.delete(candidateId);
      throw new Error('Local card progress could not be saved');
    }
    void this.flush();
    return true;
  }

  /** The item at which a list stood, if it is still there. `ids` are the loaded chats. */
  anchor(key: QueryKey, ids?: readonly string[]): string | null {
    const hash = this.anchorHash(key);
    const id = hash && this.anchors.id(hash);
    if (!id) return null;
    const account = String(this.state.account);
    if (hash === chatListHash(account)) return ids?.includes(id) ? id : null;
    const holdsItem = (data: unknown) =>
      isPagedData(data) && data.pages.some(({ items }) => items.some((item) => item.id === id));
    const reads = this.client.getQueriesData({ queryKey: restoredKey(key, account) });
    return reads.some(([, data]) => holdsItem(data)) ? id : null;
  }

  anchorOffset(key: QueryKey, id: string): number {
    const hash = this.anchorHash(key);
    return hash ? this.anchors.offset(hash, id) : 0;
  }

  setAnchor(key: QueryKey, id: string, offset = 0): void {
    const hash = this.anchorHash(key);
    if (hash && this.anchors.set(hash, id, offset)) this.changed();
  }

  clearAnchor(key: QueryKey): void {
    const hash = this.anchorHash(key);
    if (hash && this.anchors.remove(hash)) this.changed();
  }

  private anchorHash(key: QueryKey): string | undefined {
    const { account } = this.state;
    if (account === null || !permittedAnchor(key, account)) return undefined;
    return hashKey(restoredKey(key, account));
  }

  view<Name extends ViewName>(name: Name): ViewValue<Name> | null {
    // Only allowed values come in.
    return (this.views.get(name) as ViewValue<Name> | undefined) ?? null;
  }

  setView<Name extends ViewName>(name: Name, value: ViewValue<Name>): void {
    if (this.state.account === null || !isViewValue(name, value)) return;
    if (this.views.get(name) === value) return;
    this.views.set(name, value);
    this.changed();
  }

  /** Takes the name of any route; only the kept main tabs count. */
  setTab(tab: string | undefined): void {
    if (!isMainTab(tab) || this.state.account === null || tab === this.selectedTab) return;
    this.selectedTab = tab;
    this.schedule();
  }

  private publish(state: StartupSnapshot): void {
    this.state = state;
    this.listeners.notify();
  }

  private changed(): void {
    if (this.state.account === null) return;
    this.revision += 1;
    this.schedule();
  }

  private schedule(): void {
    clearTimeout(this.timer);
    const isTabOnly = this.savedRevision === this.revision;
    const rest = isTabOnly ? 0 : Math.min(this.restsUntil - this.now(), REST_MS);
    this.timer = setTimeout(() => void this.flush(), Math.max(rest, FLUSH_DELAY_MS));
  }

  /** Storage work that may fail: the next flush then writes everything again. */
  private serial(task: () => Promise<void>): Promise<void> {
    return this.writes.run(task).catch(logFailure);
  }
}
