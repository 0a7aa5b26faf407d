// Dates as the server sends them, and their way into the app's records. Absent, null and invalid
// are three different things here, which is why no schema with defaults does this work.
import { isRecord } from '../../core/http/envelope';
import { isPolicyVersion, isWindowSeconds, validConfirmation } from './confirmation';
import type {
  DateApplication,
  DateApplicationStatus,
  DateConfirmation,
  DateFormat,
  DateGuest,
  DateLifecycleRule,
  DateListing,
  DatePerson,
  DateStatus,
  GenderRule,
  LateCancelRule,
  PairRule,
} from './dateRecords';
import { DATE_ACTIVITIES } from './dateSchemas';

/**
 * The fields typed unknown must be tested before use, which personOf does. Name, gender and age
 * are taken over as they come.
 */
export interface WirePerson extends Pick<DatePerson, 'name' | 'gender' | 'age'> {
  readonly avatar_url?: unknown;
  readonly completed?: unknown;
  readonly no_show?: unknown;
  readonly late_cancel?: unknown;
}

/**
 * The types describe what is expected, not what was checked here. confirmation and
 * late_cancel_rule stay unknown because their own readers have to tell null from an invalid value.
 */
export interface WireDate {
  readonly id: string;
  readonly title: string;
  readonly format: DateFormat;
  readonly status: DateStatus;
  readonly activity?: string | null;
  readonly created_at?: string | null;
  readonly start_at?: string;
  readonly end_at?: string;
  readonly time_zone: string;
  readonly venue: string;
  readonly bill: string;
  readonly venue_latitude?: number;
  readonly venue_longitude?: number;
  readonly host: WirePerson;
  readonly host_guest?: DateGuest | null;
  readonly required_gender: GenderRule;
  readonly required_pair_gender: PairRule;
  readonly min_age: number;
  readonly max_age: number;
  readonly application_status?: DateApplicationStatus | null;
  readonly application_id?: string | null;
  readonly confirmation?: unknown;
  readonly lifecycle_rule?: DateLifecycleRule | null;
  readonly late_cancel_rule?: unknown;
  readonly server_now?: string | null;
}

export interface WireApplication {
  readonly id: string;
  readonly status: DateApplicationStatus;
  readonly person: WirePerson;
  readonly guest?: DateGuest | null;
  readonly confirmation?: unknown;
}

/**
 * A code outside this table has no label, so the listing's bill is then undefined.
 */
const BILL_LABELS = new Map([
  ['split', 'AA 制'],
  ['host_pays', '发起方请客'],
  ['decide_together', '见面再议'],
]);

/** NaN for anything but a text that names a time. */
export const timeOf = (value: unknown) =>
  typeof value === 'string' ? Date.parse(value) : Number.NaN;

/**
 * Refuses -1, 2.5 and the text "2". Number() is there for the type checker, as the first test has
 * already settled that the value is a number.
 */
const isCount = (value: unknown): value is number =>
  Number.isSafeInteger(value) && Number(value) >= 0;

/** The time that the request took is not taken off. */
export function serverOffsetOf(serverNow: unknown): number | undefined {
  const time = timeOf(serverNow);
  // Server time minus phone time in milliseconds, to be added to Date.now(). With the server at
  // 10:00:05 and the phone at 10:00:00 it is 5000. An unreadable time gives undefined, so that no
  // NaN gets into later sums.
  return Number.isNaN(time) ? undefined : time - Date.now();
}

/**
 * An optional field that fails its test is left out instead of failing the person: avatar_url 7
 * and no_show -1 vanish, while completed 2 stays. An avatar of null is kept, which differs from
 * one that was not sent.
 */
function personOf(wire: WirePerson): DatePerson {
  const { name, avatar_url, gender, age, completed, no_show, late_cancel } = wire;
  return {
    name,
    ...((typeof avatar_url === 'string' || avatar_url === null) && { avatarUrl: avatar_url }),
    gender,
    age,
    ...(isCount(completed) && { completed }),
    ...(isCount(no_show) && { noShows: no_show }),
    ...(isCount(late_cancel) && { lateCancels: late_cancel }),
  };
}

