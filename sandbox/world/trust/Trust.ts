// Moderation: what was decided against an account, its appeals, and what it may do meanwhile.
import { randomUUID } from 'node:crypto';
import type { AccountCapabilities } from '../../../src/notices/appeals/appealRecords';
import { Failure, invalid } from '../../answers';
import type { Clock } from '../../clock';
import type { World } from '../world';
import {
  type Appealed,
  addMaterial,
  catchUp,
  conclude,
  type Decision,
  isAppealed,
  isInForce,
  isOpen,
  type Material,
  open,
  PERIOD,
  POLICY,
  type Policy,
  type Resolution,
  withdraw,
} from './cases';
import { sampleDecisions } from './samples';
import { Uploads } from './Uploads';

/**
 * What `decide` needs for a new decision. Left out, `id` becomes a random one, `at` the current
 * time and `takesImages` true.
 */
export interface Ruling {
  /** The types of the measures; the app has a general label for one it does not know. */
  measures: readonly string[];
  /** Without it the measures have no end. */
  seconds?: number | undefined;
  note?: string | undefined;
  takesImages?: boolean | undefined;
  /** For a decision that another service has made. */
  id?: string;
  /**
   * Both the length of the measures and the time for an appeal count from here, so a ruling dated
   * in the past may have run out already.
   */
  at?: number;
}

/**
 * The message is the same for each conflict; `reason` tells them apart.
 */
const conflict = (reason: string) => new Failure('CONFLICT', 'Not possible now.', { reason });
const lengthOf = (text: string | null) => [...(text ?? '')].length;

/**
 * Keeps the decisions with their appeals, and derives from them what an account may do. Nothing
 * happens by timer: the start of a review and the automatic denial are entered when a lookup
 * passes through `upToDate`, so reading `decisions` directly can show an appeal that is behind the
 * clock. Lookups hand out the stored objects themselves, and changes to an appeal are made on
 * these.
 */
export class Trust {
  readonly uploads = new Uploads();
  /** Null takes the rules away, and with them new appeals and supplements. */
  policy: Policy | null = { ...POLICY };
  /**
   * Stops new appeals only; supplements to an appeal already filed do not depend on it.
   */
  intakeOpen = true;
  uploadsOn = true;
  private decisions: Decision[];

  constructor(
    private readonly world: World,
    readonly clock: Clock,
  ) {
    const learner = world.people.find(({ key }) => key === 'manivanh');
    this.decisions = learner ? sampleDecisions(learner.id, clock.startedAt) : [];
  }

  of(accountId: string): Decision[] {
    return this.upToDate((each) => each.accountId === accountId);
  }

  decision(accountId: string, id: string): Decision {
    // Only the account's own decisions are searched, so a foreign id fails just like an unknown
    // one.
    const found = this.of(accountId).find((each) => each.id === id.toLowerCase());
    if (!found) throw new Failure('NOT_FOUND', 'No such decision.');
    return found;
  }

  /** The decision that holds this appeal. The switches look without an account. */
  appealed(accountId: string | null, appealId: string): Appealed {
    const [found] = this.upToDate((each) => each.appeal?.id === appealId.toLowerCase());
    // With a null account the owner is compared with itself, which lets any appeal through.
    if (found && isAppealed(found) && (accountId ?? found.accountId) === found.accountId) {
      return found;
    }
    throw new Failure('NOT_FOUND', 'No such appeal.');
  }

  /**
   * A ban or suspension in force takes away all three; a `chat_send_restrict` alone leaves the
   * account and publishing allowed. Measures that have expired or been lifted by an appeal no
   * longer count.
   */
  capabilities(accountId: string): AccountCapabilities {
    const now = this.clock.now();
    const inForce = this.of(accountId).flatMap((decision) =>
      decision.measures.filter((each) => isInForce(decision, each, now)).map(({ type }) => type),
    );
    const accountAllowed = !inForce.includes('account_ban') && !inForce.includes('account_suspend');
    return {
      accountAllowed,
      chatSendAllowed: accountAllowed && !inForce.includes('chat_send_restrict'),
      publishAllowed: accountAllowed && !inForce.includes('social_post_restrict'),
    };
  }

  assertAllowed(accountId: string, capability: 'chatSendAllowed' | 'publishAllowed'): void {
    if (this.capabilities(accountId)[capability]) return;
    throw new Failure('FORBIDDEN', 'A measure is in force.', { reason: 'moderation_restricted' });
  }

  /** Why no appeal can be filed; null when one can. */
  obstacle({ appeal, notifiedAt }: Decision): string | null {
    // The order decides which reason is given when several apply.
    if (appeal) return 'already_appealed';
    if (notifiedAt === null) return 'not_notified';
    // Exactly seven days after the notice is still in time.
    if (this.clock.now() > notifiedAt + PERIOD) return 'deadline_passed';
    if (!this.intakeOpen) return 'intake_closed';
    return this.policy ? null : 'policy_unavailable';
  }

  takesImages(decision: Decision): boolean {
    return this.uploadsOn && decision.takesImages;
  }

  /**
   * Without an appeal id the image is for an appeal yet to be filed, otherwise for a supplement;
   * each has its own conditions.
   */
  requestUpload(accountId: string, decisionId: string, appealId: string | null): string {
    const decision = this.decision(accountId, decisionId);
    if (appealId === null) this.assertAppealable(decision);
    else {
      const appealed = this.appealed(accountId, appealId);
      // Comparing references works because both lookups return the stored object, not a copy.
      if (appealed !== decision) throw invalid('The appeal is against another decision.');
      this.assertTakesMaterial(appealed);
    }
    if (!this.takesImages(decision)) throw conflict('uploads_unavailable');
    // `claim` demands this same appeal id later. An image requested before filing and left unused
    // therefore cannot go into a supplement.
    return this.uploads.allocate(decision, decision.appeal?.id ?? null);
  }

