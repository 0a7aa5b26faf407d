// What somebody looks for among the dates, as the server keeps it.
import { z } from 'zod';
import { isCalendarDate } from './dateDays';
import { placeId } from './datePlace';

/**
 * "as const" keeps the literal values, from which the types below are derived. A value added here
 * widens its type as well.
 */
export const DATE_ACTIVITIES = ['meal', 'coffee', 'walk', 'movie', 'language_exploration'] as const;
export const DATE_BILLS = ['split', 'host_pays', 'decide_together'] as const;

export type DateActivity = (typeof DATE_ACTIVITIES)[number];
export type DateBill = (typeof DATE_BILLS)[number];

/** Nobody younger takes part in a date. */
export const YOUNGEST = 18;
export const OLDEST = 100;

/**
 * Whole numbers from 18 to 100, both ends included.
 */
const age = z.int().min(YOUNGEST).max(OLDEST);
const regionId = z.string().min(1);

const calendarDate = z.string().refine(isCalendarDate);

/** A choice that only another version of the app offers is kept, and goes back with the next save. */
const choice = <Known extends string>() =>
  z.custom<Known>((value) => typeof value === 'string' && value !== '');

/**
 * partial() comes before the refinements, so these see an absent field as undefined. Dates are
 * compared as text, which gives the order of the calendar for the year-month-day form. When one
 * age is missing, min === max holds only if both are, so a single bound fails. An empty list of
 * activities or bills is refused; no restriction means leaving the field out.
 */
const dateFiltersSchema = z
  .object({
    when: choice<'today' | 'tomorrow' | 'weekend' | 'range'>(),
    date_from: calendarDate,
    date_to: calendarDate,
    format: choice<'1v1' | '2v2'>(),
    place_id: placeId,
    activities: z.array(choice<DateActivity>()).min(1),
    bills: z.array(choice<DateBill>()).min(1),
    region: z
      .object({ country: regionId, admin1: regionId.optional(), city: regionId.optional() })
      .refine(({ admin1, city }) => city === undefined || admin1 !== undefined),
    max_distance_km: z.int().min(1).max(100),
    age_min: age,
    age_max: age,
    gender: choice<'male' | 'female' | 'other'>(),
    pair_gender: choice<'twoMen' | 'twoWomen' | 'mixed'>(),
  })
  .partial()
  .refine(({ when, date_from: from, date_to: to }) =>
    when === 'range'
      ? from !== undefined && to !== undefined && from <= to
      : from === undefined && to === undefined,
  )
  .refine(({ age_min: min, age_max: max }) =>
    min === undefined || max === undefined ? min === max : min <= max,
  );

export const dateSettingsSchema = z.object({
  sort: choice<'upcoming' | 'newest' | 'nearest'>(),
  filters: dateFiltersSchema,
});

/**
 * The types name only the known choices, but a parsed value can be another non-empty text. Code
 * that branches on one needs a way out for the rest.
 */
export type DateSettings = z.infer<typeof dateSettingsSchema>;
export type DateFilters = DateSettings['filters'];

/**
 * Makes a new object on each call, so a change to one caller's settings does not reach another's.
 */
export function defaultDateSettings(): DateSettings {
  return { filters: {}, sort: 'upcoming' };
}

const ACTIVITY_OF_TITLE = new Map<string, DateActivity>([
  ['吃饭', 'meal'],
  ['咖啡', 'coffee'],
  ['散步', 'walk'],
  ['电影', 'movie'],
  ['语伴探店', 'language_exploration'],
]);

/** The comparison is exact: callers trim the title. */
export function dateActivityForTitle(title: string): DateActivity | undefined {
  return ACTIVITY_OF_TITLE.get(title);
}
