// What was typed under a post outlasts its sheet, until it is sent or its writer signs out. Its key
// stays with it, so that a comment whose answer was lost is not posted twice.
import { useEffect, useState } from 'react';
import { OperationKeys } from '../../social/api/OperationKeys';
import { registerAccountCleanup } from '../../startup/auth/accountCleanup';
import { type CommentDraft, EMPTY_COMMENT } from './commentDraft';

interface UnsentComment {
  readonly draft: CommentDraft;
  readonly keys: OperationKeys;
}

const unsent = new Map<string, UnsentComment>();
registerAccountCleanup(() => unsent.clear());

/** For one post and account: key the caller by the same id. */
export function useUnsentComment(id: string) {
  const [{ draft: first, keys }] = useState(
    () => unsent.get(id) ?? { draft: EMPTY_COMMENT, keys: new OperationKeys() },
  );
  const [draft, setDraft] = useState(first);
  useEffect(() => {
    if (draft.content.trim() === '') unsent.delete(id);
    else unsent.set(id, { draft, keys });
  }, [id, draft, keys]);
  return {
    draft,
    setDraft,
    keys,
    /** Once it is sent: the sheet may have closed meanwhile, and empties nothing then. */
    forget: () => unsent.delete(id),
  };
}
