import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { TabEntry } from '../../navigation/entries/tabEntries';
import type { TabTarget } from '../../navigation/readiness/tabReadiness';
import { useTabPreload } from '../preload/useTabPreload';

export interface TabPreloadControllerProps {
  readonly activeTab: string;
  readonly language: LanguageCode;
  readonly entries: readonly TabEntry[];
  /** Has the scene of a hidden tab made. */
  readonly prepareScene: (target: TabTarget) => void;
}

/** A component of its own, so that what preloading follows never draws the tab bar again. */
export function TabPreloadController(props: TabPreloadControllerProps): null {
  useTabPreload(props.activeTab, props.language, props.entries, props.prepareScene);
  return null;
}
