// What was typed under a post outlasts its sheet, until it is sent or its writer signs out. So do the
// keys, or a comment whose answer was lost would be posted twice.
import { type SetStateAction, useCallback, useEffect } from 'react';
import { createStore } from '../../core/state/store';
import { useStore } from '../../core/state/useController';
import { OperationKeys } from '../../social/api/OperationKeys';
import { registerAccountCleanup } from '../../startup/auth/accountCleanup';
import { type CommentDraft, EMPTY_COMMENT } from './commentDraft';

const drafts = createStore<Readonly<Record<string, CommentDraft>>>({});
let keys = new OperationKeys();

registerAccountCleanup(() => {
  drafts.set({});
  keys = new OperationKeys();
});

const draftOf = (id: string) => drafts.getSnapshot()[id] ?? EMPTY_COMMENT;

/** For one post as one account sees it. */
export function useUnsentComment(id: string) {
  const draft = useStore(drafts)[id] ?? EMPTY_COMMENT;
  const setDraft = useCallback(
    (change: SetStateAction<CommentDraft>) =>
      drafts.update({ [id]: typeof change === 'function' ? change(draftOf(id)) : change }),
    [id],
  );
  useEffect(
    () => () => {
      if (draftOf(id).content.trim() === '') drafts.update({ [id]: EMPTY_COMMENT });
    },
    [id],
  );
  return { draft, setDraft, keys };
}
