import { useCallback, useEffect } from 'react';
import { useController } from '../../core/state/useController';
import { learningApi } from '../../learning/data/learningApi';
import { useLearningScope } from '../../learning/data/useLearningScope';
import type { HanziEntry } from './hanziRecords';
import { createViewRecorder, viewOf } from './viewRecorder';

/** Records the viewed character in the history, once for as long as the screen lives. */
export function useHanziHistoryRecord(entry: HanziEntry | null) {
  const scope = useLearningScope();
  const { authenticated } = scope;
  const [failed, { record }] = useController(
    () => createViewRecorder(scope, learningApi.recordHistory),
    [scope.key],
  );
  const character = entry?.character;
  const id = entry?.id ?? null;
  const retry = useCallback(() => {
    if (character && authenticated) void record(character, id);
  }, [record, character, id, authenticated]);
  useEffect(retry, [retry]);
  return { error: character !== undefined && failed === viewOf(character, id), retry };
}
