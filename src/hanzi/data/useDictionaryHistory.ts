import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useMemo } from 'react';
import { useAutomaticReadRecovery, useMutation, useQueryClient } from '../../core/query';
import { useController } from '../../core/state/useController';
import { learningApi } from '../../learning/data/learningApi';
import { learningPagesKey } from '../../learning/data/useLearningReads';
import { useLearningScope } from '../../learning/data/useLearningScope';
import { createDictionaryHistory } from './dictionaryHistory';
import { lookupHanzi } from './hanziApi';

export type DictionaryHistory = ReturnType<typeof useDictionaryHistory>;

/** Read anew at every focus. The value stays the same while the history does. */
export function useDictionaryHistory() {
  const scope = useLearningScope();
  const { authenticated } = scope;
  const queries = useQueryClient();
  // A mutation, since that drops the copies that are kept on the phone. The list goes from memory too.
  const { mutateAsync: clearHistory } = useMutation({
    mutationFn: learningApi.clearHistory,
    onSettled: () =>
      void queries.resetQueries({ queryKey: learningPagesKey(scope.key, 'dictionary-history') }),
  });
  const [state, { load, clear, suspend }] = useController(
    () => createDictionaryHistory(scope, { ...learningApi, clearHistory, lookup: lookupHanzi }),
    [scope.key],
  );
  useFocusEffect(
    useCallback(() => {
      if (authenticated) void load();
      return suspend;
    }, [authenticated, load, suspend]),
  );
  useAutomaticReadRecovery(state.readError, load, authenticated);
  return useMemo(
    () => ({ ...state, authenticated, load, clear }),
    [state, authenticated, load, clear],
  );
}
