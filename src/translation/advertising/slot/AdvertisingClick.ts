/*
 * Carries one tap from the permit request to the opened target and reports the click and its
 * outcome. A tap takes the current selection, draws a number and an id, asks for the permit,
 * records the click, checks that the same advertisement still shows, and then opens the target.
 * The active field marks the click in charge: cancel() and the timeout empty it, and a click that
 * no longer finds itself there stays silent towards the screen.
 */
import { isAppError } from '../../../core/errors/appError';
import type {
  AdvertisingClickObservation,
  AdvertisingSelection,
} from '../AdvertisingEventRecorder';
import {
  ADVERTISING_TIMEOUT_MS,
  type AdvertisingTarget,
  type advertisingApi,
} from '../advertisingApi';
import type { Timing } from '../timing';

export type ClickRefusal = 'unavailable' | 'changed';

interface ClickDependencies extends Timing {
  readonly selection: () => AdvertisingSelection | null;
  readonly nextSequence: () => number;
  readonly randomUuid: () => string;
  readonly request: typeof advertisingApi.click;
  readonly open: (target: AdvertisingTarget) => Promise<void>;
  readonly observe: (observation: AdvertisingClickObservation) => unknown;
  readonly busy: (busy: boolean) => void;
  readonly unavailable: (reason: ClickRefusal) => void;
}

interface ActiveClick {
  readonly request: AbortController;
  readonly cancelTimeout: () => void;
  readonly identityGeneration: number;
}

const LONGEST_PERMIT_MS = 5000;

const refusalOf = (error: unknown): ClickRefusal =>
  isAppError(error) && (error.code === 'CONFLICT' || error.code === 'STALE_VERSION_CONFLICT')
    ? 'changed'
    : 'unavailable';

/** A tap asks the server for a permit, and opens the target only while that permit holds. */
export class AdvertisingClick {
  private active: ActiveClick | null = null;
  private identityGeneration = 0;

  constructor(private readonly dependencies: ClickDependencies) {}

  async tap(): Promise<void> {
    const { busy, schedule, unavailable } = this.dependencies;
    // A second tap while one is active is ignored, as is a tap with nothing clickable on show.
    const selection = this.active ? null : this.dependencies.selection();
    if (!selection) return;
    const click: ActiveClick = {
      request: new AbortController(),
      identityGeneration: this.identityGeneration,
      cancelTimeout: schedule(() => {
        this.cancel();
        unavailable('unavailable');
      }, ADVERTISING_TIMEOUT_MS),
    };
    this.active = click;
    try {
      await this.follow(click, selection);
    } catch (error) {
      // After cancel() the aborted request usually ends here as an error, which is not worth a
      // message.
      if (this.active === click) unavailable(refusalOf(error));
    } finally {
      click.cancelTimeout();
      // A cancelled click must not touch the busy state, which may by now belong to a newer tap.
      if (this.active === click) {
        this.active = null;
        busy(false);
      }
    }
  }

  /** With `identity`, clicks that have started record nothing more. */
  cancel(identity = false): void {
    const click = this.active;
    this.active = null;
    // Raised even when no click is active: one that was cancelled earlier may still be waiting for
    // its answer and would otherwise record.
    if (identity) this.identityGeneration += 1;
    if (!click) return;
    click.request.abort();
    click.cancelTimeout();
    this.dependencies.busy(false);
  }

  private async follow(click: ActiveClick, selection: AdvertisingSelection): Promise<void> {
    const { busy, nextSequence, now, open, randomUuid, request, unavailable } = this.dependencies;
    const input = {
      impression_token: selection.ad.impression_token,
      click_id: randomUuid(),
      sequence: nextSequence(),
      occurred_at: selection.occurredAt,
    };
    busy(true);
    const tappedAt = now();
    const permit = await request(input, click.request.signal);
    const serverTime = Date.parse(permit.server_time);
    // A permit of 8 seconds is cut to 5000 ms, one of 3 seconds gives 3000.
    const window = Math.min(LONGEST_PERMIT_MS, Date.parse(permit.expires_at) - serverTime);
    // Written this way round so that NaN from an unreadable time is refused as well.
    if (!(window > 0)) throw new Error('Invalid click permit');

    const record = (kind: AdvertisingClickObservation['kind'], occurredAt: string) => {
      if (click.identityGeneration !== this.identityGeneration) return;
      void this.observe({ kind, selection, input, permit, occurredAt });
    };
    // Recorded before the check below, so a permitted click counts even if the banner has changed
    // and nothing opens.
    record('click', input.occurred_at);
    if (this.active !== click || !this.stillShows(selection)) return;
    // From here the timeout would report a failure while the target is still opening.
    click.cancelTimeout();
    // Counted from before the request, so a slow answer shortens the time left: with a window of
    // 5000 ms and an answer after 2000, 3000 remain.
    const openBy = tappedAt + window;
    if (now() >= openBy) return unavailable('unavailable');

    const openStart = now();
    const opened = await open(permit.target).then(
      () => true,
      () => false,
    );
    // An outcome that comes after the permit has run out is not recorded.
    if (now() < openBy) {
      // The permit's server time plus the time spent opening: 12:00:00 and 300 ms give
      // 12:00:00.300.
      const at = new Date(serverTime + now() - openStart).toISOString();
      record(opened ? 'open_succeeded' : 'open_failed', at);
    }
    if (!opened && this.active === click) unavailable('unavailable');
  }

  private stillShows({ visitId, ad }: AdvertisingSelection): boolean {
    const shown = this.dependencies.selection();
    return shown?.visitId === visitId && shown.ad.impression_token === ad.impression_token;
  }

  /**
   * Catches both a throw and a rejection, which is why record() can call it without waiting.
   */
  private async observe(observation: AdvertisingClickObservation): Promise<void> {
    try {
      await this.dependencies.observe(observation);
    } catch {
      // Counting must never keep a person from where they tapped.
    }
  }
}
