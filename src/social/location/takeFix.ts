// From "a new position is due" to a sample that may be uploaded.

import { within } from '../../core/async/within';
import { CAPTURE_TIMEOUT_MS, MAX_FIX_AGE_MS, MAX_LOCATION_ACCURACY_M } from './capturePosition';
import type { LocationSample } from './locationApi';
import { LocationCaptureError } from './locationIssues';
import type { LocationPorts } from './locationPorts';

const GEOCODING_TIMEOUT_MS = 10_000;
/** Satellites may know the time better than the phone. */
const MAX_FIX_LEAD_MS = 30_000;

async function capture(ports: LocationPorts, signal: AbortSignal): Promise<LocationSample> {
  const own = new AbortController();
  const abort = () => own.abort();
  signal.addEventListener('abort', abort);
  try {
    const fix = await within(CAPTURE_TIMEOUT_MS, ports.locate(own.signal));
    if (!fix) throw new LocationCaptureError('location-timeout');
    return fix;
  } catch (failure) {
    throw failure instanceof LocationCaptureError ? failure : new LocationCaptureError('location');
  } finally {
    signal.removeEventListener('abort', abort);
    abort();
  }
}

/** Fails with a `LocationCaptureError` and nothing else. */
export async function takeFix(ports: LocationPorts, signal: AbortSignal): Promise<LocationSample> {
  const fix = await capture(ports, signal);
  const { accuracy_m: accuracy } = fix;
  if (!Number.isFinite(accuracy) || accuracy < 0 || accuracy > MAX_LOCATION_ACCURACY_M) {
    throw new LocationCaptureError('accuracy');
  }
  function assertCurrent(): void {
    const age = ports.now() - Date.parse(fix.sampled_at);
    const isYoung = age >= -MAX_FIX_LEAD_MS && age <= MAX_FIX_AGE_MS;
    if (signal.aborted || !isYoung) throw new LocationCaptureError('location');
  }

  assertCurrent();
  const naming = async () => ports.reverseGeocode?.(fix);
  // A position without a name is still worth sharing.
  const geography = await within(GEOCODING_TIMEOUT_MS, naming()).catch(() => undefined);
  assertCurrent();
  return geography ? { ...fix, geography } : fix;
}
