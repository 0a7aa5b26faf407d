import { StyleSheet } from 'react-native';
import { AppPressable, type AppPressableProps } from '../../ui/pressable/AppPressable';

interface IconButtonProps extends Omit<AppPressableProps, 'style'> {
  readonly label: string;
  readonly fill?: string | undefined;
  /** How it looks while it is disabled. */
  readonly dimmed?: number;
}

export const ICON_BUTTON = 40;

/** A round control around one glyph; it takes touches as one of 48 does. */
export function IconButton({ label, fill, dimmed = 0.38, ...press }: IconButtonProps) {
  return (
    <AppPressable
      role="button"
      aria-label={label}
      aria-disabled={press.disabled ?? false}
      hitSlop={4}
      {...press}
      style={[styles.button, { backgroundColor: fill }, press.disabled && { opacity: dimmed }]}
    />
  );
}

const styles = StyleSheet.create({
  button: {
    width: ICON_BUTTON,
    height: ICON_BUTTON,
    borderRadius: ICON_BUTTON / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
