import type { QueryClient } from '@tanstack/react-query';
import { createScopedAction } from '../../core/async/scopedAction';
import { isNotFound } from '../../core/errors/outcome';
import { createRequestId } from '../../core/http/requestId';
import { createStore } from '../../core/state/store';
import { imageKeys } from './imageRecords';
import { imageTranslationApi as api } from './imageTranslationApi';

interface RemovalState {
  /** What the open dialog asks about. */
  readonly target: 'all' | { readonly id: string } | null;
  readonly busy: boolean;
  readonly error: unknown;
}

/** A record that is not there was removed by the try whose answer got lost. */
async function removeOne(id: string): Promise<void> {
  try {
    await api.remove(id);
  } catch (failure) {
    if (!isNotFound(failure)) throw failure;
  }
}

export function createHistoryRemoval(owner: string, queries: QueryClient) {
  const { getSnapshot, subscribe, update } = createStore<RemovalState>({
    target: null,
    busy: false,
    error: null,
  });
  const removals = createScopedAction();
  let clearKey: string | undefined;

  function close(): void {
    clearKey = undefined;
    update({ target: null, error: null });
  }

  return {
    getSnapshot,
    subscribe,
    dispose: removals.cancel,
    ask: (target: RemovalState['target']) => update({ target, error: null }),
    cancel(): void {
      if (!getSnapshot().busy) close();
    },
    async confirm(): Promise<void> {
      const { target } = getSnapshot();
      if (!target) return;
      await removals.run(async ({ isCurrent }) => {
        update({ busy: true, error: null });
        try {
          if (target === 'all') {
            clearKey ??= createRequestId();
            await api.clear(clearKey);
          } else await removeOne(target.id);
          if (!isCurrent()) return;
          close();
          await queries.invalidateQueries({ queryKey: imageKeys(owner).history });
        } catch (error) {
          update({ error });
        } finally {
          update({ busy: false });
        }
      });
    },
  };
}
