/*
 * Builds the events for impressions, picture failures, clicks and their outcomes, and hands them
 * to the queue. Both entry points first look up the running visit; when it differs from the
 * remembered one, the stored keys are dropped, so the same advertisement may count again. Outside
 * a visit displays are ignored, while a click still goes out under the visit it was tapped in.
 */
import type { AdvertisingEventQueue } from './AdvertisingEventQueue';
import type { AdvertisingVisit } from './AdvertisingVisit';
import type {
  AdvertisingAd,
  AdvertisingClickInput,
  AdvertisingClickPermit,
} from './advertisingApi';

/** What was on show when the banner was tapped. */
export interface AdvertisingSelection {
  readonly ad: AdvertisingAd;
  readonly occurredAt: string;
  readonly visitId: string;
}

export interface AdvertisingClickObservation {
  readonly kind: 'click' | 'open_succeeded' | 'open_failed';
  readonly selection: AdvertisingSelection;
  readonly input: AdvertisingClickInput;
  readonly permit: AdvertisingClickPermit;
  readonly occurredAt: string;
}

export const revisionKey = (ad: AdvertisingAd) => `${ad.id}/${ad.revision_id}/${ad.locale}`;

/** Turns what happens to the slot into events, each at most once per visit. */
export class AdvertisingEventRecorder {
  private visitId: string | null = null;
  private readonly impressions = new Set<string>();
  private readonly imageFailures = new Set<string>();
  private readonly clicks = new Set<string>();

  constructor(
    private readonly visit: AdvertisingVisit,
    private readonly queue: Pick<AdvertisingEventQueue, 'enqueue'>,
    private readonly randomUuid: () => string,
  ) {}

  reset(): void {
    this.visitId = null;
    for (const keys of [this.impressions, this.imageFailures, this.clicks]) keys.clear();
  }

  display(kind: 'impression' | 'image_failed', ad: AdvertisingAd, occurredAt: string): void {
    const visitId = this.followVisit();
    // Separate sets, so that a failed picture does not use up the impression of the same revision.
    const recorded = kind === 'impression' ? this.impressions : this.imageFailures;
    if (visitId === null || recorded.has(revisionKey(ad))) return;
    recorded.add(revisionKey(ad));
    this.queue.enqueue({
      id: this.randomUuid(),
      visit_id: visitId,
      sequence: this.visit.nextSequence(),
      kind,
      occurred_at: occurredAt,
      impression_token: ad.impression_token,
    });
  }

  observe({ kind, selection, input, permit, occurredAt }: AdvertisingClickObservation): void {
    const visitId = this.followVisit();
    // A click drew its number at the tap; an outcome needs one from a visit that still runs.
    const isClick = kind === 'click';
    // If visit B has replaced A since the tap, a late click is still queued under A, but its
    // outcome stops here: nextSequence() would give it a number of B.
    if (!isClick && visitId !== selection.visitId) return;
    // Both outcomes share one key: click_id "7" gives "7/click" and "7/terminal", so an
    // open_failed after an open_succeeded is dropped.
    const key = `${input.click_id}/${isClick ? 'click' : 'terminal'}`;
    if (this.clicks.has(key)) return;
    this.clicks.add(key);
    this.queue.enqueue({
      id: this.randomUuid(),
      visit_id: selection.visitId,
      sequence: isClick ? input.sequence : this.visit.nextSequence(),
      kind,
      occurred_at: occurredAt,
      impression_token: input.impression_token,
      click_id: input.click_id,
      click_token: permit.click_token,
    });
  }

  /**
   * Null, for no visit or an expired one, counts as a change too and empties the keys.
   */
  private followVisit(): string | null {
    const current = this.visit.currentId();
    if (current !== this.visitId) {
      this.reset();
      this.visitId = current;
    }
    return current;
  }
}
