import { timeOf } from '../../social/dates/dateAnswers';
import type { DateCheckInStatus } from '../../social/dates/dateRecords';

/** Its times are the server's; `serverOffsetMs` is the server's clock minus the phone's. */
export interface DateCheckInState {
  readonly dateId: string;
  readonly opensAt: number;
  readonly closesAt: number;
  readonly serverOffsetMs: number;
  readonly ownGpsValid: boolean;
  readonly otherGpsValid: boolean;
  readonly ownVerified: boolean;
  readonly completed: boolean;
  /** The viewer's own code. Only an arrival's receipt holds it, no read does. */
  readonly otp?: string;
  readonly otpExpiresAt?: number;
}

/** Whether a code with this expiry is the one that the server would take now. */
export function isCurrentCode(expiresAt: number, read: DateCheckInStatus): boolean {
  return expiresAt > timeOf(read.server_time) && expiresAt === timeOf(read.otp_expires_at);
}

/** The state after a read. The held code stays only while the read vouches for it. */
export function checkInStateOf(
  dateId: string,
  read: DateCheckInStatus,
  held?: DateCheckInState,
  now = Date.now(),
): DateCheckInState {
  const state = {
    dateId,
    opensAt: timeOf(read.opens_at),
    closesAt: timeOf(read.closes_at),
    serverOffsetMs: timeOf(read.server_time) - now,
    ownGpsValid: Boolean(read.own_arrived_at),
    otherGpsValid: read.other_arrived,
    ownVerified: read.own_verified,
    completed: read.completed,
  };
  if (!state.ownGpsValid || held?.dateId !== dateId) return state;
  const { otp, otpExpiresAt } = held;
  return otp && otpExpiresAt !== undefined && isCurrentCode(otpExpiresAt, read)
    ? { ...state, otp, otpExpiresAt }
    : state;
}
