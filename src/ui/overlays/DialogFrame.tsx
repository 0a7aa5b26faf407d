/*
 * Keeps a dialog's window up until its closing motion has ended. `open` is the caller's wish,
 * while `shown` stays true from opening until `finishClose`, which then calls `onExited`.
 * `useModalFeedback` decides through `mayShow` whether this dialog may appear, and both the window
 * and the motion wait for it. Every request to close goes through `requestClose`, which only asks
 * the caller; the fade starts when `open` turns false.
 */
import { type ReactNode, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import {
  Animated,
  KeyboardAvoidingView,
  Modal,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { useModalFeedback } from '../../design/feedback/useModalFeedback';
import { BACKGROUND_ANIMATION } from '../../design/playback/playbackMotion';
import { useTheme } from '../../design/theme/ThemeProvider';
import { OVERLAY_TOKENS } from '../../design/tokens';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { WindowTapShield } from '../tapShield/TapShieldViews';
import { focusOverlay, type OverlayFocusRef, passesFocusTo, useOverlayFocus } from './overlayFocus';
import { useHeldContent } from './useHeldContent';
import { useReducedMotion } from './useReducedMotion';
import { useWindowStays } from './useWindowStays';

const { dialog, dialogMotion } = OVERLAY_TOKENS;
/**
 * The token is a percentage as text, and `parseFloat` ignores the sign after the number. For
 * example, "80%" would give 0.8 and limit the surface to 640 in a window 800 high.
 */
const MAX_HEIGHT_SHARE = Number.parseFloat(dialog.maxHeight) / 100;

interface DialogFrameProps {
  open: boolean;
  /** Asked for by the scrim, the back button and the screen reader's escape gesture. */
  close: () => void;
  children?: ReactNode;
  /** Where the screen reader starts. */
  heading: OverlayFocusRef;
  returnFocusRef?: OverlayFocusRef | undefined;
  onExited?: (() => void) | undefined;
  testID: string;
}

/** The window, scrim and surface of a centred dialog. Of several, only the earliest shows. */
export function DialogFrame({
  open,
  close,
  children,
  heading,
  returnFocusRef,
  onExited,
  testID,
}: DialogFrameProps) {
  const { ui, overlay } = useTheme().colors.semantic;
  const { height } = useWindowDimensions();
  // Starts as `open`, so a dialog mounted closed asks for no window until it is opened.
  const [shown, setShown] = useState(open);
  // The request covers the fade as well as the open time. With `open` alone it would end just as
  // the closing motion begins.
  const mayShow = useModalFeedback(open || shown, true);
  const visible = useWindowStays((open || shown) && mayShow, open);
  useOverlayFocus(visible, returnFocusRef);
  const content = useHeldContent(open, shown, children);
  const { opacity, scale } = useDialogMotion({ open, mayShow, setShown, onExited });

  const requestClose = () => {
    // A second tap lands while the dialog fades, and must not answer twice.
    if (open) close();
  };
  return (
    <Modal
      testID={`${testID}-modal`}
      visible={visible}
      transparent
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={requestClose}
      onShow={() => focusOverlay(heading)}
    >
      {/* Not "height": that keeps to the window's first size, which on the phone lacks the bars. */}
      <KeyboardAvoidingView behavior="padding" testID={`${testID}-keyboard`} style={styles.root}>
        <Animated.View
          aria-hidden
          style={[styles.scrim, { backgroundColor: overlay.scrim, opacity }]}
        />
        <Pressable
          {...passesFocusTo(heading)}
          aria-hidden
          focusable={false}
          testID={`${testID}-backdrop`}
          style={[StyleSheet.absoluteFill, NO_FOCUS_RING]}
          onPress={requestClose}
        />
        <View style={styles.room}>
          <Animated.View
            aria-modal
            testID={testID}
            onAccessibilityEscape={requestClose}
            style={[
              styles.surface,
              { backgroundColor: ui.surface, maxHeight: height * MAX_HEIGHT_SHARE, opacity },
              { transform: [{ scale }], pointerEvents: open ? 'auto' : 'none' },
            ]}
          >
            {content}
          </Animated.View>
        </View>
      </KeyboardAvoidingView>
      <WindowTapShield />
    </Modal>
  );
}

interface DialogRun {
  open: boolean;
  mayShow: boolean;
  setShown: (shown: boolean) => void;
  onExited: (() => void) | undefined;
}

function useDialogMotion({ open, mayShow, setShown, onExited }: DialogRun) {
  const reduced = useReducedMotion();
  const [opacity] = useState(() => new Animated.Value(0));
  const [scale] = useState(() => new Animated.Value(dialogMotion.initialScale));
  // Remembers an opening that has not finished closing. Without it, a dialog mounted closed would
  // run a closing motion and report an exit that never took place.
  const wasOpen = useRef(false);

  // As an effect event it calls the latest `onExited` without being a dependency. A caller passing
  // a new function at each render therefore doesn't restart the motion.
  const finishClose = useEffectEvent(() => {
    wasOpen.current = false;
    setShown(false);
    onExited?.();
  });

  useLayoutEffect(() => {
    if (open) {
      wasOpen.current = true;
      setShown(true);
    }
    // Closed while out of sight: it must not flash up when its screen returns.
    if (!open && !mayShow) opacity.setValue(0);
    // Waits while the motion setting is null or the dialog may not show; the effect runs again
    // when either changes. A dialog closed out of sight keeps `wasOpen`, so its exit is completed
    // once `mayShow` returns, starting from opacity 0.
    if (reduced === null || !mayShow || !wasOpen.current) return undefined;

    // Reduced motion jumps to the end values. There is no animation to wait for, so a closing
    // finishes right here, and the scale is reset to 1 in case a motion was cut short.
    if (reduced) {
      opacity.setValue(open ? 1 : 0);
      scale.setValue(1);
      if (!open) finishClose();
      return undefined;
    }
    const duration = open ? dialogMotion.enter : dialogMotion.exit;
    // Only the target is given, so each motion starts from the present value. A dialog reopened at
    // half opacity rises from there instead of flashing to 0 first.
    const to = (toValue: number) => ({ ...BACKGROUND_ANIMATION, toValue, duration });
    const motion = Animated.parallel([
      Animated.timing(opacity, to(open ? 1 : 0)),
      Animated.timing(scale, to(open ? 1 : dialogMotion.initialScale)),
    ]);
    let current = true;
    // This callback also fires when the motion is stopped, hence the check of `current`: a fade
    // that was interrupted must not count as an exit.
    motion.start(() => {
      if (current && !open) finishClose();
    });
    return () => {
      // Has to come before `stop()`, which calls the callback above. If the dialog is reopened
      // during its fade, the old run is then already outdated and leaves `shown` alone.
      current = false;
      motion.stop();
    };
  }, [open, reduced, mayShow, opacity, scale, setShown]);

  return { opacity, scale };
}

/**
 * The scrim takes no touches and the room passes on those beside the surface, so both let a tap
 * reach the `Pressable` that asks to close. Without "box-none" the room, which lies on top, would
 * swallow it.
 */
const styles = StyleSheet.create({
  root: { flex: 1 },
  /** What the keyboard leaves free. */
  room: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: dialog.screenInset,
    pointerEvents: 'box-none',
  },
  scrim: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  surface: {
    width: '100%',
    maxWidth: dialog.maxWidth,
    flexShrink: 1,
    borderRadius: dialog.radius,
    overflow: 'hidden',
  },
});
