const COURSE_READS: ReadonlySet<unknown> = new Set([
  'catalog',
  'structure',
  'situational-dialogue',
]);
const LEARNING_READS: ReadonlySet<unknown> = new Set([
  'dictionary-history',
  'dictionary-entry',
  'knowledge',
  'collections',
  'bookmarks',
  'translation-bookmarks',
  'translation-history',
  'word-explanation-history',
]);

/** The name under which a read result is kept for when the network fails, or none. */
export function readonlyQueryKey(queryKey: readonly unknown[], account: string): string | null {
  const [family, second, third, ...rest] = queryKey;
  const stored = (key: readonly unknown[]) => `query:${JSON.stringify(key)}`;
  if (family === 'courses') return COURSE_READS.has(second) ? stored(queryKey) : null;
  if (family !== 'learning') return null;
  if (LEARNING_READS.has(third) && String(second).startsWith(`${account}:`)) {
    // The session's generation follows the account; the next session must find the copy too.
    return stored([family, account, third, ...rest]);
  }
  return LEARNING_READS.has(second) && third === account ? stored(queryKey) : null;
}
