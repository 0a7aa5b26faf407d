import type {
  RelationshipKind,
  SocialRelationshipRecord,
} from '../../../src/social/api/profileRecords';
import { Failure } from '../../answers';
import type { Social } from './Social';

const FOLLOW_BACK_MS = 5000;

/** Who did something to whom, and since when. */
class Ties {
  private readonly since = new Map<string, Map<string, number>>();

  has(from: string, to: string): boolean {
    return this.since.get(from)?.has(to) ?? false;
  }

  add(from: string, to: string, at: number): void {
    const own = this.since.get(from) ?? new Map<string, number>();
    this.since.set(from, own.set(to, own.get(to) ?? at));
  }

  remove(from: string, to: string): void {
    this.since.get(from)?.delete(to);
  }

  sever(one: string, other: string): void {
    this.remove(one, other);
    this.remove(other, one);
  }

  from(accountId: string): Tie[] {
    return [...(this.since.get(accountId) ?? [])].map(([to, at]) => ({ accountId: to, at }));
  }

  to(accountId: string): Tie[] {
    return [...this.since].flatMap(([from, own]) => {
      const at = own.get(accountId);
      return at === undefined ? [] : [{ accountId: from, at }];
    });
  }
}

export interface Tie {
  accountId: string;
  at: number;
}

const refused = (reason: string) => new Failure('FORBIDDEN', 'No greeting now.', { reason });

/** Follows, matches, blocks and who may write to whom. Everybody is named by their account's id. */
export class Relationships {
  /** Off, every greeting is refused as "policy_unavailable". */
  greetingPolicy = true;
  /** Those whom nobody can greet, whatever the policy. */
  readonly withoutGreetings = new Set<string>();
  /** Those who follow back after a few seconds. */
  readonly followingBack = new Set<string>();

  private readonly follows = new Ties();
  private readonly matches = new Ties();
  private readonly blocks = new Ties();
  private readonly greetings = new Ties();
  private readonly messages = new Ties();

  constructor(private readonly social: Social) {}

  isFollowing(from: string, to: string): boolean {
    return this.follows.has(from, to);
  }

  isMatched(one: string, other: string): boolean {
    return this.matches.has(one, other);
  }

  hasBlocked(from: string, to: string): boolean {
    return this.blocks.has(from, to);
  }

  /** In either direction. */
  isBlocked(one: string, other: string): boolean {
    return this.hasBlocked(one, other) || this.hasBlocked(other, one);
  }

  hasGreeted(from: string, to: string): boolean {
    return this.greetings.has(from, to);
  }

  /** The other person has written. A match alone does not give it, an unfollow does not take it. */
  canMessage(from: string, to: string): boolean {
    return this.messages.has(to, from);
  }

  /** The one message that a greeting allows is sent and not yet answered. */
  isAwaitingReply(from: string, to: string): boolean {
    return this.messages.has(from, to) && !this.canMessage(from, to);
  }

  record(viewer: string, other: string): SocialRelationshipRecord {
    return {
      following: this.isFollowing(viewer, other),
      followed_by: this.isFollowing(other, viewer),
      blocked_by_me: this.hasBlocked(viewer, other),
      matched: this.isMatched(viewer, other),
      can_message: this.canMessage(viewer, other),
    };
  }

  /** Drafts and closed profiles are left out, except among the blocked, who must stay removable. */
  list(accountId: string, kind: RelationshipKind): Tie[] {
    if (kind === 'blocks') return this.blocks.from(accountId);
    const ties =
      kind === 'followers'
        ? this.follows.to(accountId)
        : (kind === 'matches' ? this.matches : this.follows).from(accountId);
    return ties.filter((tie) => this.social.canSee(accountId, tie.accountId));
  }

  follow(from: string, to: string, at = this.social.clock.now()): void {
    this.social.assertMayInteract(from, 'follow');
    this.assertReachable(from, to);
    const isNew = !this.isFollowing(from, to);
    this.plantFollow(from, to, at);
    this.social.changes.notify(from, to);
    if (!isNew || !this.followingBack.has(to)) return;
    this.social.clock.at(at + FOLLOW_BACK_MS, (dueAt) => {
      const areAble = [from, to].every((id) => this.social.eligibility(id).interact);
      if (!areAble || !this.isFollowing(from, to)) return;
      this.plantFollow(to, from, dueAt);
      this.social.changes.notify(to, from);
    });
  }

  /** A follow that no rule is asked about, for samples. */
  plantFollow(from: string, to: string, at: number): void {
    this.follows.add(from, to, at);
    if (!this.isFollowing(to, from)) return;
    this.matches.add(from, to, at);
    this.matches.add(to, from, at);
  }

  /** A match outlasts it. */
  unfollow(from: string, to: string): void {
    this.follows.remove(from, to);
    this.social.changes.notify(from, to);
  }

  block(from: string, to: string, at = this.social.clock.now()): void {
    if (from === to) throw new Failure('VALIDATION_ERROR', 'That is you.');
    this.blocks.add(from, to, at);
    for (const ties of [this.follows, this.matches, this.greetings, this.messages]) {
      ties.sever(from, to);
    }
    this.social.changes.notify(from, to);
  }

  /** Restores nothing of what the block ended. */
  unblock(from: string, to: string): void {
    this.blocks.remove(from, to);
    this.social.changes.notify(from, to);
  }

  endMatches(accountId: string): void {
    for (const tie of this.matches.from(accountId)) this.matches.sever(accountId, tie.accountId);
  }

  /** Sends nothing: it allows one message. Who may write anyway is never refused. */
  greet(from: string, to: string): void {
    this.social.assertMayInteract(from);
    this.assertReachable(from, to);
    if (!this.canMessage(from, to)) {
      if (!this.greetingPolicy || this.withoutGreetings.has(to))
        throw refused('policy_unavailable');
      const [one, other] = [from, to].map((id) => this.social.accounts.byId(id)?.learns);
      if (one === other) throw refused('learning_direction_mismatch');
      if (this.isAwaitingReply(from, to)) throw refused('awaiting_reply');
    }
    this.greetings.add(from, to, this.social.clock.now());
  }

  /** Chat tells of each message of a direct conversation. */
  noteMessage(from: string, to: string): void {
    if (!this.isBlocked(from, to)) this.messages.add(from, to, this.social.clock.now());
  }

  private assertReachable(from: string, to: string): void {
    if (from === to) throw new Failure('VALIDATION_ERROR', 'That is you.');
    if (!this.social.canSee(from, to)) throw new Failure('NOT_FOUND', 'No such profile.');
    if (this.hasBlocked(from, to)) {
      throw new Failure('FORBIDDEN', 'You have blocked this person.', { reason: 'blocked' });
    }
  }
}
