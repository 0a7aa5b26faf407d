import { createRequestId } from '../../core/http/requestId';
import { useController } from '../../core/state/useController';
import type { DictionaryDirection } from '../data/contentRecords';
import { learningApi } from '../data/learningApi';
import { learningContentApi } from '../data/learningContentApi';
import { useLearningScope } from '../data/useLearningScope';
import { DictionarySearchController } from './DictionarySearchController';

const client = { search: learningContentApi.search, recordHistory: learningApi.recordHistory };

export function useDictionarySearch(direction: DictionaryDirection): DictionarySearchController {
  const scope = useLearningScope();
  const [, controller] = useController(
    () => new DictionarySearchController(scope, direction, client, createRequestId),
    [scope.key, direction],
  );
  return controller;
}
