/*
 * Waits for typing to rest, then searches and holds one answer: null while waiting, a list, or
 * 'failed'. The returned flags and results are all derived from that answer and the trimmed query.
 */
import { useEffect, useState } from 'react';
import { useI18n } from '../../core/i18n/context';
import type { socialApi } from '../../social/api/socialApi';
import type { DatePlace } from '../../social/dates/datePlace';

const PAUSE_MS = 350;
const NO_PLACES: readonly DatePlace[] = [];

export type PlaceSearch = typeof socialApi.partnerPlaces;

/** One search per pause in the typing; what an earlier text finds is never shown. */
export function usePlaceSearch(query: string, search: PlaceSearch) {
  const { lang } = useI18n();
  const [attempt, setAttempt] = useState(0);
  const [answer, setAnswer] = useState<readonly DatePlace[] | 'failed' | null>(null);
  const wanted = query.trim();

  // biome-ignore lint/correctness/useExhaustiveDependencies: another attempt searches again.
  useEffect(() => {
    if (!wanted) return undefined;
    const searching = new AbortController();
    const { signal } = searching;
    const timer = setTimeout(async () => {
      // Turns a rejection into a value, so one abort check covers success and failure alike.
      const found = await search(wanted, lang, signal).catch(() => 'failed' as const);
      if (!signal.aborted) setAnswer(found);
    }, PAUSE_MS);
    return () => {
      clearTimeout(timer);
      searching.abort();
      // Clearing here makes `searching` true as soon as the text changes, before the pause has
      // passed.
      setAnswer(null);
    };
  }, [wanted, lang, attempt, search]);

  const failed = answer === 'failed';
  return {
    hasQuery: wanted !== '',
    searching: wanted !== '' && answer === null,
    failed,
    results: (!failed && answer) || NO_PLACES,
    // A new number reruns the effect for the same text, so a retry waits out the pause too.
    retry: () => setAttempt(attempt + 1),
  };
}
