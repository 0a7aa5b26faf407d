/*
 * Wraps the learning endpoints for translation jobs, history, bookmarks and speech in typed calls.
 * Small helpers add the base path, unwrap the answer's data and attach request keys; the exported
 * object supplies paths, bodies and checks. Paged lists take another route, where the whole
 * response is checked against a page schema made for the requested cursor. Surfaces default to the
 * professional one, so callers for other surfaces must name theirs.
 */
import type { z } from 'zod';
import { answerOf, pathSegment } from '../../core/http/checked';
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';
import { createRequestId } from '../../core/http/requestId';
import { pageAt } from '../../core/http/shapeParts';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import {
  bookmarkPage,
  type FavoriteState,
  historyPage,
  type ItemList,
  isItemList,
  isJob,
  isJobList,
  type RulesVersion,
  type TranslationAudio,
  type TranslationJob,
  type TranslationRule,
  type TranslationSide,
  type TranslationSurface,
  type TranslationVoice,
} from './translationTypes';

const BASE = '/api/v1/learning';
/**
 * In lower case so that it can go into the query objects by shorthand, as the parameter of that
 * name.
 */
const limit = 20;
const SPEECH_TIMEOUT_MS = 40_000;

/**
 * The type argument is a compile-time claim; a check at run time happens only where the caller
 * passes a validate option.
 */
const get = async <Data>(path: string, options?: HttpCallOptions) =>
  (await httpClient.get<Data>(`${BASE}${path}`, options)).data;

/**
 * Takes the result type from the schema instead of a claim, and gives answerOf the full response,
 * not just its data.
 */
const read = async <Page extends z.ZodType>(page: Page, path: string, options: HttpCallOptions) =>
  answerOf(page, await httpClient.get(`${BASE}${path}`, options));

const post = async <Data>(path: string, body: object, options?: HttpCallOptions) =>
  (await httpClient.post<Data>(`${BASE}${path}`, body, options)).data;

/**
 * Sending the same key again lets a server recognise a repeat of one request, so a retry after a
 * lost answer should reuse it and a new request needs a new one.
 */
const keyed = (key: string) => ({ headers: { 'Idempotency-Key': key } });

/**
 * Shared by submission and both audio retries, which all answer with a job and are checked alike.
 */
const postJob = (path: string, body: object, key: string) =>
  post<TranslationJob>(path, body, { ...keyed(key), validate: isJob });

const jobPath = (jobId: string) => `/translation-jobs/${pathSegment(jobId)}`;
const translationPath = (id: string) => `/translations/${pathSegment(id)}`;

/** Translation jobs, their history, bookmarks and speech. Keys are the caller's to make and keep. */
export const membershipApi = {
  translationRules: () =>
    get<ItemList<TranslationRule>>('/translation-rules', { validate: isItemList }),

  submitTranslation: (
    text: string,
    targetLanguage: LanguageCode,
    rulesVersion: RulesVersion,
    key: string,
    surface: TranslationSurface = 'professional',
  ) => postJob('/translation-jobs', { text, targetLanguage, rulesVersion, surface }, key),

  // Being async, it turns anything thrown while the path is built into a rejected promise, so
  // callers have one way of failing to handle. The other async methods here gain the same.
  translationJob: async (jobId: string) => get<TranslationJob>(jobPath(jobId), { validate: isJob }),

  // Differs from the recent list only by its scope. Both ask for at most 20 jobs and follow no
  // cursor.
  activeTranslationJobs: (surface: TranslationSurface = 'professional') =>
    get<ItemList<TranslationJob>>('/translation-jobs', {
      query: { scope: 'active', surface, limit },
      validate: isJobList,
    }),

  recentTranslationJobs: (surface: TranslationSurface = 'professional') =>
    get<ItemList<TranslationJob>>('/translation-jobs', {
      query: { surface, limit },
      validate: isJobList,
    }),

  retryTranslationAudio: async (jobId: string, key: string) =>
    postJob(`${jobPath(jobId)}/audio-retry`, {}, key),

  retryTranslationSourceAudio: async (jobId: string, key: string) =>
    postJob(`${jobPath(jobId)}/source-audio-retry`, {}, key),

  // The cursor goes into both the query and the schema, so the page is checked against the
  // position that was asked for.
  translationHistory: (cursor?: string | null, surface: TranslationSurface = 'professional') =>
    read(pageAt(cursor, historyPage), '/translations/history', {
      query: { cursor, surface, limit },
    }),

  removeTranslationHistory: async (id: string, surface: TranslationSurface = 'professional') =>
    post<unknown>(`${translationPath(id)}/remove`, { surface }),

  clearTranslationHistory: (surface: TranslationSurface = 'professional') =>
    post<unknown>('/translations/history/clear', { surface }),

  translationBookmarks: (cursor?: string | null, signal?: AbortSignal) =>
    read(pageAt(cursor, bookmarkPage), '/translation-bookmarks', {
      query: { cursor, limit },
      signal,
    }),

  addTranslationBookmark: (requestId: string) =>
    post<FavoriteState>('/translation-bookmarks', { requestId }),

  removeTranslationBookmark: async (bookmarkId: string) =>
    post<FavoriteState>(`/translation-bookmarks/${pathSegment(bookmarkId)}/remove`, {}),

  translationSideBookmarks: async (id: string) =>
    get<Record<TranslationSide, FavoriteState>>(`${translationPath(id)}/bookmarks`),

  // Sends the wanted state, not a toggle, so the same call both sets and clears a side's bookmark.
  setTranslationSideBookmark: async (id: string, side: TranslationSide, bookmarked: boolean) =>
    post<FavoriteState>(`${translationPath(id)}/bookmarks`, { side, bookmarked }),

  voices: () => get<ItemList<TranslationVoice>>('/tts/voices', { validate: isItemList }),

  // Takes a key from the caller, unlike the playback call below, and shares its 40 second limit.
  speak: (text: string, presetKey: string, key: string) =>
    post<{ readonly audioUrl: string }>(
      '/tts',
      { text, presetKey },
      { ...keyed(key), timeoutMs: SPEECH_TIMEOUT_MS },
    ),

  playTranslationSpeech: async (speechId: string) =>
    post<TranslationAudio>(
      `/speech/${pathSegment(speechId)}/playback`,
      {},
      { timeoutMs: SPEECH_TIMEOUT_MS },
    ),
};

/** Has one side's failed speech made again. Every press is a request of its own, with a new key. */
export const retrySpeech = (jobId: string, side: TranslationSide): Promise<TranslationJob> =>
  side === 'source'
    ? membershipApi.retryTranslationSourceAudio(jobId, createRequestId())
    : membershipApi.retryTranslationAudio(jobId, createRequestId());
