import { StyleSheet, type ViewStyle } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';

export const useCoursePalette = () => useTheme().colors.semantic.courseUi;

type CoursePalette = ReturnType<typeof useCoursePalette>;

export type Tone = 'plain' | 'selected' | 'wrong' | 'filled' | 'off';

const TONES = {
  plain: ['surface', 'outline'],
  selected: ['selected', 'primary'],
  wrong: ['error', 'errorAction'],
  filled: ['primary', 'primaryEdge'],
  off: ['disabled', 'outline'],
} as const;

export function toneStyle(palette: CoursePalette, tone: Tone): ViewStyle {
  const [fill, border] = TONES[tone];
  return { backgroundColor: palette[fill], borderColor: palette[border] };
}

export const layout = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  between: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  /** Both ends of a line, which go below each other when the text is large. */
  spread: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
  },
  centred: { alignItems: 'center', justifyContent: 'center' },
  fill: { flex: 1 },
  shrink: { flexShrink: 1 },
  tight: { gap: 8 },
  stack: { gap: 16 },
  panel: { borderRadius: 14, padding: 12, gap: 4 },
});
