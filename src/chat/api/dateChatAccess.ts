// The server's flags can only narrow what the phase of a meet-up allows, and a snapshot that
// contradicts itself allows nothing.
import { z } from 'zod';
import type { ChatConversationSnapshot, DateChatQuota, DateChatSnapshot } from './records';

/** The longest text of one message, in graphemes. */
export const MAX_TEXT_CHARACTERS = 1000;

export interface DateChatAccess {
  readonly text: boolean;
  readonly images: boolean;
  readonly readOnly: boolean;
  readonly questionPhase: boolean;
  /** The meet-up is confirmed for this applicant. */
  readonly full: boolean;
  readonly qa: DateChatQuota | null;
  /** The window for questions is over. */
  readonly expired: boolean;
  /** What is left of that window, by the server's clock. */
  readonly remainingMs: number | null;
  readonly maxCharacters: number;
}

const time = z.string().refine((text) => Number.isFinite(Date.parse(text)));

const quotaSchema = z
  .object({
    policy_version: z.string().regex(/^0*[1-9]\d*$/),
    max_messages: z.int().min(1),
    max_characters: z.int().min(1).max(MAX_TEXT_CHARACTERS),
    used_messages: z.int().min(0),
    remaining_messages: z.int(),
    expires_at: time,
  })
  .refine((qa) => qa.remaining_messages === Math.max(0, qa.max_messages - qa.used_messages));

const verdictSchema = z
  .object({
    read_only: z.boolean(),
    can_send_text: z.boolean(),
    can_send_images: z.boolean(),
    server_now: time,
    qa: quotaSchema.nullable(),
  })
  .refine((flags) => flags.read_only === !(flags.can_send_text || flags.can_send_images));

export const isDateChatSnapshot = (
  snapshot: ChatConversationSnapshot | null | undefined,
): snapshot is DateChatSnapshot => snapshot != null && 'read_only' in snapshot;

/** Which of the two phases that allow messages the statuses stand for. */
export function dateChatPhase({
  application_status: application,
  date_status: date,
}: Partial<Pick<DateChatSnapshot, 'application_status' | 'date_status'>>) {
  return {
    questionPhase:
      (application === 'applied' || application === 'accepted') &&
      (date === 'open' || date === 'awaiting_confirm'),
    full: application === 'confirmed' && (date === 'confirmed' || date === 'completed'),
  };
}

export function dateChatAccess(
  snapshot: DateChatSnapshot | null | undefined,
  questionWindowElapsed = false,
): DateChatAccess {
  const valid = verdictSchema.safeParse(snapshot).success ? snapshot : null;
  const { questionPhase, full } = dateChatPhase(snapshot ?? {});
  const qa = valid?.qa ?? null;
  const remainingMs = valid && qa ? Date.parse(qa.expires_at) - Date.parse(valid.server_now) : null;
  const expired =
    questionPhase && (questionWindowElapsed || (remainingMs !== null && remainingMs <= 0));
  const mayAsk = questionPhase && qa !== null && qa.remaining_messages > 0 && !expired;
  const text = Boolean(valid?.can_send_text) && (full || mayAsk);
  const images = Boolean(valid?.can_send_images) && full;
  return {
    text,
    images,
    readOnly: !(text || images),
    questionPhase,
    full,
    qa,
    expired,
    remainingMs,
    maxCharacters: questionPhase && qa ? qa.max_characters : MAX_TEXT_CHARACTERS,
  };
}
