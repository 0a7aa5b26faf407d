/*
 * Brings three kinds of saved things, each with its own calls and record shape, under one item
 * type that the collections screen can list, play and remove. Loading tags each record with its
 * kind and gives it an id; the later steps switch on that kind to find the right call or field.
 * Paging works through cursors that are passed on as they come.
 */
import { standardLao } from '../../core/i18n/laoSpelling';
import { playbackOf } from '../../learning/data/audioLink';
import { type Cursor, learningApi } from '../../learning/data/learningApi';
import type {
  CursorPage,
  LearningBookmark,
  TranslationBookmark,
} from '../../learning/data/learningRecords';
import type { WordExplanationResult } from '../words/explanationRecords';
import { wordExplanationApi } from '../words/wordExplanationApi';

/**
 * The types below are derived from these two lists, so a new section or category is added here,
 * and the compiler then points at records that lack it.
 */
export const SECTIONS = ['learning', 'translation', 'explanation'] as const;
export const CATEGORIES = ['all', 'word', 'sentence', 'knowledge'] as const;
export type CollectionSection = (typeof SECTIONS)[number];
export type CollectionCategory = (typeof CATEGORIES)[number];

/** `id` names it within its section: the content of a learning item, else the bookmark. */
export type CollectionItem = { readonly id: string } & (
  | { readonly kind: 'learning'; readonly value: LearningBookmark }
  | { readonly kind: 'translation'; readonly value: TranslationBookmark }
  | { readonly kind: 'explanation'; readonly value: WordExplanationResult }
);

export interface CollectionPage extends CursorPage<CollectionItem> {
  /** In the learning section only. */
  readonly total?: number;
}

/**
 * Loads one page of a section. The category only narrows the learning section; the other two
 * ignore it.
 */
async function loadCollection(
  kind: CollectionSection,
  q: string,
  category: CollectionCategory,
  cursor?: Cursor,
  signal?: AbortSignal,
): Promise<CollectionPage> {
  if (kind === 'learning') {
    // Only this section puts the query through standardLao first; the others send it as typed.
    const filter = { q: standardLao(q), category };
    const page = await learningApi.collectionBookmarks(filter, cursor, signal);
    // The spread keeps the cursor and the total of the page, and only the items are replaced.
    return { ...page, items: page.items.map((value) => ({ kind, id: value.contentId, value })) };
  }
  if (kind === 'translation') {
    const page = await learningApi.translationBookmarks(cursor, signal, q);
    return { ...page, items: page.items.map((value) => ({ kind, id: value.bookmarkId, value })) };
  }
  const page = await wordExplanationApi.favorites(cursor, signal, q);
  // Falls back to the explanation's own id when the record has no bookmarkId, so that the item
  // still has a key.
  const items = page.items.map((value) => ({ kind, id: value.bookmarkId ?? value.id, value }));
  return { ...page, items };
}

/**
 * Each kind is removed by a different id: learning by its content, a translation by its bookmark.
 * An explanation without a bookmarkId resolves without a request.
 */
async function removeCollection({ kind, value }: CollectionItem): Promise<void> {
  if (kind === 'learning') await learningApi.setBookmark(value.contentId, false);
  else if (kind === 'translation') await learningApi.removeTranslationBookmark(value.bookmarkId);
  else if (value.bookmarkId) await wordExplanationApi.removeFavorite(value.bookmarkId);
}

/**
 * Goes by the ending alone, so 'lo_word' gives 'word' whatever the language before it. Null,
 * undefined and any other ending count as 'knowledge'.
 */
export function collectionType(type: string | null | undefined): 'word' | 'sentence' | 'knowledge' {
  if (type?.endsWith('_word')) return 'word';
  return type?.endsWith('_sentence') ? 'sentence' : 'knowledge';
}

/**
 * Null means there is nothing to play, which the row shows as unavailable.
 */
export function collectionAudio({
  kind,
  value,
}: CollectionItem): { url: string; expiresAt: string | null } | null {
  // An item that is no longer current is silent even if its record still carries audio.
  if (kind === 'learning') {
    return value.availability === 'current' ? playbackOf(value.presentation?.audio) : null;
  }
  // A translation record does not say when its address runs out, hence the null; useCollections
  // loads fresh addresses when playback fails instead.
  return kind === 'translation' && value.audioUrl ? { url: value.audioUrl, expiresAt: null } : null;
}

export const collectionApi = {
  load: loadCollection,
  remove: removeCollection,
  summary: learningApi.collectionSummary,
};
export type CollectionApi = typeof collectionApi;
