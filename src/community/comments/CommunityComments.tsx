import { useRef, useState } from 'react';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { CommentSheet } from './CommentSheet';
import { CommentSheetFrame } from './CommentSheetFrame';
import { EMPTY_COMMENT } from './commentDraft';

interface CommunityCommentsProps {
  /** Null while closed. */
  readonly postId: string | null;
  readonly onClose: () => void;
}

/** The comments over a screen, without a route. Draft and position last until another post opens. */
export function CommunityComments({ postId, onClose }: CommunityCommentsProps) {
  const account = useSocialAccount();
  const [lastId, setLastId] = useState(postId);
  if (postId !== null && postId !== lastId) setLastId(postId);
  if (lastId === null) return null;
  return (
    <CommentsModal
      key={`${account}:${lastId}`}
      postId={lastId}
      visible={postId !== null}
      onClose={onClose}
    />
  );
}

interface CommentsModalProps {
  readonly postId: string;
  readonly visible: boolean;
  readonly onClose: () => void;
}

function CommentsModal({ postId, visible, onClose }: CommentsModalProps) {
  const [draft, setDraft] = useState(EMPTY_COMMENT);
  const scrollPosition = useRef(0);
  return (
    <CommentSheetFrame testID="community-comments-modal" visible={visible} onClose={onClose}>
      <CommentSheet {...{ postId, onClose, draft, scrollPosition }} onDraftChange={setDraft} />
    </CommentSheetFrame>
  );
}
