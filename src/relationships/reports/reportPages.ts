import type { SocialPage } from '../../social/api/profileRecords';
import { type TrustReportRecord, trustApi } from '../../social/api/trustApi';

export type ListedReport = TrustReportRecord & { readonly id: string };

/** The trust service pages in its own way; this gives its answer the shape of a social page. */
export async function readReports(
  cursor: string | undefined,
  signal: AbortSignal,
): Promise<SocialPage<ListedReport>> {
  const { items, next_cursor } = await trustApi.reports(cursor, signal);
  return {
    items: items.map((report) => ({ ...report, id: report.report_id })),
    pagination: { has_more: Boolean(next_cursor), next_cursor },
  };
}
