import { useSheetRoute } from '../../navigation/back/useSheetRoute';
import { useRouteParams } from '../../navigation/entries/useSocialNavigation';
import { FeatureAccess } from '../../navigation/features/FeatureAccess';
import { dismissKeyboard } from '../../platform/keyboard';
import { SheetPresence } from '../../ui/overlays/SheetPresence';
import { CommentSheet } from './CommentSheet';
import { CommentSheetFrame } from './CommentSheetFrame';

export function PostDetailScreen() {
  const { postId } = useRouteParams('SocialPost');
  const { visible, onExited, close } = useSheetRoute({
    fallback: 'SocialCommunity',
    onHeld: dismissKeyboard,
  });
  return (
    <SheetPresence visible={visible} onExited={onExited}>
      {/* Outside the feature's gate: only this frame reports the exit that lets the route go. */}
      <CommentSheetFrame inline onClose={close}>
        <FeatureAccess feature="community">
          <CommentSheet postId={postId} onClose={close} />
        </FeatureAccess>
      </CommentSheetFrame>
    </SheetPresence>
  );
}
