// What a test, or a person at the switches, makes happen. People are named by key or id, and the
// rules of who may write are not asked.
import { randomUUID } from 'node:crypto';
import { Failure } from '../../answers';
import { accountOf, type Who } from '../../backend';
import { PHRASES } from '../translation/phraseBook';
import type { Chat } from './Chat';
import type { Conversation, Message } from './conversation';
import type { DateStatuses } from './DateChats';
import { contentOf, type Said } from './sampleContent';

const MINUTE = 60_000;
const DAY = 1440 * MINUTE;

/** The other person of a direct conversation, or any conversation itself. */
type Where = Who | Conversation;

/**
 * `say` goes straight to `messages.post`, past the checks of `messages.send`, but still sets off
 * announcements, pushes and the other people. The plant methods use `messages.plant`, which sets
 * off none of these, and announce once at their end.
 */
export class Acting {
  /** The statuses of the applications opened here, which no meet-up service knows. */
  private readonly playedDates = new Map<string, DateStatuses>();
  /**
   * Counts on over all calls: after three planted conversations the next is number 004 and four
   * hours old.
   */
  private strangers = 0;

  constructor(private readonly chat: Chat) {}

  conversation(who: Who, where: Where): Conversation {
    // The string test must come first, because `in` throws on a string.
    if (typeof where !== 'string' && 'members' in where) return where;
    return this.chat.between(this.idOf(who), this.idOf(where));
  }

  say(who: Who, where: Where, said: Said, quoted: Message | null = null): Message {
    const conversation = this.conversation(who, where);
    const sender = this.idOf(who);
    const content = contentOf(this.chat, conversation, sender, said);
    return this.chat.messages.post(conversation, { sender, content, quoted });
  }

  read(who: Who, where: Where): void {
    this.chat.advance(this.idOf(who), this.conversation(who, where), 'read');
  }

  recallLast(who: Who, where: Where): void {
    const conversation = this.conversation(who, where);
    const sender = this.idOf(who);
    // The last message may be recalled already; then nothing happens, and no earlier one is tried.
    // The time limit of `recall` holds here too.
    const last = conversation.messages.filter((each) => each.sender === sender).at(-1);
    this.chat.messages.recall(sender, conversation, last?.id ?? '');
  }

  /** With new people, "语伴 001" or "ຄູ່ພາສາ 001" and so on; the first is the newest, an hour old. */
  plantConversations(who: Who, count: number): Conversation[] {
    const { chat } = this;
    const owner = accountOf(chat, who);
    const now = chat.ground.clock.now();
    const planted = Array.from({ length: count }, () => {
      this.strangers += 1;
      const number = String(this.strangers).padStart(3, '0');
      // The stranger learns what the owner speaks, and so writes what the owner learns: for an
      // owner who learns zh, the stranger learns lo and the phrase is in zh.
      const stranger = chat.world.accounts.create({
        learns: chat.motherTongueOf(owner.id),
        displayName: `${owner.learns === 'zh' ? '语伴' : 'ຄູ່ພາສາ'} ${number}`,
      });
      const conversation = chat.between(owner.id, stranger.id);
      this.plantPhrase(
        conversation,
        stranger.id,
        this.strangers,
        now - this.strangers * 60 * MINUTE,
      );
      return conversation;
    });
    chat.realtime.announce([owner.id], 'change');
    return planted;
  }

  /** Numbered sentences from both sides in turn, all read. */
  plantMessages(who: Who, where: Where, count: number): void {
    const conversation = this.conversation(who, where);
    const now = this.chat.ground.clock.now();
    // Times never start before the last message there is. Three messages in an empty conversation
    // fall two minutes ago, one minute ago and now; if the last one is 30 seconds old, they are 10
    // seconds apart instead.
    const since = Math.max(conversation.messages.at(-1)?.at ?? 0, now - count * MINUTE);
    const [one, other] = conversation.memberIds;
    for (let turn = 1; turn <= count; turn += 1) {
      const at = Math.round(since + ((now - since) * turn) / count);
      this.plantPhrase(conversation, turn % 3 === 0 ? one : other, turn, at, `${turn}. `);
    }
    // Moves the positions on the conversation itself and not through `chat.advance`, which would
    // announce each of them separately.
    for (const id of conversation.memberIds) conversation.advance(id, 'read');
    this.chat.realtime.announce(conversation.memberIds, 'message');
  }

  /** An application that was made just now. */
  openDate(host: Who, applicant: Who, startsInMs = 3 * DAY) {
    const applicationId = randomUUID();
    const appliedAt = this.chat.ground.clock.now();
    // This one object is both kept in the map and returned by `statuses()` below. `moveDate` must
    // therefore change it in place; a replaced object would never reach the date chat.
    const statuses: DateStatuses = { application_status: 'applied', date_status: 'open' };
    this.playedDates.set(applicationId, statuses);
    const conversation = this.chat.dates.open({
      id: applicationId,
      hostId: this.idOf(host),
      applicantId: this.idOf(applicant),
      appliedAt,
      // Questions end 24 hours after the application or at this start, whichever is earlier. The
      // default of three days leaves the full 24 hours; one hour here would end them after that
      // hour.
      startAt: () => appliedAt + startsInMs,
      statuses: () => statuses,
    });
    // Records the first standing, which is itself no news. Without it a `moveDate` right
    // afterwards could be taken for that first standing and go unannounced.
    this.chat.dates.announceChanges();
    return { applicationId, conversation };
  }

  moveDate(applicationId: string, change: Partial<DateStatuses>): void {
    const statuses = this.playedDates.get(applicationId);
    if (!statuses) throw new Failure('NOT_FOUND', 'No such application was opened by a switch.');
    Object.assign(statuses, change);
    this.chat.dates.announceChanges();
  }

  private plantPhrase(
    conversation: Conversation,
    sender: string,
    turn: number,
    at: number,
    prefix = '',
  ): void {
    // The turn wraps round the phrase book, so any count can be planted. The sentence is in the
    // sender's own language.
    const text = prefix + PHRASES[turn % PHRASES.length]?.[this.chat.motherTongueOf(sender)];
    this.chat.messages.plant(conversation, { sender, at, content: { type: 'text', text } });
  }

  private idOf(who: Who): string {
    return accountOf(this.chat, who).id;
  }
}
