import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { coveredPage } from '../../platform/coveredPage';

interface KeyboardReachProps {
  readonly children: ReactNode;
}

/**
 * Around a screen: while another tab is open, or a sheet lies over it, the Tab key passes it by.
 * Back in front, the screen has the focus where it was.
 */
export function KeyboardReach({ children }: KeyboardReachProps) {
  const isFocused = useIsFocused();
  const screen = useRef<View>(null);
  useLayoutEffect(() => {
    const origin = document.activeElement;
    const element: unknown = screen.current;
    if (isFocused || !(element instanceof HTMLElement)) return undefined;
    if (!(origin instanceof HTMLElement) || !element.contains(origin)) return undefined;
    return () => {
      // The screen is shown only at the end of this drawing.
      queueMicrotask(() => {
        if (document.activeElement === document.body) origin.focus({ preventScroll: true });
      });
    };
  }, [isFocused]);
  return (
    <View ref={screen} {...coveredPage(!isFocused)} style={styles.fill}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
