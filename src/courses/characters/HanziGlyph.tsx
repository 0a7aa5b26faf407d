import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { G, Path, Rect } from 'react-native-svg';
import { useTheme } from '../../design/theme/ThemeProvider';
import { strokeData } from '../../hanzi/strokes/strokeData';
import { readingLabel } from '../../pinyin/table/readingLabel';
import { AppText } from '../../ui';
import { STROKE_CANVAS_SIZE, STROKE_CANVAS_TRANSFORM } from './StrokeCanvas';

const SIDE = 220;
const crossAt = (at: number) => `M${at} 0V${SIDE}M0 ${at}H${SIDE}`;
const GRID = Array.from({ length: 10 }, (_, line) => crossAt(20 * (line + 1))).join('');

interface HanziGlyphProps {
  readonly character: string;
  readonly pinyin?: string | null | undefined;
  readonly fontFamily?: string | undefined;
  /** Takes the character's place. */
  readonly children?: ReactNode;
}

/** A character on a practice grid. It is a picture, and keeps its size whatever the text size. */
export function HanziGlyph({ character, pinyin, fontFamily, children }: HanziGlyphProps) {
  const { grid, outline, action, ink } = useTheme().colors.semantic.hanziCourse;
  const strokes = strokeData[character]?.strokes;
  const still = strokes ? (
    <Svg width={STROKE_CANVAS_SIZE} height={STROKE_CANVAS_SIZE}>
      <G transform={STROKE_CANVAS_TRANSFORM}>
        {strokes.map((path) => (
          <Path key={path} d={path} fill={ink} />
        ))}
      </G>
    </Svg>
  ) : (
    <AppText
      allowFontScaling={false}
      style={[styles.text, { color: ink }, fontFamily ? { fontFamily } : null]}
    >
      {character}
    </AppText>
  );
  return (
    <View
      testID="hanzi-grid"
      role="group"
      aria-label={character}
      style={[styles.panel, { backgroundColor: grid }]}
    >
      <View aria-hidden style={StyleSheet.absoluteFill}>
        <Svg width={SIDE} height={SIDE}>
          <Path d={GRID} stroke={action} strokeOpacity={0.06} />
          <Path d={crossAt(SIDE / 2)} stroke={action} strokeOpacity={0.25} strokeDasharray="3 3" />
          <Rect
            x={0.5}
            y={0.5}
            width={SIDE - 1}
            height={SIDE - 1}
            rx={16}
            fill="none"
            stroke={outline}
            strokeOpacity={0.3}
          />
        </Svg>
      </View>
      <View style={styles.readingLine}>
        {pinyin ? (
          <AppText bold center allowFontScaling={false} style={[styles.reading, { color: action }]}>
            {readingLabel(pinyin)}
          </AppText>
        ) : null}
      </View>
      <View style={styles.area}>
        <View>{children || still}</View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { width: SIDE, height: SIDE, alignSelf: 'center', borderRadius: 16, overflow: 'hidden' },
  readingLine: { height: 22, marginTop: 20 },
  reading: { fontSize: 16, lineHeight: 22, letterSpacing: 0.8 },
  area: { height: 144, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 118, lineHeight: 144, fontWeight: '900' },
});
