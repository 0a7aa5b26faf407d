import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import type { TeachingGlyphShape } from '../../learning/content/lessonRecords';
import { LessonText } from './LessonText';

interface TeachingGlyphProps {
  readonly text: string | null | undefined;
  readonly shape: TeachingGlyphShape | null | undefined;
  readonly compact?: boolean | undefined;
}

/** A letter drawn from its outlines, so that the part being taught can have a colour of its own. */
export function TeachingGlyph({ text, shape, compact = false }: TeachingGlyphProps) {
  const { colors } = useTheme();
  const size = (compact ? 26 : 32) * useFontScale();
  if (!shape) {
    if (!text) return null;
    return (
      <LessonText center variant={compact ? 'micro' : 'h2'} style={compact && styles.small}>
        {text}
      </LessonText>
    );
  }
  const { width, height, unitsPerEm, glyphs } = shape;
  const box = { width: (width / unitsPerEm) * size, height: (height / unitsPerEm) * size };
  return (
    <View
      accessible
      role="img"
      aria-label={text ?? undefined}
      style={{ paddingVertical: compact ? 2 : 4 }}
    >
      <View aria-hidden style={[styles.drawing, box]}>
        <Svg width="100%" height="100%" viewBox={`0 0 ${width} ${height}`}>
          {glyphs.map(({ path, x, y, highlighted }) => (
            <Path
              key={`${x} ${y} ${path}`}
              d={path}
              transform={`translate(${x},${y}) scale(1,-1)`}
              fill={highlighted ? colors.primary : colors.onSurfaceVariant}
            />
          ))}
        </Svg>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  small: { fontSize: 14, lineHeight: 18 },
  drawing: { alignSelf: 'center', maxWidth: '100%' },
});
