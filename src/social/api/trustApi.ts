import { pathSegment } from '../../core/http/checked';
import { isRecord } from '../../core/http/envelope';
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';
import { type Cursor, PAGE_LIMIT, type Signal } from './socialRequests';
import { isReport, isReportPage } from './trustShapes';

export interface TrustVerificationRecord {
  readonly verified: boolean;
  /** "development_simulated" marks a result that earns no badge. */
  readonly assurance?: string | null;
}

export interface TrustReportRecord {
  readonly report_id: string;
  readonly status: string;
  readonly outcome?: string | null;
  readonly created_at: string;
}

/** Unlike the social lists, this one carries its cursor at the top. */
export interface TrustReportPage {
  readonly items: readonly TrustReportRecord[];
  readonly next_cursor: string | null;
}

async function read<Answer>(path: string, options: HttpCallOptions): Promise<Answer> {
  return (await httpClient.get<Answer>(`/api/v1/trust/${path}`, options)).data;
}

export const trustApi = {
  verification: (signal?: Signal) =>
    read<TrustVerificationRecord>('verification', { signal, validate: isRecord }),
  reports: (cursor?: Cursor, signal?: Signal) =>
    read<TrustReportPage>('reports', {
      signal,
      query: { cursor, limit: PAGE_LIMIT },
      validate: isReportPage,
    }),
  report: async (reportId: string, signal?: Signal) =>
    read<TrustReportRecord>(`reports/${pathSegment(reportId)}`, { signal, validate: isReport }),
};
