// The answers of the dates service that are checked. One that fails has an unknown outcome for its
// caller, who keeps the key and offers the retry.
import { z } from 'zod';
import { answerOf } from '../../core/http/checked';
import type {
  DateCancellationReceipt,
  DateNotificationPage,
  DateSettingsSnapshot,
  DatesDiscoveryPage,
} from './dateRecords';
import { dateSettingsSchema } from './dateSchemas';
import { isDate } from './dateShapes';
import { listingOf, timeOf, type WireDate } from './dateWire';

const filled = z.string().min(1);
const timeText = z.string().refine((text) => !Number.isNaN(timeOf(text)));
const time = timeText.transform(timeOf);

const settings = z.object({ version: z.int().min(0), settings: dateSettingsSchema });

export function settingsOf(data: unknown): DateSettingsSnapshot {
  answerOf(settings, { data }, '筛选设置暂不可用，请重试。');
  // As sent: what this version does not know must survive the next save.
  return data as DateSettingsSnapshot;
}

const saved = z.looseObject({ version: z.int().min(1), resource_id: z.string() });

export const savedSettingsOf = (data: unknown) =>
  answerOf(saved, { data }, '保存结果尚未确认，请重试。');

const discovery = z.object({
  items: z.array(z.custom<WireDate>(isDate)),
  next_cursor: z.string().nullable(),
  server_now: timeText,
  location_status: z.enum(['not_required', 'available', 'unavailable']),
});

export function discoveryPageOf(data: unknown): DatesDiscoveryPage {
  const page = answerOf(discovery, { data }, '邀约列表暂不可用，请重试。');
  return { ...page, items: page.items.map(listingOf) };
}

const notifications = z.object({
  items: z.array(
    z.object({
      id: filled,
      event_type: filled,
      date_id: filled,
      application_id: filled,
      occurred_at: time,
      confirmation_deadline_at: time.nullable(),
      read_at: time.nullable(),
    }),
  ),
  unread_count: z.int().min(0),
  next_cursor: filled.nullable(),
});

export function notificationPageOf(data: unknown): DateNotificationPage {
  const page = answerOf(notifications, { data }, '通知数据暂不可用，请重新加载。');
  return {
    items: page.items.map((item) => ({
      id: item.id,
      eventType: item.event_type,
      dateId: item.date_id,
      applicationId: item.application_id,
      occurredAt: item.occurred_at,
      confirmationDeadlineAt: item.confirmation_deadline_at,
      readAt: item.read_at,
    })),
    nextCursor: page.next_cursor,
    unreadCount: page.unread_count,
  };
}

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
