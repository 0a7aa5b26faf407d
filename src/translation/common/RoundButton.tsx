/*
 * Wraps AppPressable as a circular button with a spoken label, 48 wide unless told otherwise.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { AppPressable } from '../../ui/pressable/AppPressable';

interface RoundButtonProps {
  /** For a screen reader. */
  readonly label: string;
  readonly onPress: () => void;
  readonly size?: number;
  readonly hitSlop?: number;
  readonly disabled?: boolean | undefined;
  readonly busy?: boolean;
  readonly testID?: string;
  readonly 'aria-expanded'?: boolean;
  readonly style?: StyleProp<ViewStyle>;
  /** Its glyph. */
  readonly children: ReactNode;
}

/**
 * What press gathers, children and disabled among it, goes through unchanged. Dimming needs
 * disabled without busy, so a button disabled while it works isn't dimmed; the caller's style
 * comes last and can override the shape.
 */
export function RoundButton({ label, size = 48, busy, style, ...press }: RoundButtonProps) {
  return (
    <AppPressable
      {...press}
      role="button"
      aria-label={label}
      aria-busy={busy}
      style={[
        styles.button,
        { width: size, height: size, borderRadius: size / 2 },
        press.disabled && !busy && styles.off,
        style,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  off: { opacity: 0.45 },
});
