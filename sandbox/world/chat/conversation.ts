import { randomUUID } from 'node:crypto';
import type {
  ChatPlace,
  ChatTranscription,
  ChatTranslation,
  ChatVoice,
} from '../../../src/chat/api/records';

export type Content =
  | { readonly type: 'text'; readonly text: string }
  | { readonly type: 'image'; readonly assetIds: readonly string[] }
  | { readonly type: 'voice'; readonly voice: ChatVoice }
  | { readonly type: 'location'; readonly place: ChatPlace };

export interface Message {
  readonly id: string;
  readonly seq: bigint;
  readonly clientId: string;
  readonly sender: string;
  readonly at: number;
  readonly content: Content;
  readonly quoted: Message | null;
  recalled: boolean;
  transcription: ChatTranscription | null;
  translations: ChatTranslation[];
}

/** What is one person's own in a conversation. */
export interface Member {
  readonly id: string;
  read: bigint;
  delivered: bigint;
  /** Messages up to here are gone for this member. */
  cleared: bigint;
  /** Out of the inbox until the next message. */
  hidden: boolean;
  pinned: boolean;
  muted: boolean;
}

export class Conversation {
  readonly messages: Message[] = [];
  readonly members: readonly [Member, Member];
  /** The real service sometimes leaves the peer's record out, or has none to give. */
  peerRecord: 'given' | 'absent' | 'null' = 'given';

  constructor(
    one: string,
    other: string,
    /** Null for a direct conversation. */
    readonly applicationId: string | null = null,
    readonly id: string = randomUUID(),
  ) {
    const fresh = {
      read: 0n,
      delivered: 0n,
      cleared: 0n,
      hidden: false,
      pinned: false,
      muted: false,
    };
    this.members = [
      { id: one, ...fresh },
      { id: other, ...fresh },
    ];
  }

  get lastSeq(): bigint {
    return this.messages.at(-1)?.seq ?? 0n;
  }

  get memberIds(): [string, string] {
    return [this.members[0].id, this.members[1].id];
  }

  has(accountId: string): boolean {
    return this.memberIds.includes(accountId);
  }

  member(accountId: string): Member {
    return this.members[this.members[0].id === accountId ? 0 : 1];
  }

  peerOf(accountId: string): Member {
    return this.members[this.members[0].id === accountId ? 1 : 0];
  }

  /** Oldest first. */
  visibleTo(accountId: string): Message[] {
    const { cleared } = this.member(accountId);
    return this.messages.filter(({ seq }) => seq > cleared);
  }

  append(fields: Pick<Message, 'sender' | 'at' | 'content'> & Partial<Message>): Message {
    const message: Message = {
      id: randomUUID(),
      seq: this.lastSeq + 1n,
      clientId: randomUUID(),
      quoted: null,
      recalled: false,
      transcription: null,
      translations: [],
      ...fields,
    };
    this.messages.push(message);
    for (const member of this.members) member.hidden = false;
    return message;
  }

  /** Whether the position rose. It stops at the last message, and what is read has arrived. */
  advance(accountId: string, position: 'read' | 'delivered', seq = this.lastSeq): boolean {
    const member = this.member(accountId);
    // biome-ignore lint/complexity/useMathMinMax: `Math` takes no big integers.
    const reached = seq < this.lastSeq ? seq : this.lastSeq;
    if (reached <= member[position]) return false;
    member[position] = reached;
    if (member.delivered < reached) member.delivered = reached;
    return true;
  }
}
