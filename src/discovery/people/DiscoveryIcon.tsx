/*
 * A 48-point icon button that is handed its glyph as a component and colours it from the theme. It
 * turns off the pressable's own feedback and dims itself through the style function instead.
 */
import type X from 'lucide-react-native/icons/x';
import { StyleSheet } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { TAB_TOP_APP_BAR_ICON_PROPS } from '../../ui/appBar/appBarLayout';
import { AppPressable } from '../../ui/pressable/AppPressable';

interface DiscoveryIconProps {
  readonly label: string;
  /**
   * The type is borrowed from one icon and imported as a type only, so another icon of the same
   * shape fits and no glyph is loaded for it.
   */
  readonly icon: typeof X;
  readonly onPress: () => void;
  readonly accented?: boolean;
}

/**
 * Accented, the glyph is in the primary colour on a filled square; otherwise the square has no
 * fill.
 */
export function DiscoveryIcon({
  label,
  icon: Icon,
  onPress,
  accented = false,
}: DiscoveryIconProps) {
  const { primary, onSurface, surfaceContainer } = useTheme().colors;
  return (
    <AppPressable
      role="button"
      aria-label={label}
      feedback="none"
      onPress={() => onPress()}
      style={({ pressed }) => [
        styles.button,
        accented && { backgroundColor: surfaceContainer },
        pressed && styles.pressed,
      ]}
    >
      <Icon {...TAB_TOP_APP_BAR_ICON_PROPS} color={accented ? primary : onSurface} />
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 48,
    height: 48,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.8 },
});
