import { createHash, randomUUID } from 'node:crypto';
import { Failure } from '../answers';
import type { Person } from './people';

export interface Campaign {
  id: string;
  /** Changes with the terms; a confirmation names the version that the person saw. */
  version: string;
  name: string;
  mode: 'DAYS' | 'CASH';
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

export interface Withdrawal {
  id: string;
  accountId: string;
  gross_minor: string;
  currency: string;
  status: 'pending_review' | 'succeeded' | 'cancelled';
}

export interface InstallReferral {
  code: string;
  id: string;
}

export interface Offer {
  link: ShareLink;
  campaign: Campaign;
  version: string;
  expiresAt: number;
}

export type Resolution =
  { status: 'available'; offer: Offer; token: string } | { status: 'invalid' | 'unavailable' };

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
export const QUALIFICATION_SECONDS = 30 * 86_400;

const BASE32 = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567';
const digest = (seed: string) => createHash('sha256').update(seed).digest();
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
  readonly withdrawals: Withdrawal[] = [];
  /** What the app store would tell a freshly installed app, until the app has taken it. */
  install: InstallReferral | null = null;

  private readonly offers = new Map<string, Offer>();

  constructor(
    people: Person[],
    private readonly now: () => number,
  ) {
    const [campaign] = this.campaigns;
    const [inviter, , invitee, other] = people;
    if (!campaign || !inviter || !invitee || !other) return;
    this.createLink(inviter.id, campaign.id, 'WhatsApp');
    this.invitations.push(
      this.invitation(inviter.id, invitee.name, 'QUALIFIED', -4),
      this.invitation(inviter.id, other.name, 'OPEN', 12),
    );
    this.withdrawals.push({
      id: randomUUID(),
      accountId: inviter.id,
      gross_minor: '300',
      currency: 'CNY',
      status: 'pending_review',
    });
  }

  createLink(ownerId: string, campaignId: string, label: string): ShareLink {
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
    const link = this.links.find((item) => item.opaque_code === code || item.short_code === code);
    if (!link) return { status: 'invalid' };
    const campaign = this.campaigns.find((item) => item.id === link.campaignId);
    if (!campaign || link.revoked_at) return { status: 'unavailable' };
    const offer = { link, campaign, version: campaign.version, expiresAt: this.now() + HOUR / 4 };
    return { status: 'available', offer, token: this.keep(offer) };
  }

  /** Turns a looked-up invitation into one that signing up can name. */
  confirm(token: string): { token: string; offer: Offer } {
    const offer = this.offers.get(token);
    if (!offer || offer.expiresAt <= this.now() || offer.link.revoked_at) {
      throw new Failure('REFERRAL_UNAVAILABLE', 'Look the invitation up again.');
    }
    if (offer.version !== offer.campaign.version) {
      throw new Failure('REFERRAL_RECONFIRM_REQUIRED', 'The terms have changed.');
    }
    const confirmed = { ...offer, expiresAt: this.now() + 24 * HOUR };
    return { token: this.keep(confirmed), offer: confirmed };
  }

  /** The link behind a confirmation that came with a sign-up. */
  confirmed(token: string | undefined): ShareLink | null {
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
    this.invitations.unshift(this.invitation(link.ownerId, name, 'OPEN', 30));
  }

  /** Makes the next start of the app look as if it had been installed from an invitation. */
  plantInstall(inviterId?: string): InstallReferral {
    const link = this.links.find(
      (item) => !item.revoked_at && item.ownerId === (inviterId ?? item.ownerId),
    );
    if (!link) throw new Error('Nobody shares a link to install from.');
    const id = digest(`${link.id} ${this.now()}`).toString('hex');
    this.install = { code: link.opaque_code, id };
    return this.install;
  }

  private invitation(
    inviterId: string,
    name: string,
    status: Invitation['status'],
    days: number,
  ): Invitation {
    const deadline = new Date(this.now() + days * DAY).toISOString();
    return {
      id: randomUUID(),
      inviterId,
      invitee_label: name,
      status,
      deadline_at: deadline,
      review_state: null,
    };
  }
}
