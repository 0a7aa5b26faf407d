/*
 * Reads the stored account and the stored navigation side by side within one time budget, then
 * activates the navigation it has, or null. The flag "over" settles the race: once it is set, an
 * account read late is not activated and a navigation read late is dropped.
 */
import { tokenStore } from '../core/storage/tokenStore';
import { activateDurableAccount } from './accountCache/durableAccount';
import { startupCache } from './startupCacheInstance';
import { appNavigationCache } from './tabs/appNavigation';
import type { NavigationConfiguration } from './tabs/navigationConfiguration';
import { recordAppNavigationEvent as record } from './tabs/trace';

export { startupCache };

/** Stored content is worth a short wait; a slow disk must not keep anybody from the app. */
const RESTORE_BUDGET_MS = 1500;

let restoring: Promise<void> | null = null;

/** Brings back what the last run stored. Runs once per process and never rejects. */
export function restoreStartupCache(): Promise<void> {
  restoring ??= restore();
  return restoring;
}

async function restore(): Promise<void> {
  record({ event: 'restore-start' });
  let over = false;
  let accountDone = false;
  let navigation: NavigationConfiguration | null = null;

  const readNavigation = async () => {
    const stored = await appNavigationCache.read();
    record({ event: 'navigation-read-complete', version: stored?.version ?? 0 });
    if (!over) navigation = stored;
  };

  const restoreAccount = async () => {
    try {
      const account = await readStoredAccount();
      // By now the timer has made the cache forget; going on would bring an account in behind an
      // app that has already started without it.
      if (over) return;
      // Activated before its snapshot is restored. With null there is nothing to activate, but the
      // cache is still told that nobody is stored.
      if (account) activateDurableAccount(account);
      await startupCache.restore(account);
    } catch {
      // The secure store is busy: that says nothing about what is stored.
      if (!over) startupCache.forget();
    } finally {
      accountDone = true;
      record({ event: 'account-read-complete' });
    }
  };

  let timer: ReturnType<typeof setTimeout> | undefined;
  const budget = new Promise<void>((resolve) => {
    timer = setTimeout(() => {
      over = true;
      record({ event: 'restore-timeout' });
      // When only the navigation is late, the account that was restored in time is kept.
      if (!accountDone) startupCache.forget();
      resolve();
    }, RESTORE_BUDGET_MS);
  });
  await Promise.race([Promise.all([readNavigation(), restoreAccount()]), budget]);
  // Left running, the timer would record a timeout for a restore that had finished.
  clearTimeout(timer);
  over = true;

  const { version } = appNavigationCache.activate(navigation);
  record({ event: 'activated', version });
}

async function readStoredAccount(): Promise<string | null> {
  const [refreshToken, metadata] = await Promise.all([
    tokenStore.getRefreshToken(),
    tokenStore.readSessionMetadata(),
  ]);
  const subject = metadata?.subjectId;
  // An id counts only with a refresh token beside it: without the token, or with '' as id, the
  // result is null.
  return refreshToken && typeof subject === 'string' && subject !== '' ? subject : null;
}
