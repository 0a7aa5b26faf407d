// The conversations of date applications. The meet-up service opens them and stays the owner of both
// statuses; what may be sent follows from those and from the clock.
import { dateChatPhase } from '../../../src/chat/api/dateChatAccess';
import type { ChatConversationSnapshot, DateChatSnapshot } from '../../../src/chat/api/records';
import type { Chat } from './Chat';
import { Conversation } from './conversation';

const QUESTIONS = 3;
const QUESTION_CHARACTERS = 100;
const QUESTION_WINDOW_MS = 24 * 3_600_000;

export type DateStatuses = Pick<DateChatSnapshot, 'application_status' | 'date_status'>;
export type DateVerdict = Omit<DateChatSnapshot, keyof ChatConversationSnapshot>;

/** What the meet-up service tells of an application. Chat keeps no copy: it asks each time. */
export interface DateApplication {
  readonly id: string;
  readonly hostId: string;
  readonly applicantId: string;
  readonly appliedAt: number;
  /** When the meet-up begins. */
  startAt(): number;
  statuses(): DateStatuses;
}

interface DateChat {
  readonly application: DateApplication;
  readonly conversation: Conversation;
  /** How things stood when the two were last told. */
  told: string | null;
}

export class DateChats {
  private readonly all = new Map<string, DateChat>();

  constructor(private readonly chat: Chat) {
    chat.ground.clock.onDue(() => this.announceChanges());
  }

  /** One for each application; opening it again gives the same. */
  open(application: DateApplication): Conversation {
    const known = this.conversationOf(application.id);
    if (known) return known;
    const conversation = new Conversation(
      application.hostId,
      application.applicantId,
      application.id,
    );
    // Not asked yet: the meet-up service may still be making its samples.
    this.all.set(application.id, { application, conversation, told: null });
    return conversation;
  }

  conversationOf(applicationId: string): Conversation | undefined {
    return this.all.get(applicationId)?.conversation;
  }

  /** Runs whenever the clock settles. Whoever changes a status may call it, to be heard at once. */
  announceChanges(): void {
    for (const entry of this.all.values()) {
      const { application, conversation } = entry;
      const { application_status, date_status } = application.statuses();
      const isLate = this.chat.ground.clock.now() >= deadlineOf(application);
      const isClosed = conversation.memberIds.map((id) => this.chat.isClosed(conversation, id));
      const standing = [application_status, date_status, isLate, isClosed].join();
      const isNews = entry.told !== null && entry.told !== standing;
      entry.told = standing;
      if (isNews) this.chat.realtime.announce(conversation.memberIds, 'change');
    }
  }

  /** What a member may do now; null for a direct conversation. */
  verdict(conversation: Conversation, accountId: string): DateVerdict | null {
    const application = this.all.get(conversation.applicationId ?? '')?.application;
    if (!application) return null;
    const { clock } = this.chat.ground;
    const statuses = application.statuses();
    const { questionPhase, full } = dateChatPhase(statuses);
    const deadline = deadlineOf(application);
    // A recall gives no question back.
    const used = conversation.messages.filter(({ sender }) => sender === accountId).length;
    const mayAsk = questionPhase && used < QUESTIONS && clock.now() < deadline;
    const isOpen = !this.chat.isClosed(conversation, accountId);
    const text = isOpen && (full || mayAsk);
    return {
      ...statuses,
      read_only: !text,
      can_send_text: text,
      can_send_images: isOpen && full,
      server_now: clock.iso(),
      qa: questionPhase
        ? {
            policy_version: '1',
            max_messages: QUESTIONS,
            max_characters: QUESTION_CHARACTERS,
            used_messages: used,
            remaining_messages: Math.max(0, QUESTIONS - used),
            expires_at: clock.iso(deadline),
          }
        : null,
    };
  }
}

const deadlineOf = (application: DateApplication) =>
  Math.min(application.appliedAt + QUESTION_WINDOW_MS, application.startAt());
