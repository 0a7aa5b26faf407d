/*
 * Joins the paged reading of one relationship list with the actions taken on its people. Pages and
 * the last settled list go through listArea to become rows or a placeholder, while failures and
 * the refresh state are kept for each stay on a tab. The unblock operation is shared by all rows
 * and all tabs, so its failure is not tied to a stay.
 */
import { useCallback, useLayoutEffect, useRef, useState } from 'react';
import { isOutcomeUnknown } from '../../core/errors/outcome';
import { useLoadingDelay } from '../../design/playback/useLoadingDelay';
import type { RelationshipKind } from '../../social/api/profileRecords';
import { socialApi } from '../../social/api/socialApi';
import { useFoundApplied } from '../../social/queries/useFoundApplied';
import { useSocialOperation } from '../../social/queries/useSocialOperation';
import { useSocialPages } from '../../social/queries/useSocialPages';
import { countBadge, listArea, type SettledList } from './listArea';

interface RowFailure {
  readonly error: unknown;
  readonly retry: () => void;
}

/** What belongs to one stay on a tab; a late answer of an earlier stay changes nothing. */
interface Stay {
  readonly id: number;
  readonly kind: RelationshipKind;
  readonly failure?: RowFailure | undefined;
  readonly refreshing?: boolean;
}

export function useRelationshipList(kind: RelationshipKind) {
  const pages = useSocialPages(
    ['relationships', kind],
    (cursor, signal) => socialApi.relationships(kind, cursor, signal),
    true,
    true,
  );
  const unblock = useSocialOperation('unblock-list', (profileId: string, key) =>
    socialApi.relationshipAction(profileId, 'unblock', key),
  );

  const [stay, setStay] = useState<Stay>({ id: 0, kind });
  // Replacing the whole object drops the failure and refresh state of the former tab. The id tells
  // apart two stays on the same kind: blocks 0, followers 1, blocks 2, so an answer meant for 0 is
  // ignored in 2.
  if (stay.kind !== kind) setStay({ id: stay.id + 1, kind });
  const { id } = stay;
  // The id is fixed when the callback is made and compared with the current state inside the
  // updater, which is how a late report is recognised.
  const note = useCallback(
    (news: Partial<Stay>) => setStay((now) => (now.id === id ? { ...now, ...news } : now)),
    [id],
  );
  const onOperationError = useCallback(
    (error: unknown, retry: () => void) => note({ failure: { error, retry } }),
    [note],
  );
  const onOperationDone = useCallback(() => note({ failure: undefined }), [note]);

  const { items, error } = pages;
  const hasArrived = pages.data !== undefined;
  // Another list, or one withheld after a refusal, proves nothing.
  const isRead = kind === 'blocks' && hasArrived && !error;
  // Before any unblocking variables is undefined and matches no entry, so this alone is true for
  // any list of blocks that was read. It means something only together with the unknown outcome
  // tested below.
  const isGone = isRead && !items.some((entry) => entry.id === unblock.variables);
  useFoundApplied(unblock, isOutcomeUnknown(unblock.error) && isGone);
  const read = { kind, items, error, hasArrived, isSlow: useLoadingDelay(pages.isPending) };
  const last = useRef<SettledList>(null);
  // Runs after each render, so the render that follows a reset can still read the former list. A
  // list that has not arrived or came with an error is not remembered.
  useLayoutEffect(() => {
    if (hasArrived && !error) last.current = { kind, items };
  });

  async function refresh(): Promise<void> {
    note({ refreshing: true });
    await pages.refetch();
    note({ refreshing: false });
  }

  // The retry of a failed unblocking reads the list again and does not repeat the request. If the
  // read succeeds the failure is cleared, and a person who is still listed can be unblocked with
  // the pill.
  async function checkUnblock(): Promise<void> {
    if (!(await pages.refetch()).error) unblock.reset();
  }

  // A failed unblocking takes precedence over the failure of a row and stays visible after a
  // change of tab until the operation is reset or sent anew.
  return {
    ...listArea(read, last.current),
    pages,
    badge: countBadge(read, pages.hasNextPage),
    failure: unblock.error ? { error: unblock.error, retry: checkUnblock } : stay.failure,
    refreshing: stay.refreshing ?? false,
    refresh,
    unblockBusy: unblock.isPending,
    onUnblock: unblock.mutateAsync,
    onOperationError,
    onOperationDone,
  };
}
