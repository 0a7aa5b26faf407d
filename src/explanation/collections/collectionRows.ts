/*
 * Turns loaded pages into one list without repeats, and each item into the texts of its row. Both
 * are plain functions without state, so that the row and the tests can use them alike.
 */
import { formatMonthDay } from '../../core/i18n/formatDate';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { type CollectionItem, type CollectionPage, collectionType } from './collectionApi';
import { collectionsCopy } from './collectionsCopy';

/** An item that comes twice keeps its first place and takes its last record. */
export function foldPages(pages: readonly CollectionPage[] = []): CollectionItem[] {
  // A Map keeps the place where a key was first set and the value set last: pages [a, b] and
  // [newer a] give [newer a, b]. Without pages the result is empty.
  return [...new Map(pages.flatMap(({ items }) => items.map((item) => [item.id, item]))).values()];
}

export interface RowTexts {
  readonly above?: string;
  readonly label: string;
  readonly isLao: boolean;
  readonly pronunciation?: string | null | undefined;
  readonly meaning: string | null | undefined;
  readonly details?: string;
  readonly availability?: string | undefined;
  readonly opens: boolean;
}

/**
 * Learning items have a branch of their own; translations and explanations share the rest, as both
 * have a source and a translation.
 */
export function rowTexts({ kind, value }: CollectionItem, language: LanguageCode): RowTexts {
  const t = collectionsCopy[language];
  if (kind === 'learning') {
    const { content, presentation, availability } = value;
    const savedAt = Date.parse(value.createdAt);
    // False when the time cannot be parsed, and the filter below then drops it together with its
    // separator. The time zone is fixed, so the day does not depend on the device.
    const saved =
      !Number.isNaN(savedAt) &&
      t.saved(formatMonthDay(savedAt, language, { timeZone: 'Asia/Shanghai' }));
    // Content may be missing, so each field is read with a fallback. The availability note and
    // opens go by the same test: an item shows a note exactly when it cannot be opened.
    return {
      label: content?.display ?? t.unavailable,
      isLao: content?.language !== 'zh',
      pronunciation: presentation?.pronunciation,
      meaning: presentation?.meaning,
      details: [t[collectionType(content?.type)], presentation?.topic, saved]
        .filter(Boolean)
        .join(' · '),
      availability: availability === 'current' ? undefined : `${t[availability]} · ${t.retained}`,
      opens: availability === 'current',
    };
  }
  const isLao = value.sourceLanguage !== 'zh';
  // Anything but a 'zh' source counts as Lao, and each language is named in its own script.
  const [from, to] = isLao ? ['ລາວ', '中文'] : ['中文', 'ລາວ'];
  // Only a translation can have a side. With one, the line names the source language and that
  // side; without, it shows the direction, as in 中文 → ລາວ.
  const side = kind === 'translation' && value.bookmarkSide;
  return {
    above: side ? `${from} · ${t[`${side}Side`]}` : `${from} → ${to}`,
    label: value.source,
    isLao,
    meaning: value.translation,
    opens: kind === 'explanation',
  };
}
