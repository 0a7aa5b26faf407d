// What the screens cannot do without.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { maybeTexts } from '../../core/http/shapeParts';

const report = z.object(maybeTexts('report_id', 'status', 'outcome'));

export const isReport = fits(report);
export const isReportPage = fits(z.object({ items: z.array(report) }));
