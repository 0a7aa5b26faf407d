import { answerOf, pathSegment } from '../../core/http/checked';
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';
import { pageAt } from '../../core/http/shapeParts';
import type { ImagePrepareBody } from '../../core/images/imageUpload';
import { type Cursor, pageQuery } from '../../learning/data/learningApi';
import type { FavoriteState } from '../../translation/jobs/translationTypes';
import type {
  ImagePage,
  ImageSide,
  ImageTranslationRecord,
  ImageTranslationRules,
  ImageTranslationJob as Job,
  PrivateTranslationImage,
} from './imageRecords';
import { historyPage, isJob, isJobPage, isResult } from './imageRecords';

const BASE = '/api/v1/learning';
const JOBS = '/image-translation-jobs';
const RESULTS = '/image-translations';
const UPLOAD_TIMEOUT_MS = 60_000;

type Options = HttpCallOptions & { readonly key?: string };

const privately = ({ key, ...options }: Options): HttpCallOptions => ({
  ...options,
  strictEnvelope: true,
  headers: { 'Cache-Control': 'no-store', ...(key && { 'Idempotency-Key': key }) },
});

const get = async <Data>(path: string, options: Options) =>
  (await httpClient.get<Data>(`${BASE}${path}`, privately(options))).data;

const post = async <Data>(path: string, body: object, options: Options = {}) =>
  (await httpClient.post<Data>(`${BASE}${path}`, body, privately(options))).data;

const jobPath = (id: string) => `${JOBS}/${pathSegment(id)}`;
const resultPath = (id: string) => `${RESULTS}/${pathSegment(id)}`;

/** Keys are the caller's to make, and to keep for every retry of one write. */
export const imageTranslationApi = {
  rules: (signal?: AbortSignal) =>
    get<ImageTranslationRules>('/image-translation-rules', { signal }),
  prepare: (body: ImagePrepareBody, key: string, signal?: AbortSignal) =>
    post<Job>(JOBS, body, { key, signal, validate: isJob }),
  upload: async (jobId: string, base64: string, signal?: AbortSignal) =>
    post<Job>(
      `${jobPath(jobId)}/image`,
      { base64 },
      { signal, timeoutMs: UPLOAD_TIMEOUT_MS, validate: isJob },
    ),
  job: async (jobId: string, signal?: AbortSignal) =>
    get<Job>(jobPath(jobId), { signal, validate: isJob }),
  jobs: (cursor?: Cursor, signal?: AbortSignal) =>
    get<ImagePage<Job>>(JOBS, { query: pageQuery(cursor), signal, validate: isJobPage }),
  async history(cursor?: Cursor, signal?: AbortSignal) {
    const data = await get(`${RESULTS}/history`, { query: pageQuery(cursor), signal });
    return answerOf(pageAt(cursor, historyPage), { data });
  },
  result: async (id: string, signal?: AbortSignal) =>
    get<ImageTranslationRecord>(resultPath(id), { signal, validate: isResult }),
  image: async (id: string, signal?: AbortSignal) =>
    get<PrivateTranslationImage>(`${resultPath(id)}/image`, { signal }),
  bookmark: async (id: string, region_id: string, side: ImageSide, bookmarked: boolean) =>
    post<FavoriteState>(`${resultPath(id)}/bookmarks`, { region_id, side, bookmarked }),
  remove: async (id: string, signal?: AbortSignal) =>
    post<unknown>(`${resultPath(id)}/remove`, {}, { signal }),
  clear: (key: string, signal?: AbortSignal) =>
    post<unknown>(`${RESULTS}/history/clear`, {}, { key, signal }),
  retryAudio: async (jobId: string, side: ImageSide, key: string, signal?: AbortSignal) =>
    post<Job>(`${jobPath(jobId)}/audio-retry`, { side }, { key, signal, validate: isJob }),
};
