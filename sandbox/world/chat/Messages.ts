/*
 * Takes a message from its draft into a conversation and handles recall, links, transcription and
 * translation afterwards. `send` asks every rule and then calls `post`, which adds the message
 * through `plant` and tells the others; callers that need no rules enter at `post` or `plant`.
 * Later work on a message first finds it through `readable`, except for a recall, which has its
 * own checks. Requests that a client may repeat run inside `chat.once`.
 */
import { MAX_TEXT_CHARACTERS } from '../../../src/chat/api/dateChatAccess';
import type { ChatTranscribeBody, ChatTranslateBody } from '../../../src/chat/api/records';
import { graphemeCount } from '../../../src/chat/common/textRules';
import { Failure, invalid } from '../../answers';
import type { AssetKind } from './Assets';
import type { Chat, ConversationRef } from './Chat';
import type { Content, Conversation, Message } from './conversation';

const RECALL_MS = 120_000;

/** What every recorded voice is heard to say. */
const HEARD = { zh: '很高兴认识你。', lo: 'ຍິນດີທີ່ໄດ້ຮູ້ຈັກ.' };

/**
 * `clientId` is the key by which a repeated sending is recognised.
 */
export interface Draft {
  readonly clientId: string;
  readonly content: Content;
  readonly replyTo?: string | undefined;
}

/** Sending, and all that is done to one message afterwards. */
export class Messages {
  constructor(private readonly chat: Chat) {}

  send(sender: string, ref: ConversationRef, draft: Draft): { message_id: string; seq: string } {
    // All checks stand inside `once`. Otherwise a repeat of a picture that did arrive would fail
    // in `claim`, because its asset is already marked as sent.
    return this.chat.once(sender, ref, draft.clientId, draft, (conversation) => {
      const { clientId, content, replyTo } = draft;
      this.chat.world.social.assertMayInteract(sender);
      this.chat.world.trust.assertAllowed(sender, 'chatSendAllowed');
      const refusal = this.refusal(conversation, sender, content.type);
      if (refusal) throw refusal;
      if (content.type === 'text') this.checkText(conversation, sender, content.text);
      // One that was recalled or cleared counts too, or a stored text could never leave.
      const quoted = conversation.messages.find(({ id }) => id === replyTo) ?? null;
      if (replyTo && !quoted) throw invalid('The quoted message is not of this conversation.');
      // Comes after every check that can refuse, since it marks the assets as sent and nothing
      // undoes that.
      this.chat.assets.claim(sender, conversation, content);
      const message = this.post(conversation, { sender, content, clientId, quoted });
      return { message_id: message.id, seq: String(message.seq) };
    });
  }

  /** Why this conversation takes no such message from the sender now; null if it does. */
  refusal(conversation: Conversation, sender: string, type: Content['type']): Failure | null {
    const forbidden = (reason: string) => new Failure('FORBIDDEN', 'Not now.', { reason });
    // Asked before the date rules, so that a blocked or departed peer is given as the reason even
    // where the date would forbid the message as well.
    if (this.chat.isClosed(conversation, sender)) return forbidden('conversation_closed');
    const verdict = this.chat.dates.verdict(conversation, sender);
    if (verdict) {
      // Voices fall under the rule for images, so during the question phase only text can pass,
      // unless the date chat is fully open.
      const isAllowed = type === 'text' ? verdict.can_send_text : verdict.can_send_images;
      return isAllowed ? null : forbidden('date_chat_restricted');
    }
    const peer = conversation.peerOf(sender).id;
    const isAwaiting = this.chat.world.social.relationships.isAwaitingReply(sender, peer);
    return isAwaiting ? forbidden('awaiting_reply') : null;
  }

  /** Adds a message with no rule asked, and sets off all that follows from one. */
  post(
    conversation: Conversation,
    fields: Pick<Message, 'sender' | 'content'> & Partial<Message>,
  ): Message {
    // The fields come last, so a caller that gives its own `at` overrides the present time.
    const message = this.plant(conversation, { at: this.chat.ground.clock.now(), ...fields });
    this.chat.realtime.announce(conversation.memberIds, 'message');
    this.chat.pushes.notify(conversation, message);
    this.chat.otherPeople.receive(conversation, message);
    return message;
  }

