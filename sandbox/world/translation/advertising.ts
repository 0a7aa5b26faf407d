/*
 * Picks the campaign to show, hands out a token for each showing, and judges the clicks and events
 * that come back with it. Control runs from current, which stores an impression under a new token,
 * to click, which trades that token for a click permit, and on to record, which checks reports
 * against both. The two maps tie these calls together, so a token from elsewhere is refused.
 * Switches on the class can fix the campaign, show none or break the picture.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import type {
  AdvertisingClickInput,
  AdvertisingClickPermit,
  AdvertisingEvent,
  AdvertisingEventsResult,
  AdvertisingServing,
  AdvertisingTarget,
} from '../../../src/translation/advertising/advertisingApi';
import { Failure } from '../../answers';
import { imageUrls } from '../../pictures/library';
import { idOf } from '../content/ids';
import type { Learnable } from '../people';
import type { Ground, World } from '../world';

/** The sample announcement that one campaign leads to. */
export const ADVERTISED_ANNOUNCEMENT_ID = idOf('announcement:that-luang-tour');

/**
 * The order of this list is the order of the turns.
 */
export const CAMPAIGNS = ['course', 'announcement', 'page'] as const;
type CampaignName = (typeof CAMPAIGNS)[number];

interface Campaign {
  readonly picture: string;
  readonly alt: Record<Learnable, string>;
  revision: number;
}

/** What a token stands for. */
interface Impression {
  readonly accountId: string;
  readonly visitId: string;
  readonly campaign: CampaignName;
  /**
   * Copied when served, so that a later revise can be noticed by comparing it with the campaign's
   * own number.
   */
  readonly revision: number;
  readonly servedAt: number;
  readonly validUntil: number;
}

const MINUTE = 60_000;
const DAY = 1440 * MINUTE;
const PERMIT_MS = 5000;
/** How far the phone's estimate of the time may be off. */
const LEEWAY_MS = 10_000;

/**
 * Unknown keys make an event invalid, as the object is strict. The click fields are optional
 * because displays have none; store demands them for the other kinds.
 */
const eventSchema = z.strictObject({
  id: z.guid(),
  visit_id: z.guid(),
  sequence: z.int().positive(),
  kind: z.enum(['impression', 'image_failed', 'click', 'open_succeeded', 'open_failed']),
  occurred_at: z.iso.datetime(),
  impression_token: z.string(),
  click_id: z.guid().optional(),
  click_token: z.string().optional(),
});

/** Three campaigns that take turns by the minute, and what the phones report about them. */
export class Advertising {
  /** A switch: one campaign all the time, or none; null lets them take turns. */
  serving: CampaignName | 'none' | null = null;
  /** A switch: the picture's address leads nowhere. */
  brokenPicture = false;
  /** Where the campaign "page" leads. */
  pageUrl = 'https://example.com/laos-china-railway';
  /**
   * Holds accepted events, and is searched by id to recognise one that is sent again.
   */
  readonly events: (AdvertisingEvent & { accountId: string })[] = [];

  private readonly campaigns: Record<CampaignName, Campaign> = {
    course: {
      picture: 'scene-noodles',
      alt: { zh: '课程：在饭馆点菜', lo: 'ຫຼັກສູດ: ສັ່ງອາຫານຢູ່ຮ້ານ' },
      revision: 1,
    },
    announcement: {
      picture: 'scene-temple',
      alt: { zh: '塔銮文化季双语导览', lo: 'ນຳທ່ຽວສອງພາສາ ບຸນທາດຫຼວງ' },
      revision: 1,
    },
    page: {
      picture: 'scene-railway',
      alt: { zh: '坐中老铁路去旅行', lo: 'ທ່ອງທ່ຽວກັບລົດໄຟລາວ-ຈີນ' },
      revision: 1,
    },
  };
  /**
   * Entries stay after their time is up, so that a late report can still be checked against what
   * was served.
   */
  private readonly impressions = new Map<string, Impression>();
  /** By click token: the impression token and the click id it was given for. */
  private readonly clicks = new Map<string, string>();

  constructor(
    private readonly world: World,
    private readonly ground: Ground,
  ) {}

  /**
   * Impressions served before this can no longer be clicked, though reports about them are still
   * taken.
   */
  revise(name: CampaignName): void {
    this.campaigns[name].revision += 1;
  }

