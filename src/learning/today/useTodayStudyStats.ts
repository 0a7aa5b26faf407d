/*
 * Reads the counters of today's deck through the query cache, under a key made of the account
 * scope and the study language, so a change of either leads to an entry of its own. The same
 * `refetch` is handed to the focus hook and to the day-change hook.
 */
import { useQuery } from '../../core/query';
import { scoped } from '../data/learningScope';
import { useDayChange } from '../data/useDayChange';
import { RESULT_CHANGES, useFocusRead } from '../data/useFocusRead';
import { useLearningScope } from '../data/useLearningScope';
import { studyApi, todayStudyKey } from './studyApi';
import { useStudyLanguage } from './useStudyLanguage';

/** The server must have turned its day too. */
export const DECK_TURNS_AFTER_MS = 100;

/** The cached read of today's deck, for screens that show its counters. */
export function useTodayStudyStats() {
  const scope = useLearningScope();
  const language = useStudyLanguage();
  const queryKey = todayStudyKey(scope.key, language);
  const query = useQuery({
    queryKey,
    queryFn: ({ signal }) => scoped(scope, () => studyApi.today(language, signal)),
    enabled: scope.authenticated,
    retry: 1,
    staleTime: 0,
    notifyOnChangeProps: RESULT_CHANGES,
  });
  useFocusRead(queryKey, query.refetch, scope.authenticated);
  // `refetch` runs even when `enabled` is false, so the scope is asked first. `cancelRefetch:
  // false` joins a read under way instead of starting it over.
  useDayChange(DECK_TURNS_AFTER_MS, () => {
    if (scope.canSend()) void query.refetch({ cancelRefetch: false });
  });
  return query;
}
