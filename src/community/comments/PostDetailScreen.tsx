import { useSheetRoute } from '../../navigation/back/useSheetRoute';
import { useRouteParams } from '../../navigation/entries/useSocialNavigation';
import { FeatureAccess } from '../../navigation/features/FeatureAccess';
import { dismissKeyboard } from '../../platform/keyboard';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { SheetPresence } from '../../ui/overlays/SheetPresence';
import { CommentSheetContent } from './CommentSheet';
import { CommentSheetFrame } from './CommentSheetFrame';

export function PostDetailScreen() {
  const { postId } = useRouteParams('SocialPost');
  const { visible, onExited, close } = useSheetRoute({
    fallback: 'SocialCommunity',
    onHeld: dismissKeyboard,
  });
  return (
    <SheetPresence visible={visible} onExited={onExited}>
      {/* Outside the feature's gate: only this modal reports the exit that lets the route go. */}
      <FeedbackModal inline transparent animationType="slide">
        <CommentSheetFrame onClose={close}>
          <FeatureAccess feature="community">
            <CommentSheetContent postId={postId} onClose={close} />
          </FeatureAccess>
        </CommentSheetFrame>
      </FeedbackModal>
    </SheetPresence>
  );
}
