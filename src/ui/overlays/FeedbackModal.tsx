import { type ReactNode, use, useEffectEvent, useLayoutEffect, useMemo, useState } from 'react';
import {
  type Animated,
  Modal,
  type ModalProps,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useModalFeedback } from '../../design/feedback/useModalFeedback';
import { onBackPress } from '../../platform/backHandler';
import { OUT_OF_REACH } from '../../platform/browserStyles';
import { useLeavingWindow } from '../../platform/leavingWindow';
import { WindowTapShield } from '../tapShield/TapShieldViews';
import { tapShield } from '../tapShield/tapShield';
import { SheetMotion } from './MovingPanels';
import {
  SheetMotionContext,
  type SheetMotionRecord,
  SheetPresenceContext,
  type SlideSide,
} from './sheetMotion';
import { useHeldContent } from './useHeldContent';
import { useSheetMotion } from './useSheetMotion';
import { useWindowStays } from './useWindowStays';

export interface FeedbackModalProps extends ModalProps {
  /** The side that the panels of a transparent "slide" modal come from. */
  slideFrom?: SlideSide | undefined;
  /** How far they travel; the window's height or width unless given. */
  slideDistance?: number | undefined;
  /** Driven from 0 to 1 in place of the modal's own position. */
  slideProgress?: Animated.Value | undefined;
  /** Draws a layer of the screen instead of a window; back is then the screen's to handle. */
  inline?: boolean | undefined;
  bottomInsetExtraPadding?: number | undefined;
  directManipulation?: boolean | undefined;
  onEntered?: (() => void) | undefined;
  onRequestClose?: (() => void) | undefined;
}

/**
 * The app's modal window: passing messages wait while it is open, and it shows only on its own
 * screen and in the foreground. A transparent "slide" modal is moved by the app itself.
 */
export function FeedbackModal({
  visible = true,
  transparent,
  animationType,
  slideFrom = 'bottom',
  slideDistance,
  slideProgress,
  inline = false,
  bottomInsetExtraPadding = 16,
  directManipulation = false,
  onEntered,
  children,
  ...windowProps
}: FeedbackModalProps) {
  const presence = use(SheetPresenceContext);
  const { width, height } = useWindowDimensions();
  const isSheet = Boolean(transparent) && animationType === 'slide';
  const requested = visible && (!isSheet || (presence?.visible ?? true));
  const [shown, setShown] = useState(requested);
  const mayShow = useModalFeedback(requested || (isSheet && shown));
  const open = requested && (mayShow || inline);

  const travel = slideDistance ?? (slideFrom === 'bottom' ? height : width);
  const { backdrop, position, reduced } = useSheetMotion({
    enabled: isSheet,
    requested,
    open,
    distance: slideFrom === 'left' ? -travel : travel,
    progress: slideProgress,
    presence,
    setShown,
    onEntered,
  });

  const rendered = open || (isSheet && shown);
  const waitsMounted = inline && (presence?.keepMounted ?? false);
  const windowStays = useWindowStays(isSheet ? mayShow && rendered : open, requested);
  const fadingWindow = useLeavingWindow(!windowStays);
  const content = useHeldContent(
    open || (waitsMounted && !shown),
    rendered || windowStays,
    children,
  );
  const motion = useMemo<SheetMotionRecord>(
    () => ({
      backdrop,
      position,
      slideFrom,
      bottomInset: 0,
      bottomInsetExtraPadding,
      reduceMotion: reduced ?? false,
      closing: !open,
      directManipulation,
    }),
    [backdrop, position, slideFrom, bottomInsetExtraPadding, reduced, open, directManipulation],
  );

  // A layer has no window of its own; the main window's shield lies over it.
  useLayoutEffect(() => {
    if (inline && requested) tapShield.raise();
  }, [inline, requested]);

  // A window takes "back" for itself only once it has arrived; until then the screen would close.
  const requestClose = useEffectEvent(() => {
    windowProps.onRequestClose?.();
    return true;
  });
  const arrivesSlowly = open && !inline && !isSheet && (animationType ?? 'none') !== 'none';
  useLayoutEffect(() => (arrivesSlowly ? onBackPress(requestClose) : undefined), [arrivesSlowly]);

  if (inline) {
    if (!rendered && !waitsMounted) return null;
    return (
      <View
        aria-hidden={!(rendered && mayShow)}
        testID={windowProps.testID}
        style={[styles.layer, !rendered && styles.hidden]}
      >
        {isSheet ? (
          <SheetMotionContext value={motion}>
            <SheetMotion>{content}</SheetMotion>
          </SheetMotionContext>
        ) : (
          content
        )}
      </View>
    );
  }
  if (!isSheet) {
    return (
      <Modal
        {...windowProps}
        ref={fadingWindow}
        transparent={transparent}
        visible={windowStays}
        animationType={reduced ? 'none' : animationType}
      >
        {content}
        <WindowTapShield />
      </Modal>
    );
  }
  return (
    <Modal
      statusBarTranslucent
      navigationBarTranslucent
      {...windowProps}
      transparent
      visible={windowStays}
      animationType="none"
    >
      <SafeAreaProvider>
        <WindowSheet motion={motion}>{content}</WindowSheet>
      </SafeAreaProvider>
      <WindowTapShield />
    </Modal>
  );
}

function WindowSheet({ motion, children }: { motion: SheetMotionRecord; children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  const record = useMemo(() => ({ ...motion, bottomInset: bottom }), [motion, bottom]);
  return (
    <SheetMotionContext value={record}>
      <SheetMotion>{children}</SheetMotion>
    </SheetMotionContext>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    zIndex: 1000,
    elevation: 24,
  },
  hidden: {
    opacity: 0,
    pointerEvents: 'none',
    ...OUT_OF_REACH,
  },
});
