import type { z } from 'zod';
import { answerOf, names, pathSegment } from '../../core/http/checked';
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';
import { pageAt } from '../../core/http/shapeParts';
import { UPLOAD_TIMEOUT_MS } from '../../core/http/transport';
import {
  type AppealCase,
  appealPage,
  decisionPage,
  type EvidenceContent,
  isAppeal,
  isDecision,
  type ModerationDecision,
  noticePage,
} from './appealRecords';

export const TRUST_PATH = '/api/v1/trust';

const PAGE_SIZE = 20;

interface SubmissionBody {
  readonly operation_id: string;
  readonly decision_id: string;
  readonly reason: string;
  readonly asset_ids: readonly string[];
}

interface SupplementBody {
  readonly operation_id: string;
  readonly expected_version: unknown;
  readonly text: string | null;
  readonly asset_ids: readonly string[];
}

interface UploadRequestBody {
  readonly operation_id: string;
  readonly decision_id: string;
  readonly appeal_id: string | null;
}

const pathOf = (segments: readonly string[]) =>
  [TRUST_PATH, ...segments.map(pathSegment)].join('/');

async function read<Data>(segments: readonly string[], options: HttpCallOptions): Promise<Data> {
  return (await httpClient.get<Data>(pathOf(segments), { ...options, strictEnvelope: true })).data;
}

async function post<Data>(
  segments: readonly string[],
  body: object,
  options?: Pick<HttpCallOptions, 'validate' | 'timeoutMs'>,
): Promise<Data> {
  const call = { ...options, strictEnvelope: true };
  return (await httpClient.post<Data>(pathOf(segments), body, call)).data;
}

const CARRIES_PHOTO = { timeoutMs: UPLOAD_TIMEOUT_MS };

const list =
  <Page extends z.ZodObject<{ items: z.ZodType }>>(name: string, page: Page) =>
  async (cursor?: string, signal?: AbortSignal) => {
    const data = await read([name], { query: { cursor, limit: PAGE_SIZE }, signal });
    return answerOf(pageAt(cursor, page), { data });
  };

export const appealApi = {
  decisions: list('decisions', decisionPage),
  appeals: list('appeals', appealPage),
  notices: list('governance-notices', noticePage),

  decision: (decisionId: string, signal?: AbortSignal) =>
    read<ModerationDecision>(['decisions', decisionId], { signal, validate: isDecision }),
  detail: (appealId: string, signal?: AbortSignal) =>
    read<AppealCase>(['appeals', appealId], { signal, validate: isAppeal }),

  submit: (body: SubmissionBody) =>
    post<{ appeal_id: string }>(['appeals'], body, { validate: names('appeal_id') }),
  supplement: (appealId: string, body: SupplementBody) =>
    post<unknown>(['appeals', appealId, 'materials'], body),

  requestUpload: (body: UploadRequestBody) =>
    post<{ asset_id: string }>(['appeal-uploads'], body, { validate: names('asset_id') }),
  upload: (assetId: string, base64: string) =>
    post<unknown>(['appeal-uploads', assetId, 'content'], { base64 }, CARRIES_PHOTO),
  readUpload: (assetId: string) => post<unknown>(['appeal-uploads', assetId, 'read'], {}),
  readEvidence: (appealId: string, evidenceId: string) =>
    post<EvidenceContent>(['appeals', appealId, 'evidence', evidenceId, 'read'], {}, CARRIES_PHOTO),
};

export type AppealApi = typeof appealApi;
