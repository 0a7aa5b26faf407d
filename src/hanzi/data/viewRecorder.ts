import { createStore } from '../../core/state/store';
import type { DictionaryHistoryInput } from '../../learning/data/learningRecords';
import type { LearningScope } from '../../learning/data/learningScope';
import { randomUuid } from '../../platform/crypto';

export const viewOf = (character: string, id: string | null) => `${character}:${id ?? 'reference'}`;

/** Writes each view once; one that failed is written again under its key. The state names it. */
export function createViewRecorder(
  scope: LearningScope,
  write: (input: DictionaryHistoryInput, key: string) => Promise<void>,
) {
  const failed = createStore<string | null>(null);
  const keys = new Map<string, string>();
  const writtenOrWriting = new Set<string>();

  async function record(character: string, id: string | null): Promise<void> {
    const view = viewOf(character, id);
    if (!scope.canSend() || !scope.current() || writtenOrWriting.has(view)) return;
    writtenOrWriting.add(view);
    const key = keys.get(view) ?? randomUuid();
    keys.set(view, key);
    failed.set(null);
    try {
      await write({ queryText: character, selectedContentId: id, selectedEntryId: null }, key);
    } catch {
      writtenOrWriting.delete(view);
      if (scope.current()) failed.set(view);
    }
  }

  return { getSnapshot: failed.getSnapshot, subscribe: failed.subscribe, record };
}
