import type { ChatLanguage } from '../../../src/chat/api/records';
import type { Session } from '../../sessions';
import type { Chat } from './Chat';
import type { Conversation, Message } from './conversation';
import { summaryOf } from './views';

export interface PushBinding {
  readonly installation_id: string;
  readonly token: string;
  readonly enabled: boolean;
  readonly locale: ChatLanguage;
}

export interface DueNotification {
  readonly token: string;
  readonly title: string;
  readonly body: string;
  readonly data: { readonly user_id: string; readonly conversation_id: string };
}

/** Nothing is delivered; what would be is listed. */
export class Pushes {
  readonly due: DueNotification[] = [];
  private readonly byInstallation = new Map<string, { binding: PushBinding; session: Session }>();

  constructor(private readonly chat: Chat) {}

  /** An installation has one, which ends with the sign-in that made it. */
  get bindings(): (PushBinding & { user_id: string })[] {
    return [...this.byInstallation.values()]
      .filter(({ session }) => !session.revoked)
      .map(({ binding, session }) => ({ ...binding, user_id: session.accountId }));
  }

  /** What an account's phone is set to, as its newest binding says. */
  languageOf(accountId: string): ChatLanguage {
    const binding = this.bindings.findLast(({ user_id }) => user_id === accountId);
    return binding?.locale ?? this.chat.motherTongueOf(accountId);
  }

  bind(session: Session, binding: PushBinding): void {
    this.chat.assertSwitchedOn();
    const { accountId } = session;
    const before = this.languageOf(accountId);
    this.byInstallation.delete(binding.installation_id);
    this.byInstallation.set(binding.installation_id, { binding, session });
    // The inbox is worded in it.
    if (this.languageOf(accountId) !== before) this.chat.realtime.announce([accountId], 'change');
  }

  notify(conversation: Conversation, message: Message): void {
    const { id, muted } = conversation.peerOf(message.sender);
    // A tap opens a direct conversation; that of a date could not be found by its id.
    if (muted || conversation.applicationId !== null) return;
    for (const { user_id, enabled, token, locale } of this.bindings) {
      if (user_id !== id || !enabled) continue;
      this.due.push({
        token,
        title: this.chat.world.social.nameOf(message.sender) ?? '',
        body: summaryOf(message, locale),
        data: { user_id, conversation_id: conversation.id },
      });
    }
  }
}
