import { dateTitleLabel } from '../../social/dates/dateLabels';
import type { DateListing } from '../../social/dates/dateRecords';
import { dateWeekdayLabel } from '../../social/dates/dateTimes';

/** The date as a question: 周六，一起喝咖啡？ */
export function confirmHeading(
  date: Pick<DateListing, 'title' | 'startAt' | 'timeZone'>,
  isLao: boolean,
): string {
  const title = dateTitleLabel(date.title, isLao);
  const weekday = dateWeekdayLabel(date.startAt, date.timeZone, isLao);
  if (title.startsWith(weekday)) return title;
  const [comma, questionMark] = isLao ? [' ', '?'] : ['，', '？'];
  return `${weekday}${comma}${title}${/[？?！!。.]$/.test(title) ? '' : questionMark}`;
}
