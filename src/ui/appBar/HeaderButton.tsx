/*
 * Draws a glyph centred on a filled circle, taking both colours from the main-tab part of the
 * theme and leaving press handling to AppPressable.
 */
import { StyleSheet } from 'react-native';
import { type MainTabGlyph, MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { DISABLED_STATE } from '../../design/tokens';
import { AppPressable, type AppPressableProps } from '../pressable/AppPressable';

interface HeaderButtonProps extends AppPressableProps {
  glyph: MainTabGlyph;
  /** Of the glyph. */
  size?: number;
}

/** A round control at the end of a main tab's top bar. */
export function HeaderButton({ glyph, size = 20, ...press }: HeaderButtonProps) {
  const { controlFill, menuInk } = useTheme().colors.semantic.mainTabs;
  return (
    <AppPressable
      role="button"
      hitSlop={6}
      {...press}
      style={[
        styles.button,
        { backgroundColor: controlFill },
        press.disabled && { opacity: DISABLED_STATE.contentOpacity },
      ]}
    >
      <MainTabIcon name={glyph} size={size} color={menuInk} />
    </AppPressable>
  );
}

/**
 * The radius is half of 36, which turns the square into a circle. With a slop of 6 on each side,
 * touches count over 36 + 6 + 6 = 48, unless the caller passes its own hitSlop.
 */
const styles = StyleSheet.create({
  button: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
