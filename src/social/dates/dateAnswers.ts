// The answers of the dates service as they are sent, and what each must hold. One that does not has
// an unknown outcome for its caller, who keeps the key and offers the retry.
import { z } from 'zod';
import { answerOf, fits } from '../../core/http/checked';
import {
  drawable,
  drawables,
  fittingOf,
  itemsOf,
  maybeText,
  maybeTexts,
  pageAt,
  rowsOf,
  text,
  texts,
} from '../../core/http/shapeParts';
import type { Gender } from '../api/profileRecords';
import type { Cursor } from '../api/socialRequests';
import type {
  DateApplicationStatus,
  DateCancellationReceipt,
  DateGuest,
  DateLifecycleRule,
  DateSettingsSnapshot,
  DateStatus,
  GenderRule,
  PairRule,
} from './dateRecords';
import { dateSettingsSchema } from './dateSettings';

const person = z.object({ name: maybeText, age: drawable });
const guest = z.object({ age: drawable });

// Times that cannot be read are the mapping's to mark.
const date = z.object({
  id: text,
  ...texts('title', 'venue'),
  ...maybeTexts('status', 'time_zone'),
  ...drawables('format', 'min_age', 'max_age'),
  host: person,
  host_guest: guest.nullish(),
});

const application = z.object({ id: text, status: maybeText, person, guest: guest.nullish() });

const slots = z.object(
  drawables('name', 'concurrent_used', 'concurrent_limit', 'daily_used', 'daily_limit'),
);

export const isDate = fits(date);
export const isSlots = fits(slots);

export interface WirePerson extends z.infer<typeof person> {
  readonly gender: Gender | null;
  readonly avatar_url?: unknown;
  readonly completed?: unknown;
  readonly no_show?: unknown;
  readonly late_cancel?: unknown;
}

export interface WireGuest extends z.infer<typeof guest> {
  readonly gender: DateGuest['gender'];
}

export interface WireDate extends z.infer<typeof date> {
  readonly activity?: string | null;
  readonly created_at?: string | null;
  readonly start_at?: string;
  readonly end_at?: string;
  readonly bill: string;
  readonly venue_latitude?: number;
  readonly venue_longitude?: number;
  readonly host: WirePerson;
  readonly host_guest?: WireGuest | null;
  readonly required_gender: GenderRule;
  readonly required_pair_gender: PairRule;
  readonly application_status?: DateApplicationStatus | null;
  readonly application_id?: string | null;
  readonly confirmation?: unknown;
  readonly lifecycle_rule?: DateLifecycleRule | null;
  readonly late_cancel_rule?: unknown;
  readonly server_now?: string | null;
}

export interface WireApplication extends z.infer<typeof application> {
  readonly person: WirePerson;
  readonly guest?: WireGuest | null;
  readonly confirmation?: unknown;
}

export type WireSlots = z.infer<typeof slots>;

export interface WireConversation {
  readonly application_id: string;
  readonly conversation_id?: string | null;
  readonly application_status: DateApplicationStatus;
  readonly date_status: DateStatus;
  readonly read_only: boolean;
}

/** NaN for anything but a text that names a time. */
export const timeOf = (value: unknown) =>
  typeof value === 'string' ? Date.parse(value) : Number.NaN;

export const numberOf = (value: unknown) => (typeof value === 'number' ? value : undefined);

const filled = z.string().min(1);
const timeText = z.string().refine((value) => !Number.isNaN(timeOf(value)));

const settings = z.object({ version: z.int().min(0), settings: dateSettingsSchema });

export function settingsOf(data: unknown): DateSettingsSnapshot {
  answerOf(settings, { data }, '筛选设置暂不可用，请重试。');
  // As sent: what this version does not know must survive the next save.
  return data as DateSettingsSnapshot;
}

const saved = z.looseObject({ version: z.int().min(1), resource_id: z.string() });

export const savedSettingsOf = (data: unknown) =>
  answerOf(saved, { data }, '保存结果尚未确认，请重试。');

const wireDate = z.custom<WireDate>(isDate);
const dates = rowsOf(wireDate);

export const dateList = z.object({ items: dates });

const sent = z.array(z.unknown());
const readable = fittingOf(wireDate);

/** One list in two parts: few people host more than one date, and an odd one must not hide the rest. */
export const ownDates = z
  .object({ hosted: sent, applied: sent })
  .refine(({ hosted, applied }) => dates.safeParse([...hosted, ...applied]).success)
  .pipe(z.object({ hosted: readable, applied: readable }));

export const applicationList = itemsOf<WireApplication>(application);

const discovery = z.object({
  items: dates,
  next_cursor: z.string().nullable(),
  /** "unavailable" where the list needs to know where the viewer is, and does not. */
  location_status: z.string(),
});

export const discoveryOf = (data: unknown, cursor?: Cursor) =>
  answerOf(pageAt(cursor, discovery), { data }, '邀约列表暂不可用，请重试。');

const notifications = z.object({
  items: rowsOf(
    z.object({
      id: filled,
      event_type: filled,
      date_id: filled,
      occurred_at: timeText,
      confirmation_deadline_at: timeText.nullable(),
      read_at: timeText.nullable(),
    }),
  ),
  unread_count: z.int().min(0),
  next_cursor: filled.nullable(),
});

export const notificationsOf = (data: unknown, cursor?: Cursor) =>
  answerOf(pageAt(cursor, notifications), { data }, '通知数据暂不可用，请重新加载。');

export function cancellationOf(data: unknown, dateId: string): DateCancellationReceipt {
  const receipt = z.object({
    operation_id: filled,
    resource_id: z.literal(dateId),
    applied: z.literal(true),
    replayed: z.boolean(),
    cancellation: z.object({ kind: z.enum(['ordinary', 'late_cancel']), cancelled_at: timeText }),
  });
  return answerOf(receipt, { data }, '取消结果暂不可确认，请使用原请求重试。');
}
