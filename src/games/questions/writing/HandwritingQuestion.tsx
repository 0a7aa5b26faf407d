import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { G, Path } from 'react-native-svg';
import { useLatest } from '../../../core/state/useLatest';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { HandwritingCanvas } from '../../../hanzi/handwriting/HandwritingCanvas';
import type { InkStroke } from '../../../hanzi/handwriting/ink';
import { hasStrokeData } from '../../../hanzi/strokes/characters';
import { StrokePlayer } from '../../../hanzi/strokes/StrokePlayer';
import { strokeData } from '../../../hanzi/strokes/strokeData';
import { AppButton } from '../../../ui/button/AppButton';
import { AText } from '../../kit/AText';
import { gameRendererCopy } from '../../kit/gameRendererCopy';
import { layout } from '../../kit/look';
import { Alert, Hint } from '../notes';
import type { QuestionViewProps } from '../questionViews';

const isInkFull = (strokes: readonly InkStroke[]) =>
  strokes.length >= 64 || strokes.reduce((points, stroke) => points + stroke.length, 0) >= 4096;

function Outline({ character }: { readonly character: string }) {
  const { outlineVariant } = useTheme().colors;
  return (
    <Svg aria-hidden width="100%" height="100%" viewBox="-64 -64 1152 1152">
      <G transform="translate(0,900) scale(1,-1)">
        {strokeData[character]?.strokes.map((path) => (
          <Path key={path} d={path} fill={outlineVariant} />
        ))}
      </G>
    </Svg>
  );
}

/** Practice only: the ink is neither graded nor sent. */
export function HandwritingQuestion({
  question,
  language,
  locale,
  disabled,
  onAnswer,
  onDrawingChange,
}: QuestionViewProps) {
  const copy = gameRendererCopy[locale];
  const [strokes, setStrokes] = useState<readonly InkStroke[]>([]);
  const [drawing, setDrawing] = useState(false);
  const [demo, setDemo] = useState(false);
  const [drawFirst, setDrawFirst] = useState(false);
  const report = useLatest(onDrawingChange);
  useEffect(() => () => report.current?.(false), []);

  const character = question.character ?? '';
  if (language !== 'zh') return <Alert>{copy.chineseOnly}</Alert>;
  if (!hasStrokeData(character)) return <Alert>{copy.strokeMissing}</Alert>;

  const full = isInkFull(strokes);
  const blank = strokes.length === 0;
  const isLao = locale === 'lo';
  const eraser = { isLao, fullWidth: false, disabled: disabled || drawing || blank };

  function change(next: readonly InkStroke[]) {
    setStrokes(next);
    setDrawFirst(false);
  }

  return (
    <View style={layout.tight}>
      <Hint>{copy.writingHint}</Hint>
      <AText center size={44}>
        {character}
      </AText>
      <AppButton
        variant="text"
        fullWidth
        title={demo ? copy.hideStrokes : copy.showStrokes}
        onPress={() => setDemo(!demo)}
      />
      {demo && <StrokePlayer character={character} />}
      <View style={styles.pad}>
        <HandwritingCanvas
          strokes={strokes}
          label={copy.handwriting}
          disabled={disabled || full}
          guide={<Outline character={character} />}
          onStroke={(stroke) => !disabled && stroke.length > 0 && change([...strokes, stroke])}
          onDrawingChange={(down) => {
            setDrawing(down);
            onDrawingChange?.(down);
          }}
        />
      </View>
      <View style={layout.spread}>
        <AppButton
          {...eraser}
          variant="secondary"
          title={copy.undo}
          onPress={() => change(strokes.slice(0, -1))}
        />
        <AppButton {...eraser} variant="text" title={copy.clear} onPress={() => change([])} />
      </View>
      {full && <Hint aria-live="polite">{copy.inkLimit}</Hint>}
      {drawFirst && <Alert>{copy.drawFirst}</Alert>}
      <AppButton
        title={copy.practice}
        size="large"
        context="learning"
        disabled={disabled || drawing}
        onPress={() =>
          blank ? setDrawFirst(true) : onAnswer({ type: 'handwriting', practiced: true })
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({ pad: { width: '100%', maxWidth: 320, alignSelf: 'center' } });
