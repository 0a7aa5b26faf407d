import { useEffect } from 'react';
import { createLatest } from '../../core/async/latest';
import { createStore } from '../../core/state/store';
import { useController } from '../../core/state/useController';
import { secureStorage } from '../../core/storage';
import type { ExerciseItem } from '../../learning/content/lessonRecords';
import type { ExerciseResult } from '../../learning/content/practiceRecords';
import type { LearningScope } from '../../learning/data/learningScope';
import { useLearningScope } from '../../learning/data/useLearningScope';
import { useAccount } from '../../startup/auth/useAccountScope';
import { readAttempt } from '../practice/attempt';
import { attemptTokenKey } from '../practice/attemptTokens';
import type { SentenceLessonModel } from './sentenceLessonModel';

function createScores(scope: LearningScope, account: string | null) {
  const store = createStore<ReadonlyMap<string, ExerciseResult>>(new Map());
  const reads = createLatest(scope.current);
  const record = (exerciseId: string, result: ExerciseResult) =>
    store.set(new Map(store.getSnapshot()).set(exerciseId, result));

  async function read({ entityId, revisionId }: ExerciseItem): Promise<void> {
    const { isCurrent } = reads.current();
    const token = await secureStorage.getItem(attemptTokenKey(account, entityId));
    if (!token) return;
    const [definition, result] = await readAttempt(scope, token);
    // What the practice block has reported meanwhile is newer.
    if (!isCurrent() || store.getSnapshot().has(entityId)) return;
    if (definition.revisionId === revisionId && result.status === 'completed')
      record(entityId, result);
  }

  return {
    getSnapshot: store.getSnapshot,
    subscribe: store.subscribe,
    dispose: reads.cancel,
    record,

    /** A score that cannot be read is left out of the summary. */
    async readMissing(exercises: readonly ExerciseItem[]): Promise<void> {
      if (account === null) return;
      const missing = exercises.filter(({ entityId }) => !store.getSnapshot().has(entityId));
      await Promise.allSettled(missing.map(read));
    },
  };
}

/** The results of the lesson's exercises by exercise id, and how a practice block adds its own. */
export function usePracticeScores(model: SentenceLessonModel) {
  const scope = useLearningScope();
  const account = useAccount();
  const [results, scores] = useController(() => createScores(scope, account), [scope.key]);
  useEffect(() => {
    if (!scope.authenticated) return;
    const items = model.practice.flatMap((section) => section.items);
    void scores.readMissing(items.filter((item) => item.type === 'exercise'));
  }, [scores, model, scope.authenticated]);
  return { results, onResult: scores.record };
}
