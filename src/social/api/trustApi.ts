import { z } from 'zod';
import { fits, pathSegment } from '../../core/http/checked';
import { isRecord } from '../../core/http/envelope';
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';
import { maybeTexts } from '../../core/http/shapeParts';
import { type Cursor, PAGE_LIMIT, type Signal } from './socialRequests';

export interface TrustVerificationRecord {
  readonly verified: boolean;
  /** "development_simulated" marks a result that earns no badge. */
  readonly assurance?: string | null;
}

const report = z.object(maybeTexts('report_id', 'status', 'outcome'));

export interface TrustReportRecord extends z.infer<typeof report> {
  readonly created_at: string;
}

/** Unlike the social lists, this one carries its cursor at the top. */
interface TrustReportPage {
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
      validate: fits(z.object({ items: z.array(report) })),
    }),
  report: async (reportId: string, signal?: Signal) =>
    read<TrustReportRecord>(`reports/${pathSegment(reportId)}`, { signal, validate: fits(report) }),
};