  upload(accountId: string, assetId: string, base64: string): void {
    this.uploads.fill(accountId, assetId, base64, this.rules().image_bytes_max);
  }

  submit(accountId: string, decisionId: string, reason: string, assetIds: string[] = []): Appealed {
    const decision = this.decision(accountId, decisionId);
    this.assertAppealable(decision);
    if (reason.trim() === '') throw invalid('An appeal needs a reason.');
    // The last step that can refuse. It also uses up the images, so the checks above must come
    // first.
    const first = this.accept(decision, reason, assetIds, this.rules().initial_text_max);
    return open(decision, randomUUID(), first);
  }

  supplement(decision: Appealed, version: unknown, text: string | null, assetIds: string[]): void {
    const { appeal } = decision;
    this.assertTakesMaterial(decision);
    // The version is the number of events. A new appeal has one; once its review starts it has
    // two, and a supplement sent with version 1 is refused. A version given as a string never
    // matches.
    if (version !== appeal.events.length) {
      throw new Failure('STALE_VERSION_CONFLICT', 'The appeal has changed.');
    }
    // Images alone are enough, even with blank text.
    if (!text?.trim() && assetIds.length === 0) throw invalid('The supplement is empty.');
    addMaterial(appeal, this.accept(decision, text, assetIds, this.rules().supplement_text_max));
  }

  decide(accountId: string, ruling: Ruling): Decision {
    const { measures, seconds, note, takesImages = true } = ruling;
    const { id = randomUUID(), at = this.clock.now() } = ruling;
    // Zero seconds is an end at `at` itself, unlike leaving it out: 3600 gives `at` + 3,600,000
    // ms, undefined gives no end.
    const until = seconds === undefined ? null : at + seconds * 1000;
    const decision: Decision = {
      id,
      accountId,
      at,
      notifiedAt: at,
      measures: measures.map((type) => ({ type, until, sync: 'synced' })),
      takesImages,
      notices: [{ at, note: note ?? null }],
      appeal: null,
    };
    this.decisions.push(decision);
    // Comes after the push, so that whoever reads in response finds the decision.
    this.world.social.changes.notify(accountId, null);
    return decision;
  }

  /** As if it had never been made. */
  forget(decisionId: string): void {
    this.decisions = this.decisions.filter(({ id }) => id !== decisionId);
  }

  conclude(appealId: string, resolution: Resolution): void {
    // An appeal that has meanwhile been denied automatically counts as closed and is refused.
    this.resolve(this.stillOpen(appealId), resolution);
  }

  correct(appealId: string, resolution: Resolution): void {
    const decision = this.appealed(null, appealId);
    // A withdrawn appeal has no conclusion, so it cannot be corrected either.
    if (decision.appeal.conclusions.length === 0) throw conflict('not_concluded');
    this.resolve(decision, resolution);
  }

  withdraw(appealId: string): void {
    // Calls the imported function, not this method.
    withdraw(this.stillOpen(appealId).appeal, this.clock.now());
  }

  private upToDate(isWanted: (decision: Decision) => boolean): Decision[] {
    const wanted = this.decisions.filter(isWanted);
    // Catching up changes neither the account nor the appeal's id, so filtering beforehand stays
    // correct and spares the other decisions.
    for (const decision of wanted) catchUp(decision, this.clock.now());
    return wanted;
  }

  private resolve(decision: Appealed, resolution: Resolution): void {
    conclude(decision, resolution, this.clock.now());
    this.world.social.changes.notify(decision.accountId, null);
  }

  private stillOpen(appealId: string): Appealed {
    const decision = this.appealed(null, appealId);
    if (!isOpen(decision.appeal)) throw conflict('appeal_closed');
    return decision;
  }

  private rules(): Policy {
    if (!this.policy) throw conflict('policy_unavailable');
    return this.policy;
  }

  private assertAppealable(decision: Decision): void {
    const obstacle = this.obstacle(decision);
    if (obstacle) throw conflict(obstacle);
  }

  private assertTakesMaterial({ appeal }: Appealed): void {
    if (!isOpen(appeal)) throw conflict('appeal_closed');
    // Material is refused from exactly seven days after the appeal, though the appeal stays open
    // for one more day before it is denied automatically.
    if (this.clock.now() >= appeal.at + PERIOD) throw conflict('deadline_passed');
  }

  /**
   * Checks one new piece against its own limit and, with the earlier pieces, against the totals.
   * Under the default policy a reason of 1000 and two supplements of 500 fill the 2000 exactly,
   * and three images after three make six, one too many.
   */
  private accept(decision: Decision, text: string | null, ids: string[], most: number): Material {
    const { total_text_max, image_count_max } = this.rules();
    const earlier = decision.appeal?.materials ?? [];
    const written = earlier.reduce((sum, each) => sum + lengthOf(each.text), lengthOf(text));
    const images = earlier.reduce((sum, each) => sum + each.evidence.length, ids.length);
    // The total matters only if there is new text, so images can still follow when it is used up.
    if (lengthOf(text) > most || (text && written > total_text_max)) {
      throw invalid('The text is too long.');
    }
    if (ids.length > 0 && images > image_count_max) throw invalid('There are too many images.');
    // Must stay behind the checks, because it marks the images as used.
    const evidence = this.uploads.claim(decision, decision.appeal?.id ?? null, ids);
    return { at: this.clock.now(), text, evidence };
  }
}