  /** Adds a message that nobody hears of. */
  plant(conversation: Conversation, fields: Parameters<Conversation['append']>[0]): Message {
    // Only direct messages are noted in the relationships; those of a date application leave them
    // unchanged. As `post` comes through here too, no message is noted twice.
    if (conversation.applicationId === null) {
      const { sender } = fields;
      this.chat.world.social.relationships.noteMessage(sender, conversation.peerOf(sender).id);
    }
    return conversation.append(fields);
  }

  recall(accountId: string, conversation: Conversation, id: string): void {
    const message = conversation.messages.find((each) => each.id === id);
    if (!message) throw new Failure('NOT_FOUND', 'No such message.');
    if (message.sender !== accountId) throw new Failure('FORBIDDEN', 'It is not yours.');
    // Stands before the time limit, so recalling again succeeds quietly however late it comes.
    if (message.recalled) return;
    // Exactly 120,000 ms is still in time; one millisecond more is too late.
    if (this.chat.ground.clock.now() - message.at > RECALL_MS) {
      throw new Failure('CONFLICT', 'It is too late to take it back.');
    }
    // The message stays in the list with its content and is only marked. Asset links read this
    // same mark.
    message.recalled = true;
    this.chat.realtime.announce(conversation.memberIds, 'recall');
  }

  link(accountId: string, ref: ConversationRef, id: string, kind: AssetKind, assetId: string) {
    const message = this.readable(this.chat.find(accountId, ref), accountId, id);
    return this.chat.assets.link(message, kind, assetId);
  }

  transcribe(accountId: string, ref: string, id: string, body: ChatTranscribeBody): void {
    this.derive(accountId, ref, id, body, (message) => {
      const { content } = message;
      if (content.type !== 'voice') throw invalid('Only a voice can be transcribed.');
      const { source_language } = body;
      const recorded = { text: HEARD[source_language], source_language };
      // The first transcription stays, even if a later request names another language. A sample
      // voice gives its own words and language; any other gives the fixed sentence in the language
      // asked for.
      message.transcription ??= this.chat.assets.speechIn(content.voice.asset_id) ?? recorded;
    });
  }

  translate(accountId: string, ref: string, id: string, body: ChatTranslateBody): void {
    this.derive(accountId, ref, id, body, (message) => {
      const { content, transcription, translations } = message;
      const { source_language, target_language, source_kind } = body;
      const written = content.type === 'text' ? content.text : undefined;
      // A voice must have been transcribed before it can be translated, and a text is translated
      // only when the request does not ask for a transcription.
      const source = source_kind === 'transcription' ? transcription?.text : written;
      if (!source) throw invalid('There is no such text to translate.');
      // One translation is kept for each target language. A further request for the same one adds
      // nothing and is no failure.
      if (translations.some((each) => each.target_language === target_language)) return;
      const { text } = this.chat.world.translator.translate(source, target_language);
      translations.push({ source_language, target_language, text });
    });
  }

  private derive(
    accountId: string,
    ref: string,
    id: string,
    body: ChatTranscribeBody,
    work: (message: Message) => void,
  ): void {
    this.chat.once(accountId, ref, body.client_operation_id, { id, body }, (conversation) => {
      // If the work throws, the announcement below is not reached and nobody is told of a change.
      work(this.readable(conversation, accountId, id));
      this.chat.realtime.announce(conversation.memberIds, 'change');
    });
  }

  private readable(conversation: Conversation, accountId: string, id: string): Message {
    const message = conversation.visibleTo(accountId).find((each) => each.id === id);
    // A recalled message gets the same answer as an unknown one, so it can no longer be opened,
    // transcribed or translated.
    if (!message || message.recalled) throw new Failure('NOT_FOUND', 'No such message.');
    return message;
  }

  private checkText(conversation: Conversation, sender: string, text: string): void {
    // While a date chat is in its question phase the limit is 100 characters; in all other
    // conversations, and once that phase is over, it is the general one.
    const limit =
      this.chat.dates.verdict(conversation, sender)?.qa?.max_characters ?? MAX_TEXT_CHARACTERS;
    if (text.trim() === '') throw invalid('The text is blank.');
    if (graphemeCount(text) > limit) throw invalid(`A text has ${limit} characters at most.`);
  }
}
