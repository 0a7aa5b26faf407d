import { StyleSheet } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { AppPressable } from '../../ui/pressable/AppPressable';

interface LinkTextProps {
  readonly title: string;
  readonly disabled: boolean;
  readonly onPress: () => void;
}

// The line stays as close to its neighbours as text lines are; the finger gets more room.
const REACH = { top: 10, bottom: 10, left: 8, right: 8 };

/** A short text to press, small to see and large enough to hit. */
export function LinkText({ title, disabled, onPress }: LinkTextProps) {
  const { stitchLogin } = useTheme().colors.semantic;
  return (
    <AppPressable
      accessibilityRole="button"
      accessibilityLabel={title}
      disabled={disabled}
      onPress={onPress}
      hitSlop={REACH}
      style={[styles.target, disabled && styles.dimmed]}
    >
      <AppText m3Role="labelLarge" style={{ color: stitchLogin.primary }}>
        {title}
      </AppText>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  target: { minHeight: 28, maxWidth: '100%', justifyContent: 'center' },
  dimmed: { opacity: 0.5 },
});