/**
 * null means the server says there is no confirmation, undefined that what it sent cannot be used.
 * Merging the two would turn a broken confirmation into an absent one.
 */
function confirmationOf(wire: unknown): DateConfirmation | null | undefined {
  if (wire === null) return null;
  if (!isRecord(wire)) return undefined;
  // The casts check nothing. Unreadable times are NaN at this point, and the object leaves the
  // function only after validConfirmation has accepted it.
  const confirmation = {
    acceptedAt: timeOf(wire.accepted_at),
    deadlineAt: timeOf(wire.deadline_at),
    windowSeconds: wire.window_seconds as number,
    policyVersion: wire.policy_version as string,
  };
  return validConfirmation(confirmation) ? confirmation : undefined;
}

/**
 * Answers null, undefined or a rule in the same sense as confirmationOf. One bad field discards
 * the whole rule, so no caller meets half of one.
 */
function lateCancelRuleOf(wire: unknown): LateCancelRule | null | undefined {
  if (wire === null) return null;
  if (!isRecord(wire)) return undefined;
  const { source, policy_version: policyVersion, window_seconds: windowSeconds } = wire;
  // An unfamiliar source is refused here, not carried along as the choices in the settings are.
  if (source !== 'current_policy' && source !== 'confirmation_snapshot') return undefined;
  if (!isPolicyVersion(policyVersion) || !isWindowSeconds(windowSeconds)) return undefined;
  return { source, policyVersion, windowSeconds };
}

/**
 * Spreading a falsy value adds no key, which keeps absent fields absent. confirmation,
 * late_cancel_rule and server_now are tested with "in": if sent but invalid, the key is there and
 * holds undefined.
 */
export function listingOf(wire: WireDate): DateListing {
  const { venue_latitude: venueLatitude, venue_longitude: venueLongitude } = wire;
  // An activity the app does not know is dropped, and the title still stands for the date.
  const activity = DATE_ACTIVITIES.find((known) => known === wire.activity);
  // An unreadable creation time is left out, whereas startAt and endAt stay as NaN, which
  // dateScheduleText shows as a dash.
  const createdAt = timeOf(wire.created_at);
  // The coordinates go in only as a pair, and are compared with undefined because 0 is a valid
  // coordinate. A null guest or an empty application id is left out, but a null lifecycle rule is
  // kept.
  return {
    id: wire.id,
    title: wire.title,
    format: wire.format,
    status: wire.status,
    ...(activity && { activity }),
    ...(!Number.isNaN(createdAt) && { createdAt }),
    startAt: timeOf(wire.start_at),
    endAt: timeOf(wire.end_at),
    timeZone: wire.time_zone,
    venue: wire.venue,
    bill: BILL_LABELS.get(wire.bill),
    ...(venueLatitude !== undefined &&
      venueLongitude !== undefined && { venueLatitude, venueLongitude }),
    host: personOf(wire.host),
    ...(wire.host_guest && { hostGuest: wire.host_guest }),
    requiredGender: wire.required_gender,
    requiredPairGender: wire.required_pair_gender,
    minAge: wire.min_age,
    maxAge: wire.max_age,
    ...(wire.application_status && { applicationStatus: wire.application_status }),
    ...(wire.application_id && { applicationId: wire.application_id }),
    ...('confirmation' in wire && { confirmation: confirmationOf(wire.confirmation) }),
    ...(wire.lifecycle_rule !== undefined && { lifecycleRule: wire.lifecycle_rule }),
    ...('late_cancel_rule' in wire && { lateCancelRule: lateCancelRuleOf(wire.late_cancel_rule) }),
    ...('server_now' in wire && { serverOffsetMs: serverOffsetOf(wire.server_now) }),
  };
}

/**
 * The offset comes from the caller, since the server's time belongs to the whole list and not to
 * one application. Here the confirmation key is set even if none was sent.
 */
export function applicationOf(
  wire: WireApplication,
  serverOffsetMs: number | undefined,
): DateApplication {
  return {
    id: wire.id,
    status: wire.status,
    person: personOf(wire.person),
    ...(wire.guest && { guest: wire.guest }),
    confirmation: confirmationOf(wire.confirmation),
    serverOffsetMs,
  };
}
