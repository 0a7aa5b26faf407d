// A date as the backend keeps it, and what follows from it alone. People are named by account id.
import type {
  DateApplicationStatus,
  DateFormat,
  DateGuest,
  DateStatus,
  GenderRule,
  PairRule,
} from '../../../src/social/dates/dateRecords';
import type { DateActivity, DateBill } from '../../../src/social/dates/dateSettings';
import { Failure } from '../../answers';
import type { Position } from '../social/geography';
import { type Policy, SECOND } from './policy';

export const LAO_ZONE = 'Asia/Vientiane';

export interface Application {
  readonly id: string;
  readonly applicantId: string;
  readonly appliedAt: number;
  readonly guest: DateGuest | null;
  status: DateApplicationStatus;
  /** From the acceptance on. */
  confirmation: { acceptedAt: number; deadlineAt: number; policy: Policy } | null;
  /** What its conversation holds when it is first opened; null for one that can have none. */
  talk: readonly (readonly [sender: string, text: string])[] | null;
}

export interface Arrival {
  readonly at: number;
  code: string;
  codeExpiresAt: number;
  /** This person has entered the other's code. */
  verified: boolean;
  /** When they entered a wrong one. */
  misses: number[];
}

export interface Postponement {
  readonly id: string;
  readonly requesterId: string;
  readonly oldStartAt: number;
  readonly newStartAt: number;
  readonly deadlineAt: number;
  status: 'pending' | 'accepted' | 'rejected' | 'expired';
  version: number;
}

/** What somebody who came wants done about the other. */
export interface Intent {
  waived: boolean;
  version: number;
}

export interface Cancellation {
  readonly by: string;
  readonly at: number;
  readonly kind: 'ordinary' | 'late_cancel';
}

export interface MeetUp {
  readonly id: string;
  readonly hostId: string;
  readonly createdAt: number;
  readonly title: string;
  readonly activity: DateActivity | null;
  readonly format: DateFormat;
  readonly hostGuest: DateGuest | null;
  readonly bill: DateBill;
  readonly requiredGender: GenderRule;
  readonly requiredPairGender: PairRule;
  readonly minAge: number;
  readonly maxAge: number;
  readonly venue: string;
  /** As the host's phone named it. */
  readonly countryCode: string | null;
  readonly originalStartAt: number;
  point: Position | null;
  timeZone: string;
  startAt: number;
  endAt: number;
  status: DateStatus;
  /** Locked by the confirmation; null before it, and on a date older than such rules. */
  terms: Policy | null;
  applications: Application[];
  readonly arrivals: Map<string, Arrival>;
  readonly postponements: Postponement[];
  readonly intents: Map<string, Intent>;
  cancellation: Cancellation | null;
  completedAt: number | null;
}

/** Every refusal has a Chinese sentence: the app shows the server's words. */
export const conflict = (sentence: string) => new Failure('CONFLICT', sentence);
export const forbidden = (sentence: string) => new Failure('FORBIDDEN', sentence);
export const missing = (sentence: string) => new Failure('NOT_FOUND', sentence);

export const isUnconfirmed = ({ status }: MeetUp) =>
  status === 'open' || status === 'awaiting_confirm';

export const isLive = ({ status }: Application) =>
  status === 'applied' || status === 'accepted' || status === 'confirmed';

export const applicationBy = (date: MeetUp, accountId: string) =>
  date.applications.find(({ applicantId }) => applicantId === accountId);

/** The application that is accepted or confirmed; there is one at most. */
export const chosenOf = (date: MeetUp) =>
  date.applications.find(({ status }) => status === 'accepted' || status === 'confirmed');

/** The host and, from the confirmation on, the applicant who attends. */
export function participantsOf(date: MeetUp): string[] {
  const chosen = chosenOf(date);
  return chosen?.status === 'confirmed' ? [date.hostId, chosen.applicantId] : [date.hostId];
}

/** The other participant, if there is one yet. Refuses whoever is no participant. */
export function otherOf(date: MeetUp, accountId: string): string | undefined {
  const participants = participantsOf(date);
  if (!participants.includes(accountId)) throw forbidden('只有这场约会的双方可以查看或操作。');
  return participants.find((id) => id !== accountId);
}

/** The other participant of a date that stands confirmed. */
export function partnerOf(date: MeetUp, accountId: string): string {
  const other = otherOf(date, accountId);
  if (!other || date.status !== 'confirmed') throw conflict('这场约会当前不是已确认状态。');
  return other;
}

export function checkInWindow({ startAt, terms }: MeetUp, current: Policy) {
  const { check_in_before_seconds: before, check_in_after_seconds: after } = terms ?? current;
  return { opensAt: startAt - before * SECOND, closesAt: startAt + after * SECOND };
}
