import { usePreventRemove } from '@react-navigation/native';
import { type ReactNode, useEffect, useMemo, useRef } from 'react';
import { Animated, StyleSheet, useWindowDimensions } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { dismissKeyboard } from '../../platform/keyboard';
import type { DiscoveryChatTransition } from '../../social/transition/chatTransition';

interface DiscoveryChatSurfaceProps {
  readonly token: string;
  readonly transition: DiscoveryChatTransition;
  readonly children: ReactNode;
}

/** Slides a conversation in over the card it was opened from, and out before its route is left. */
export function DiscoveryChatSurface({ token, transition, children }: DiscoveryChatSurfaceProps) {
  const { colors } = useTheme();
  const { width } = useWindowDimensions();
  const navigation = useSocialNavigation();
  const stage = useRef<'new' | 'shown' | 'leaving'>('new');
  const translateX = useMemo(
    () => transition.progress.interpolate({ inputRange: [0, 1], outputRange: [width, 0] }),
    [transition, width],
  );

  useEffect(() => () => transition.clear(token), [transition, token]);

  // The navigator lets an action pass that this very screen has held before.
  usePreventRemove(true, ({ data }) => {
    if (stage.current === 'leaving') return;
    stage.current = 'leaving';
    dismissKeyboard();
    const leave = () => navigation.dispatch(data.action);
    // Covered, it goes at once: later it would take along the conversation that a tapped message opens.
    if (navigation.isFocused() && transition.isCurrent(token)) transition.animate(token, 0, leave);
    else leave();
  });

  function enter(): void {
    if (stage.current !== 'new') return;
    stage.current = 'shown';
    transition.animate(token, 1);
  }

  return (
    <Animated.View
      testID="discovery-chat-surface"
      onLayout={enter}
      style={[styles.surface, { backgroundColor: colors.background, transform: [{ translateX }] }]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ surface: { flex: 1 } });
