import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppButton } from '../../ui';
import { HandwritingCanvas } from '../handwriting/HandwritingCanvas';
import type { InkStroke } from '../handwriting/ink';
import { SerifCharacter } from '../strokes/DetailStrokeStage';
import { ButtonRow } from '../views/ButtonRow';
import { DictionaryPanel } from '../views/DictionaryPanel';
import { HanziText } from '../views/HanziText';
import { detailCopy, practiceTitle } from './detailCopy';

/** Free tracing. The strokes go with the panel. */
export function PracticePanel({ character, onClose }: { character: string; onClose: () => void }) {
  const palette = useTheme().colors.semantic.hanziDetail;
  const { pick, isLao } = useText();
  const [strokes, setStrokes] = useState<readonly InkStroke[]>([]);
  const [drawing, setDrawing] = useState(false);
  return (
    <DictionaryPanel
      visible
      title={pick(practiceTitle(character))}
      lao={isLao}
      scrollEnabled={!drawing}
      onClose={onClose}
    >
      <HanziText size={13} color={palette.secondary}>
        {pick(detailCopy.practiceHint)}
      </HanziText>
      <View style={[styles.pad, { backgroundColor: palette.subtle }]}>
        <HandwritingCanvas
          strokes={strokes}
          label={pick(detailCopy.practicePad)}
          guide={<SerifCharacter color={palette.outline}>{character}</SerifCharacter>}
          onStroke={(stroke) => setStrokes((before) => [...before, stroke])}
          onDrawingChange={setDrawing}
        />
      </View>
      <ButtonRow>
        {(['undo', 'clear'] as const).map((action) => (
          <AppButton
            key={action}
            title={pick(detailCopy[action])}
            variant="outlined"
            disabled={strokes.length === 0 || drawing}
            testID={`hanzi-practice-${action}`}
            onPress={() => setStrokes(action === 'undo' ? strokes.slice(0, -1) : [])}
          />
        ))}
      </ButtonRow>
    </DictionaryPanel>
  );
}

const styles = StyleSheet.create({
  pad: { width: 260, maxWidth: '100%', alignSelf: 'center', borderRadius: 16 },
});
