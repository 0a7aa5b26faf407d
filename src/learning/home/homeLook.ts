import { useWindowDimensions } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { mainTabSurface } from '../../ui/cards/mainTabSurface';

export type Tone = 'green' | 'amber' | 'sky' | 'purple' | 'coral';

/** A tone's tint, and an ink that can be read on it. */
export function useTone(tone: Tone) {
  const palette = useTheme().colors.semantic.learningHome;
  return { tint: palette[`${tone}Pill`], ink: palette[`${tone}Ink`] };
}

export function useCardStyle() {
  const { mainTabs } = useTheme().colors.semantic;
  return { ...mainTabSurface(mainTabs), backgroundColor: mainTabs.surface, borderRadius: 20 };
}

/** Where two tiles do not fit side by side, each takes a row. */
export function useHomeLayout() {
  const { width } = useWindowDimensions();
  const fontScale = useFontScale();
  const narrow = width < 340;
  return { width, fontScale, narrow, stacked: narrow || fontScale >= 1.3 };
}
