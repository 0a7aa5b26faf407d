import { useEffect } from 'react';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { TabEntry } from '../../navigation/entries/tabEntries';
import { type TabTarget, tabReadiness } from '../../navigation/readiness/tabReadiness';
import { targetForTab } from '../../navigation/readiness/targetForTab';
import { startupCache } from '../../startup/snapshot/startupCache';

export interface TabPreloadControllerProps {
  readonly activeTab: string;
  readonly language: LanguageCode;
  readonly entries: readonly TabEntry[];
  /** Has the scene of a hidden tab made. */
  readonly prepareScene: (target: TabTarget) => void;
}

/** Tells the readiness registry which tab is open, with the section that the person left it in. */
export function TabPreloadController({ activeTab }: TabPreloadControllerProps): null {
  useEffect(() => {
    tabReadiness.restoreSection(startupCache.view('discovery-section'));
    tabReadiness.select(targetForTab(activeTab));
  }, [activeTab]);
  return null;
}
