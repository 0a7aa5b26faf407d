import { randomUuid } from '../../platform/crypto';

interface Exposure {
  readonly recommendationKey: string;
  readonly profileId: string;
  /** Sent as the impression's id and as its idempotency key. */
  readonly id: string;
  /** The server has confirmed the impression. */
  recorded: boolean;
}

/** One impression per view of a card, however often the card is drawn meanwhile. */
export class ExposureTracker {
  current: Exposure | null = null;

  enter(recommendationKey: string, profileId: string): Exposure {
    const held = this.current;
    if (held?.recommendationKey === recommendationKey && held.profileId === profileId) return held;
    this.current = { recommendationKey, profileId, id: randomUuid(), recorded: false };
    return this.current;
  }

  recorded(id: string): void {
    if (this.current?.id === id) this.current.recorded = true;
  }

  leave(): void {
    this.current = null;
  }
}
