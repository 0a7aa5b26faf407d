import { PHRASE_BOOK } from '../translation/phraseBook';
import type { Chat } from './Chat';
import type { Conversation, Message } from './conversation';

const READ_MS = 2000;
const ANSWER_MS = 5000;

/** Reads and never answers. */
const SILENT = 'zimo';

/** Sentences of the phrase book that will do after anything, in turn. */
const ANSWERS = PHRASE_BOOK.greetings.filter(({ zh }) =>
  /^(你好！|很高兴认识你|你好吗|今天天气|请说慢一点|非常感谢|明天见)/.test(zh),
);

/** The sample people whom nobody can sign in as: they read and answer by themselves. */
export class OtherPeople {
  /** A switch; what was already on its way is dropped too. */
  active = true;
  private readonly typingIn = new Set<Conversation>();

  constructor(private readonly chat: Chat) {}

  receive(conversation: Conversation, message: Message): void {
    const { chat } = this;
    const person = this.sample(conversation.peerOf(message.sender).id);
    // Two of them would talk to each other for ever.
    if (!this.active || !person || this.sample(message.sender)) return;
    const { clock } = chat.ground;
    clock.at(message.at + READ_MS, () => {
      if (this.active) chat.advance(person.id, conversation, 'read', message.seq);
    });
    if (person.key === SILENT || this.typingIn.has(conversation)) return;
    this.typingIn.add(conversation);
    clock.at(message.at + ANSWER_MS, (at) => {
      this.typingIn.delete(conversation);
      if (this.active) this.answer(conversation, person.id, at);
    });
  }

  private answer(conversation: Conversation, sender: string, at: number): void {
    const { chat } = this;
    const turn = conversation.messages.filter((each) => each.sender === sender).length;
    const text = ANSWERS[turn % ANSWERS.length]?.[chat.motherTongueOf(sender)];
    if (!text || chat.messages.refusal(conversation, sender, 'text')) return;
    chat.advance(sender, conversation, 'read');
    chat.messages.post(conversation, { sender, at, content: { type: 'text', text } });
  }

  private sample(accountId: string) {
    return this.chat.world.people.find(({ id, password }) => id === accountId && !password);
  }
}
