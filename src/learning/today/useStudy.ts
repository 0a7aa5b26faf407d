import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { createRequestId } from '../../core/http/requestId';
import { useAutomaticReadRecovery } from '../../core/query';
import { useController } from '../../core/state/useController';
import { onAppStateChange } from '../../platform/appState';
import { useDayChange } from '../data/useDayChange';
import { useLearningScope } from '../data/useLearningScope';
import { StudyController } from './StudyController';
import type { StudyApi } from './studyApi';
import { useStudyLanguage } from './useStudyLanguage';
import { DECK_TURNS_AFTER_MS } from './useTodayStudyStats';

/** Today's deck, read whenever somebody comes to look at it and when the day turns. */
export function useStudy(api: StudyApi) {
  const scope = useLearningScope();
  const { authenticated } = scope;
  const language = useStudyLanguage();
  const [state, study] = useController(
    () => new StudyController(scope, language, api, createRequestId),
    [scope.key, language, api],
  );
  useFocusEffect(
    useCallback(() => {
      if (!authenticated) return undefined;
      void study.load();
      return onAppStateChange((phase) => {
        if (phase === 'active') void study.load();
      });
    }, [study, authenticated]),
  );
  useAutomaticReadRecovery(state.readError, study.load, authenticated);
  useDayChange(DECK_TURNS_AFTER_MS, study.load);
  return { state, study };
}
