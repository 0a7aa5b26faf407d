import type { z } from 'zod';
import { UnknownError } from '../../core/errors/appError';
import { answerChecker, pathSegment } from '../../core/http/checked';
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';
import { pageAt } from '../../core/http/shapeParts';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { bookmarkStateOf } from './bookmarkStates';
import {
  type BookmarkFilter,
  bookmarkCollectionSchema,
  bookmarkPageSchema,
  collectionSummarySchema,
  type DictionaryHistoryInput,
  dictionaryHistoryPageSchema,
  translationBookmarkPageSchema,
} from './learningRecords';
import { announced } from './learningWrites';

const ROOT = '/api/v1/learning';
const answerOf = answerChecker('Invalid learning response');

/** None for the first page. */
export type Cursor = string | null | undefined;

export const pageQuery = (cursor: Cursor) => ({ cursor, limit: 20 });

export async function readChecked<Schema extends z.ZodType>(
  schema: Schema,
  path: string,
  options: HttpCallOptions,
): Promise<z.infer<Schema>> {
  return answerOf(schema, await httpClient.get(path, options));
}

export const learningApi = {
  bookmarks: (cursor?: Cursor, signal?: AbortSignal) =>
    readChecked(pageAt(cursor, bookmarkPageSchema), `${ROOT}/bookmarks`, {
      query: pageQuery(cursor),
      signal,
    }),

  collectionBookmarks: ({ q, category }: BookmarkFilter, cursor?: Cursor, signal?: AbortSignal) =>
    readChecked(pageAt(cursor, bookmarkCollectionSchema), `${ROOT}/bookmarks`, {
      query: { q, category, ...pageQuery(cursor) },
      signal,
    }),

  collectionSummary: (language: LanguageCode, signal?: AbortSignal) =>
    readChecked(collectionSummarySchema, `${ROOT}/bookmarks/summary`, {
      query: { language },
      signal,
    }),

  async bookmarked(contentId: string): Promise<boolean> {
    const state = await bookmarkStateOf(contentId);
    if (state !== undefined) return state;
    throw new UnknownError('Invalid bookmark response', { code: 'INVALID_RESPONSE_SHAPE' });
  },

  async setBookmark(contentId: string, on: boolean): Promise<void> {
    const path = `${ROOT}/bookmarks/${pathSegment(contentId)}`;
    await announced(on ? httpClient.post(path, {}) : httpClient.post(`${path}/delete`));
  },

  history: (cursor?: Cursor, signal?: AbortSignal) =>
    readChecked(pageAt(cursor, dictionaryHistoryPageSchema), `${ROOT}/dictionary/history`, {
      query: pageQuery(cursor),
      signal,
    }),

  /** The caller keeps the key for every retry of the same record. */
  async recordHistory(input: DictionaryHistoryInput, key: string): Promise<void> {
    await httpClient.post(`${ROOT}/dictionary/history`, input, {
      headers: { 'Idempotency-Key': key },
    });
  },

  async clearHistory(): Promise<void> {
    await httpClient.post(`${ROOT}/dictionary/history/clear`, {});
  },

  translationBookmarks: (cursor?: Cursor, signal?: AbortSignal, q?: string) =>
    readChecked(pageAt(cursor, translationBookmarkPageSchema), `${ROOT}/translation-bookmarks`, {
      query: { ...pageQuery(cursor), q },
      signal,
    }),

  async removeTranslationBookmark(bookmarkId: string): Promise<void> {
    await httpClient.post(`${ROOT}/translation-bookmarks/${pathSegment(bookmarkId)}/remove`, {});
  },
};
