export type QueryValue = string | number | boolean | null | undefined;

/** "?name=value&…" of all values that say something, or the empty text. */
export function buildQueryString(query?: Readonly<Record<string, QueryValue>>): string {
  const pairs = Object.entries(query ?? {})
    .filter(([, value]) => value !== null && value !== undefined && value !== '')
    .map(([name, value]) => `${encode(name)}=${encode(String(value))}`);
  return pairs.length === 0 ? '' : `?${pairs.join('&')}`;
}

/** Typed text may end in half an emoji, which the platform's encoder refuses with an exception. */
function encode(text: string): string {
  return encodeURIComponent(text.replace(/[\uD800-\uDFFF]/gu, '\uFFFD'));
}
