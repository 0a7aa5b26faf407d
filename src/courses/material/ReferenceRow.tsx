import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { twoDigits } from '../../core/i18n/twoDigits';
import { useText } from '../../core/i18n/useText';
import { PlaybackContent, playbackLabel } from '../../design/playback';
import type { PlaybackDisplayState } from '../../design/playback/playbackState';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import type { LessonMaterial } from '../../learning/content/lessonRecords';
import { PlaybackPressable } from '../../ui/pressable/PlaybackPressable';
import { type CardProps, cardTestID, Hint, PlayFailure } from './cardParts';
import { LessonText } from './LessonText';
import { materialCopy } from './lessonLabels';
import { pronunciationOf, referenceMeaning } from './materialWords';
import { Panel } from './Panel';
import { pronouncing, stateOf } from './playProps';

/** From this text size on, the sound goes under the words, which need the whole row. */
const STACKING_SCALE = 1.4;

/** A word or a sentence in the standard reader. */
export function ReferenceRow({
  card,
  order,
}: {
  readonly card: CardProps;
  readonly order: number;
}) {
  const { blue, blueSoft } = useTheme().colors.semantic.stitchCourseDirectory;
  const stacked = useFontScale() >= STACKING_SCALE;
  return (
    <Panel testID={cardTestID(card.itemKey)} style={styles.row}>
      <View style={[styles.badge, { backgroundColor: blueSoft }]}>
        <LessonText isNum bold variant="caption" color={blue}>
          {twoDigits(order)}
        </LessonText>
      </View>
      <View style={[styles.rest, !stacked && styles.beside]}>
        <View style={!stacked && styles.rest}>
          <Words material={card.material} />
          <PlayFailure card={card} />
        </View>
        <RowSound card={card} />
      </View>
    </Panel>
  );
}

const Words = memo(function Words({ material }: { readonly material: LessonMaterial }) {
  const { ink, secondary } = useTheme().colors.semantic.stitchCourseDirectory;
  const { main, note } = referenceMeaning(material);
  const small = (text: string | null | undefined) =>
    text ? (
      <LessonText variant="caption" color={secondary}>
        {text}
      </LessonText>
    ) : null;
  return (
    <View style={styles.words}>
      <LessonText bold color={ink} style={styles.display}>
        {material.display}
      </LessonText>
      {small(pronunciationOf(material))}
      {main !== '' && (
        <LessonText medium color={ink}>
          {main}
        </LessonText>
      )}
      {small(note)}
      {small(material.name)}
    </View>
  );
});

function RowSound({ card }: { readonly card: CardProps }) {
  const { blue, blueSoft, blueOutline } = useTheme().colors.semantic.stitchCourseDirectory;
  const { isLao } = useText();
  const { material, itemKey } = card;
  const { status } = material.audio;
  if (status !== 'available') {
    return (
      <Hint>{status === 'no_audio' ? materialCopy.noOwnSoundInRow : materialCopy.noSound}</Hint>
    );
  }
  const state = stateOf(card, itemKey);
  const shown = pronouncing(state, isLao);
  const label = playbackLabel(state, isLao ? 'lo' : 'zh', { ...shown, idle: shown.idleLabel });
  const borderColor = card.playingKey === itemKey ? blue : blueOutline;
  return (
    <PlaybackPressable
      role="button"
      aria-label={`${label} · ${material.display}`}
      aria-busy={state === 'loading'}
      disabled={card.audioState === 'loading'}
      hitSlop={6}
      onPress={() => card.onPlay(material, itemKey)}
      style={[styles.sound, { backgroundColor: blueSoft, borderColor }]}
    >
      <SoundFace state={state} isLao={isLao} color={blue} />
    </PlaybackPressable>
  );
}

/** Apart, because every row of a long lesson is disabled while one sound loads, and looks the same. */
const SoundFace = memo(function SoundFace(face: {
  state: PlaybackDisplayState;
  isLao: boolean;
  color: string;
}) {
  const { state, isLao, color } = face;
  return (
    <PlaybackContent
      presentation={pronouncing(state, isLao)}
      color={color}
      size={14}
      fontSize={10}
    />
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', padding: 12 },
  badge: { minWidth: 28, padding: 5, alignItems: 'center', borderRadius: 8 },
  rest: { flex: 1, gap: 8 },
  beside: { flexDirection: 'row', alignItems: 'center' },
  words: { gap: 2 },
  display: { fontSize: 18, lineHeight: 28 },
  sound: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 18,
    borderWidth: 1,
  },
});
