// A first page freezes a run of recommendations, and its cursors page through that run. Nobody leaves
// it for having been seen or followed: the deck keeps its place by counting.
import { randomUUID } from 'node:crypto';
import type { DiscoveryBody, DiscoveryPage } from '../../../src/social/api/discoveryRecords';
import { Failure, invalid } from '../../answers';
import type { Profile } from '../social/profile';
import type { Social } from '../social/Social';
import type { World } from '../world';
import { Matching } from './matching';
import { Wishes } from './Wishes';

const PAGE = 20;
const RUN_LIFE_MS = 30 * 60_000;

interface Run {
  viewer: string;
  people: readonly Profile[];
  startedAt: number;
  /** Of the partner settings; null for the list, which does not use them. */
  settingsVersion: number | null;
}

export interface Impression {
  viewer: string;
  profileId: string;
}

export class Discovery {
  readonly wishes: Wishes;
  /** By their ids. */
  readonly impressions = new Map<string, Impression>();

  private readonly social: Social;
  private readonly matching: Matching;
  private readonly cursors = new Map<string, { run: Run; start: number }>();
  /** The profile ids of each page, by its viewer and key. */
  private readonly served = new Map<string, readonly string[]>();

  constructor({ social }: World) {
    this.social = social;
    this.wishes = new Wishes(social);
    this.matching = new Matching(social, this.wishes);
  }

  /** All whom the deck would show, in its order. */
  deckOf(viewer: string): Profile[] {
    return this.matching.deck(this.discovering(viewer), this.wishes.settingsOf(viewer).settings);
  }

  page(viewer: string, body: DiscoveryBody, key: string): DiscoveryPage {
    this.discovering(viewer);
    const { run, start } = body.cursor
      ? this.resume(viewer, body.cursor)
      : { run: this.begin(viewer, body), start: 0 };
    const items = run.people
      .slice(start, start + PAGE)
      .filter(({ accountId }) => this.social.canSee(viewer, accountId))
      .map(({ accountId }) => this.social.view(viewer, accountId));
    this.served.set(
      `${viewer} ${key}`,
      items.map(({ id }) => id),
    );

    const next_cursor = start + PAGE < run.people.length ? randomUUID() : null;
    if (next_cursor) this.cursors.set(next_cursor, { run, start: start + PAGE });
    return {
      items,
      pagination: { has_more: next_cursor !== null, next_cursor },
      recommendation_key: key,
    };
  }

  noteImpression(viewer: string, profileId: string, key: string, impressionId: string): void {
    if (!this.served.get(`${viewer} ${key}`)?.includes(profileId)) {
      throw invalid('This person was not on that page.');
    }
    if (!this.impressions.has(impressionId))
      this.impressions.set(impressionId, { viewer, profileId });
  }

  expireRuns(): void {
    this.cursors.clear();
  }

  private begin(viewer: string, body: DiscoveryBody): Run {
    const isList = body.mode === 'list';
    return {
      viewer,
      people: isList
        ? this.matching.list(this.discovering(viewer), body.filters)
        : this.deckOf(viewer),
      startedAt: this.social.clock.now(),
      settingsVersion: isList ? null : this.wishes.settingsOf(viewer).version,
    };
  }

  /** The app knows an expired run by these very words. */
  private resume(viewer: string, cursor: string) {
    const place = this.cursors.get(cursor);
    if (
      place?.run.viewer !== viewer ||
      this.social.clock.now() - place.run.startedAt >= RUN_LIFE_MS
    ) {
      throw invalid('分页已失效，请刷新');
    }
    const { settingsVersion } = place.run;
    if (settingsVersion !== null && settingsVersion !== this.wishes.settingsOf(viewer).version) {
      throw invalid('筛选已变化，请刷新');
    }
    return place;
  }

  private discovering(viewer: string): Profile {
    const { discover, reasons } = this.social.eligibility(viewer);
    const profile = this.social.profiles.of(viewer);
    if (discover && profile) return profile;
    const [reason = 'profile_paused'] = reasons;
    throw new Failure('FORBIDDEN', 'This profile cannot discover.', { reason });
  }
}
