/*
 * Derives a tab's symbol, glyph, theme and accent from plain names, and cleans up its badge. For a
 * badge the functions build on each other: `badgeOfOption` sorts out texts, `badgeCount` makes a
 * whole number, `badgeText` shortens it.
 */
import type { MainTabGlyph } from '../../design/icons/mainTabGlyphs';
import type { MaterialSymbolName } from '../symbols/materialSymbols';

const ROUTE_SYMBOLS: Readonly<Record<string, MaterialSymbolName>> = {
  community: 'groups',
  chats: 'chat',
  discover: 'explore',
  translate: 'translate',
  'learn-lao': 'school',
  'learn-zh': 'school',
  profile: 'person',
};

/**
 * Keyed by symbol, not by route: `learn-lao` gets to `grad` by way of `school`.
 */
const GLYPHS: Readonly<Record<string, MainTabGlyph>> = {
  groups: 'users',
  chat: 'chat',
  explore: 'compass',
  school: 'grad',
  person: 'user',
  translate: 'globe',
};

export const routeSymbol = (route: string) => ROUTE_SYMBOLS[route];

export const mainTabGlyph = (symbol: MaterialSymbolName) => GLYPHS[symbol];

/** What is counted; 0 shows no badge. */
export function badgeCount(badge: number | undefined): number {
  // NaN and the infinities give 0, and 3.7 gives 3.
  return badge !== undefined && Number.isFinite(badge) ? Math.max(0, Math.floor(badge)) : 0;
}

export const badgeText = (count: number): string => (count > 99 ? '99+' : String(count));

/** The navigator takes any text as a badge; only a plain number is a count. */
export function badgeOfOption(option: number | string | undefined): number | undefined {
  // Numbers pass unchecked, even negative ones; `badgeCount` handles those.
  if (typeof option !== 'string') return option;
  return /^\d+$/.test(option) ? Number(option) : undefined;
}

export function tabBarTheme(route: string): 'learningHome' | 'dating' | 'neutral' {
  if (route.startsWith('learn-')) return 'learningHome';
  return route === 'discover' ? 'dating' : 'neutral';
}

export const tabAccent = (route: string): 'coral' | 'green' =>
  route === 'discover' || route === 'chats' ? 'coral' : 'green';
