import {
  type AppError,
  isAppError,
  isForeignAnswer,
  RateLimitError,
  toldKind,
} from '../errors/appError';

/** The request did not reach the backend, or its answer did not come back in time. */
export function isNetworkReadError(error: unknown): boolean {
  return isAppError(error) && ['network', 'timeout'].includes(toldKind(error));
}

/**
 * The read may well succeed later without anybody changing anything. Such a failure says nothing
 * against what was read before, which therefore stays on screen.
 */
export function isRecoverableReadError(error: unknown): boolean {
  if (!isAppError(error)) return false;
  return (
    isNetworkReadError(error) || ['server', 'rate_limit'].includes(error.kind) || isPage(error)
  );
}

/** What stands before the server has turned the request away. */
const isPage = (error: AppError) => (error.status ?? 0) >= 400 && isForeignAnswer(error);

/** A failure that takes the place of what was read before. */
export function isSettledFailure(error: unknown): boolean {
  return error !== null && error !== undefined && !isRecoverableReadError(error);
}

const RECOVERY_DELAYS_MS = [2_000, 5_000, 10_000, 30_000];
const LAST_RECOVERY_DELAY_MS = 60_000;

/**
 * The wait before the next automatic try, by the number of tries already made. A server that was asked
 * too often may want a longer one.
 */
export function recoveryDelay(attempt: number, error?: unknown): number {
  const wantedMs = error instanceof RateLimitError ? (error.retryAfterSeconds ?? 0) * 1000 : 0;
  const delay = RECOVERY_DELAYS_MS[attempt] ?? LAST_RECOVERY_DELAY_MS;
  return Math.max(delay, Math.min(wantedMs, LAST_RECOVERY_DELAY_MS));
}

// A failed refresh may answer with the data it still has. The failure then travels beside that data,
// so the screen keeps its content while recovery knows that the read has not succeeded.
const retained = new WeakMap<object, unknown>();

function isObject(value: unknown): value is object {
  return typeof value === 'object' && value !== null;
}

/** Attaches the failure to data shown in spite of it; without an error removes the mark. */
export function markRetainedRead(data: unknown, error?: unknown): void {
  if (!isObject(data)) return;
  if (error === null || error === undefined) retained.delete(data);
  else retained.set(data, error);
}

export function retainedReadError(data: unknown): unknown {
  return isObject(data) ? retained.get(data) : undefined;
}

/** The failure a read stands under: its own, else the one its data was kept in spite of. */
export function currentReadError(read: { readonly error: unknown; readonly data?: unknown }) {
  return read.error ?? retainedReadError(read.data);
}

/** The screen should show that it waits, not that something failed. */
export function isReadWaiting(read: {
  readonly isPending: boolean;
  readonly error: unknown;
  readonly data?: unknown;
}): boolean {
  return read.isPending || isNetworkReadError(currentReadError(read));
}
