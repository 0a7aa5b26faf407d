import type { SocialPage } from '../../social/api/profileRecords';
import { type TrustReportRecord, trustApi } from '../../social/api/trustApi';

/** A report as the list holds it. */
type TrustReportSummary = TrustReportRecord & { readonly id: string };

/**
 * The trust service pages in its own way; this gives its answer the shape of a social page. A report
 * without an id could not be opened.
 */
export async function readReports(
  cursor: string | undefined,
  signal: AbortSignal,
): Promise<SocialPage<TrustReportSummary>> {
  const { items, next_cursor } = await trustApi.reports(cursor, signal);
  return {
    items: items.flatMap((report) => (report.report_id ? { ...report, id: report.report_id } : [])),
    pagination: { has_more: Boolean(next_cursor), next_cursor },
  };
}
