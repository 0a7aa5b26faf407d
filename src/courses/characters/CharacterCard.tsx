import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { PlaybackGlyph } from '../../design/playback';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { hasStrokeData } from '../../hanzi/strokes/characters';
import { strokeCopy } from '../../hanzi/strokes/strokeCopy';
import type { StrokePageState } from '../../hanzi/strokes/strokeHtml';
import { AppCard } from '../../ui';
import { Hint } from '../material/cardParts';
import { LessonButton } from '../material/LessonButton';
import { LessonText } from '../material/LessonText';
import { materialCopy } from '../material/lessonLabels';
import { Panel } from '../material/Panel';
import { hasSound, type PlayProps, pronouncing, stateOf } from '../material/playProps';
import { HanziGlyph } from './HanziGlyph';
import { hanziCopy } from './hanziCopy';
import type { HanziCard, HanziCardWord } from './hanziLessonModel';
import { StrokeCanvas, type StrokeCanvasHandle } from './StrokeCanvas';

interface CharacterCardProps extends PlayProps {
  readonly card: HanziCard;
  readonly fontFamily: string | undefined;
  readonly canvasShown: boolean;
  readonly onShowCanvas: () => void;
  readonly onLayout: () => void;
}

export function CharacterCard(props: CharacterCardProps) {
  const { card, fontFamily, canvasShown } = props;
  const palette = useTheme().colors.semantic.hanziCourse;
  const { isLao, pick } = useText();
  const canvas = useRef<StrokeCanvasHandle>(null);
  const [strokes, setStrokes] = useState<StrokePageState>('loading');
  const { material, words } = card;
  const character = material.display;
  const key = `hanzi-${card.id}`;
  const sound = hasSound(material) ? stateOf(props, key) : 'unavailable';
  const drawable = hasStrokeData(character);
  const animation = canvasShown ? (strokes === 'ready' ? 'ended' : strokes) : 'idle';

  function pressStrokes(): void {
    props.onRelease();
    if (canvasShown) canvas.current?.toggle();
    else {
      setStrokes('loading');
      props.onShowCanvas();
    }
  }

  return (
    <Panel outline={palette.high} onLayout={props.onLayout}>
      <HanziGlyph character={character} pinyin={material.romanization} fontFamily={fontFamily}>
        {canvasShown && drawable && (
          <StrokeCanvas
            key={character}
            ref={canvas}
            character={character}
            onStateChange={setStrokes}
          />
        )}
      </HanziGlyph>
      <View style={styles.buttons}>
        <LessonButton
          fullWidth
          shape="pill"
          testID="hanzi-pronounce"
          title={character}
          fill={[palette.audio, palette.onAction]}
          playback={pronouncing(sound, isLao)}
          disabled={sound === 'unavailable'}
          loading={sound === 'loading'}
          onPress={() => props.onPlay(material, key)}
        />
        {sound === 'unavailable' && <Hint>{materialCopy.noReading}</Hint>}
        <LessonButton
          fullWidth
          shape="pill"
          variant="secondary"
          testID="hanzi-strokes"
          title={character}
          fill={[palette.low, palette.action]}
          playback={{
            media: 'stroke',
            state: drawable ? animation : 'unavailable',
            idleLabel: pick(strokeCopy.play),
          }}
          disabled={!drawable || animation === 'loading'}
          onPress={pressStrokes}
        />
      </View>
      <View style={[styles.wrapping, styles.heading]}>
        <LessonText bold color={palette.ink}>
          {hanziCopy.words}
        </LessonText>
        <LessonText variant="caption" color={palette.muted}>
          {hanziCopy.repeat}
        </LessonText>
      </View>
      <View style={styles.wrapping}>
        {words.map((word) => (
          <WordCard key={word.id} word={word} play={props} fontFamily={fontFamily} />
        ))}
        {words.length === 0 && (
          <LessonText variant="bodySmall" color={palette.muted}>
            {hanziCopy.noWords}
          </LessonText>
        )}
      </View>
    </Panel>
  );
}

interface WordCardProps {
  readonly word: HanziCardWord;
  readonly play: PlayProps;
  readonly fontFamily: string | undefined;
}

function WordCard({ word: { id, material }, play, fontFamily }: WordCardProps) {
  const { action, audio, muted, background } = useTheme().colors.semantic.hanziCourse;
  const { isLao } = useText();
  const fontScale = useFontScale();
  const compact = useWindowDimensions().width < 360 || fontScale > 1.2 || isLao;
  const key = `hanzi-word-${id}`;
  const state = hasSound(material) ? stateOf(play, key) : 'unavailable';
  return (
    <View style={compact ? styles.full : styles.half}>
      <AppCard
        variant="plain"
        testID={`hanzi-word-play-${id}`}
        surfaceColor={background}
        contentInset={10}
        playback={pronouncing(state, isLao, material.display)}
        disabled={state === 'unavailable' || state === 'loading'}
        onPress={() => play.onPlay(material, key)}
      >
        <View style={styles.word}>
          <View style={styles.rest}>
            <LessonText bold variant="h3" color={action} style={fontFamily ? { fontFamily } : null}>
              {material.display}
            </LessonText>
            <LessonText variant="caption" color={muted}>
              {material.romanization ?? ''}
            </LessonText>
          </View>
          <PlaybackGlyph
            iconOnly
            restartOnResume
            state={state}
            size={16}
            color={audio}
            testID={`hanzi-word-glyph-${id}`}
          />
        </View>
      </AppCard>
    </View>
  );
}

const styles = StyleSheet.create({
  buttons: { width: '100%', maxWidth: 280, alignSelf: 'center', gap: 6 },
  wrapping: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  heading: { alignItems: 'center', justifyContent: 'space-between' },
  full: { width: '100%' },
  half: { width: '48%' },
  word: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  rest: { flex: 1 },
});
