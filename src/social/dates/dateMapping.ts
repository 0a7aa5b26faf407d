// From the answers of the dates service to the app's records. Absent, null and invalid are three
// different things here, which is why no schema with defaults does this work.
import { isRecord } from '../../core/http/envelope';
import type { Cursor } from '../api/socialRequests';
import { isPolicyVersion, isWindowSeconds, validConfirmation } from './confirmation';
import {
  discoveryOf,
  notificationsOf,
  numberOf,
  timeOf,
  type WireApplication,
  type WireConversation,
  type WireDate,
  type WireGuest,
  type WirePerson,
  type WireSlots,
} from './dateAnswers';
import type {
  DateApplication,
  DateApplicationConversation,
  DateConfirmation,
  DateGuest,
  DateListing,
  DateNotificationPage,
  DatePerson,
  DateSlotQuota,
  DatesDiscoveryPage,
  LateCancelRule,
} from './dateRecords';
import { DATE_ACTIVITIES, OLDEST, YOUNGEST } from './dateSettings';

const BILL_LABELS = new Map([
  ['split', 'AA 制'],
  ['host_pays', '发起方请客'],
  ['decide_together', '见面再议'],
]);

const timeOrNull = (value: string | null) => (value === null ? null : timeOf(value));

const isCount = (value: unknown): value is number =>
  Number.isSafeInteger(value) && Number(value) >= 0;

/** The time that the request took is not taken off. */
export function serverOffsetOf(serverNow: unknown): number | undefined {
  const time = timeOf(serverNow);
  return Number.isNaN(time) ? undefined : time - Date.now();
}

function personOf(wire: WirePerson): DatePerson {
  const { name, avatar_url, gender, age, completed, no_show, late_cancel } = wire;
  return {
    name: name ?? '',
    ...((typeof avatar_url === 'string' || avatar_url === null) && { avatarUrl: avatar_url }),
    gender,
    age: numberOf(age) ?? null,
    ...(isCount(completed) && { completed }),
    ...(isCount(no_show) && { noShows: no_show }),
    ...(isCount(late_cancel) && { lateCancels: late_cancel }),
  };
}

/** Without an age nobody can tell whether the friend may come: they are yet to be declared. */
function guestOf(wire: WireGuest | null | undefined): DateGuest | undefined {
  const age = numberOf(wire?.age);
  return wire && age !== undefined ? { gender: wire.gender, age } : undefined;
}

function confirmationOf(wire: unknown): DateConfirmation | null | undefined {
  if (wire === null) return null;
  if (!isRecord(wire)) return undefined;
  const confirmation = {
    acceptedAt: timeOf(wire.accepted_at),
    deadlineAt: timeOf(wire.deadline_at),
    windowSeconds: wire.window_seconds as number,
    policyVersion: wire.policy_version as string,
  };
  return validConfirmation(confirmation) ? confirmation : undefined;
}

function lateCancelRuleOf(wire: unknown): LateCancelRule | null | undefined {
  if (wire === null) return null;
  if (!isRecord(wire)) return undefined;
  const { source, policy_version: policyVersion, window_seconds: windowSeconds } = wire;
  if (source !== 'current_policy' && source !== 'confirmation_snapshot') return undefined;
  if (!isPolicyVersion(policyVersion) || !isWindowSeconds(windowSeconds)) return undefined;
  return { source, policyVersion, windowSeconds };
}

export function listingOf(wire: WireDate): DateListing {
  const { venue_latitude: venueLatitude, venue_longitude: venueLongitude } = wire;
  const activity = DATE_ACTIVITIES.find((known) => known === wire.activity);
  const createdAt = timeOf(wire.created_at);
  const hostGuest = guestOf(wire.host_guest);
  return {
    id: wire.id,
    title: wire.title,
    format: wire.format === '2v2' ? '2v2' : '1v1',
    status: wire.status,
    ...(activity && { activity }),
    ...(!Number.isNaN(createdAt) && { createdAt }),
    startAt: timeOf(wire.start_at),
    endAt: timeOf(wire.end_at),
    timeZone: wire.time_zone ?? '',
    venue: wire.venue,
    bill: BILL_LABELS.get(wire.bill),
    ...(venueLatitude !== undefined &&
      venueLongitude !== undefined && { venueLatitude, venueLongitude }),
    host: personOf(wire.host),
    ...(hostGuest && { hostGuest }),
    requiredGender: wire.required_gender,
    requiredPairGender: wire.required_pair_gender,
    minAge: numberOf(wire.min_age) ?? YOUNGEST,
    maxAge: numberOf(wire.max_age) ?? OLDEST,
    ...(wire.application_status && { applicationStatus: wire.application_status }),
    ...(wire.application_id && { applicationId: wire.application_id }),
    ...('confirmation' in wire && { confirmation: confirmationOf(wire.confirmation) }),
    ...(wire.lifecycle_rule !== undefined && { lifecycleRule: wire.lifecycle_rule }),
    ...('late_cancel_rule' in wire && { lateCancelRule: lateCancelRuleOf(wire.late_cancel_rule) }),
    ...('server_now' in wire && { serverOffsetMs: serverOffsetOf(wire.server_now) }),
  };
}

export function applicationOf(
  wire: WireApplication,
  serverOffsetMs: number | undefined,
): DateApplication {
  const guest = guestOf(wire.guest);
  return {
    id: wire.id,
    status: wire.status,
    person: personOf(wire.person),
    ...(guest && { guest }),
    confirmation: confirmationOf(wire.confirmation),
    serverOffsetMs,
  };
}

export function discoveryPageOf(data: unknown, cursor?: Cursor): DatesDiscoveryPage {
  const page = discoveryOf(data, cursor);
  return { ...page, items: page.items.map(listingOf) };
}

export function notificationPageOf(data: unknown, cursor?: Cursor): DateNotificationPage {
  const page = notificationsOf(data, cursor);
  return {
    items: page.items.map((item) => ({
      id: item.id,
      eventType: item.event_type,
      dateId: item.date_id,
      occurredAt: timeOf(item.occurred_at),
      confirmationDeadlineAt: timeOrNull(item.confirmation_deadline_at),
      readAt: timeOrNull(item.read_at),
    })),
    nextCursor: page.next_cursor,
    unreadCount: page.unread_count,
  };
}

export const slotsOf = (wire: WireSlots): DateSlotQuota => ({
  name: typeof wire.name === 'string' ? wire.name : '',
  concurrentUsed: numberOf(wire.concurrent_used),
  concurrentLimit: numberOf(wire.concurrent_limit),
  dailyUsed: numberOf(wire.daily_used),
  dailyLimit: numberOf(wire.daily_limit),
});

export const conversationOf = (wire: WireConversation): DateApplicationConversation => ({
  applicationId: wire.application_id,
  conversationId: wire.conversation_id,
  applicationStatus: wire.application_status,
  dateStatus: wire.date_status,
  readOnly: wire.read_only,
});
