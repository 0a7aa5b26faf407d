import { names, pathSegment } from '../../core/http/checked';
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';
import type {
  AppealCase,
  AppealPage,
  AppealSummary,
  EvidenceContent,
  GovernanceNotice,
  ModerationDecision,
} from './appealRecords';
import { isAppeal, isAppealPage, isDecision, isDecisionPage, isNoticePage } from './appealShapes';

type Check = HttpCallOptions['validate'];

export const TRUST_PATH = '/api/v1/trust';

const PAGE_SIZE = 20;

export interface SubmissionBody {
  readonly operation_id: string;
  readonly decision_id: string;
  readonly reason: string;
  readonly asset_ids: readonly string[];
}

export interface SupplementBody {
  readonly operation_id: string;
  readonly expected_version: unknown;
  readonly text: string | null;
  readonly asset_ids: readonly string[];
}

export interface UploadRequestBody {
  readonly operation_id: string;
  readonly decision_id: string;
  readonly appeal_id: string | null;
}

const pathOf = (segments: readonly string[]) =>
  [TRUST_PATH, ...segments.map(pathSegment)].join('/');

async function read<Data>(segments: readonly string[], options: HttpCallOptions): Promise<Data> {
  return (await httpClient.get<Data>(pathOf(segments), { ...options, strictEnvelope: true })).data;
}

async function post<Data>(segments: readonly string[], body: object, validate?: Check) {
  const options = { strictEnvelope: true, validate };
  return (await httpClient.post<Data>(pathOf(segments), body, options)).data;
}

const list =
  <Row>(name: string, validate: Check) =>
  (cursor?: string, signal?: AbortSignal) =>
    read<AppealPage<Row>>([name], { query: { cursor, limit: PAGE_SIZE }, signal, validate });

export const appealApi = {
  decisions: list<ModerationDecision>('decisions', isDecisionPage),
  appeals: list<AppealSummary>('appeals', isAppealPage),
  notices: list<GovernanceNotice>('governance-notices', isNoticePage),

  decision: (decisionId: string, signal?: AbortSignal) =>
    read<ModerationDecision>(['decisions', decisionId], { signal, validate: isDecision }),
  detail: (appealId: string, signal?: AbortSignal) =>
    read<AppealCase>(['appeals', appealId], { signal, validate: isAppeal }),

  submit: (body: SubmissionBody) =>
    post<{ appeal_id: string }>(['appeals'], body, names('appeal_id')),
  supplement: (appealId: string, body: SupplementBody) =>
    post<unknown>(['appeals', appealId, 'materials'], body),

  requestUpload: (body: UploadRequestBody) =>
    post<{ asset_id: string }>(['appeal-uploads'], body, names('asset_id')),
  upload: (assetId: string, base64: string) =>
    post<unknown>(['appeal-uploads', assetId, 'content'], { base64 }),
  readUpload: (assetId: string) => post<unknown>(['appeal-uploads', assetId, 'read'], {}),
  readEvidence: (appealId: string, evidenceId: string) =>
    post<EvidenceContent>(['appeals', appealId, 'evidence', evidenceId, 'read'], {}),
};

export type AppealApi = typeof appealApi;
