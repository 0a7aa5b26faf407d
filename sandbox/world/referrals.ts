/*
 * Keeps a referral programme in memory: its campaign, share links, invitations and rewards. A code
 * goes to resolve, which stores an offer under a random token; confirm turns that token into a
 * second one that lasts a day; confirmed gives back the link, and welcome takes the link to record
 * an invitation. Invitations grow old through callbacks on the clock, and a reward is paid through
 * the world's wallet. New invitations and rewards go to the front of their lists, and finding the
 * newest one depends on that order.
 */
import { createHash, randomUUID } from 'node:crypto';
import type { ReferralReward } from '../../src/account/referrals/referralsApi';
import { Failure } from '../answers';
import type { Clock } from '../clock';
import { DAY, HOUR, MINUTE } from './wallet/common';
import type { World } from './world';

export interface Campaign {
  id: string;
  /** Changes with the terms; a confirmation names the version that the person saw. */
  version: string;
  name: string;
  mode: 'DAYS' | 'CASH';
  /**
   * Has to be a whole number in digits, because qualifyNewest passes it through BigInt, which
   * throws on text such as "5.00". With the reward's scale of 2, "500" stands for 5.00 CNY.
   */
  inviterAmount: string;
  currency: string;
  inviteeDays: number;
  lessons: number;
  days: number;
}

export interface ShareLink {
  id: string;
  campaignId: string;
  ownerId: string;
  channel_label: string;
  short_code: string;
  opaque_code: string;
  revoked_at: string | null;
  revision: number;
}

export interface Invitation {
  id: string;
  inviterId: string;
  invitee_label: string;
  status: 'OPEN' | 'CLOSING' | 'QUALIFIED' | 'EXPIRED';
  deadline_at: string;
  review_state: 'HELD' | null;
}

/**
 * Declaring delivery_status afresh makes it a plain writable property, which is needed because a
 * reward starts as PENDING and is later set to SUCCEEDED.
 */
export type Reward = Omit<ReferralReward, 'delivery_status'> & {
  inviterId: string;
  delivery_status: ReferralReward['delivery_status'];
};

export interface InstallReferral {
  code: string;
  id: string;
}

export interface Offer {
  link: ShareLink;
  campaign: Campaign;
  /**
   * The version as it was at the lookup. The campaign beside it is the shared object, so confirm
   * can compare the two and notice new terms.
   */
  version: string;
  expiresAt: number;
}

export type Resolution =
  { status: 'available'; offer: Offer; token: string } | { status: 'invalid' | 'unavailable' };

export const QUALIFICATION_SECONDS = 30 * 86_400;

const BASE32 = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567';
const digest = (seed: string) => createHash('sha256').update(seed).digest();
/**
 * One character for each of the first 12 digest bytes: a byte of 37 gives 37 % 32 = 5, which is
 * "F". As 256 is a multiple of 32, each letter is equally likely.
 */
const shortCode = (seed: string) =>
  Array.from(digest(seed).subarray(0, 12), (byte) => BASE32[byte % 32]).join('');

/** Invitations: what is offered, who shares which link, and who came through one. */
export class Referrals {
  readonly campaigns: Campaign[] = [
    {
      id: 'ca3b0000-0000-4000-8000-000000000001',
      version: 'ca3b0000-0000-4000-8000-0000000000a1',
      name: '一起学 · ຮຽນນຳກັນ',
      mode: 'CASH',
      inviterAmount: '500',
      currency: 'CNY',
      inviteeDays: 7,
      lessons: 3,
      days: 3,
    },
  ];
  readonly links: ShareLink[] = [];
  readonly invitations: Invitation[] = [];
  readonly rewards: Reward[] = [];
  readonly promoters = new Set<string>();
  /** What the app store would tell a freshly installed app, until the app has taken it. */
  install: InstallReferral | null = null;

  /**
   * Entries stay after they expire, so whoever reads one has to compare expiresAt with the time.
   */
  private readonly offers = new Map<string, Offer>();

  private readonly now: () => number;

