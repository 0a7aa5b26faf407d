// What the screens cannot do without. Times that cannot be read are the mapping's to mark.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import {
  drawable,
  drawables,
  listOf,
  maybe,
  maybeText,
  maybeTexts,
  text,
  texts,
} from '../../core/http/shapeParts';

/**
 * Shared by the host of a date and the person of an application, so a stricter field here affects
 * both answers.
 */
const person = z.object({ name: maybeText, age: drawable });
const guest = maybe({ age: drawable });

/**
 * start_at and end_at are left out on purpose of this shape: a date without a readable time still
 * passes, and timeOf later turns that time into NaN.
 */
const date = z.object({
  id: text,
  ...texts('title', 'venue'),
  ...maybeTexts('status', 'time_zone'),
  ...drawables('format', 'min_age', 'max_age'),
  host: person,
  host_guest: guest,
});
const dates = z.array(date);

export const isDate = fits(date);
export const isDateList = fits(z.object({ items: dates }));
/**
 * Both lists must be present, even when one of them is empty.
 */
export const isOwnDates = fits(z.object({ hosted: dates, applied: dates }));
export const isApplicationList = fits(
  z.object({ items: listOf({ id: text, status: maybeText, person, guest }) }),
);

export const isSlots = fits(
  z.object(drawables('name', 'concurrent_used', 'concurrent_limit', 'daily_used', 'daily_limit')),
);
