/*
 * Ties the preloading of tabs to React. The hook gathers what the screen knows at present and
 * keeps one PreloadRun going for an account, server, inbox and tab list; a change in one of these
 * ends the run and begins another. Smaller changes, such as another language or window size, leave
 * the run in place: it reads them through a function, and an effect of its own tells
 * preloadRuntime that something has changed.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSharedChatList } from '../../chat/realtime/chatRealtimeContext';
import { httpClient } from '../../core/http/httpClient';
import { preloadRuntime } from '../../core/http/preloadRuntime';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { publicImageCache } from '../../core/images/publicImageCache';
import { networkState } from '../../core/network/networkState';
import { useQueryClient } from '../../core/query';
import { useLatest } from '../../core/state/useLatest';
import {
  hasPartnerLocationAccess,
  usePartnerLocationAccess,
} from '../../discovery/locationGate/locationAccess';
import type { TabEntry } from '../../navigation/entries/tabEntries';
import { type TabTarget, tabReadiness } from '../../navigation/readiness/tabReadiness';
import { targetForTab } from '../../navigation/readiness/targetForTab';
import { runWhenIdle } from '../../platform/idle';
import { onMemoryWarning } from '../../platform/memoryWarning';
import { useAccountScope, useCanSend } from '../../startup/auth/useAccountScope';
import { startupCache } from '../../startup/startupCacheInstance';
import { activeNavigation } from '../../startup/tabs/appNavigation';
import { isNativeInputQuiet } from '../../ui/gradient/preparedSurfaces';
import { PreloadRun } from './PreloadRun';
import type { CurrentValues, PreloadServices } from './Situation';

const services: PreloadServices = {
  // Looked up at each call, so a clock replaced later, as by fake timers, is seen.
  now: () => Date.now(),
  random: Math.random,
  whenIdle: runWhenIdle,
  isInputQuiet: isNativeInputQuiet,
  onMemoryWarning,
  network: networkState,
  images: publicImageCache,
  // Wrapped so that the method is called on startupCache and keeps its this.
  anchor: (key, ids) => startupCache.anchor(key, ids),
};

/** Prepares the tabs that are not open. Without `prepareScene` it fetches, but mounts nothing. */
export function useTabPreload(
  activeTab: string,
  language: LanguageCode,
  tabs: readonly TabEntry[] = activeNavigation().tabs,
  prepareScene?: (target: TabTarget) => void,
): void {
  const client = useQueryClient();
  const scope = useAccountScope();
  const { baseUrl } = httpClient;
  const shared = useSharedChatList();
  // A shared list of another account counts as none. Once the accounts agree, the inbox changes
  // and a new run begins with it.
  const inbox = shared?.account === scope.account ? shared.resource : null;
  const focused = useIsFocused();
  const readOnly = !useCanSend();
  const { value: handle, snapshot, allowed } = usePartnerLocationAccess();
  const { width, height, fontScale } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();

  const values = useLatest<CurrentValues>({
    activeTab,
    focused,
    readOnly,
    language,
    location: { snapshot, allowed },
    // Asks the manager at the moment of use, not the snapshot of the last render. Without a
    // handle, or with one no longer alive, the answer is no.
    partnerLocationAllowed: () =>
      handle?.alive() === true && hasPartnerLocationAccess(handle.manager.getSnapshot()),
    viewport: { width, height, fontScale, top, bottom },
    prepareScene,
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: the end of a scope forgets the selection.
  useEffect(() => {
    // React runs a component's effects in the order they are written, so on mount the selection is
    // made before the run below begins.
    tabReadiness.restoreSection(startupCache.view('discovery-section'));
    tabReadiness.select(targetForTab(activeTab));
  }, [activeTab, scope]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another server is another scope.
  useEffect(() => {
    const { account, generation } = scope;
    if (account === null) return undefined;
    // Reads the client's address anew at each call. If it moves from A to B, this turns false at
    // once, even before a render ends the run.
    const holds = () => scope.isCurrent() && httpClient.baseUrl === baseUrl;
    const run = new PreloadRun({
      client,
      scope: { baseUrl, account, generation, holds },
      tabs,
      inbox,
      values: () => values.current,
      services,
    });
    run.begin();
    // React calls this before it runs the effect again, so the old run is ended before the next
    // one begins.
    return () => run.end();
  }, [client, scope, baseUrl, inbox, tabs]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the run hears of each of these changes.
  useEffect(
    () => preloadRuntime.changed(),
    [
      activeTab,
      focused,
      readOnly,
      language,
      snapshot,
      allowed,
      width,
      height,
      fontScale,
      top,
      bottom,
    ],
  );
}
