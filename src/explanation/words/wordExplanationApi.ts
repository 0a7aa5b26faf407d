/*
 * Wraps the HTTP calls for word explanations. The small `get` and `post` helpers add the base path
 * and unwrap `data`, while the two paged lists go through `readPage`. Calls that return a job, a
 * job list or a result pass a validator along with the request; the configuration, favourite,
 * cancel and report calls pass none.
 */
import { answerOf, pathSegment } from '../../core/http/checked';
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';
import { pageAt } from '../../core/http/shapeParts';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { Cursor } from '../../learning/data/learningApi';
import type { FavoriteState, ItemList } from '../../translation/jobs/translationTypes';
import type {
  WordExplanationConfiguration,
  WordExplanationJob,
  WordExplanationResult,
} from './explanationRecords';
import { isJob, isJobList, isResult, resultPage } from './explanationRecords';

const BASE = '/api/v1/learning/word-explanations';
const limit = 20;

const get = async <Data>(path: string, options?: HttpCallOptions) =>
  (await httpClient.get<Data>(`${BASE}${path}`, options)).data;

/**
 * The cursor goes out in the query and also into `pageAt`, so the page is judged with the
 * requested position known. History never passes `q` or a signal, so both stay undefined there.
 */
async function readPage(path: string, cursor: Cursor, q?: string, signal?: AbortSignal) {
  const options = { query: { limit, cursor, q }, signal };
  return answerOf(pageAt(cursor, resultPage), await httpClient.get(`${BASE}${path}`, options));
}

const post = async <Data>(path: string, body: object = {}, options?: HttpCallOptions) =>
  (await httpClient.post<Data>(`${BASE}${path}`, body, options)).data;

export const wordExplanationApi = {
  configuration: () => get<WordExplanationConfiguration>('/configuration'),
  /** The caller keeps the key for every retry of the same input. */
  submit: (text: string, sourceLanguage: LanguageCode, key: string) =>
    post<WordExplanationJob>(
      '',
      { text, sourceLanguage },
      { headers: { 'Idempotency-Key': key }, validate: isJob },
    ),
  // Being `async` matters here: if `pathSegment` throws on an id, the caller gets a rejected
  // promise like any other failure, not an exception at the call itself.
  job: async (jobId: string) =>
    get<WordExplanationJob>(`/jobs/${pathSegment(jobId)}`, { validate: isJob }),
  recentJobs: () => get<ItemList<WordExplanationJob>>('/jobs/recent', { validate: isJobList }),
  cancelJob: async (jobId: string) => post<unknown>(`/jobs/${pathSegment(jobId)}/cancel`),
  get: async (id: string) =>
    get<WordExplanationResult>(`/${pathSegment(id)}`, { validate: isResult }),
  history: (cursor?: Cursor) => readPage('/history', cursor),
  favorites: (cursor?: Cursor, signal?: AbortSignal, q?: string) =>
    readPage('/favorites', cursor, q, signal),
  favorite: async (id: string) => post<FavoriteState>(`/${pathSegment(id)}/favorite`),
  removeFavorite: async (bookmarkId: string) =>
    post<FavoriteState>(`/favorites/${pathSegment(bookmarkId)}/remove`),
  report: async (id: string, detail: string) =>
    post<unknown>(`/${pathSegment(id)}/report`, { detail }),
};
