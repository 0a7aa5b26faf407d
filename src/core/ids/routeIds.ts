/** Any UUID, whatever its version. */
export const UUID_PATTERN = /^[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}$/i;

export class InvalidUuidError extends Error {
  override readonly name = 'InvalidUuidError';

  constructor(detail: string) {
    super(`Invalid UUID: ${detail}`);
  }
}

export function isUuid(value: unknown): value is string {
  return typeof value === 'string' && UUID_PATTERN.test(value);
}

/** The id of a route parameter or a stored state, or null when it is no public id. */
export function parseRouteId(value: unknown): string | null {
  return isUuid(value) ? value : null;
}

export function requireRouteId(value: unknown, label = 'id'): string {
  if (isUuid(value)) return value;
  throw new InvalidUuidError(`${label}: ${String(value)}`);
}

export const asPublicId = requireRouteId;
export const tryAsPublicId = parseRouteId;

export function publicIdsEqual(a: string | null, b: string | null): boolean {
  if (a === null || b === null) return a === b;
  return a.toLowerCase() === b.toLowerCase();
}

/** Tells a database row number, which must never travel as an id, from a public id. */
export function looksLikeInternalId(value: unknown): boolean {
  if (typeof value === 'number') return Number.isInteger(value) && value >= 0;
  return typeof value === 'string' && /^\d{1,19}$/.test(value.trim());
}
