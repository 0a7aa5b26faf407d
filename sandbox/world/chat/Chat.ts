// The chat service apart from routes and socket. Who people are and who may write to whom is
// `world.social`'s to say. Everybody is named by their account's id; only `act` takes keys too.
import type {
  ChatContact,
  ChatConversationSnapshot,
  ChatLanguage,
  ChatListSnapshot,
  ChatOperation,
  ChatOperationBody,
} from '../../../src/chat/api/records';
import { Failure } from '../../answers';
import type { Ground, World } from '../world';
import { Acting } from './Acting';
import { Assets } from './Assets';
import { Conversation } from './conversation';
import { DateChats } from './DateChats';
import { Messages } from './Messages';
import { OtherPeople } from './OtherPeople';
import { Presence } from './Presence';
import { Pushes } from './Pushes';
import type { Realtime } from './Realtime';
import { plantSamples } from './samples';
import { historyView, inboxView } from './views';

/** A direct conversation by its id, or that of a date application by the application's. */
export type ConversationRef = string | { readonly applicationId: string };

const pairKey = (one: string, other: string) => [one, other].sort().join(' ');

export class Chat {
  readonly realtime: Realtime;
  readonly assets: Assets;
  readonly dates: DateChats;
  readonly messages = new Messages(this);
  readonly presence = new Presence(this);
  readonly pushes = new Pushes(this);
  readonly otherPeople = new OtherPeople(this);
  readonly act = new Acting(this);

  private readonly byPair = new Map<string, Conversation>();

  constructor(
    readonly world: World,
    readonly ground: Ground,
  ) {
    this.realtime = world.realtime;
    this.assets = new Assets(ground.media);
    this.dates = new DateChats(this);
    plantSamples(this);
    // A name, a portrait or a block shows in the conversations that it concerns.
    world.social.changes.subscribe((id, other) => {
      const peers = this.peersOf(id).filter((peer) => other === null || peer === other);
      if (peers.length > 0) this.realtime.announce([id, ...peers], 'change');
    });
  }

  assertSwitchedOn(): void {
    if (this.world.platform.features.chat) return;
    throw new Failure('FORBIDDEN', 'Chat is switched off.', { reason: 'chat_disabled' });
  }

  /** The conversation, for one of its members. */
  find(accountId: string, ref: ConversationRef): Conversation {
    if (typeof ref === 'string') this.assertSwitchedOn();
    const found =
      typeof ref === 'string'
        ? [...this.byPair.values()].find(({ id }) => id === ref)
        : this.dates.conversationOf(ref.applicationId);
    if (!found?.has(accountId)) throw new Failure('NOT_FOUND', 'No such conversation.');
    return found;
  }

  /** The direct conversation of two people; made, with no rule asked, if they have none. */
  between(one: string, other: string, id?: string): Conversation {
    const conversation =
      this.byPair.get(pairKey(one, other)) ?? new Conversation(one, other, null, id);
    this.byPair.set(pairKey(one, other), conversation);
    return conversation;
  }

  directConversationsOf(accountId: string): Conversation[] {
    return [...this.byPair.values()].filter((each) => each.has(accountId));
  }

  peersOf(accountId: string): string[] {
    return this.directConversationsOf(accountId).map((each) => each.peerOf(accountId).id);
  }

  motherTongueOf(accountId: string): ChatLanguage {
    return this.world.accounts.byId(accountId)?.learns === 'zh' ? 'lo' : 'zh';
  }

  isClosed(conversation: Conversation, viewer: string): boolean {
    return !this.isReachable(viewer, conversation.peerOf(viewer).id);
  }

  direct(accountId: string, peer: string): string {
    this.assertSwitchedOn();
    if (peer === accountId || !this.world.accounts.byId(peer)) {
      throw new Failure('NOT_FOUND', 'No such person.');
    }
    const { relationships } = this.world.social;
    const isKnown =
      this.byPair.has(pairKey(accountId, peer)) ||
      relationships.canMessage(accountId, peer) ||
      relationships.hasGreeted(accountId, peer) ||
      relationships.hasGreeted(peer, accountId);
    if (!isKnown || !this.isReachable(accountId, peer)) {
      throw new Failure('FORBIDDEN', 'You cannot write to this person.');
    }
    return this.between(accountId, peer).id;
  }

  contacts(accountId: string): ChatContact[] {
    this.assertSwitchedOn();
    const { accounts, social } = this.world;
    return accounts.all
      .filter(
        ({ id }) =>
          social.relationships.canMessage(accountId, id) && this.isReachable(accountId, id),
      )
      .map(({ id }) => ({ user_id: id, display_name: social.nameOf(id) ?? '' }));
  }

  inbox(accountId: string, cursor?: string): ChatListSnapshot {
    this.assertSwitchedOn();
    return inboxView(this, accountId, cursor);
  }

  history(accountId: string, ref: ConversationRef, before?: bigint): ChatConversationSnapshot {
    const conversation = this.find(accountId, ref);
    const verdict = this.dates.verdict(conversation, accountId);
    return { ...historyView(this, conversation, accountId, before), ...verdict };
  }

  /** A position that does not rise is not announced, or two open pages would refresh each other for ever. */
  advance(
    accountId: string,
    conversation: Conversation,
    position: 'read' | 'delivered',
    seq?: bigint,
  ): void {
    if (conversation.advance(accountId, position, seq)) {
      this.realtime.announce(conversation.memberIds, 'position');
    }
  }

  /** Pin, mute, hide and clear, which concern the actor alone. */
  manage(accountId: string, id: string, kind: ChatOperation, body: ChatOperationBody): void {
    this.once(accountId, id, body.client_operation_id, { kind, body }, (conversation) => {
      const member = conversation.member(accountId);
      if (kind === 'pin') member.pinned = body.is_pinned === true;
      else if (kind === 'mute') member.muted = body.is_muted === true;
      else if (kind === 'hide') member.hidden = true;
      else member.cleared = conversation.lastSeq;
      const reason = kind === 'clear-history' ? 'clear_history' : kind === 'hide' ? kind : 'change';
      this.realtime.announce([accountId], reason);
    });
  }

  /** A key is looked up before every other rule: its repeat succeeds and does nothing. */
  once<Answer>(
    accountId: string,
    ref: ConversationRef,
    key: string,
    content: unknown,
    work: (conversation: Conversation) => Answer,
  ): Answer {
    const name = ['chat', accountId, JSON.stringify(ref), key];
    return this.ground.replays.once(name, content, () => work(this.find(accountId, ref)));
  }

  private isReachable(viewer: string, peer: string): boolean {
    const { accounts, social } = this.world;
    const isGone =
      accounts.byId(peer)?.status !== 'active' || social.profiles.of(peer)?.status === 'closed';
    return !isGone && !social.relationships.isBlocked(viewer, peer);
  }
}
