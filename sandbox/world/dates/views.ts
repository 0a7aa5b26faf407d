// What the wire holds of the model. No view holds a check-in code.
import type {
  DateCaseRecord,
  DateLifecycleView,
  FulfilmentHistory,
  LifecycleNotice,
} from '../../../src/dates/journals/lifecycleRecords';
import type { WireApplication, WireDate, WirePerson } from '../../../src/social/dates/dateAnswers';
import type { DateCheckInStatus } from '../../../src/social/dates/dateRecords';
import { idOf } from '../content/ids';
import { isOpen } from '../trust/cases';
import type { Case } from './Cases';
import type { Dates } from './Dates';
import {
  type Application,
  applicationBy,
  checkInWindow,
  chosenOf,
  forbidden,
  isUnconfirmed,
  type MeetUp,
  otherOf,
} from './date';
import type { Notice, Notification } from './Notices';
import { lifecycleRuleOf } from './policy';

type Coordinate = 'venue_latitude' | 'venue_longitude';
export type Listing = Omit<WireDate, Coordinate> & Record<Coordinate, number | null>;

const iso = (time: number) => new Date(time).toISOString();
const isoOrNull = (time: number | null | undefined) =>
  typeof time === 'number' ? iso(time) : null;

export function shownTraits(dates: Dates, accountId: string) {
  const { gender, age } = dates.traitsOf(accountId);
  return { gender, age: dates.world.social.profiles.of(accountId)?.hideAge ? null : age };
}

function personView(dates: Dates, accountId: string): WirePerson {
  const { social } = dates.world;
  const avatar = social.avatarOf(accountId);
  return {
    name: social.nameOf(accountId) ?? '',
    avatar_url: avatar && dates.media.absolute(avatar),
    ...shownTraits(dates, accountId),
    ...dates.standing.countsOf(accountId),
  };
}

function confirmationView(application: Application | undefined) {
  if (!application?.confirmation) return null;
  const { acceptedAt, deadlineAt, policy } = application.confirmation;
  return {
    accepted_at: iso(acceptedAt),
    deadline_at: iso(deadlineAt),
    window_seconds: policy.confirm_seconds,
    policy_version: String(policy.version),
  };
}

export function listingView(dates: Dates, viewer: string, date: MeetUp): Listing {
  const own = applicationBy(date, viewer);
  const rules = isUnconfirmed(date) ? dates.policy : date.terms;
  return {
    id: date.id,
    title: date.title,
    format: date.format,
    status: date.status,
    activity: date.activity,
    created_at: iso(date.createdAt),
    start_at: iso(date.startAt),
    end_at: iso(date.endAt),
    time_zone: date.timeZone,
    venue: date.venue,
    venue_latitude: date.point?.latitude ?? null,
    venue_longitude: date.point?.longitude ?? null,
    bill: date.bill,
    host: personView(dates, date.hostId),
    host_guest: date.hostGuest,
    required_gender: date.requiredGender,
    required_pair_gender: date.requiredPairGender,
    min_age: date.minAge,
    max_age: date.maxAge,
    application_id: own?.id ?? null,
    application_status: own?.status ?? null,
    confirmation: confirmationView(viewer === date.hostId ? chosenOf(date) : own),
    lifecycle_rule: rules && lifecycleRuleOf(rules),
    late_cancel_rule: rules && {
      source: date.terms ? 'confirmation_snapshot' : 'current_policy',
      policy_version: String(rules.version),
      window_seconds: rules.late_cancel_seconds,
    },
    server_now: iso(dates.now()),
  };
}

/** Both lists with the latest start first. */
export function ownDatesView(dates: Dates, viewer: string) {
  const listed = (own: MeetUp[]) =>
    own
      .sort((one, other) => other.startAt - one.startAt)
      .map((date) => listingView(dates, viewer, date));
  return {
    hosted: listed(dates.hostedBy(viewer)),
    applied: listed(dates.all.filter((date) => applicationBy(date, viewer))),
  };
}

