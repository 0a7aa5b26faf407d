/*
 * Connects the library route to the request that the composer left in the registry under an id. A
 * missing request, or one owned by another account, sends the user back. Otherwise a drawer slides
 * in, the library inside becomes active once it has arrived, and the picks are delivered through
 * the registry before the drawer closes. Unmounting releases the request, which tells the composer
 * that it ended even when nothing was picked.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useMemo, useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useSheetRoute } from '../../navigation/back/useSheetRoute';
import { useRouteParams } from '../../navigation/entries/useSocialNavigation';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { SheetPresence } from '../../ui/overlays/SheetPresence';
import { postComposerStyles as shared, usePostPalette } from '../widgets/postComposerStyles';
import { PostPhotoLibrary } from './PostPhotoLibrary';
import {
  finishPostPhotoSelection,
  getPostPhotoSelection,
  type PostPhotoPick,
  type PostPhotoSelectionRequest,
  releasePostPhotoSelection,
} from './photoSelection';

export function PostPhotoSelectionScreen() {
  const { requestId } = useRouteParams('SocialPostPhotoLibrary');
  const account = useSocialAccount();
  // Read once: a finished request is gone from the registry while its drawer still slides out.
  const request = useMemo(() => getPostPhotoSelection(requestId), [requestId]);
  // After a successful finish the id is no longer in the registry, so this release finds nothing
  // and closed is not called a second time.
  useEffect(() => () => releasePostPhotoSelection(requestId), [requestId]);
  if (!request || request.owner !== account) return <LeaveAtOnce />;
  // The key gives a new request a new drawer, with its entered state and closing mark reset.
  return <LibraryDrawer key={requestId} requestId={requestId} request={request} />;
}

/**
 * Navigates from an effect, not during render, and waits for focus so that it does not go back
 * while another screen is in front.
 */
function LeaveAtOnce() {
  const leave = useGoBack('SocialCompose');
  const focused = useIsFocused();
  useEffect(() => {
    if (focused) leave();
  }, [focused, leave]);
  return null;
}

interface LibraryDrawerProps {
  readonly requestId: string;
  readonly request: PostPhotoSelectionRequest;
}

function LibraryDrawer({ requestId, request }: LibraryDrawerProps) {
  const { scrim, surface } = usePostPalette();
  const window = useWindowDimensions();
  // Stays 0 until the first layout; until then the slide distance falls back to the window height.
  const [height, setHeight] = useState(0);
  // Holds the library inactive during the slide, so reading photos does not compete with the
  // animation.
  const [entered, setEntered] = useState(false);
  // A ref, since select must see the mark at once and not after the next render.
  const closing = useRef(false);
  const markClosing = () => {
    closing.current = true;
  };
  const sheet = useSheetRoute({ fallback: 'SocialCompose', onHeld: markClosing });

  function close(): void {
    markClosing();
    sheet.close();
  }

  function select(picks: readonly PostPhotoPick[]): void {
    // Picks that arrive late, after the user has begun to close, are dropped here although the
    // request may still be registered.
    if (closing.current) return;
    finishPostPhotoSelection(requestId, request.owner, picks);
    close();
  }

  return (
    <View
      testID="post-photo-selection-viewport"
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={shared.flex}
    >
      <SheetPresence visible={sheet.visible} onExited={sheet.onExited}>
        <FeedbackModal
          inline
          transparent
          animationType="slide"
          slideDistance={height || window.height}
          onEntered={() => setEntered(true)}
        >
          <View style={[shared.flex, { backgroundColor: scrim }]}>
            <View
              testID="post-photo-selection-drawer"
              style={[shared.flex, { backgroundColor: surface }]}
            >
              <ScreenContainer testID="post-photo-selection-page" topSafeAreaColor={surface}>
                <PostPhotoLibrary
                  remaining={request.remaining}
                  existingIds={request.existingIds}
                  preview={request.preview}
                  prepare={request.prepare}
                  active={entered}
                  close={close}
                  select={select}
                />
              </ScreenContainer>
            </View>
          </View>
        </FeedbackModal>
      </SheetPresence>
    </View>
  );
}
