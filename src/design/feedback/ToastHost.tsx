/*
 * Connects the feedback store to the screen. ToastHost reads which message is active, works out
 * where it fits between the safe area, the bottom bars and the keyboard, and mounts one card for
 * it. The card reports its measured height to the inset registry, asks the platform for a suitable
 * reading time and passes presses back to the store by message id. Removing a message is left to
 * the store; the card follows its snapshot.
 */
import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { logFailure } from '../../core/logging/logger';
import { recommendedTimeout } from '../../platform/accessibility';
import { BACKGROUND_ANIMATION, usePlaybackMotion } from '../playback/playbackMotion';
import { MOTION } from '../tokens';
import type { FeedbackItem } from './feedbackRules';
import { feedbackStore } from './feedbackStore';
import { setSnackbarHeight } from './insetRegistry';
import { Snackbar } from './Snackbar';
import { placeSnackbar, SNACKBAR_MARGIN, SNACKBAR_MAX_WIDTH } from './snackbarLayout';
import { useFeedbackBottomInset } from './useFeedbackInsets';
import { useKeyboardHeight } from './useKeyboardHeight';

export { toast } from './toast';

/** Draws the one message that is due, above the bars at the bottom and the keyboard. */
export function ToastHost() {
  // The snapshot must keep its identity while nothing changes, or React would render again and
  // again. The third argument serves rendering on a server.
  const { active, paused, screenReader } = useSyncExternalStore(
    feedbackStore.subscribe,
    feedbackStore.getSnapshot,
    feedbackStore.getSnapshot,
  );
  const { height: windowHeight } = useWindowDimensions();
  const safeArea = useSafeAreaInsets();
  const bottomInset = useFeedbackBottomInset();
  const keyboardHeight = useKeyboardHeight();

  // All hooks of this component stand above this return, because React needs them in the same
  // order on each render. While the store is paused the card is unmounted, though a message may
  // still be active.
  if (!active || paused) return null;

  const { bottom, maxHeight } = placeSnackbar({
    windowHeight,
    safeTop: safeArea.top,
    safeBottom: safeArea.bottom,
    bottomInset,
    keyboardHeight,
  });
  // Keyed by id, each message gets a card of its own, with a new fade and a new timeout request.
  // The close button appears when a screen reader is on, or when the duration is 0 and the message
  // has no timeout to end it.
  return (
    <View testID="toast-host" style={[styles.host, { bottom }]}>
      <SnackbarCard
        key={active.id}
        item={active}
        maxHeight={maxHeight}
        closable={screenReader || active.duration === 0}
      />
    </View>
  );
}

type SnackbarCardProps = { item: FeedbackItem; maxHeight: number; closable: boolean };

function SnackbarCard({ item, maxHeight, closable }: SnackbarCardProps) {
  const { id, duration, options } = item;
  const opacity = useFadeIn();

  // Gives the reserved room back when the card goes away. As a layout effect its cleanup runs
  // within the commit, before a card that follows reports its own height.
  useLayoutEffect(() => () => setSnackbarHeight(0), []);

  useEffect(() => {
    // A message without a timeout has nothing to extend.
    if (duration <= 0) return undefined;
    // The platform answers later. By then the card may be gone or show other values, and this flag
    // makes the outdated answer count for nothing.
    let current = true;
    recommendedTimeout(duration)
      .then((ms) => {
        // Only the wait changes here; if the request fails, the failure is logged and the store's
        // timing is left as it was.
        if (current) feedbackStore.extendTimeout(id, ms);
      })
      .catch(logFailure);
    return () => {
      current = false;
    };
  }, [id, duration]);

  return (
    <Animated.View
      style={[styles.card, { maxHeight, opacity }]}
      onLayout={(event) => setSnackbarHeight(event.nativeEvent.layout.height)}
    >
      <Snackbar
        testID={`feedback-${item.kind}`}
        messageTestID={options.testID}
        message={item.message}
        maxHeight={maxHeight}
        context={options.context}
        busy={item.busy}
        actionLabel={options.action?.label}
        onAction={options.action && (() => void feedbackStore.performAction(id))}
        onClose={closable ? () => feedbackStore.hide(id) : undefined}
      />
    </Animated.View>
  );
}

/**
 * Gives an opacity that runs from 0 to 1 once the card is mounted, or goes straight to 1 when
 * motion is reduced.
 */
function useFadeIn(): Animated.Value {
  // The lazy initialiser makes one animated value for the life of the card; a new one per render
  // would throw the card back to transparent.
  const [opacity] = useState(() => new Animated.Value(0));
  const reduced = usePlaybackMotion();
  useEffect(() => {
    if (reduced) {
      opacity.setValue(1);
      return undefined;
    }
    const fade = Animated.timing(opacity, {
      ...BACKGROUND_ANIMATION,
      toValue: 1,
      duration: MOTION.duration.standard,
    });
    fade.start();
    // Also runs when the motion setting changes during the fade, so that the timing doesn't go on
    // writing after setValue(1).
    return () => fade.stop();
  }, [opacity, reduced]);
  return opacity;
}

/**
 * The host spans the width above everything else, so box-none is needed to let touches beside the
 * card through to the screen below.
 */
const styles = StyleSheet.create({
  host: {
    position: 'absolute',
    left: SNACKBAR_MARGIN,
    right: SNACKBAR_MARGIN,
    alignItems: 'center',
    zIndex: 9999,
    elevation: 9999,
    pointerEvents: 'box-none',
  },
  card: { width: '100%', maxWidth: SNACKBAR_MAX_WIDTH },
});
