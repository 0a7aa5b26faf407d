/*
 * Offers the dialogue's text under a button that has two jobs. While the question carries no
 * transcript lines, a press asks the host for them through `onTranscript`; once they are there, it
 * folds and unfolds them.
 */
import FileText from 'lucide-react-native/icons/file-text';
import { useState } from 'react';
import { View } from 'react-native';
import { AppPressable } from '../../../ui/pressable/AppPressable';
import { AText } from '../../kit/AText';
import { layout, useCoursePalette } from '../../kit/look';
import { Pronunciation } from '../notes';
import type { QuestionViewProps } from '../questionViews';

export function Transcript({ question, disabled, showPhonetics, onTranscript }: QuestionViewProps) {
  const palette = useCoursePalette();
  // Starts unfolded, so lines that arrive after a request are shown at once without a second
  // press.
  const [folded, setFolded] = useState(false);
  // A missing transcript and an empty one are treated alike: both leave the button in its
  // requesting role.
  const lines = question.transcript ?? [];
  // `disabled` blocks the request alone. Lines already received can be folded even while the
  // question is disabled.
  const atHand = lines.length > 0;
  const expanded = atHand && !folded;
  return (
    <View style={layout.tight}>
      <AppPressable
        accessibilityRole="button"
        aria-expanded={expanded}
        hitSlop={12}
        disabled={!atHand && disabled}
        style={layout.row}
        onPress={() => (atHand ? setFolded(!folded) : onTranscript?.())}
      >
        <FileText size={14} color={palette.primary} />
        <AText size={11} color={palette.primary} style={layout.shrink}>
          {expanded ? '收起对话原文' : '听不清？展开老挝语字幕辅助'}
        </AText>
      </AppPressable>
      {expanded &&
        lines.map(({ id, text, pronunciation, meaning }) => (
          <View key={id} style={[layout.panel, { backgroundColor: palette.canvas }]}>
            <AText size={14}>{text}</AText>
            <Pronunciation center={false} color={palette.primary}>
              {showPhonetics && pronunciation}
            </Pronunciation>
            {Boolean(meaning) && (
              <AText size={11} weight="600" color={palette.muted}>
                {meaning}
              </AText>
            )}
          </View>
        ))}
    </View>
  );
}