export function applicationsView(dates: Dates, viewer: string, date: MeetUp) {
  const isHost = viewer === date.hostId;
  const visible = date.applications.filter(({ applicantId }) => isHost || applicantId === viewer);
  if (!isHost && visible.length === 0) throw forbidden('只有发起方可以查看申请。');
  const items = visible.map(
    (application): WireApplication => ({
      id: application.id,
      status: application.status,
      person: personView(dates, application.applicantId),
      guest: application.guest,
      confirmation: confirmationView(application),
    }),
  );
  return { items, server_now: iso(dates.now()) };
}

export function checkInView(dates: Dates, viewer: string, date: MeetUp): DateCheckInStatus {
  const other = date.arrivals.get(otherOf(date, viewer) ?? '');
  const own = date.arrivals.get(viewer);
  const { opensAt, closesAt } = checkInWindow(date, dates.policy);
  return {
    opens_at: iso(opensAt),
    closes_at: iso(closesAt),
    server_time: iso(dates.now()),
    own_arrived_at: isoOrNull(own?.at),
    other_arrived: other !== undefined,
    otp_expires_at: isoOrNull(own?.codeExpiresAt),
    own_verified: own?.verified ?? false,
    other_verified: other?.verified ?? false,
    completed: date.status === 'completed',
  };
}

export function lifecycleView(dates: Dates, viewer: string, date: MeetUp): DateLifecycleView {
  otherOf(date, viewer);
  const intent = date.intents.get(viewer);
  const found = dates.cases.about(date);
  const governance = found && {
    status: dates.cases.statusOf(found),
    source_version: found.sourceVersion,
  };
  return {
    status: date.status,
    start_at: iso(date.startAt),
    end_at: iso(date.endAt),
    original_start_at: date.startAt === date.originalStartAt ? null : iso(date.originalStartAt),
    policy: date.terms && lifecycleRuleOf(date.terms),
    postponements: date.postponements
      .map((each) => ({
        id: each.id,
        status: each.status,
        old_start_at: iso(each.oldStartAt),
        new_start_at: iso(each.newStartAt),
        deadline_at: iso(each.deadlineAt),
        requester_user_id: each.requesterId,
        version: each.version,
      }))
      .reverse(),
    intent: intent ? { ...intent, governance: governance ?? null } : null,
  };
}

export function historyView({ standing }: Dates, viewer: string): FulfilmentHistory {
  const pausedUntil = standing.pausedUntil(viewer);
  return {
    ...standing.countsOf(viewer),
    admission: { allowed: pausedUntil === null, restricted_until: isoOrNull(pausedUntil) },
    items: standing
      .historyOf(viewer)
      .map(({ kind, dateId, at }) => ({ kind, date_id: dateId, occurred_at: iso(at) })),
  };
}

export function caseView({ cases }: Dates, found: Case): DateCaseRecord {
  const appeal = cases.decisionOf(found)?.appeal;
  const outcome = appeal?.conclusions.at(-1)?.resolution ?? 'withdrawn';
  const material = (kind: string) => (text: string | null, turn: number) => ({
    id: idOf(`${found.id}:${kind}:${turn}`),
    kind,
    text: text ?? '',
  });
  return {
    id: found.id,
    date_public_id: found.dateId,
    status: cases.statusOf(found),
    decision_id: found.decisionId,
    appeal_status: appeal ? (isOpen(appeal) ? 'submitted' : outcome) : null,
    defense_deadline_at: iso(found.defenseDeadlineAt),
    appeal_deadline_at: isoOrNull(cases.appealDeadlineOf(found)),
    materials: [
      ...found.defences.map(material('defense')),
      ...(appeal?.materials ?? []).map(({ text }) => text).map(material('appeal')),
    ],
  };
}

export const notificationView = (item: Notification) => ({
  id: item.id,
  event_type: item.event,
  date_id: item.dateId,
  application_id: item.applicationId,
  occurred_at: iso(item.at),
  confirmation_deadline_at: isoOrNull(item.deadlineAt),
  read_at: isoOrNull(item.readAt),
});

export const noticeView = (item: Notice): LifecycleNotice => ({
  id: item.id,
  date_id: item.dateId,
  title: item.title,
  kind: item.kind,
  occurred_at: iso(item.at),
  read_at: isoOrNull(item.readAt),
});
