import { logFailure } from '../../core/logging/logger';
import { randomUuid } from '../../platform/crypto';
import { type ForegroundLocation, foregroundLocation } from '../../platform/location';
import type { LocationSample } from './locationApi';
import { LocationCaptureError } from './locationIssues';
import type { LocationIssue } from './locationSnapshot';

export const MAX_LOCATION_ACCURACY_M = 5000;
export const MAX_FIX_AGE_MS = 60_000;
export const CAPTURE_TIMEOUT_MS = 15_000;

export interface CaptureOptions {
  readonly maxAccuracyM?: number;
  readonly maxAgeMs?: number;
  readonly timeoutMs?: number;
  readonly gpsOnly?: boolean;
}

const ISSUES = new Map<unknown, LocationIssue>([
  ['ERR_LOCATION_PERMISSION', 'permission'],
  ['ERR_LOCATION_SERVICES', 'services'],
  ['ERR_LOCATION_TIMEOUT', 'location-timeout'],
  ['ERR_LOCATION_ACCURACY', 'accuracy'],
  ['ERR_LOCATION_UNAVAILABLE', 'unavailable'],
]);

const cancelled = () => new Error('Location cancelled');

function captureFailure(failure: unknown): Error {
  const code = (failure as { code?: unknown } | null | undefined)?.code;
  if (code === 'ERR_LOCATION_CANCELLED') return cancelled();
  return new LocationCaptureError(ISSUES.get(code) ?? 'location');
}

/** One position fix. Whichever of result, failure and abort comes first decides. */
export async function captureAndroidPosition(
  signal: AbortSignal,
  {
    maxAccuracyM = Number.MAX_VALUE,
    maxAgeMs = MAX_FIX_AGE_MS,
    timeoutMs = CAPTURE_TIMEOUT_MS,
    gpsOnly = false,
  }: CaptureOptions = {},
  findLocator: () => ForegroundLocation | null = foregroundLocation,
): Promise<LocationSample> {
  if (signal.aborted) throw cancelled();
  const locator = findLocator();
  if (!locator) throw new LocationCaptureError('unavailable');
  const requestId = randomUuid();

  const capture = async (): Promise<LocationSample> => {
    const fix = await locator.capture(requestId, maxAccuracyM, maxAgeMs, timeoutMs, gpsOnly);
    const { latitude, longitude, accuracy_m, timestamp } = fix;
    return { latitude, longitude, accuracy_m, sampled_at: new Date(timestamp).toISOString() };
  };
  const cancel = async () => locator.cancel(requestId);

  return new Promise((resolve, reject) => {
    function abort(): void {
      reject(cancelled());
      // Nobody waits for this capture any more, whatever becomes of it.
      cancel().catch(logFailure);
    }
    signal.addEventListener('abort', abort, { once: true });
    capture()
      .finally(() => signal.removeEventListener('abort', abort))
      .then(resolve, (failure) => reject(captureFailure(failure)));
  });
}
