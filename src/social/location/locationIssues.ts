import type { LocationIssue } from './locationSnapshot';

/** Every failure of a capture that is no cancellation. */
export class LocationCaptureError extends Error {
  override readonly name = 'LocationCaptureError';

  constructor(readonly issue: LocationIssue) {
    super(issue);
  }
}

export function locationOperationIssue(error: unknown): LocationIssue {
  if (error instanceof LocationCaptureError) return error.issue;
  const { code, kind } = (error ?? {}) as { code?: unknown; kind?: unknown };
  if (code === 'STALE_VERSION_CONFLICT' || code === 'FORBIDDEN') return 'authorization';
  if (kind === 'conflict' || kind === 'forbidden') return 'authorization';
  if (code === 'VALIDATION_ERROR' || kind === 'validation') return 'location';
  return kind === 'network' || kind === 'timeout' ? 'network' : 'unavailable';
}