  constructor(
    private readonly world: World,
    private readonly clock: Clock,
  ) {
    // Later called as this.now(), so clock.now must work without being called on the clock itself.
    // It has to be set before the samples are built, since invitation reads it.
    this.now = clock.now;
    const [campaign] = this.campaigns;
    // The first person is the inviter, the second is left out, and the rest lend their names to
    // the samples. Without a campaign or a first person there are no samples at all.
    const [inviter, , ...others] = world.people;
    if (!campaign || !inviter) return;
    this.promoters.add(inviter.id);
    this.createLink(inviter.id, campaign.id, 'WhatsApp');
    const revoked = this.createLink(inviter.id, campaign.id, 'Facebook');
    Object.assign(revoked, { revoked_at: clock.iso(clock.startedAt - 20 * DAY), revision: 2 });
    // Each status comes with its deadline in days from now, negative when it has passed. Only the
    // OPEN and CLOSING samples can still change: the 12-day one closes on day 12 and expires on
    // day 14.
    const samples = [
      ['OPEN', 12],
      ['OPEN', 5],
      ['CLOSING', 0],
      ['QUALIFIED', -4],
      ['EXPIRED', -15],
    ] as const;
    for (const [index, [status, days]] of samples.entries()) {
      // Five samples need seven people; with fewer, the label is left empty.
      const invitation = this.invitation(inviter.id, others[index]?.name ?? '', status, days);
      if (index === 1) invitation.review_state = 'HELD';
      if (status === 'QUALIFIED') this.reward(invitation).delivery_status = 'SUCCEEDED';
      this.invitations.push(invitation);
    }
  }

  /** The inviter's newest open invitation has met the terms; its reward arrives a minute later. */
  qualifyNewest(inviterId: string): Invitation {
    const { wallet } = this.world;
    // The search stops at the first match, which is the newest because welcome puts new
    // invitations at the front.
    const invitation = this.invitations.find(
      (item) => item.inviterId === inviterId && item.status === 'OPEN',
    );
    if (!invitation) throw new Failure('NOT_FOUND', 'No invitation is open.');
    // Leaving OPEN also disarms the clock callbacks set in invitation, as they act only on the
    // status they expect.
    invitation.status = 'QUALIFIED';
    const reward = this.reward(invitation);
    // The reward stays PENDING until this runs; then its state and the wallet entry change
    // together. The entry carries the reward's id, and an amount of "500" is posted as 500n minor
    // units.
    wallet.later(MINUTE, () => {
      reward.delivery_status = 'SUCCEEDED';
      wallet.post(reward.id, {
        account: inviterId,
        type: 'reward_delivery',
        earnings: { available: BigInt(reward.amount) },
      });
    });
    return invitation;
  }

  /**
   * Copies the amount and currency, so a later change to the campaign leaves earlier rewards as
   * they were. Without a campaign the amount is "0". The reward is also put at the front of the
   * list, so callers must not add it again.
   */
  private reward({ inviterId }: Invitation): Reward {
    const { inviterAmount: amount = '0', currency = 'CNY' } = this.campaigns[0] ?? {};
    const reward: Reward = {
      id: randomUUID(),
      inviterId,
      reward_type: 'CASH',
      amount,
      minor_unit_scale: 2,
      currency,
      delivery_status: 'PENDING',
    };
    this.rewards.unshift(reward);
    return reward;
  }

  createLink(ownerId: string, campaignId: string, label: string): ShareLink {
    // The number of links is part of the seed, so one owner can use a label twice and still get
    // different codes. The same owner, label and count give the same codes in every run, while the
    // id is random.
    const seed = `${ownerId} ${label} ${this.links.length}`;
    const link: ShareLink = {
      id: randomUUID(),
      campaignId,
      ownerId,
      channel_label: label,
      short_code: shortCode(seed),
      opaque_code: digest(seed).toString('base64url').slice(0, 22),
      revoked_at: null,
      revision: 1,
    };
    this.links.push(link);
    return link;
  }

