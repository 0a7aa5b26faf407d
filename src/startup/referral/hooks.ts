/*
 * Lets components follow the two invitation stores and render again when one notifies; null means
 * that the store holds no invitation.
 */
import { useSyncExternalStore } from 'react';
import { type InstalledSource, installedSource } from './installedSource';
import { type ReferralConfirmation, referralSource } from './referralSource';

export function useInstalledSource(): InstalledSource | null {
  return useSyncExternalStore(installedSource.subscribe, installedSource.get, installedSource.get);
}

export function useReferralSource(): ReferralConfirmation | null {
  return useSyncExternalStore(referralSource.subscribe, referralSource.get, referralSource.get);
}
