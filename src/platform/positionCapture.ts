// One position out of a stream of them: the first that is fresh and exact enough wins. The phone
// and the browser differ only in where the stream comes from.
import {
  type ForegroundLocation,
  LocationFailure,
  type LocationFailureCode,
  type PositionFix,
} from './locationTypes';

/**
 * What a capture hands to the source. Calls that come after the capture has ended change nothing.
 */
export interface PositionWatch {
  readonly gpsOnly: boolean;
  readonly maxAgeMs: number;
  onFix(fix: PositionFix): void;
  onFailure(code: LocationFailureCode, cause?: unknown): void;
}

/**
 * Asked in this order, and the first no ends the capture. If one of the three rejects, the capture
 * fails with 'ERR_LOCATION_UNAVAILABLE'.
 */
export interface PositionSource {
  isPermitted(): Promise<boolean>;
  isSwitchedOn(gpsOnly: boolean): Promise<boolean>;
  /** Resolves to the function that ends the watch. */
  watch(watch: PositionWatch): Promise<() => void>;
}

export function createForegroundLocation(source: PositionSource): ForegroundLocation {
  // How to fail each capture in progress, by request id. Ids must differ among running captures,
  // because entries are replaced and deleted by id.
  const running = new Map<string, PositionWatch['onFailure']>();

  return {
    capture: (requestId, maxAccuracyM, maxAgeMs, timeoutMs, gpsOnly) =>
      new Promise((resolve, reject) => {
        let ended = false;
        let sawInaccurate = false;
        let stopWatching: (() => void) | undefined;

        // Fix, failure, timeout and cancellation all come through here, and only the first does
        // the clearing up.
        function end(): void {
          if (ended) return;
          ended = true;
          clearTimeout(timer);
          running.delete(requestId);
          stopWatching?.();
        }
        function onFailure(code: LocationFailureCode, cause?: unknown): void {
          reject(new LocationFailure(code, cause));
          end();
        }
        function onFix(fix: PositionFix): void {
          // The difference is absolute, so a fix dated too far ahead is dropped as well. Such a
          // fix does not count as inaccurate: if nothing else comes, the capture ends as a
          // timeout.
          if (Math.abs(Date.now() - fix.timestamp) > maxAgeMs) return;
          // The limit itself is good enough: with 100, a fix of 100 m wins and 101 m does not. A
          // negative or NaN accuracy fails the test and counts as inaccurate.
          if (fix.accuracy_m >= 0 && fix.accuracy_m <= maxAccuracyM) {
            resolve(fix);
            end();
          } else sawInaccurate = true;
        }
        async function begin(): Promise<void> {
          if (!(await source.isPermitted())) return onFailure('ERR_LOCATION_PERMISSION');
          if (!(await source.isSwitchedOn(gpsOnly))) return onFailure('ERR_LOCATION_SERVICES');
          // A capture cancelled during the two questions opens no watch.
          if (ended) return;
          const stop = await source.watch({ gpsOnly, maxAgeMs, onFix, onFailure });
          // The capture may have ended while the watch was starting, when `end` had nothing to
          // stop yet.
          if (ended) stop();
          else stopWatching = stop;
        }

        const timer = setTimeout(
          () => onFailure(sawInaccurate ? 'ERR_LOCATION_ACCURACY' : 'ERR_LOCATION_TIMEOUT'),
          timeoutMs,
        );
        // Timer and entry stand before `begin` runs, so `end` can clear both and a cancellation
        // works from the start.
        running.set(requestId, onFailure);
        begin().catch((error: unknown) => onFailure('ERR_LOCATION_UNAVAILABLE', error));
      }),

    // An unknown or finished id is passed over without an error.
    cancel: async (requestId) => running.get(requestId)?.('ERR_LOCATION_CANCELLED'),
  };
}
