// Which tabs the app shows, as the server sends it and the app keeps it. The parser gives either
// the canonical record, whose JSON text is the same for the same content, or null.

import { isRecord } from '../../core/http/envelope';
import type { LanguageCode } from '../../core/i18n/languageProfile';

export const NAVIGATION_SCHEMA = 2;
export const MIN_NAVIGATION_TABS = 3;
export const MAX_NAVIGATION_TABS = 6;
/** In code points, without surrounding spaces. */
export const MAX_NAVIGATION_LABEL_LENGTH = 40;

export const NAVIGATION_TABS = Object.freeze([
  'learning',
  'translate',
  'community',
  'discover',
  'chats',
  'profile',
] as const);

export type NavigationTab = (typeof NAVIGATION_TABS)[number];

/** A tab's title by interface language. */
type NavigationTitles = { readonly [L in LanguageCode]?: string };
type NavigationTabLabels = { readonly [T in NavigationTab]?: NavigationTitles };

export interface NavigationLayout {
  readonly schema_version: 1 | 2;
  readonly tabs: readonly NavigationTab[];
  readonly default_tab: NavigationTab;
  readonly labels?: NavigationTabLabels;
}

export interface NavigationConfiguration extends NavigationLayout {
  /** A higher number is a newer configuration. */
  readonly version: number;
}

export const PROMOTION_NAVIGATION: NavigationConfiguration = Object.freeze({
  schema_version: NAVIGATION_SCHEMA,
  tabs: Object.freeze(['learning', 'translate', 'discover', 'chats', 'profile'] as const),
  default_tab: 'learning',
  version: 0,
});

export const FORMAL_NAVIGATION: NavigationLayout = Object.freeze({
  schema_version: NAVIGATION_SCHEMA,
  tabs: Object.freeze(['learning', 'community', 'discover', 'chats', 'profile'] as const),
  default_tab: 'learning',
});

const LANGUAGES = ['zh', 'lo'] as const;

export function parseNavigationLayout(value: unknown): NavigationLayout | null {
  if (!isRecord(value)) return null;
  const { schema_version, tabs, default_tab } = value;
  if (!isTabList(tabs) || !isTab(default_tab) || !tabs.includes(default_tab)) return null;
  if (schema_version === 1) {
    if (Object.hasOwn(value, 'labels') || !isFirstSchemaTabs(tabs)) return null;
    return { schema_version, tabs: [...tabs], default_tab };
  }
  if (schema_version !== NAVIGATION_SCHEMA) return null;
  const labels = parseLabels(value.labels === undefined ? {} : value.labels);
  if (!labels) return null;
  const titled = Object.keys(labels).length > 0;
  return { schema_version, tabs: [...tabs], default_tab, ...(titled && { labels }) };
}

export function parseNavigationConfiguration(value: unknown): NavigationConfiguration | null {
  const layout = parseNavigationLayout(value);
  const version = isRecord(value) ? value.version : undefined;
  if (!layout || typeof version !== 'number') return null;
  return Number.isSafeInteger(version) && version >= 0 ? { ...layout, version } : null;
}

export function upgradeNavigationLayout(value: unknown): NavigationLayout | null {
  const layout = parseNavigationLayout(value);
  return layout && { ...layout, schema_version: NAVIGATION_SCHEMA };
}

function isTab(value: unknown): value is NavigationTab {
  return NAVIGATION_TABS.some((tab) => tab === value);
}

function isTabList(value: unknown): value is NavigationTab[] {
  return (
    Array.isArray(value) &&
    value.length >= MIN_NAVIGATION_TABS &&
    value.length <= MAX_NAVIGATION_TABS &&
    value.every(isTab) &&
    new Set(value).size === value.length
  );
}

/** The first schema knew five tabs: four fixed ones, and either translation or the community. */
function isFirstSchemaTabs(tabs: readonly NavigationTab[]): boolean {
  const fixed = ['learning', 'discover', 'chats', 'profile'] as const;
  return tabs.length === 5 && fixed.every((tab) => tabs.includes(tab));
}

function parseLabels(value: unknown): NavigationTabLabels | null {
  if (!isRecord(value) || !Object.keys(value).every(isTab)) return null;
  const labels: Partial<Record<NavigationTab, NavigationTitles>> = {};
  for (const tab of NAVIGATION_TABS) {
    if (!Object.hasOwn(value, tab)) continue;
    const titles = parseTitles(value[tab]);
    if (!titles) return null;
    if (Object.keys(titles).length > 0) labels[tab] = titles;
  }
  return labels;
}

function parseTitles(value: unknown): NavigationTitles | null {
  if (!isRecord(value)) return null;
  if (!Object.keys(value).every((key) => LANGUAGES.some((language) => language === key))) {
    return null;
  }
  const titles: Partial<Record<LanguageCode, string>> = {};
  for (const language of LANGUAGES) {
    if (!Object.hasOwn(value, language)) continue;
    const title = value[language];
    if (typeof title !== 'string' || hasControlCharacter(title)) return null;
    const trimmed = title.trim();
    if ([...trimmed].length > MAX_NAVIGATION_LABEL_LENGTH) return null;
    if (trimmed !== '') titles[language] = trimmed;
  }
  return titles;
}

const hasControlCharacter = (text: string) =>
  [...text].some((character) => character < ' ' || character === '\u007f');
