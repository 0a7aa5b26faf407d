/*
 * Defines the zod schemas that date requests are checked against, and a reader for filters sent as
 * JSON text. Small schemas such as age, instant and guestGender are shared by the larger ones, so
 * a change to one of them reaches all its users. The settings schemas add a second check on top of
 * the shared dateSettingsSchema.
 */
import { z } from 'zod';
import {
  DATE_ACTIVITIES,
  DATE_BILLS,
  type DateSettings,
  dateSettingsSchema,
} from '../../../src/social/dates/dateSettings';
import { invalid } from '../../answers';
import { position } from '../social/whereabouts';

/**
 * A time needs a zone: 2030-01-01T10:00:00+07:00 and the same with Z pass, but without either it
 * fails.
 */
export const instant = z.iso.datetime({ offset: true });
export const nothing = z.strictObject({});

const age = z.int().min(18).max(100);
const name = z.string().nullable();
const guestGender = z.enum(['male', 'female']);

export const guest = z.strictObject({ gender: guestGender, age });

/**
 * Titles and venues are trimmed before their length is checked, so one made of blanks fails the
 * minimum.
 */
export const newDate = z.strictObject({
  title: z.string().trim().min(1).max(100),
  format: z.enum(['1v1', '2v2']),
  start_at: instant,
  end_at: instant,
  venue: z.string().trim().min(1).max(500),
  venue_latitude: position.latitude,
  venue_longitude: position.longitude,
  activity: z.enum(DATE_ACTIVITIES).optional(),
  venue_geography: z.strictObject({ country_code: name, region: name, city: name }).optional(),
  bill: z.enum(DATE_BILLS),
  required_gender: z.enum(['male', 'female', 'any']),
  required_pair_gender: z.enum(['twoMen', 'twoWomen', 'mixed', 'any']),
  min_age: age,
  max_age: age,
  host_guest_gender: guestGender.optional(),
  host_guest_age: age.optional(),
});

/** The friend who comes along, or null. */
export const application = z.union([
  z
    .strictObject({ guest_gender: guestGender, guest_age: age })
    .transform((body) => ({ gender: body.guest_gender, age: body.guest_age })),
  nothing.transform(() => null),
]);

/** The app bears the words of a newer backend; this one takes only its own. */
const ownWords = z.object({
  sort: z.enum(['upcoming', 'newest', 'nearest']),
  filters: z
    .object({
      when: z.enum(['today', 'tomorrow', 'weekend', 'range']),
      format: z.enum(['1v1', '2v2']),
      activities: z.array(z.enum(DATE_ACTIVITIES)),
      bills: z.array(z.enum(DATE_BILLS)),
      gender: z.enum(['male', 'female', 'other']),
      pair_gender: z.enum(['twoMen', 'twoWomen', 'mixed']),
    })
    .partial(),
});
/**
 * Only the verdict counts, and the parsed copy is dropped. Keys that ownWords does not list are
 * ignored, so they never cause a refusal by themselves.
 */
const hasOwnWords = (wishes: DateSettings) => ownWords.safeParse(wishes).success;

export const wishes = dateSettingsSchema.refine(hasOwnWords);
/**
 * Extends the plain schema rather than wishes, so the check on words has to be added again.
 */
export const settings = dateSettingsSchema
  .extend({ expected_version: z.int().min(0) })
  .refine(hasOwnWords);
export const decision = z.strictObject({ attending: z.boolean() });
export const arrival = z.strictObject({
  ...position,
  accuracy_m: z.number().min(0),
  sampled_at: instant,
});
/**
 * Kept as text, because a number would lose leading zeros: 004217 is a valid code.
 */
export const verification = z.strictObject({ peer_otp: z.string().regex(/^\d{6}$/) });
export const postponement = z.strictObject({ new_start_at: instant });
export const response = z.strictObject({ accept: z.boolean(), expected_version: z.int() });
export const statement = z.strictObject({ text: z.string().trim().min(1).max(4000) });

/** The list's query holds the filters as JSON. */
export function filtersIn(text = '{}'): unknown {
  try {
    // Any valid JSON gets through, even a bare 5, so the caller must still check the shape of the
    // result.
    return JSON.parse(text);
  } catch {
    throw invalid('筛选条件无法读取。');
  }
}