  /** Looks an invitation up; what comes back can be confirmed for a quarter of an hour. */
  resolve(code: string): Resolution {
    // Either code will do, but it must match exactly, including upper and lower case.
    const link = this.links.find((item) => item.opaque_code === code || item.short_code === code);
    if (!link) return { status: 'invalid' };
    const campaign = this.campaigns.find((item) => item.id === link.campaignId);
    // A code that exists but can no longer be used is told apart from one that was never given
    // out.
    if (!campaign || link.revoked_at) return { status: 'unavailable' };
    const offer = { link, campaign, version: campaign.version, expiresAt: this.now() + HOUR / 4 };
    return { status: 'available', offer, token: this.keep(offer) };
  }

  /** Turns a looked-up invitation into one that signing up can name. */
  confirm(token: string): { token: string; offer: Offer } {
    const offer = this.offers.get(token);
    // An offer ends at the very moment of expiresAt. It holds the link itself and not a copy, so a
    // link revoked since the lookup is noticed here.
    if (!offer || offer.expiresAt <= this.now() || offer.link.revoked_at) {
      throw new Failure('REFERRAL_UNAVAILABLE', 'Look the invitation up again.');
    }
    // Works when new terms are written into the same campaign object; an object put in its place
    // would not be seen by offers already made.
    if (offer.version !== offer.campaign.version) {
      throw new Failure('REFERRAL_RECONFIRM_REQUIRED', 'The terms have changed.');
    }
    // A copy, so that the looked-up offer keeps its own shorter life. The day counts from the
    // confirmation, not from the lookup.
    const confirmed = { ...offer, expiresAt: this.now() + 24 * HOUR };
    return { token: this.keep(confirmed), offer: confirmed };
  }

  /** The link behind a confirmation that came with a sign-up. */
  confirmed(token: string | undefined): ShareLink | null {
    // Signing up without an invitation is fine and gives null, whereas a token that is unknown or
    // has run out stops the caller with a failure.
    if (token === undefined) return null;
    const offer = this.offers.get(token);
    if (!offer || offer.expiresAt <= this.now()) {
      throw new Failure('REFERRAL_UNAVAILABLE', 'This invitation has run out.');
    }
    return offer.link;
  }

  private keep(offer: Offer): string {
    const token = randomUUID();
    this.offers.set(token, offer);
    return token;
  }

  /** Somebody signed up through this link. */
  welcome(link: ShareLink, name: string): void {
    // The 30 days are the same span as QUALIFICATION_SECONDS, which is 2,592,000 seconds.
    this.invitations.unshift(this.invitation(link.ownerId, name, 'OPEN', 30));
  }

  /** Makes the next start of the app look as if it had been installed from an invitation. */
  plantInstall(inviterId?: string): InstallReferral {
    // Without an inviter the owner is compared with itself, so the oldest link that is not revoked
    // wins, whoever owns it.
    const link = this.links.find(
      (item) => !item.revoked_at && item.ownerId === (inviterId ?? item.ownerId),
    );
    if (!link) throw new Error('Nobody shares a link to install from.');
    // The time is part of the seed, so planting the same link again later gives a new id.
    const id = digest(`${link.id} ${this.now()}`).toString('hex');
    this.install = { code: link.opaque_code, id };
    return this.install;
  }

  /**
   * Builds the invitation and sets its timers but does not list it; the caller chooses the end of
   * the list it goes to.
   */
  private invitation(
    inviterId: string,
    name: string,
    status: Invitation['status'],
    days: number,
  ): Invitation {
    const deadline = this.now() + days * DAY;
    const invitation: Invitation = {
      id: randomUUID(),
      inviterId,
      invitee_label: name,
      status,
      deadline_at: this.clock.iso(deadline),
      review_state: null,
    };
    // The status is checked when the callback runs, so an invitation that has qualified meanwhile
    // is left alone.
    const pass = (at: number, from: Invitation['status'], to: Invitation['status']) =>
      this.clock.at(at, () => {
        if (invitation.status === from) invitation.status = to;
      });
    pass(deadline, 'OPEN', 'CLOSING');
    // Two days of grace: with 30 days to go, it closes on day 30 and expires on day 32. This step
    // takes effect only if the first has already moved the status to CLOSING.
    pass(deadline + 2 * DAY, 'CLOSING', 'EXPIRED');
    return invitation;
  }
}
