import { readAppConfig } from '../../core/config/appConfig';
import { logFailure } from '../../core/logging/logger';
import { createSnapshotStorage } from '../storage/snapshotStorage';
import { AccountCache, type AccountCacheLease } from './AccountCache';
import { MAX_RECENT_BYTES } from './AccountStorage';

const SCOPE = JSON.stringify([readAppConfig().apiBaseUrl, 'android', 'durable-v1']);
const MAX_ENTRIES = 200;

const createDisk = (namespace: string, maxBytes: number) =>
  createSnapshotStorage(undefined, undefined, undefined, { namespace, maxBytes, strict: true });

function createCache(namespace: string, maxBytes: number, evict: boolean): AccountCache {
  const recent = evict ? createDisk(`${namespace}.recent`, MAX_RECENT_BYTES) : undefined;
  const options = { maxBytes, maxEntries: MAX_ENTRIES, evict, recent };
  return new AccountCache(createDisk(namespace, maxBytes), SCOPE, options);
}

/** Copies of what was read, to be shown while the network fails. The oldest make room for new ones. */
export const durableCache = createCache('pivra.durable.cache.v1', 4194304, true);

/** Chat drafts and messages not yet known to be sent. Nothing in it is given up by itself. */
export const chatRecoveryStore = createCache('pivra.durable.recovery.v1', 1048576, false);

let activeAccount: string | null = null;

/** Starts to load both caches for an account. Who uses them waits for it, and learns of a failure. */
export function activateDurableAccount(account: string): void {
  activeAccount = account;
  durableCache.activate(account).catch(logFailure);
  chatRecoveryStore.activate(account).catch(logFailure);
}

export function activeDurableLease(): AccountCacheLease | null {
  return activeAccount === null ? null : durableCache.lease(activeAccount);
}

export async function clearDurableAccount(): Promise<void> {
  activeAccount = null;
  const results = await Promise.allSettled([durableCache.clear(), chatRecoveryStore.clear()]);
  for (const result of results) if (result.status === 'rejected') throw result.reason;
}
