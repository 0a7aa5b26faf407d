import Volume2 from 'lucide-react-native/icons/volume-2';
import X from 'lucide-react-native/icons/x';
import { use, useEffect, useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { textsFor } from '../../../core/i18n/useText';
import { RevealContext } from '../../../ui/layout/reveal';
import { AppPressable } from '../../../ui/pressable/AppPressable';
import type { GameLanguage, GameQuestionItem, GameReadingLine } from '../../api/questionRecords';
import { isAvailable } from '../../audio/gamePlayer';
import { SpeakerButton } from '../../audio/SpeakerButton';
import { useGameAudioController } from '../../audio/useGameAudio';
import { AText } from '../../kit/AText';
import { gameRendererCopy } from '../../kit/gameRendererCopy';
import { layout, useCoursePalette } from '../../kit/look';
import { GameCard } from '../../kit/surfaces';
import { Pronunciation } from '../notes';
import { type ReadingRun, readingRuns } from '../questionRules';
import type { QuestionViewProps } from '../questionViews';

export function ReadingPassage(props: QuestionViewProps) {
  const { question, locale, disabled, fullExperience: full } = props;
  const { readingPassage: passage, lookupWord, context = '' } = question;
  const palette = useCoursePalette();
  const container = useRef<View>(null);
  // Counted, so that a word looked up again shows its meaning again.
  const [lookups, setLookups] = useState(0);
  const open = lookups > 0;
  const [top, setTop] = useState(64);
  const lines: GameReadingLine[] = passage?.lines ?? [{ id: 'legacy', text: context }];
  const lineStyle = full ? styles.fullLine : styles.plainLine;

  function lookUp(id: string, event: GestureResponderEvent | undefined) {
    if (disabled) return;
    const touch = event?.nativeEvent?.pageY ?? Number.NaN;
    if (Number.isFinite(touch)) {
      container.current?.measureInWindow((_, y) => setTop(Math.max(28, touch - y + 18)));
    }
    setLookups((count) => count + 1);
    props.onWordLookup?.(id);
  }

  const word = ({ text, id }: ReadingRun, index: number) =>
    id === undefined ? (
      text
    ) : (
      <AText
        key={index}
        accessibilityRole="button"
        accessibilityLabel={`查词：${text}`}
        weight={full ? '800' : '600'}
        color={full ? palette.ink : palette.primary}
        style={[lineStyle, styles.lookup, { textDecorationColor: palette.muted }]}
        onPress={(event) => lookUp(id, event)}
      >
        {text}
      </AText>
    );

  return (
    <View ref={container} collapsable={false} style={open && styles.raised}>
      <GameCard style={styles.card}>
        {Boolean(passage?.title) && (
          <View style={[styles.title, { borderColor: palette.divider }]}>
            <AText>{passage?.title}</AText>
          </View>
        )}
        {lines.map((line, index) => (
          <View key={line.id} style={full && [layout.panel, { backgroundColor: palette.canvas }]}>
            {passage && (
              <View style={layout.between}>
                <AText size={11} color={palette.muted}>
                  {line.speakerName ?? textsFor(locale).text(`第${index + 1}句`, `${index + 1}`)}
                </AText>
                {isAvailable(line.audio) && (
                  <ReadingLineAudio {...{ line, index, locale, disabled }} />
                )}
              </View>
            )}
            <AText
              weight="600"
              style={lineStyle}
              accessibilityLabel={`${gameRendererCopy[locale].readingMaterial}：${line.text ?? ''}`}
            >
              {readingRuns(question, line.text ?? '').map(word)}
            </AText>
            <Pronunciation center={false} size={11} weight="400">
              {props.showPhonetics && line.pronunciation}
            </Pronunciation>
          </View>
        ))}
        {!full && Boolean(question.lookupTokens?.length) && (
          <AText size={11} weight="500" color={palette.muted}>
            点击带下划线的词语查看释义
          </AText>
        )}
      </GameCard>
      {open && lookupWord && (
        <View style={[styles.bubble, full ? styles.corner : { top, left: 12, width: 260 }]}>
          <ReadingLookupWord
            key={`${lookups}:${lookupWord.id}`}
            word={lookupWord}
            onClose={() => setLookups(0)}
          />
        </View>
      )}
    </View>
  );
}

interface LineAudioProps {
  readonly line: GameReadingLine;
  readonly index: number;
  readonly locale: GameLanguage;
  readonly disabled: boolean;
}

function ReadingLineAudio({ line, index, locale, disabled }: LineAudioProps) {
  const controller = useGameAudioController();
  const id = `reading-${line.id}`;
  return (
    <SpeakerButton
      size={30}
      label={textsFor(locale).text(`朗读第${index + 1}句`, `ຟັງ ${index + 1}`)}
      state={controller.state(id, 1)}
      disabled={disabled}
      onPress={() => void controller.play(id, line.audio, 1)}
    />
  );
}

function ReadingLookupWord({ word, onClose }: { word: GameQuestionItem; onClose: () => void }) {
  const { ink, primary, onPrimary } = useCoursePalette();
  const controller = useGameAudioController();
  const reveal = use(RevealContext);
  const bubble = useRef<View>(null);
  useEffect(() => reveal(bubble.current), [reveal]);
  return (
    <View
      ref={bubble}
      collapsable={false}
      aria-live="polite"
      style={[layout.row, styles.pill, { backgroundColor: ink }]}
    >
      <AText size={11} color={primary}>
        {word.text}
      </AText>
      <AText size={11} color={onPrimary}>
        =
      </AText>
      <AText size={11} color={onPrimary} style={styles.meaning}>
        {word.meaning}
      </AText>
      <AppPressable
        accessibilityRole="button"
        accessibilityLabel="关闭"
        hitSlop={8}
        onPress={onClose}
      >
        <X size={16} color={onPrimary} />
      </AppPressable>
      {isAvailable(word.audio) && (
        <AppPressable
          accessibilityRole="button"
          accessibilityLabel="播放词语发音"
          hitSlop={4}
          onPress={() => void controller.play(word.id, word.audio, 1)}
        >
          <Volume2 size={16} color={onPrimary} />
        </AppPressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  raised: { zIndex: 2 },
  card: { padding: 14, gap: 10 },
  title: { borderBottomWidth: 1, paddingBottom: 8 },
  fullLine: { fontSize: 16, lineHeight: 28 },
  plainLine: { fontSize: 18, lineHeight: 34 },
  lookup: { textDecorationLine: 'underline', textDecorationStyle: 'dotted' },
  bubble: { position: 'absolute', maxWidth: '90%' },
  corner: { top: 12, right: 12 },
  pill: { borderRadius: 14, paddingHorizontal: 12, paddingVertical: 8, gap: 10 },
  meaning: { flexGrow: 1, flexShrink: 1 },
});
