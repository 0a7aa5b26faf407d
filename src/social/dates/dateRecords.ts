// A meet-up is called a date throughout. Times are milliseconds since the epoch, unless a record
// keeps the wire's snake_case: such a one is passed on as it was sent.
import type { Gender } from '../api/profileRecords';
import type { DateActivity, DateBill, DateSettings } from './dateSettings';

export type DateFormat = '1v1' | '2v2';
export type DateStatus =
  'open' | 'awaiting_confirm' | 'confirmed' | 'completed' | 'cancelled' | 'expired';
export type DateApplicationStatus =
  'applied' | 'accepted' | 'confirmed' | 'declined' | 'withdrawn' | 'confirm_expired';
export type GenderRule = 'male' | 'female' | 'any';
export type PairRule = 'twoMen' | 'twoWomen' | 'mixed' | 'any';

/** The friend whom somebody brings to a 2v2 date. */
export interface DateGuest {
  readonly gender: 'male' | 'female';
  readonly age: number;
}

export interface DatePerson {
  readonly name: string;
  readonly avatarUrl?: string | null;
  readonly gender: Gender | null;
  readonly age: number | null;
  readonly completed?: number;
  readonly noShows?: number;
  readonly lateCancels?: number;
}

/** The window in which an accepted applicant gives the final confirmation. */
export interface DateConfirmation {
  readonly acceptedAt: number;
  readonly deadlineAt: number;
  readonly windowSeconds: number;
  readonly policyVersion: string;
}

/** A confirmed date cancelled within `windowSeconds` of its start is cancelled late. */
export interface LateCancelRule {
  readonly source: 'current_policy' | 'confirmation_snapshot';
  readonly policyVersion: string;
  readonly windowSeconds: number;
}

export interface DateLifecycleRule {
  readonly postpone_max_seconds: number;
  readonly no_show_grace_seconds: number;
  readonly no_show_report_seconds: number;
  readonly no_show_defense_seconds: number;
  readonly no_show_appeal_seconds: number;
}

export interface DateListing {
  readonly id: string;
  readonly title: string;
  readonly format: DateFormat;
  /** One that this version does not know is kept as sent. */
  readonly status: string | null | undefined;
  readonly activity?: DateActivity;
  readonly createdAt?: number;
  /** NaN when the server's time is missing or malformed; `endAt` likewise. */
  readonly startAt: number;
  readonly endAt: number;
  /** All of the date's times are shown in it. */
  readonly timeZone: string;
  readonly venue: string;
  /** A Chinese label; none for a bill that this version does not know. */
  readonly bill: string | undefined;
  readonly venueLatitude?: number;
  readonly venueLongitude?: number;
  readonly host: DatePerson;
  readonly hostGuest?: DateGuest;
  readonly requiredGender: GenderRule;
  readonly requiredPairGender: PairRule;
  readonly minAge: number;
  readonly maxAge: number;
  /** Of the viewer's own application. */
  readonly applicationStatus?: DateApplicationStatus;
  readonly applicationId?: string;
  /** Null: the date has no deadline. Undefined: unknown, because missing or not trustworthy. */
  readonly confirmation?: DateConfirmation | null | undefined;
  /** Null: postponement and no-show are not configured. */
  readonly lifecycleRule?: DateLifecycleRule | null;
  /** Null: the date has no such rule. Undefined: unknown. */
  readonly lateCancelRule?: LateCancelRule | null | undefined;
  /** The server's clock minus the phone's. */
  readonly serverOffsetMs?: number | undefined;
}

/** An application as the host sees it. */
export interface DateApplication {
  readonly id: string;
  /** As on a date's own `status`. */
  readonly status: string | null | undefined;
  readonly person: DatePerson;
  readonly guest?: DateGuest;
  readonly confirmation: DateConfirmation | null | undefined;
  readonly serverOffsetMs: number | undefined;
}

export interface DateNotification {
  readonly id: string;
  readonly eventType: string;
  readonly dateId: string;
  readonly occurredAt: number;
  readonly confirmationDeadlineAt: number | null;
  readonly readAt: number | null;
}

export interface DateNotificationPage {
  readonly items: readonly DateNotification[];
  readonly nextCursor: string | null;
  readonly unreadCount: number;
}

/** How many dates the viewer may hold. */
export interface DateSlotQuota {
  /** Of the viewer's level. */
  readonly name: string;
  readonly concurrentUsed: number | undefined;
  readonly concurrentLimit: number | undefined;
  readonly dailyUsed: number | undefined;
  readonly dailyLimit: number | undefined;
}

export interface DateApplicationConversation {
  readonly applicationId: string;
  readonly conversationId: string | null | undefined;
  readonly applicationStatus: DateApplicationStatus;
  readonly dateStatus: DateStatus;
  readonly readOnly: boolean;
}

export interface DateSettingsSnapshot {
  readonly version: number;
  readonly settings: DateSettings;
  readonly [further: string]: unknown;
}

export interface DatesDiscoveryPage {
  readonly items: readonly DateListing[];
  readonly next_cursor: string | null;
  readonly location_status: string;
}

export interface DateCheckInStatus {
  readonly opens_at: string;
  readonly closes_at: string;
  readonly server_time: string;
  readonly own_arrived_at: string | null;
  readonly other_arrived: boolean;
  readonly otp_expires_at: string | null;
  readonly own_verified: boolean;
  readonly other_verified: boolean;
  readonly completed: boolean;
}

export interface DateArrivalSample {
  readonly latitude: number;
  readonly longitude: number;
  readonly accuracy_m: number;
  /** In the server's time. */
  readonly sampled_at: string;
}

export interface DateArrivalReceipt {
  readonly own_otp: string;
  readonly otp_expires_at: string;
}

export interface DateCancellationReceipt {
  readonly operation_id: string;
  readonly resource_id: string;
  readonly applied: true;
  readonly replayed: boolean;
  readonly cancellation: {
    readonly kind: 'ordinary' | 'late_cancel';
    readonly cancelled_at: string;
  };
}

export interface NewDate {
  readonly title: string;
  readonly format: DateFormat;
  readonly start_at: string;
  readonly end_at: string;
  readonly venue: string;
  readonly venue_latitude: number;
  readonly venue_longitude: number;
  readonly activity?: DateActivity | undefined;
  readonly venue_geography?:
    | {
        readonly country_code: string | null;
        readonly region: string | null;
        readonly city: string | null;
      }
    | undefined;
  readonly bill: DateBill;
  readonly required_gender: GenderRule;
  readonly required_pair_gender: PairRule;
  readonly min_age: number;
  readonly max_age: number;
  readonly host_guest_gender?: DateGuest['gender'] | undefined;
  readonly host_guest_age?: number | undefined;
}

/** Empty unless the applicant brings a friend. */
export interface NewDateApplication {
  readonly guest_gender?: DateGuest['gender'];
  readonly guest_age?: number;
}
