// What was typed under a post outlasts its sheet, until it is sent or its writer signs out.
import { type SetStateAction, useCallback, useEffect } from 'react';
import { createStore, type Store } from '../../core/state/store';
import { useStore } from '../../core/state/useController';
import type { FeedbackHandle } from '../../design/feedback/feedbackRules';
import { accountMap } from '../../startup/auth/accountMap';
import { type CommentDraft, EMPTY_COMMENT } from './commentDraft';

interface UnsentComment extends Store<CommentDraft> {
  /** The sheets in which it can be seen. */
  sheets: number;
  /** Says that it could not be sent. */
  notice?: FeedbackHandle;
}

const comments = accountMap<UnsentComment>();

function commentUnder(id: string): UnsentComment {
  const comment = comments.get(id) ?? { ...createStore(EMPTY_COMMENT), sheets: 0 };
  comments.set(id, comment);
  return comment;
}

/** For one post as one account sees it. */
export function useUnsentComment(id: string) {
  const comment = commentUnder(id);
  const setDraft = useCallback(
    (change: SetStateAction<CommentDraft>) =>
      comment.set(typeof change === 'function' ? change(comment.getSnapshot()) : change),
    [comment],
  );
  useEffect(() => {
    comment.sheets += 1;
    comment.notice?.close();
    return () => {
      comment.sheets -= 1;
      if (comment.getSnapshot().content.trim() === '') comment.set(EMPTY_COMMENT);
    };
  }, [comment]);
  return {
    draft: useStore(comment),
    setDraft,
    /** The message is for somebody who does not see the text, and goes when they come to see it. */
    tellUnlessInSight(show: () => FeedbackHandle): void {
      if (comment.sheets === 0) comment.notice = show();
    },
  };
}