  current(accountId: string, visitId: string, locale: Learnable): AdvertisingServing {
    const { clock, media } = this.ground;
    const now = clock.now();
    // Minutes are counted from the epoch: minute 7 gives 7 % 3 = 1, the announcement, and its turn
    // ends when minute 8 begins.
    const minute = Math.floor(now / MINUTE);
    const name = this.serving ?? CAMPAIGNS[minute % CAMPAIGNS.length];
    // A campaign fixed by the switch has no turn to end, so there is no boundary.
    const boundary = this.serving ? null : (minute + 1) * MINUTE;
    const times = {
      server_time: clock.iso(now),
      valid_until: clock.iso(now + 5 * MINUTE),
      next_boundary: boundary === null ? null : clock.iso(boundary),
    };
    // With no campaign the times are still sent, but no token is made.
    if (!name || name === 'none') return { ...times, ad: null };

    const { picture, alt, revision } = this.campaigns[name];
    const token = randomUUID();
    // A showing lasts to the end of its turn: one served 20 seconds into a minute is good for 40
    // seconds more. A fixed campaign gets five minutes.
    const validUntil = boundary ?? now + 5 * MINUTE;
    this.impressions.set(token, {
      accountId,
      visitId,
      campaign: name,
      revision,
      servedAt: now,
      validUntil,
    });
    const ad = {
      id: idOf(`campaign:${name}`),
      revision_id: idOf(`campaign:${name}:${revision}`),
      locale,
      image_url: media.absolute(imageUrls(this.brokenPicture ? 'scene-lost' : picture).original),
      alt: alt[locale],
      impression_token: token,
    };
    return { ...times, ad };
  }

  click(accountId: string, input: AdvertisingClickInput): AdvertisingClickPermit {
    const { clock } = this.ground;
    const shown = this.impressions.get(input.impression_token);
    // An unknown token has no account and so fails the same comparison as another person's token.
    if (shown?.accountId !== accountId) throw new Failure('FORBIDDEN', 'Not your advertisement.');
    // Setting the switch to another campaign or to none withdraws this one. Going back to taking
    // turns does not; then the end of the turn decides.
    const withdrawn = this.serving !== null && this.serving !== shown.campaign;
    const revised = this.campaigns[shown.campaign].revision !== shown.revision;
    // The last moment is not included: a click at exactly validUntil is too late.
    if (withdrawn || revised || clock.now() >= shown.validUntil) {
      throw new Failure('CONFLICT', 'This campaign has ended or changed.');
    }
    const token = randomUUID();
    // The permit is stored as one string of impression token, space and click id. The store method
    // builds the same string to compare, so the two must keep one format.
    this.clicks.set(token, `${input.impression_token} ${input.click_id}`);
    return {
      server_time: clock.iso(),
      expires_at: clock.iso(clock.now() + PERMIT_MS),
      click_token: token,
      target: this.targetOf(shown.campaign),
    };
  }

  record(accountId: string, sent: readonly { id: string }[]): AdvertisingEventsResult {
    // Events are judged one by one in the order sent, and a refusal does not stop the rest. An
    // event that comes twice in one batch is accepted twice but stored once.
    const verdicts = sent.map((event) => ({ id: event.id, reason: this.store(accountId, event) }));
    return {
      accepted: verdicts.flatMap(({ id, reason }) => (reason ? [] : id)),
      rejected: verdicts.flatMap(({ id, reason }) => (reason ? { id, reason } : [])),
    };
  }

  /** Gives the reason for which it is refused, if any. */
  private store(accountId: string, sent: unknown): string | null {
    const event = eventSchema.safeParse(sent).data;
    if (!event) return 'invalid_event';
    const stored = { ...(event as AdvertisingEvent), accountId };
    // The search covers all accounts. As the account is part of what is compared, an id already
    // used by someone else is a conflict.
    const known = this.events.find(({ id }) => id === event.id);
    // Sending the same event again counts as accepted, so a phone that missed the answer may
    // repeat it. The same id with other content is refused.
    if (known) return JSON.stringify(known) === JSON.stringify(stored) ? null : 'event_conflict';

    const shown = this.impressions.get(event.impression_token);
    const isDisplay = event.kind === 'impression' || event.kind === 'image_failed';
    const permitted = this.clicks.get(event.click_token ?? '');
    if (shown?.accountId !== accountId) return 'invalid_token';
    // Anything but a display needs a click token that was given for this very impression and click
    // id.
    if (!isDisplay && permitted !== `${event.impression_token} ${event.click_id}`) {
      return 'invalid_token';
    }
    if (shown.visitId !== event.visit_id) return 'invalid_context';
    const [at, now] = [Date.parse(event.occurred_at), this.ground.clock.now()];
    // Age and future are checked before the window, so that a clock far off gets its own reason.
    if (at < now - DAY) return 'event_too_old';
    if (at > now + LEEWAY_MS) return 'event_in_future';
    // With leeway on both sides, a showing from 12:00:20 to 12:01:00 takes events dated 12:00:10
    // to 12:01:10.
    if (at < shown.servedAt - LEEWAY_MS || at > shown.validUntil + LEEWAY_MS)
      return 'outside_window';
    this.events.push(stored);
    return null;
  }

  private targetOf(name: CampaignName): AdvertisingTarget {
    // The address is read at the time of the click, so a change to it also reaches showings
    // already served.
    if (name === 'page') return { type: 'external', url: this.pageUrl };
    if (name === 'announcement') return { type: name, id: ADVERTISED_ANNOUNCEMENT_ID };
    return { type: name, id: this.world.content.courses.named('restaurant').id };
  }
}
