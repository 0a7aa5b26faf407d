/*
 * Links an application to a chat conversation and reports the state of both. `open` searches the
 * dates for the application, admits only host and applicant, and then finds or creates the
 * conversation. `announce` passes status changes on to chat, but does nothing until a conversation
 * has been created here.
 */
import type { Conversation } from '../chat/conversation';
import type { Dates } from './Dates';
import { type Application, forbidden, type MeetUp, missing } from './date';
import { MINUTE } from './policy';

/** An application's conversation is chat's. It is made when first asked for, and chat with it. */
export class Conversations {
  private hasOpened = false;

  constructor(private readonly dates: Dates) {}

  /** As the wire has it. */
  open(accountId: string, applicationId: string) {
    const { date, application } = this.find(applicationId);
    if (accountId !== date.hostId && accountId !== application.applicantId) {
      throw forbidden('只有申请的双方可以打开这段沟通。');
    }
    const conversation = this.conversationOf(date, application);
    const verdict = conversation && this.dates.world.chat.dates.verdict(conversation, accountId);
    return {
      application_id: application.id,
      conversation_id: conversation?.id ?? null,
      application_status: application.status,
      date_status: date.status,
      read_only: verdict?.read_only ?? true,
    };
  }

  /** Tells open conversations at once of a status that has changed. */
  announce(): void {
    if (this.hasOpened) this.dates.world.chat.dates.announceChanges();
  }

  private conversationOf(date: MeetUp, application: Application): Conversation | null {
    const { id, applicantId, appliedAt, talk } = application;
    // Without a talk there is no conversation, and `open` then answers with a null id and
    // read-only.
    if (!talk) return null;
    const { chat } = this.dates.world;
    const known = chat.dates.conversationOf(id);
    if (known) return known;
    const conversation = chat.dates.open({
      id,
      hostId: date.hostId,
      applicantId,
      appliedAt,
      // Functions rather than values, so that chat sees a postponed start or a changed status.
      startAt: () => date.startAt,
      statuses: () => ({ application_status: application.status, date_status: date.status }),
    });
    // Planted only on creation, as a known conversation has returned above. The first message
    // falls one minute after the application, the second two minutes after.
    for (const [turn, [sender, text]] of talk.entries()) {
      const at = appliedAt + (turn + 1) * MINUTE;
      chat.messages.plant(conversation, { sender, at, content: { type: 'text', text } });
    }
    this.hasOpened = true;
    this.announce();
    return conversation;
  }

  private find(applicationId: string) {
    for (const date of this.dates.all) {
      const application = date.applications.find(({ id }) => id === applicationId.toLowerCase());
      if (application) return { date, application };
    }
    throw missing('这份申请不存在。');
  }
}
